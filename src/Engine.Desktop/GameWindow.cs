using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Emberhold.Engine.Desktop;

/// <summary>How the window starts.</summary>
/// <param name="Width">In pixels; 0 fits the monitor.</param>
/// <param name="Folder">Keeps the window's place, and the whole story when it can't start. Without one nothing is kept.</param>
public sealed record WindowOptions(string Title, int Width = 0, int Height = 0, string Folder = "");

/// <summary>The real window: it hands fingers, keys and the size to the interface, steps the main loop, and shows what was drawn.</summary>
public sealed class GameWindow : Game
{
    /// <summary>
    /// Milliseconds from one step to the next while nobody sees the window, and until
    /// it is shown anew although nothing changed: something may have covered it.
    /// </summary>
    private const int HiddenFrame = 70,
        LongestFrame = 1000;

    private readonly GraphicsDeviceManager graphics;
    private readonly WindowOptions options;
    private readonly Action start;
    private readonly Stopwatch clock = new(),
        shown = Stopwatch.StartNew();
    private readonly Sheet sheet = new();

    /// <summary>
    /// The shortest time from one frame to the next, in seconds: drivers
    /// that don't wait for the monitor would keep all cores busy.
    /// </summary>
    private double shortestFrame;

    private PosixSignalRegistration? ending;
    private SheetPrinter? printer;
    private SoundOutput? sound;
    private Controls? controls;

    /// <summary>Where the window stood before it was maximised or filled the screen.</summary>
    private WindowPlace restored;

    /// <summary>Settled before the window's library starts. Not when the class is first named: nobody could tell the player why that failed.</summary>
    private readonly bool isPrepared = Prepare();

    private static bool Prepare()
    {
        NeedOpenSsl();
        SystemMemory.ReturnLargeBlocks();
        // The system shows what is being composed in scripts with more letters than keys.
        Sdl.Hint("SDL_IME_SHOW_UI", "1");
        if (!HasScreen)
            Sdl.Hint("SDL_VIDEODRIVER", "offscreen");
        return true;
    }

    /// <param name="start">Opens the first screen; it runs when there is a window to draw on.</param>
    public GameWindow(WindowOptions options, Action start)
    {
        (this.options, this.start) = (options, start);
        graphics = new(this)
        {
            SynchronizeWithVerticalRetrace = true,
            HardwareModeSwitch = false,
            GraphicsProfile = GraphicsProfile.HiDef,
        };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
    }

    /// <summary>Asked before the window closes: whoever says no tells the player why. A computer that shuts down asks nobody.</summary>
    public Func<bool> MayClose { get; set; } = () => true;

    /// <summary>Told of each frame once the window shows it.</summary>
    public event Action? Shown;

    /// <summary>Everything that the last frame drew.</summary>
    public Sheet Sheet => sheet;

    /// <summary>Opens a window and returns when it was closed. When it can't open, the player reads why.</summary>
    /// <returns>What the program returns.</returns>
    public static int Open(WindowOptions options, Action<GameWindow> start)
    {
        try
        {
            // Without a screen the system's library would play on where nobody sees it.
            if (!HasScreen)
                throw new NoSuitableGraphicsDeviceException("There is no display.");
            GameWindow? window = null;
            using (window = new(options, () => start(window!)))
                window.Run();
            return 0;
        }
        catch (Exception e)
        {
            StartTrouble.Tell(options, e, HasScreen);
            return 1;
        }
    }

    /// <summary>The last frame, as the window shows it. It is drawn once more, so other windows may cover this one.</summary>
    public Art.Pixels TakePicture()
    {
        var size = Window.ClientBounds;
        using RenderTarget2D picture = new(GraphicsDevice, size.Width, size.Height);
        printer!.Print(sheet, picture);
        GraphicsDevice.SetRenderTarget(null);
        byte[] bytes = new byte[size.Width * size.Height * 4];
        picture.GetData(bytes);
        return new(size.Width, size.Height, bytes);
    }

    /// <summary>What stands for the window in lists and bars.</summary>
    public void SetIcon(Art.Pixels picture) => Sdl.SetIcon(Window.Handle, picture);

    /// <summary>The game goes on where nobody sees it.</summary>
    public void Hide() => Sdl.Hide(Window.Handle);

    protected override void Initialize()
    {
        Window.Title = options.Title;
        Window.AllowUserResizing = true;
        var screen = GraphicsDevice.Adapter.CurrentDisplayMode;
        // As tall as the monitor allows beside its bars, and as wide as a phone.
        int height = options.Height > 0 ? options.Height : Math.Min(1920, screen.Height * 9 / 10),
            width = options.Width > 0 ? options.Width : height * 9 / 16;
        restored = (options.Folder == "" ? null : WindowPlace.Read(options.Folder)?.On(Sdl.ReadMonitors()))
            ?? new(Math.Max(0, (screen.Width - width) / 2), Math.Max(0, (screen.Height - height) / 2), width, height);
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (restored.Width, restored.Height);
        graphics.ApplyChanges();
        Window.Position = new(restored.X, restored.Y);
        shortestFrame = 0.95 / Sdl.RefreshRate(Window.Handle);
        Sdl.SetMinimumSize(Window.Handle, 270, 360);
        if (restored.IsMaximised)
            Sdl.Maximise(Window.Handle);
        if (restored.IsFullScreen)
            graphics.ToggleFullScreen();
        Host.Begin();
        Resize();
        Window.ClientSizeChanged += (_, _) => Resize();
        Activated += (_, _) => MainLoop.Pause(false);
        Deactivated += (_, _) =>
        {
            Ui.Cancel();
            MainLoop.Pause(true);
        };
        base.Initialize();
    }

    protected override void LoadContent()
    {
        (printer, sound, controls) = (new(GraphicsDevice), new(), new(ToggleFullScreen));
        // A computer that shuts down also saves first.
        ending = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            signal.Cancel = true;
            MainLoop.Post(() =>
            {
                MayClose = () => true;
                Exit();
            });
        });
        Ui.Paper = sheet;
        Pictures.Dropped = picture => sheet.Atlas.Drop((AtlasPlace)picture);
        Pictures.Packing = () => printer.Pack(sheet.Atlas);
        start();
        clock.Start();
    }

    protected override void Update(GameTime gameTime)
    {
        if (shortestFrame - clock.Elapsed.TotalSeconds is > 0 and var early)
            Thread.Sleep(TimeSpan.FromSeconds(early));
        double seconds = clock.Elapsed.TotalSeconds;
        clock.Restart();
        MainLoop.Step(seconds);
        base.Update(gameTime);
    }

    /// <summary>Draws the frame, and says whether the window has to show it. Most pages stand still: that leaves the computer cool.</summary>
    protected override bool BeginDraw()
    {
        if (Sdl.IsHidden(Window.Handle))
        {
            Thread.Sleep(HiddenFrame);
            return false;
        }
        sheet.Clear();
        Ui.Draw();
        if (!sheet.IsAsBefore || shown.ElapsedMilliseconds > LongestFrame)
            return base.BeginDraw();
        Shown?.Invoke();
        return false;
    }

    protected override void Draw(GameTime gameTime)
    {
        shown.Restart();
        printer!.Print(sheet);
        base.Draw(gameTime);
        Shown?.Invoke();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (args.Cancel = !MayClose())
            return;
        if (options.Folder != "")
            Place.Write(options.Folder);
        MainLoop.Quit();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            ending?.Dispose();
            controls?.Dispose();
            sound?.Dispose();
        }
        base.Dispose(disposing);
    }

    private WindowPlace Place
    {
        get
        {
            bool isMaximised = Sdl.IsMaximised(Window.Handle);
            if (graphics.IsFullScreen || isMaximised || Sdl.IsHidden(Window.Handle))
                return restored with { IsMaximised = isMaximised, IsFullScreen = graphics.IsFullScreen };
            // Whoever puts a window on Linux before it is shown puts its frame there.
            var (at, size) = (
                Window.Position - (OperatingSystem.IsLinux() ? Sdl.GetFrame(Window.Handle) : default),
                Window.ClientBounds
            );
            return new(at.X, at.Y, size.Width, size.Height);
        }
    }

    /// <summary>The window comes back as large as the player made it.</summary>
    private void ToggleFullScreen()
    {
        if (!graphics.IsFullScreen)
        {
            restored = Place;
            (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (restored.Width, restored.Height);
        }
        graphics.ToggleFullScreen();
        if (graphics.IsFullScreen || !restored.IsMaximised)
            return;
        Window.Position = new(restored.X, restored.Y);
        Sdl.Maximise(Window.Handle);
    }

    private void Resize()
    {
        var bounds = Window.ClientBounds;
        if (bounds.Width > 0 && bounds.Height > 0)
            Ui.Resize(bounds.Width, bounds.Height);
    }

    /// <summary>Saves are locked with it. Where a Linux has none, the framework would end the program at the first of them without a word.</summary>
    private static void NeedOpenSsl()
    {
        if (
            OperatingSystem.IsLinux()
            && !Array.Exists(["3", "1.1", "4", "1.0.2", "1.0.0", "10"], version =>
                NativeLibrary.TryLoad($"libssl.so.{version}", out _)
            )
        )
            throw new DllNotFoundException("OpenSSL is missing here. Install the package openssl.");
    }

    private static bool HasScreen =>
        !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };
}
