/*
 * Binds the parts of SDL2 that the engine calls itself: events, window state, monitors, icon,
 * clipboard, languages, message box and sound. The static constructor settles which library file
 * the imports load, so it runs before the first of them. Most imports are plain; the methods
 * around them turn error codes into usable answers and give back memory that SDL allocated. The
 * structs are read and written by native code, so their offsets, sizes and field order must match
 * SDL's headers exactly.
 */
using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;

namespace Emberhold.Engine.Desktop;

/// <summary>
/// What the window's own library can do and MonoGame doesn't pass on:
/// every event in its order, the clipboard, a message without a window.
/// </summary>
internal static unsafe partial class Sdl
{
    /// <summary>
    /// Not a file name: the resolver compares it and then picks the file for the system.
    /// </summary>
    private const string Library = "SDL2";
    /// <summary>
    /// ErrorIcon and AudioSystem are equal by chance and go to different functions. The other three
    /// are bits of GetFlags.
    /// </summary>
    private const uint ErrorIcon = 0x10,
        AudioSystem = 0x10,
        Hidden = 0x8,
        Minimised = 0x40,
        Maximised = 0x80;

    /// <summary>
    /// An assembly takes only one resolver; setting a second throws. The 0 for other names leaves
    /// them to the usual search.
    /// </summary>
    static Sdl() =>
        NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, (name, assembly, path) =>
            name == Library ? Load(assembly, path) : 0
        );

    /// <summary>The library beside the program, or else the system's own: the one that comes along needs a Linux from 2022.</summary>
    private static nint Load(Assembly assembly, DllImportSearchPath? path)
    {
        string file =
            OperatingSystem.IsWindows() ? "SDL2.dll"
            : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib"
            : "libSDL2-2.0.so.0";
        try
        {
            return NativeLibrary.Load(file, assembly, path);
        }
        catch (DllNotFoundException e)
        {
            // Replaces the runtime's message with one the player can act on, and keeps the first
            // exception inside.
            throw new DllNotFoundException(
                OperatingSystem.IsLinux()
                    ? "This Linux is older than the SDL2 that comes with the game. Install its own: libsdl2-2.0-0 on Debian and Ubuntu, SDL2 on Fedora, sdl2 on Arch."
                    : $"{file} isn't beside the game. Unpack the whole archive, and start the game in its folder.",
                e
            );
        }
    }

    /// <summary>The systems of the library differ in much, but not in how an event lies in memory.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    internal struct Event
    {
        /// <summary>
        /// Says which of the overlapping fields below hold something. Read another kind's field and
        /// you get bytes of something else.
        /// </summary>
        [FieldOffset(0)]
        public EventType Type;

        /// <summary>
        /// Shares its place with Text and, one byte on, with IsRepeat.
        /// </summary>
        [FieldOffset(12)]
        public uint Mouse;

        /// <summary>
        /// UTF-8 that ends with a zero byte within the 32.
        /// </summary>
        [FieldOffset(12)]
        public fixed byte Text[32];

        [FieldOffset(16)]
        public byte Button;

        [FieldOffset(20)]
        public int MouseX;

        [FieldOffset(24)]
        public int MouseY;

        /// <summary>
        /// The exact turn, with fractions, as smooth wheels and touchpads send it.
        /// </summary>
        [FieldOffset(28)]
        public float WheelX;

        [FieldOffset(32)]
        public float WheelY;

        /// <summary>
        /// Eight bytes, so it also covers Button and MouseX.
        /// </summary>
        [FieldOffset(16)]
        public long Finger;

        [FieldOffset(24)]
        public float FingerX;

        [FieldOffset(28)]
        public float FingerY;

        /// <summary>
        /// Where the key sits, the same on every layout; KeyCode is what the layout makes of it.
        /// </summary>
        [FieldOffset(16)]
        public int KeyPlace;

        [FieldOffset(20)]
        public int KeyCode;

        [FieldOffset(24)]
        public KeyModifiers Modifiers;

        [FieldOffset(13)]
        public byte IsRepeat;
    }

    /// <summary>
    /// Also the filter of Controls.Hear: a value added here is queued from then on, and needs its
    /// case in Controls.Use to have an effect.
    /// </summary>
    internal enum EventType : uint
    {
        KeyDown = 0x300,
        KeyUp = 0x301,
        TextInput = 0x303,
        MouseMotion = 0x400,
        MouseDown = 0x401,
        MouseUp = 0x402,
        MouseWheel = 0x403,
        FingerDown = 0x700,
        FingerUp = 0x701,
        FingerMotion = 0x702,
    }

    /// <summary>
    /// Each value joins the bits of the left and the right key, as 0x40 and 0x80 in Control. Test
    /// with "&amp; ... != 0"; HasFlag would ask for both keys at once.
    /// </summary>
    [Flags]
    internal enum KeyModifiers : ushort
    {
        Shift = 0x3,
        Control = 0xC0,
        Alt = 0x300,
        Command = 0xC00,
    }

    /// <summary>
    /// SDL may call the watcher on whichever thread adds the event, so it has to lock what it
    /// shares.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    internal static partial void Watch(delegate* unmanaged[Cdecl]<nint, Event*, int> watcher, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    internal static partial void Unwatch(delegate* unmanaged[Cdecl]<nint, Event*, int> watcher, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    internal static partial void SetMinimumSize(nint window, int width, int height);

    /// <summary>Settings that must stand before the first window.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    internal static partial int Hint(string name, string value);

    /// <summary>Nobody sees the window: it is hidden or minimised.</summary>
    internal static bool IsHidden(nint window) => (GetFlags(window) & (Hidden | Minimised)) != 0;

    internal static bool IsMaximised(nint window) => (GetFlags(window) & Maximised) != 0;

    [LibraryImport(Library, EntryPoint = "SDL_MaximizeWindow")]
    internal static partial void Maximise(nint window);

    /// <summary>How far its frame goes beyond the window, to the left and above.</summary>
    internal static Point GetFrame(nint window) =>
        GetBorders(window, out int top, out int left, out _, out _) == 0 ? new(left, top) : default;

    /// <summary>What the bars of the system leave free on each monitor.</summary>
    internal static List<Rectangle> ReadMonitors()
    {
        // A monitor that gives no bounds is left out, so places in this list needn't be SDL's
        // numbers. When counting fails the number is negative and the list stays empty.
        List<Rectangle> monitors = [];
        Rectangle free;
        for (int i = 0; i < CountMonitors(); i++)
            if (GetFreeBounds(i, &free) == 0)
                monitors.Add(free);
        return monitors;
    }

    /// <summary>Pictures a second that the monitor under the window shows.</summary>
    internal static int RefreshRate(nint window) =>
        GetDisplayMode(GetDisplay(window), out var mode) == 0 && mode.RefreshRate > 0 ? mode.RefreshRate : 60;

    /// <summary>What stands for the window in lists and bars.</summary>
    internal static void SetIcon(nint window, Art.Pixels picture)
    {
        // The surface uses these bytes without copying them, so they must stay pinned until it is
        // freed.
        fixed (byte* pixels = picture.Bytes)
        {
            // Four bytes a pixel in the order red, green, blue, alpha: on a little-endian machine
            // the first byte is the lowest, hence 0xFF for red. A row of 128 pixels takes 512
            // bytes.
            nint surface = CreateSurface(
                pixels,
                picture.Width,
                picture.Height,
                32,
                picture.Width * 4,
                0xFF,
                0xFF00,
                0xFF0000,
                0xFF000000
            );
            // SDL keeps its own copy of the icon, so the surface can go right after.
            SetIcon(window, surface);
            FreeSurface(surface);
        }
    }

    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceFrom")]
    private static partial nint CreateSurface(
        byte* pixels,
        int width,
        int height,
        int depth,
        int pitch,
        uint red,
        uint green,
        uint blue,
        uint alpha
    );

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetIcon(nint window, nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_HideWindow")]
    internal static partial void Hide(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    private static partial uint GetFlags(nint window);

    internal static string ReadClipboard()
    {
        byte* text = GetClipboardText();
        // Copies the text into a managed string, which must happen before Free. No text at all
        // becomes an empty string.
        string read = Marshal.PtrToStringUTF8((nint)text) ?? "";
        Free(text);
        return read;
    }

    internal static void WriteClipboard(string text) => SetClipboardText(text);

    /// <summary>The languages of the system, the dearest first.</summary>
    internal static List<string> ReadLanguages()
    {
        // These say it for one program on Linux, and the library passes them over.
        List<string> languages =
        [
            .. new[] { "LC_ALL", "LC_MESSAGES" }
                .Select(Environment.GetEnvironmentVariable)
                .OfType<string>()
                .Where(name => name != ""),
        ];
        // An array of pointers in pairs, language then country, so the loop steps by two and stops
        // at a null language: "de" and "AT" become "de-AT". The names from the environment stand
        // before these and keep their own form, such as de_AT.UTF-8.
        nint* all = GetLanguages();
        if (all == null)
            return languages;
        for (nint* one = all; one[0] != 0; one += 2)
            languages.Add($"{Marshal.PtrToStringUTF8(one[0])}-{Marshal.PtrToStringUTF8(one[1])}");
        // Array and texts are one block, so one call frees them all.
        Free(all);
        return languages;
    }

    /// <summary>Works before there is a window, and also when there will be none. Answers whether the player has seen it.</summary>
    internal static bool ShowError(string title, string text) => ShowMessage(ErrorIcon, title, text, 0) == 0;

    /// <summary>Samples are numbers from -1 to 1.</summary>
    internal const ushort Floats = 0x8120;

    /// <summary>
    /// Mirrors SDL_AudioSpec, so the order and width of the fields are fixed.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    internal struct AudioFormat
    {
        public int Rate;
        public ushort Samples;
        public byte Channels,
            Silence;
        /// <summary>
        /// Portion is how many samples per channel SDL asks for at a time. Padding only keeps Size
        /// at its offset.
        /// </summary>
        public ushort Portion,
            Padding;
        public uint Size;
        /// <summary>
        /// Gets Data, the buffer to fill and its length in bytes, not in floats: 4096 means 1024
        /// numbers. SDL calls it on its own sound thread.
        /// </summary>
        public delegate* unmanaged[Cdecl]<nint, float*, int, void> Fetch;
        public nint Data;
    }

    /// <summary>The player's usual device, or 0 when there is none. It starts paused.</summary>
    internal static uint OpenSound(AudioFormat wanted) =>
        InitSubSystem(AudioSystem) == 0 ? OpenAudioDevice(0, 0, &wanted, 0, 0) : 0;

    /// <summary>
    /// 0 lets the device play, which a newly opened one needs before it calls Fetch.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_PauseAudioDevice")]
    internal static partial void PauseSound(uint device, int isPaused);

    [LibraryImport(Library, EntryPoint = "SDL_CloseAudioDevice")]
    internal static partial void CloseSound(uint device);

    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    private static partial int InitSubSystem(uint systems);

    /// <summary>
    /// A name of 0 means the usual device. With no changes allowed SDL converts by itself, so Fetch
    /// can rely on the wanted format.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_OpenAudioDevice")]
    private static partial uint OpenAudioDevice(nint name, int isRecorder, AudioFormat* wanted, nint obtained, int changes);

    private struct DisplayMode
    {
        public uint Format;
        public int Width,
            Height,
            RefreshRate;
        public nint Driver;
    }

    /// <summary>
    /// Negative on failure. GetDisplayMode then fails too and RefreshRate answers 60, as it does
    /// for a monitor that reports 0, so its callers can divide by it.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    private static partial int GetDisplay(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentDisplayMode")]
    private static partial int GetDisplayMode(int display, out DisplayMode mode);

    /// <summary>
    /// Not 0 where the system can't tell, and GetFrame then answers no frame. SDL puts top before
    /// left, the reverse of a Point.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowBordersSize")]
    private static partial int GetBorders(nint window, out int top, out int left, out int bottom, out int right);

    [LibraryImport(Library, EntryPoint = "SDL_GetNumVideoDisplays")]
    private static partial int CountMonitors();

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    private static partial int GetFreeBounds(int display, Rectangle* free);

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial byte* GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetClipboardText(string text);

    /// <summary>Pairs of a language and a country, up to an empty one.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial nint* GetLanguages();

    /// <summary>
    /// Only for memory that SDL handed out, such as the clipboard's text and the languages.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(void* memory);

    /// <summary>
    /// Returns 0 once the message was shown. A window of 0 means it belongs to none.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int ShowMessage(uint flags, string title, string text, nint window);
}
