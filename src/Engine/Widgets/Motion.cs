using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>How the interface moves: all in real time, and never in the player's way.</summary>
public static class Motion
{
    /// <summary>Seconds from step to step while a button that pays for each is held down: slow enough to stop in time.</summary>
    public const double WatchedPace = 0.3;

    internal const double HoldFirst = 0.35,
        HoldNext = 0.08;
    internal const float RowsTake = RowsApart * Rows + RowTakes,
        Counting = 0.5f;
    private const float PressIn = 0.05f,
        PressOut = 0.1f,
        RowsApart = 0.03f,
        RowTakes = 0.2f,
        Way = 40,
        HopTakes = 0.24f,
        RingTakes = 0.5f,
        RingSize = 230,
        PopTakes = 0.25f,
        Bow = 0.18f;
    private const int Rows = 8,
        MostFlying = 8;

    /// <summary>Sinks under a finger and comes back.</summary>
    internal static float Press(ref float press, bool pressed)
    {
        if (pressed ? press < 1 : press > 0)
            press = Math.Clamp(press + (pressed ? Time.RealDelta / PressIn : -Time.RealDelta / PressOut), 0, 1);
        return 1 - 0.05f * press;
    }

    /// <summary>What waits for the player breathes.</summary>
    internal static float Breath() => 1.02f - 0.02f * MathF.Cos((float)(Time.RealNow % 1.6 / 1.6) * MathF.Tau);

    /// <summary>A red dot hops now and then.</summary>
    internal static float Hop()
    {
        float at = (float)(Time.RealNow % 4) / 0.35f;
        return at < 1 ? -12 * MathF.Sin(at * MathF.PI) : 0;
    }

    /// <summary>Up and down again, once.</summary>
    internal static float Hop(double since) =>
        (float)(Time.RealNow - since) / HopTakes is > 0 and < 1 and var at ? -20 * MathF.Sin(at * MathF.PI) : 0;

    /// <summary>The first rows of a list come one after the other.</summary>
    internal static void Row(Pen pen, int index, float since)
    {
        float share = Share(since - RowsApart * Math.Min(index, Rows), RowTakes);
        pen.Fade(share);
        pen.Transform(Matrix3x2.CreateTranslation(0, (1 - share) * Way));
    }

    /// <summary>A new page comes from the side of its tab.</summary>
    internal static void Page(Pen pen, int side, float since)
    {
        float share = Share(since, RowTakes);
        pen.Fade(share);
        pen.Transform(Matrix3x2.CreateTranslation((1 - share) * Way * side, 0));
    }

    private static float Share(float since, float takes) => Ease.OutCubic.At(Math.Clamp(since / takes, 0, 1));

    /// <summary>A page fades in while its content rises; a window grows out of the dark.</summary>
    internal static Task Enter(ViewBox box, bool animate)
    {
        if (!animate)
        {
            (box.Shade, box.ContentAlpha) = (1, 1);
            (box.ContentSize, box.ContentShift) = (1, default);
            return Task.CompletedTask;
        }
        bool window = box.Dim > 0;
        Set(0);
        return Tweens.Value(0, 1, window ? 0.25f : 0.2f, Set, box.Lifetime).Ease(Ease.Linear).RealTime().Done;

        void Set(float share)
        {
            if (box.IsClosing)
                return;
            box.Shade = Math.Min(1, share / 0.6f);
            box.ContentAlpha = Math.Min(1, share * 2.5f);
            if (window)
                box.ContentSize = 0.85f + 0.15f * Ease.OutBack.At(share);
            else
                box.ContentShift = new(0, Way * (1 - Ease.OutCubic.At(share)));
        }
    }

    /// <summary>A message rises into its place and pushes the earlier ones up.</summary>
    internal static Task Rise(ViewBox box, List<ViewBox> all)
    {
        ViewBox[] earlier = [.. all.TakeWhile(one => one != box)];
        // All stand around the same middle, and a long one has more lines.
        float way = (HeightOf(box) + HeightOf(earlier.LastOrDefault())) / 2 + 16,
            before = 0;
        (box.Shade, box.ContentAlpha, box.ContentShift) = (1, 0, new(0, 60));
        return Tweens.Value(0, 1, 0.2f, Show, box.Lifetime).Ease(Ease.OutCubic).RealTime().Done;

        // Later ones may push it meanwhile: each adds its own steps.
        void Show(float share)
        {
            float step = share - before;
            before = share;
            box.ContentAlpha = Math.Min(1, share * 2);
            box.ContentShift -= new Vector2(0, 60 * step);
            foreach (var one in earlier)
                one.ContentShift -= new Vector2(0, way * step);
        }

        static float HeightOf(ViewBox? message) => message?.Content?.Box.Height ?? 0;
    }

    internal static Task Leave(ViewBox box, bool animate)
    {
        if (!animate)
            return Task.CompletedTask;
        float seen = box.ContentAlpha;
        return Tweens
            .Value(
                1,
                0,
                box.Parent == Ui.LayerOf(UiLayer.Toasts) ? 0.3f : 0.15f,
                share =>
                {
                    (box.Shade, box.ContentAlpha) = (Math.Min(box.Shade, share), seen * share);
                    if (box.Dim > 0)
                        box.ContentSize = 0.9f + 0.1f * share;
                },
                box.Lifetime
            )
            .Ease(Ease.Linear)
            .RealTime()
            .Done;
    }

    /// <summary>
    /// Rewards pop in one after the other; put the rarest last. That is for a
    /// page that stands: what opens with its view would be seen before its turn, see <see cref="Gains"/>.
    /// </summary>
    public static Task Reward(IEnumerable<Widget> cells, Lifetime lifetime)
    {
        Gains gains = new();
        gains.Of(cells);
        return gains.Show(lifetime);
    }

    /// <summary>Icons fly in an arc from a widget to the counter of what they are, which jumps at each. Ends when the last has landed.</summary>
    public static Task Fly(string icon, int count, Widget from, Widget to) => Fly(icon, count, from.Middle, to);

    /// <param name="start">On the screen.</param>
    public static async Task Fly(string icon, int count, Vector2 start, Widget to, string sound = "Gold")
    {
        count = Math.Clamp(count, 1, MostFlying);
        var end = to.Middle;
        float wide = Vector2.Distance(start, end) * Bow;
        Task last = Task.CompletedTask;
        for (int i = 0; i < count; i++)
        {
            var thing = new Flyer(icon) { Parent = Ui.Top };
            var bend = new Vector2(GameRandom.Looks.Float(-wide, wide), GameRandom.Looks.Float(-wide, wide));
            thing.Follow(start, (start + end) / 2 + bend, end, 0);
            last = Tweens
                .Value(0, 1, 0.6f, share => thing.Follow(start, (start + end) / 2 + bend, end, share), thing.Lifetime)
                .Ease(Ease.InCubic)
                .Delay(i * 0.05f)
                .RealTime()
                .OnDone(() =>
                {
                    thing.Destroy();
                    Audio.Play(sound);
                    if (to.Exists())
                        to.Jump();
                })
                .Done;
        }
        await last;
    }

    /// <summary>An effect over all views, at a point of the screen.</summary>
    public static async Task Spark(string effect, Vector2 at, float scale = 1)
    {
        var spot = new Space { Parent = Ui.Top, Position = at };
        await Wait.RealSeconds(Effects.Play(effect, spot, scale: scale).Seconds, spot.Lifetime.Token);
        spot.Destroy();
    }

    /// <summary>
    /// A level up, or whatever else was worth waiting for: it hops in a ring of light.
    /// Many in a row, as from a button that is held, wait until the last ring is gone.
    /// </summary>
    public static void LevelUp(Widget figure)
    {
        if (Time.RealNow < figure.Hopped + RingTakes)
            return;
        Audio.Play("LevelUp");
        Spark("ui-upgrade", figure.Middle, Math.Clamp(figure.Box.Height / RingSize, 1, 2)).Forget();
        figure.Hop();
    }

    extension(Widget widget)
    {
        /// <summary>From nothing, a little too large, to its size.</summary>
        public Tween Pop(float delay = 0)
        {
            widget.Scale = Vector2.Zero;
            return widget.TweenScale(1, PopTakes).Ease(Ease.OutBack).Delay(delay).RealTime();
        }

        /// <summary>A short jump in size: something arrived here.</summary>
        public Tween Jump()
        {
            widget.Scale = new(1.15f);
            return widget.TweenScale(1, 0.15f).RealTime();
        }
    }

    /// <summary>An icon on its way.</summary>
    private sealed class Flyer(string icon) : Widget
    {
        protected override SKSize Wish(float room) => new(72, 72);

        protected override void Paint(Pen pen) => pen.Glyph(icon, SKRect.Create(-36, -36, 72, 72));

        public void Follow(Vector2 from, Vector2 over, Vector2 to, float share) =>
            Position = Vector2.Lerp(Vector2.Lerp(from, over, share), Vector2.Lerp(over, to, share), share);
    }
}

/// <summary>
/// What a view opens with, and shows one after the other once it stands; put the rarest last. Nothing is seen
/// before its turn, and whatever had its turn is there when the view is built anew. The view keeps it in a field.
/// </summary>
public sealed class Gains
{
    private Widget[] all = [];
    private int shown;

    /// <summary>Every Build hands over its widgets, always in the same order.</summary>
    public Widget[] Of(IEnumerable<Widget> built)
    {
        all = [.. built];
        foreach (var widget in all.Skip(shown))
            widget.Scale = Vector2.Zero;
        return all;
    }

    public async Task Show(Lifetime lifetime)
    {
        while (shown < all.Length)
        {
            if (shown == 0)
                Audio.Play("Reward");
            all[shown++].Pop();
            await Wait.RealSeconds(Math.Min(0.07f, 2f / all.Length), lifetime.Token);
        }
    }
}
