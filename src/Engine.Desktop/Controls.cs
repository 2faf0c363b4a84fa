/*
 * Carries input from SDL to Ui in two steps. Hear is called by SDL for each event and only copies
 * the known ones into Waiting; Read runs as an input step of the main loop, empties that list in
 * order and lets Use turn each event into a call on Ui. Both hold the lock on Waiting, the one
 * state they share. Keys take two ways from there: Hold follows the arrows by their place on the
 * keyboard, Press looks up what a key means.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Emberhold.Engine.Desktop;

/// <summary>
/// Hands mouse, fingers and keys to the interface. It takes every event
/// in its order instead of asking once a frame where the mouse is:
/// so a quick tap during a slow frame counts too.
/// </summary>
internal sealed unsafe class Controls : IDisposable
{
    /// <summary>Fingers on a screen also move a mouse that isn't there.</summary>
    private const uint MouseOfFingers = uint.MaxValue;

    /// <summary>
    /// Key codes as SDL gives them: a character's own number, or 1 &lt;&lt; 30 plus the key's place
    /// where it writes none. F11 has place 0x44. AltEnter equals the Enter in Keys, so Press has to
    /// test for it, with Alt, before it looks there.
    /// </summary>
    private const int Escape = 27,
        AltEnter = 13,
        F11 = 0x40000044;

    private static readonly Dictionary<int, Key> Keys = new()
    {
        [13] = Key.Enter,
        [0x40000058] = Key.Enter,
        [9] = Key.Tab,
        [8] = Key.Backspace,
        [127] = Key.Delete,
        [0x40000050] = Key.Left,
        [0x4000004F] = Key.Right,
        [0x4000004A] = Key.Home,
        [0x4000004D] = Key.End,
    };

    /// <summary>Arrows, and the four keys that stand like them wherever a keyboard has other letters there.</summary>
    private static readonly Dictionary<int, Vector2> Arrows = new()
    {
        [82] = -Vector2.UnitY,
        [26] = -Vector2.UnitY,
        [81] = Vector2.UnitY,
        [22] = Vector2.UnitY,
        [80] = -Vector2.UnitX,
        [4] = -Vector2.UnitX,
        [79] = Vector2.UnitX,
        [7] = Vector2.UnitX,
    };

    private static readonly Dictionary<int, Key> WithControl = new()
    {
        ['a'] = Key.SelectAll,
        ['c'] = Key.Copy,
        ['x'] = Key.Cut,
        ['v'] = Key.Paste,
    };

    /// <summary>
    /// Static because Hear is: a function called from native code has no instance to reach.
    /// </summary>
    private static readonly List<Sdl.Event> Waiting = [];

    private readonly Action toggleFullScreen;
    /// <summary>
    /// Places of the arrow keys held now, so that releasing one of two leaves the other's
    /// direction.
    /// </summary>
    private readonly HashSet<int> down = [];

    public Controls(Action toggleFullScreen)
    {
        this.toggleFullScreen = toggleFullScreen;
        // The list outlives an instance; events left from an earlier one would otherwise be played
        // here.
        Waiting.Clear();
        Sdl.Watch(&Hear, 0);
        MainLoop.Input.Add(Read);
        (Ui.ReadClipboard, Ui.WriteClipboard, Ui.ReadLanguages) = (Sdl.ReadClipboard, Sdl.WriteClipboard, Sdl.ReadLanguages);
    }

    public void Dispose()
    {
        // SDL finds the watcher by function and data together, so both must equal what Watch was
        // given.
        Sdl.Unwatch(&Hear, 0);
        MainLoop.Input.Remove(Read);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint data, Sdl.Event* happened)
    {
        // Copies the whole event, as SDL's pointer holds only during this call. Types missing from
        // EventType stop here.
        if (Enum.IsDefined(happened->Type))
            lock (Waiting)
                Waiting.Add(*happened);
        return 0;
    }

    private void Read()
    {
        lock (Waiting)
        {
            foreach (ref var happened in CollectionsMarshal.AsSpan(Waiting))
                Use(ref happened);
            Waiting.Clear();
        }
    }

    private void Use(ref Sdl.Event happened)
    {
        // The low 24 bits plus 1, so a finger is never number 0: id 5 becomes 6. Other events keep
        // different data in these bytes, and their cases don't use it.
        int finger = (int)(happened.Finger & 0xFFFFFF) + 1;
        switch (happened.Type)
        {
            // Only the left button counts. A touch arrives as a finger and again as a mouse, and
            // without the second test it would press twice.
            case Sdl.EventType.MouseDown when happened is { Button: 1, Mouse: not MouseOfFingers }:
                Ui.Press(MouseAt(happened));
                break;
            case Sdl.EventType.MouseUp when happened is { Button: 1, Mouse: not MouseOfFingers }:
                Ui.Release(MouseAt(happened));
                break;
            case Sdl.EventType.MouseMotion when happened.Mouse != MouseOfFingers:
                mouse = MouseAt(happened);
                Ui.Move(mouse);
                break;
            case Sdl.EventType.MouseWheel:
                // The wheel acts where the mouse last moved. Sideways turning counts only when
                // there is none up or down.
                Ui.Wheel(mouse, happened.WheelY != 0 ? happened.WheelY : happened.WheelX);
                break;
            case Sdl.EventType.FingerDown:
                Ui.Press(FingerAt(happened), finger);
                break;
            case Sdl.EventType.FingerUp:
                Ui.Release(FingerAt(happened), finger);
                break;
            case Sdl.EventType.FingerMotion:
                Ui.Move(FingerAt(happened), finger);
                break;
            // Text follows its KeyDown, which has set isShortcut by then: a Ctrl+V that was used
            // doesn't also write a v.
            case Sdl.EventType.TextInput when !isShortcut:
                fixed (byte* text = happened.Text)
                    Ui.Type(Marshal.PtrToStringUTF8((nint)text) ?? "");
                break;
            case Sdl.EventType.KeyUp:
                isShortcut = false;
                Hold(happened.KeyPlace, false);
                break;
            case Sdl.EventType.KeyDown:
                isShortcut = false;
                Hold(happened.KeyPlace, true);
                // LatinOf turns a Cyrillic ф, code 1092 at place 4, into 'a' + 4 - 4 = 'a', so
                // Ctrl with it still selects all.
                Press(LatinOf(happened), happened.Modifiers, happened.IsRepeat != 0);
                break;
        }
    }

    private Vector2 mouse;

    /// <summary>Some systems type its letter as well.</summary>
    private bool isShortcut;

    private static Vector2 MouseAt(in Sdl.Event happened) => Ui.FromPixels(happened.MouseX, happened.MouseY);

    /// <summary>
    /// SDL gives fingers as fractions of the window, not pixels: 0.5 on a width of 400 is 200.
    /// </summary>
    private static Vector2 FingerAt(in Sdl.Event happened) =>
        new(happened.FingerX * Ui.Size.Width, happened.FingerY * Ui.Size.Height);

    /// <summary>A keyboard with other letters has those of shortcuts in the same places.</summary>
    private static int LatinOf(in Sdl.Event happened) =>
        happened is { KeyCode: >= 128 and < 1 << 30, KeyPlace: >= 4 and <= 29 } ? 'a' + happened.KeyPlace - 4 : happened.KeyCode;

    /// <summary>
    /// Add and Remove answer false when nothing changes, so a repeated KeyDown ends here. Right and
    /// down together give (1, 1), shortened to about (0.71, 0.71), so slanting is no faster. Left
    /// and right cancel out, and that zero must not reach Normalize, which would make NaN of it.
    /// </summary>
    private void Hold(int key, bool isDown)
    {
        if (!Arrows.ContainsKey(key) || !(isDown ? down.Add(key) : down.Remove(key)))
            return;
        var way = down.Aggregate(Vector2.Zero, (sum, one) => sum + Arrows[one]);
        Ui.HoldArrows(way == default ? default : Vector2.Normalize(way));
    }

    /// <summary>
    /// Control chooses the table, so Ctrl with an arrow finds nothing. Escape goes to Ui first and
    /// becomes a step back only when Ui has no use for it.
    /// </summary>
    private void Press(int key, Sdl.KeyModifiers held, bool isRepeat)
    {
        // With Alt it is no shortcut: so Windows tells of the key that writes ą and ć.
        bool control = (held & (Sdl.KeyModifiers.Control | Sdl.KeyModifiers.Command)) != 0 && (held & Sdl.KeyModifiers.Alt) == 0,
            shift = (held & Sdl.KeyModifiers.Shift) != 0;
        if (!isRepeat && (key == F11 || key == AltEnter && (held & Sdl.KeyModifiers.Alt) != 0))
            toggleFullScreen();
        else if (key == Escape)
        {
            if (!isRepeat && !Ui.UseKey(Key.Escape))
                Navigator.Main.PressBack();
        }
        else if ((control ? WithControl : Keys).TryGetValue(key, out var meaning))
            isShortcut = Ui.UseKey(meaning, shift) && control;
    }
}
