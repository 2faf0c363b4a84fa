using System.Diagnostics;
using System.Numerics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Microsoft.Xna.Framework.Input.Touch;
using Color = Microsoft.Xna.Framework.Color;
using Matrix = Microsoft.Xna.Framework.Matrix;
using Vector2 = System.Numerics.Vector2;

namespace Emberhold.Engine.Desktop;

/// <summary>How the window starts.</summary>
/// <param name="Width">In pixels; 0 fits the monitor.</param>
public sealed record WindowOptions(string Title, int Width = 0, int Height = 0);

/// <summary>The real window: it hands fingers, keys and the size to the interface, steps the main loop, and shows what was drawn.</summary>
public sealed class GameWindow : Game
{
    private static readonly (Keys Pressed, Key Meaning)[] KeyMap =
    [
        (Keys.Enter, Key.Enter), (Keys.Tab, Key.Tab), (Keys.Back, Key.Backspace), (Keys.Delete, Key.Delete),
        (Keys.Left, Key.Left), (Keys.Right, Key.Right), (Keys.Home, Key.Home), (Keys.End, Key.End),
    ];

    private static readonly (Keys Pressed, Key Meaning)[] ControlMap = [(Keys.A, Key.SelectAll), (Keys.C, Key.Copy), (Keys.X, Key.Cut), (Keys.V, Key.Paste)];

    private readonly GraphicsDeviceManager graphics;
    private readonly WindowOptions options;
    private readonly Action start;
    private readonly Stopwatch clock = new();
    private readonly Sheet sheet = new();
    private readonly SoundOutput sound = new();
    private SheetPrinter? printer;
    private MouseState mouse;
    private KeyboardState keys;
    private bool isLost;

    /// <param name="start">Opens the first screen; it runs when there is a window to draw on.</param>
    public GameWindow(WindowOptions options, Action start)
    {
        (this.options, this.start) = (options, start);
        graphics = new(this) { SynchronizeWithVerticalRetrace = true, GraphicsProfile = Microsoft.Xna.Framework.Graphics.GraphicsProfile.HiDef };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
    }

    /// <summary>Told after each frame was shown.</summary>
    public event Action? Shown;

    /// <summary>Everything that the last frame drew.</summary>
    public Sheet Sheet => sheet;

    /// <summary>The picture in the window.</summary>
    public Art.Pixels TakePicture()
    {
        int width = GraphicsDevice.PresentationParameters.BackBufferWidth, height = GraphicsDevice.PresentationParameters.BackBufferHeight;
        byte[] bytes = new byte[width * height * 4];
        GraphicsDevice.GetBackBufferData(bytes);
        return new(width, height, bytes);
    }

    protected override void Initialize()
    {
        Window.Title = options.Title;
        Window.AllowUserResizing = true;
        var screen = graphics.GraphicsDevice.Adapter.CurrentDisplayMode;
        // As tall as the monitor allows beside its bars, and as wide as a phone.
        int height = options.Height > 0 ? options.Height : Math.Min(1920, screen.Height * 9 / 10), width = options.Width > 0 ? options.Width : height * 9 / 16;
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (width, height);
        graphics.ApplyChanges();
        Window.Position = new(Math.Max(0, (screen.Width - width) / 2), Math.Max(0, (screen.Height - height) / 2));
        Window.ClientSizeChanged += (_, _) => Resize();
        Window.TextInput += (_, typed) =>
        {
            if (!char.IsControl(typed.Character)) Ui.Type(typed.Character.ToString());
        };
        Host.Begin();
        Resize();
        base.Initialize();
    }

    protected override void LoadContent()
    {
        printer = new(GraphicsDevice);
        Ui.Paper = sheet;
        Pictures.Dropped = picture => sheet.Atlas.Drop((AtlasPlace)picture);
        start();
        clock.Start();
    }

    protected override void Update(GameTime gameTime)
    {
        if (IsActive == isLost)
        {
            isLost = !IsActive;
            MainLoop.Pause(isLost);
        }
        ReadMouse();
        ReadTouches();
        ReadKeys();
        double seconds = clock.Elapsed.TotalSeconds;
        clock.Restart();
        MainLoop.Step(seconds);
        sound.Feed();
        base.Update(gameTime);
    }

    protected override void Draw(GameTime gameTime)
    {
        sheet.Clear();
        Ui.Draw();
        printer!.Print(sheet);
        base.Draw(gameTime);
        Shown?.Invoke();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        MainLoop.Quit();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing) sound.Dispose();
        base.Dispose(disposing);
    }

    private void Resize()
    {
        var bounds = Window.ClientBounds;
        if (bounds.Width > 0 && bounds.Height > 0) Ui.Resize(bounds.Width, bounds.Height);
    }

    private void ReadMouse()
    {
        var now = Mouse.GetState(Window);
        var at = Ui.FromPixels(now.X, now.Y);
        bool isDown = now.LeftButton == ButtonState.Pressed, wasDown = mouse.LeftButton == ButtonState.Pressed;
        if (IsActive || wasDown)
        {
            if (isDown && !wasDown) Ui.Press(at);
            else if (isDown) Ui.Move(at);
            else if (wasDown) Ui.Release(at);
            if (now.ScrollWheelValue != mouse.ScrollWheelValue) Ui.Wheel(at, (now.ScrollWheelValue - mouse.ScrollWheelValue) / 120f);
        }
        mouse = now;
    }

    private static void ReadTouches()
    {
        foreach (var touch in TouchPanel.GetState())
        {
            var at = Ui.FromPixels(touch.Position.X, touch.Position.Y);
            int finger = touch.Id + 1;
            if (touch.State == TouchLocationState.Pressed) Ui.Press(at, finger);
            else if (touch.State == TouchLocationState.Moved) Ui.Move(at, finger);
            else if (touch.State == TouchLocationState.Released) Ui.Release(at, finger);
        }
    }

    private void ReadKeys()
    {
        var now = Keyboard.GetState();
        bool Hit(Keys key) => now.IsKeyDown(key) && !keys.IsKeyDown(key);
        bool control = now.IsKeyDown(Keys.LeftControl) || now.IsKeyDown(Keys.RightControl) || now.IsKeyDown(Keys.LeftWindows), shift = now.IsKeyDown(Keys.LeftShift) || now.IsKeyDown(Keys.RightShift);
        foreach (var (pressed, meaning) in control ? ControlMap : KeyMap)
            if (Hit(pressed)) Ui.UseKey(meaning, shift);
        if (Hit(Keys.Escape) && !Ui.UseKey(Key.Escape)) Navigator.Main.PressBack();
        if (Hit(Keys.F11)) graphics.ToggleFullScreen();
        keys = now;
    }
}
