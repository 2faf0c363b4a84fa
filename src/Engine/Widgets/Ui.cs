using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The keys that the interface knows.</summary>
public enum Key
{
    Escape,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Paste,
}

/// <summary>
/// All that is open, from below to above: screens, modals, the loading activity, toasts, and what flies over them.
/// The window tells it its size, fingers and keys in the input phase, and asks it to draw. All points are design units.
/// </summary>
public static class Ui
{
    /// <summary>A page, and how low two of them may be side by side.</summary>
    public const float Wide = 1080,
        Tall = 1920,
        Low = 1440;

    private static State Now => Singleton<State>.Instance;

    static Ui()
    {
        MainLoop.Modules.Add(Step);
        MainLoop.Layout.Add(Layout);
    }

    /// <summary>
    /// The screen in design units: at least a page of 1080 x 1920, or two of 1080 x 1440
    /// side by side, and more in the direction in which the window is longer.
    /// </summary>
    public static SKSize Size => Now.Size;

    /// <summary>Two pages find room side by side: the window is wider than high.</summary>
    public static bool IsBroad => Size.Width > 2 * Wide - 1;

    /// <summary>How wide what fills the screen may become: a page, or two side by side.</summary>
    public static float Breadth => IsBroad ? 2 * Wide : Wide;

    /// <summary>Pixels for each design unit.</summary>
    public static float Density => Now.Density;

    /// <summary>What notches and rounded corners take at each edge.</summary>
    public static SKRect Margins => Now.Margins;

    /// <summary>The free area: views are laid out in it.</summary>
    public static SKRect Area => new(Margins.Left, Margins.Top, Size.Width - Margins.Right, Size.Height - Margins.Bottom);

    /// <summary>The system's clipboard. The window connects it.</summary>
    public static Func<string> ReadClipboard { get; set; } = () => "";
    public static Action<string> WriteClipboard { get; set; } = _ => { };

    /// <summary>The languages that the player's system speaks, the dearest first: "de-AT". The window connects it.</summary>
    public static Func<IEnumerable<string>> ReadLanguages { get; set; } = () => [];

    internal static HashSet<ViewBox> Live => Now.Live;

    /// <summary>Where effects fly over all views.</summary>
    public static Widget Top => Now.Layers[(int)UiLayer.Top];

    internal static Layer LayerOf(UiLayer layer) => Now.Layers[(int)layer];

    /// <summary>The window has another size, in pixels. The margins are pixels too.</summary>
    public static void Resize(float width, float height, SKRect margins = default)
    {
        // Whatever shows all of it larger: one page, or two that are lower.
        float one = Math.Min(width / Wide, height / Tall),
            two = Math.Min(width / (2 * Wide), height / Low),
            density = Math.Max(0.05f, Math.Max(one, two));
        var size = new SKSize(width / density, height / density);
        var free = new SKRect(margins.Left / density, margins.Top / density, margins.Right / density, margins.Bottom / density);
        if ((size, density, free) == (Now.Size, Now.Density, Now.Margins))
            return;
        (Now.Size, Now.Density, Now.Margins) = (size, density, free);
        RefreshAll();
    }

    public static Vector2 FromPixels(float x, float y) => new(x / Density, y / Density);

    /// <summary>Builds every open view anew: another language, another size.</summary>
    public static void RefreshAll()
    {
        foreach (var box in Live)
            box.Rebuild(null);
    }

    /// <summary>Takes no taps until it is disposed, or for so many seconds at most. Several count, whoever ends first.</summary>
    public static IDisposable Block(float most = float.PositiveInfinity)
    {
        var state = Now;
        state.Blocks++;
        Lifetime block = new();
        block.OnEnd(() => state.Blocks--);
        if (float.IsFinite(most))
            RunOut().Forget();
        return block;

        async Task RunOut()
        {
            await Wait.RealSeconds(most, block.Token);
            block.End();
        }
    }

    public static bool IsBlocked => Now.Blocks > 0;

    /// <summary>What is held down stops clicking: it was refused, or there is something else to look at.</summary>
    public static void LetGo()
    {
        foreach (var touch in Now.Touches.Values)
            if (touch.Pressed is { Repeats: true })
                Unpress(touch);
    }

    // ---- fingers ----

    /// <summary>Told of every finger that goes down, whoever takes it: for the spark under it.</summary>
    public static event Action<Vector2> Touched
    {
        add => Now.Touched += value;
        remove => Now.Touched -= value;
    }

    /// <summary>Told of every widget that was tapped.</summary>
    public static event Action<Widget> Clicked
    {
        add => Now.Clicked += value;
        remove => Now.Clicked -= value;
    }

    /// <summary>A finger, or the mouse button, goes down.</summary>
    public static void Press(Vector2 at, int finger = 0)
    {
        Cancel(finger);
        Now.Touched?.Invoke(at);
        bool isQuick = IsQuick(at);
        if (IsBlocked)
            return;
        CatchUp();
        var hit = Hit(at, out var box);
        if (Now.Focused is { } typed && typed != hit)
            Focus(null);
        var touch = new Touch
        {
            Start = at,
            Last = at,
            Since = Time.RealNow,
            Time = Time.RealNow,
            Box = box,
        };
        Now.Touches[finger] = touch;
        for (var widget = hit; widget != null; widget = Around(widget, box))
        {
            if (widget is Sliding { IsStill: false } sliding && !sliding.StopWheel())
            {
                // A finger on a running list only stops it.
                sliding.Hold();
                (touch.Pressed, touch.Slides) = (null, sliding);
                break;
            }
            if (touch.Target != null)
                continue;
            if (widget is { Dragged: not null, IsGrey: false })
                touch.Dragged = touch.Target = widget;
            // A grey picture has nothing to refuse: what it lies in answers.
            else if (widget.Tapped != null || widget.RefusedTap != null)
                touch.Pressed = touch.Target = widget;
        }
        if (hit == null && box is { IsMoving: false })
            touch.Dragged = StickIn(box);
        touch.Hit = hit;
        if (isQuick && !IsStillMeant(touch))
            (touch.Pressed, touch.IsTap) = (null, false);
        if (touch.Pressed is { IsGrey: false, IsInteractable: true })
            touch.Pressed.IsPressed = true;
        Report(touch.Dragged, new(DragStep.Began, at, default));
    }

    public static void Move(Vector2 at, int finger = 0)
    {
        if (!Now.Touches.TryGetValue(finger, out var touch) || at == touch.Last)
            return;
        var by = at - touch.Last;
        touch.IsTap &= Vector2.Distance(at, touch.Start) <= Touch.Slack;
        if (touch.Dragged != null)
            Report(touch.Dragged, new(DragStep.Moved, at, by));
        else if (touch.Slides == null && !touch.IsTap)
        {
            var way = at - touch.Start;
            bool across = Math.Abs(way.X) > Math.Abs(way.Y);
            for (var widget = touch.Hit; widget != null && touch.Slides == null; widget = Around(widget, touch.Box))
                if (widget is Sliding { CanSlide: true } sliding && sliding.Across == across)
                    touch.Slides = sliding;
            if (touch.Slides != null)
            {
                Unpress(touch);
                touch.Slides.Hold();
            }
        }
        if (touch.Slides is { } list)
            list.Pull(list.Across ? by.X : by.Y, (float)(Time.RealNow - touch.Time));
        else if (touch.Pressed is { IsGrey: false, IsInteractable: true } pressed)
            pressed.IsPressed = IsNear(pressed, at);
        (touch.Last, touch.Time) = (at, Time.RealNow);
    }

    public static void Release(Vector2 at, int finger = 0)
    {
        CatchUp();
        Move(at, finger);
        if (!Now.Touches.Remove(finger, out var touch))
            return;
        Report(touch.Dragged, new(DragStep.Ended, at, default));
        touch.Slides?.Release(stands: Time.RealNow - touch.Time > 0.08);
        if (touch.Pressed is { } pressed && pressed.Exists() && pressed.ActiveInHierarchy)
        {
            pressed.IsPressed = false;
            if (touch.HasRepeated || !IsNear(pressed, at) || IsBlocked || !IsInReach(touch))
                return;
            // Two fingers on one button are one tap.
            foreach (var other in Now.Touches.Values)
                if (other.Pressed == pressed)
                    other.Pressed = null;
            (Now.LastClick, Now.SinceClick, Now.SinceTap) = ((pressed.Name, touch.Box, touch.Start, pressed.State), 0, 0);
            Click(pressed);
        }
        else if (touch.Hit == null && touch.Slides == null && touch.IsTap && touch.Box is { IsMoving: false } box)
            Miss(box, at);
    }

    /// <summary>The finger was lost: nothing is clicked.</summary>
    public static void Cancel(int finger = 0)
    {
        if (!Now.Touches.Remove(finger, out var touch))
            return;
        Unpress(touch);
        touch.Slides?.Release(stands: true);
        Report(touch.Dragged, new(DragStep.Ended, touch.Last, default));
    }

    /// <summary>Turns the wheel over a point, in notches; up is positive.</summary>
    public static void Wheel(Vector2 at, float notches)
    {
        if (IsBlocked)
            return;
        Sliding? across = null;
        for (var widget = Hit(at, out var box); widget != null; widget = Around(widget, box))
        {
            if (widget is not Sliding { CanSlide: true } list)
                continue;
            if (!list.Across)
            {
                list.Turn(notches);
                return;
            }
            across ??= list;
        }
        across?.Turn(notches);
    }

    /// <summary>Presses and releases at a point.</summary>
    public static void Tap(Vector2 at)
    {
        Press(at);
        Release(at);
    }

    /// <summary>Whether a tap there would end at a widget, or nobody can tell yet: something opens or closes.</summary>
    public static bool IsCovered(Vector2 at) => Hit(at, out var box) != null || box is { IsMoving: true };

    /// <summary>What a press at this point would reach, and in which view.</summary>
    internal static Widget? Hit(Vector2 at, out ViewBox? box)
    {
        for (int i = Now.Layers.Length - 1; i >= 0; i--)
        {
            var views = Now.Layers[i].CurrentParts;
            for (int j = views.Count - 1; j >= 0; j--)
            {
                // Sparks and flying icons are in nobody's way.
                if (views[j] is not ViewBox { IsHidden: false } view)
                    continue;
                box = view;
                // Whatever opens or closes takes no taps. Messages and what hovers
                // over all views let through what they don't want themselves.
                var found = view.IsMoving ? null : view.Find(at);
                bool hovers =
                    i == (int)UiLayer.Toasts || (i == (int)UiLayer.Top && view is { Dim: 0, Shown.ClosesOutside: false });
                if (found != null || !hovers)
                    return found;
            }
        }
        box = null;
        return null;
    }

    /// <summary>What a widget lies in. What is lifted out of its view lies in nothing: the list below it holds still.</summary>
    private static Widget? Around(Widget widget, ViewBox? box) =>
        box?.Lifted.Contains(widget) == true ? null : widget.Parent as Widget;

    /// <summary>Whether a press would still reach what is held down: something may have opened over it since.</summary>
    private static bool IsInReach(Touch touch)
    {
        return Meets(touch.Last) || Meets(touch.Start);

        bool Meets(Vector2 at)
        {
            var widget = Hit(at, out var box);
            while (widget != null && widget != touch.Pressed)
                widget = Around(widget, box);
            return widget != null;
        }
    }

    /// <summary>
    /// A slow frame brings several taps at once. Each meets what the one before it has
    /// made of the page: a button that was free may cost something by now.
    /// </summary>
    private static void CatchUp()
    {
        if (Live.Any(box => box.IsStale))
            Layout();
    }

    /// <summary>One of several quick taps on one spot. They go on while nothing can be tapped, as between two screens.</summary>
    private static bool IsQuick(Vector2 at)
    {
        if (
            Now.SinceTap >= Touch.Again
            || Now.SinceClick >= Touch.LongAgain
            || Vector2.Distance(at, Now.LastClick.At) > Touch.Slack
        )
            return false;
        Now.SinceTap = 0;
        return true;
    }

    /// <summary>
    /// Whoever taps several times quickly means what stood there first. By now "Go" may be where
    /// "Claim" was, or a window has opened: its price isn't meant, nor the dark beside it, even if
    /// the button that pays is called like the one that has led there.
    /// What was just bought needn't say that it is sold out, and whoever was just chosen isn't sent away.
    /// </summary>
    private static bool IsStillMeant(Touch touch)
    {
        var (name, box, _, state) = Now.LastClick;
        return touch.Pressed is { IsGrey: false } widget
            && (widget.Name, touch.Box) == (name, box)
            && (widget.Repeats || widget.State == state);
    }

    private static bool IsNear(Widget widget, Vector2 at) => SKRect.Inflate(widget.ScreenBox, 30, 30).Contains(at.X, at.Y);

    private static Joystick? StickIn(Widget widget) =>
        widget as Joystick ?? widget.CurrentParts.Select(StickIn).FirstOrDefault(stick => stick != null);

    private static void Unpress(Touch touch)
    {
        if (touch.Pressed != null)
            touch.Pressed.IsPressed = false;
        touch.Pressed = null;
    }

    private static void Report(Widget? widget, Drag drag)
    {
        if (widget.Exists() && widget.Dragged is { } action)
            MainLoop.Guard(() => action(drag), widget);
    }

    internal static void Click(Widget widget)
    {
        int heard = Audio.Asked;
        bool isRefused = widget.IsGrey || !widget.IsInteractable;
        Now.Clicked?.Invoke(widget);
        MainLoop.Guard(widget.Tap, widget);
        if (heard == Audio.Asked && widget.Sound != "")
            Audio.Play(widget.Sound ?? "Button");
        if (!isRefused && Now.Live.FirstOrDefault(box => box.IsLifted(widget)) is { } holder)
            MainLoop.Guard(() => holder.Shown.LiftTapped(widget), holder.Shown);
    }

    private static void Miss(ViewBox box, Vector2 at)
    {
        if (box.Shown.ClosesOutside)
            MainLoop.Guard(box.Shown.Back, box.Shown);
        else
            MainLoop.Guard(() => box.Shown.Missed(at), box.Shown);
    }

    // ---- keys ----

    /// <summary>Where the arrow keys that are held point, y down; nowhere while the player types.</summary>
    public static Vector2 Arrows => Focused == null ? Now.Arrows : default;

    public static void HoldArrows(Vector2 way) => Now.Arrows = way;

    /// <summary>The field that the player types into.</summary>
    public static TextInput? Focused => Now.Focused.Exists() && !Now.Focused.IsGrey ? Now.Focused : null;

    public static void Focus(TextInput? field)
    {
        var before = Now.Focused;
        if (before == field)
            return;
        Now.Focused = field;
        before?.Left();
    }

    public static void Type(string text) => Focused?.Type(text);

    /// <summary>True when somebody used the key; an unused Escape is the back key.</summary>
    public static bool UseKey(Key key, bool shift = false)
    {
        if (Focused is not { } field)
            return false;
        field.Press(key, shift);
        return true;
    }

    /// <summary>
    /// Shows a view above all others, outside the stacks of the navigator: a
    /// list that drops down, a tutorial. It ends with <see cref="View.Close"/>.
    /// </summary>
    /// <param name="dim">How dark it is behind it. Without any, taps beside its widgets go through.</param>
    public static void Open(View view, float dim = 0)
    {
        var box = new ViewBox(view, isRoot: true) { Dim = dim, Shade = 1 };
        box.Build();
        box.Parent = Top;
        Arrange(box);
        MainLoop.Guard(view.Pushed, view);
        MainLoop.Guard(view.Entered, view);
    }

    // ---- every frame ----

    internal static void Start(Sliding list)
    {
        if (!Now.Sliding.Contains(list))
            Now.Sliding.Add(list);
    }

    /// <summary>A view was built anew: whoever held the old widget holds the new one now.</summary>
    internal static void Replace(Widget old, Widget now)
    {
        foreach (var touch in Now.Touches.Values)
        {
            if (touch.Pressed == old)
                (touch.Pressed, now.IsPressed) = (now, old.IsPressed);
            if (touch.Dragged == old)
                touch.Dragged = now;
            if (touch.Slides == old)
                touch.Slides = (Sliding)now;
            if (touch.Hit == old)
                touch.Hit = now;
        }
        if (Now.Focused == old)
            Now.Focused = (TextInput)now;
        foreach (var box in Now.Live)
            if (box.Lifted.IndexOf(old) is >= 0 and var at)
                box.Lifted[at] = now;
    }

    private static void Step()
    {
        var now = Now;
        float seen = Math.Min(Time.RealDelta, Time.LongestFrame);
        (now.SinceClick, now.SinceTap) = (now.SinceClick + seen, now.SinceTap + seen);
        for (int i = now.Sliding.Count - 1; i >= 0; i--)
            if (!now.Sliding[i].Exists() || !now.Sliding[i].Step(Time.RealDelta))
                now.Sliding.RemoveAt(i);
        foreach (var touch in now.Touches.Values)
        {
            if (touch.Pressed is { IsPressed: true } && !IsInReach(touch))
                Unpress(touch);
            if (
                touch.Pressed is { Held: { } action, IsPressed: true, IsGrey: false } pressed
                && Time.RealNow >= touch.Since + Motion.HoldFirst
            )
            {
                Unpress(touch);
                MainLoop.Guard(action, pressed);
                break;
            }
            if (
                touch.Pressed is not { Repeats: true, IsPressed: true, IsGrey: false } held
                || Time.RealNow < touch.Since + Motion.HoldFirst
            )
                continue;
            (touch.Since, touch.HasRepeated) = (Time.RealNow - Motion.HoldFirst + held.RepeatsEvery, true);
            Click(held);
            break;
        }
        if (now.Live.Count == 0)
            return;
        now.Ticking.Clear();
        foreach (var box in now.Live)
            now.Ticking.Add(box);
        foreach (var box in now.Ticking)
        {
            if (!box.ActiveInHierarchy || box.IsHidden)
                continue;
            try
            {
                box.Shown.Tick();
            }
            catch (Exception e)
            {
                Log.Exception(e, box.Shown);
            }
        }
    }

    /// <summary>Builds what is stale and measures what changed. It runs by itself after every frame.</summary>
    public static void Layout()
    {
        var now = Now;
        now.Stale.Clear();
        foreach (var box in now.Live)
            if (box.IsStale)
                now.Stale.Add(box);
        foreach (var box in now.Stale)
        {
            try
            {
                box.BuildIfStale();
            }
            catch (Exception e)
            {
                Log.Exception(e, box.Shown);
            }
        }
        // What a list builds while it is laid out may ask for one more round.
        for (int round = 0; round < 3; round++)
        {
            bool all = true;
            foreach (var layer in now.Layers)
            {
                var views = layer.CurrentParts;
                for (int i = 0; i < views.Count; i++)
                {
                    if (views[i] is not ViewBox { NeedsLayout: true } box)
                        continue;
                    (box.NeedsLayout, all) = (false, false);
                    Arrange(box);
                    if (!box.IsHidden)
                        Pictures.Look(box, everywhere: box.IsFresh);
                    box.IsFresh = false;
                }
            }
            if (all)
                break;
        }
        foreach (var box in now.Stale)
        {
            try
            {
                box.Finish();
            }
            catch (Exception e)
            {
                Log.Exception(e, box.Shown);
            }
        }
    }

    internal static void Arrange(ViewBox box)
    {
        try
        {
            box.Arrange(SKRect.Create(Size), Emberhold.Engine.Place.Centre, wide: true, tall: true);
        }
        catch (Exception e)
        {
            Log.Exception(e, box.Shown);
        }
    }

    /// <summary>Paints ahead what a view will show all of a sudden. The widget is only looked at.</summary>
    public static void Prepare(Widget widget)
    {
        widget.Arrange(SKRect.Create(Size), Emberhold.Engine.Place.Centre, wide: true, tall: true);
        Pictures.Look(widget, everywhere: false);
        widget.Destroy();
    }

    /// <summary>What all is drawn on. The window sets it before the first view opens; without it nothing is painted.</summary>
    public static IPaper? Paper
    {
        get => Now.Pen?.Paper;
        set => Now.Pen = value == null ? null : new(value);
    }

    /// <summary>Draws all that is open.</summary>
    public static void Draw()
    {
        var now = Now;
        if (now.Pen is not { } pen)
            return;
        Pictures.Follow(Density);
        pen.Begin(SKRect.Create(Size), Density);
        Stage.Draw(pen);
        foreach (var layer in now.Layers)
        {
            var views = layer.CurrentParts;
            for (int i = 0; i < views.Count; i++)
                if (views[i] is not ViewBox { IsHidden: true })
                    views[i].Draw(pen);
        }
    }

    private sealed class Touch
    {
        /// <summary>How far a finger may move and still tap.</summary>
        public const float Slack = 18;

        /// <summary>How soon after a tap nobody can have read what stands there now, and how long that holds for whoever goes on tapping.</summary>
        public const float Again = 0.35f,
            LongAgain = 1;

        public Vector2 Start,
            Last;
        public double Since,
            Time;

        /// <summary>It hasn't gone anywhere yet.</summary>
        public bool IsTap = true;

        /// <summary>It was held down, and did what it does already.</summary>
        public bool HasRepeated;
        public ViewBox? Box;
        public Widget? Hit,
            Target,
            Pressed,
            Dragged;
        public Sliding? Slides;
    }

    private sealed class State
    {
        public SKSize Size = new(Wide, Tall);
        public float Density = 1;
        public SKRect Margins;
        public int Blocks;
        public Vector2 Arrows;
        public (string Name, ViewBox? Box, Vector2 At, long State) LastClick = ("", null, default, 0);

        /// <summary>Seconds in which the player could see what the last click has changed: a slow frame shows it only at its end.</summary>
        public float SinceClick = Touch.LongAgain,
            SinceTap;
        public TextInput? Focused;
        public Pen? Pen;
        public Action<Vector2>? Touched;
        public Action<Widget>? Clicked;

        public readonly HashSet<ViewBox> Live = [];
        public readonly List<ViewBox> Ticking = [],
            Stale = [];
        public readonly List<Sliding> Sliding = [];
        public readonly Dictionary<int, Touch> Touches = [];
        public readonly Layer[] Layers = [.. Enum.GetValues<UiLayer>().Select(layer => new Layer(layer) { Parent = Scene.Root })];
    }

    /// <summary>Views that stand at one height.</summary>
    internal sealed class Layer(UiLayer layer) : Widget
    {
        public override string ToString() => $"{layer}";

        protected override SKSize Wish(float room) => default;

        protected override void Paint(Pen pen) => PaintParts(pen);
    }
}

internal enum UiLayer
{
    Screens,
    Modals,
    Activity,
    Toasts,
    Top,
}
