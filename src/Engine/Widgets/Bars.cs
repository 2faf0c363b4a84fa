/*
 * Shows amounts as bars, rewards along a bar, a slider and a currency plate. Children are placed
 * first, in Settle or by the row, and painting then reads their boxes, so chests and knob follow
 * the inner bar. Values are fixed when a widget is built, except in Bar, where Set changes them; a
 * refresh brings a new Bar, which takes over through Inherit what the old one was showing. Slider
 * keeps no new value itself: it clamps and reports it, and shows it once rebuilt.
 */
using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>How far something has come, with its numbers when it is high enough for them. A new number fills it in half a second.</summary>
public sealed class Bar : Widget
{
    private readonly SKColor? colour;
    private readonly float height;
    private string text = "";
    private float share,
        from;
    /// <summary>
    /// The real time at which the fill began to move; below 0 it stands still at share.
    /// </summary>
    private double since = -1;

    public Bar(double now, double goal, SKColor? colour = null, float height = 40, string? text = null)
    {
        (this.colour, this.height) = (colour, height);
        Set(now, goal, text);
        // Set has just started the clock; stopping it shows a new bar at its share at once instead
        // of filling from 0.
        since = -1;
    }

    protected internal override bool IsWide => true;
    protected override float Radius => height / 2;

    protected override SKSize Wish(float room) => new(Math.Min(room, 260), height);

    /// <summary>
    /// What is on screen now, between from and share. Going from 0.2 to 0.6, halfway through the
    /// time OutCubic gives 0.875, so 0.55 is seen. Real time keeps it moving during the pause.
    /// </summary>
    private float Seen =>
        since < 0
            ? share
            : from + (share - from) * Ease.OutCubic.At(Math.Clamp((float)(Time.RealNow - since) / Motion.Counting, 0, 1));

    /// <summary>
    /// Goes to other numbers without a refresh: life in a battle.
    /// Whoever is past the goal has reached it, and no more is written.
    /// </summary>
    public void Set(double now, double goal, string? text = null)
    {
        // A bar lower than 36 gets no text, not even one passed in. Below, Seen is read before the
        // fields change, so a bar interrupted halfway goes on from where it is. A goal of 0 or
        // less counts as reached.
        if (height >= 36)
            this.text = text ?? $"{Texts.Number(Math.Min(now, goal))}/{Texts.Number(goal)}";
        (from, share, since) = (Seen, (float)Math.Clamp(goal <= 0 ? 1 : now / goal, 0, 1), Time.RealNow);
    }

    protected internal override void Inherit(Widget old)
    {
        var before = (Bar)old;
        // Starts from what the old bar showed, even in the middle of its move. When that equals
        // the new share, nothing moves.
        if (before.Seen != share)
            (from, since) = (before.Seen, Time.RealNow);
    }

    protected override void Paint(Pen pen)
    {
        float scale = height / 30,
            seen = Seen;
        pen.Draw("ui/bar", Box, 15, scale: scale);
        // A small share is still drawn as wide as the bar is high: 5% of 300 would be 15, but a
        // bar 40 high fills 40. The colour goes by what is seen, so it turns green only when the
        // fill arrives.
        if (seen > 0)
            pen.Fill(
                "ui/bar-fill",
                Box,
                Math.Max(height, Box.Width * seen),
                15,
                colour ?? (seen < 1 ? Tint.Amber : Tint.Green),
                scale
            );
        pen.Note(text, Box, Place.Centre);
    }
}

/// <summary>Progress towards several rewards that wait along the way. Reached ones shine until they are taken; a tap takes them all.</summary>
public sealed class Milestones : Widget
{
    private const float Chest = 92;

    private readonly double now;
    /// <summary>
    /// The last one's need is the goal of the whole bar, so they belong in rising order.
    /// </summary>
    private readonly (double Need, string Icon, bool Taken)[] rewards;
    private readonly string[] needs;
    private readonly Bar bar;
    private readonly List<Widget> spots = [];

    public Milestones(double now, params (double Need, string Icon, bool Taken)[] rewards)
    {
        (this.now, this.rewards) = (now, rewards);
        needs = [.. rewards.Select(reward => Texts.Number(reward.Need))];
        // The bar's goal is 1 when there are no rewards, as there is no last one to ask.
        bar = new(now, rewards.Length == 0 ? 1 : rewards[^1].Need, Tint.Green, 26) { Parent = this };
    }

    protected internal override bool IsWide => true;

    protected override SKSize Wish(float room) => new(room, Chest + 38);

    /// <summary>Hears which of the rewards was tapped, from 0.</summary>
    public Milestones Click(Action<int> tapped)
    {
        // Without a call to Click there are no spots, and then no badges are painted either.
        spots.AddRange(
            rewards.Select(
                (reward, i) =>
                    new Stack { Parent = this }
                        .Named($"reward {i + 1}")
                        .Switched(reward.Taken)
                        .Click(() => tapped(i))
            )
        );
        return this;
    }

    protected override void Settle(Place place)
    {
        float middle = Box.Top + Chest / 2;
        // Must come before the spots, since BoxOf reads the bar's width. The bar stops half a
        // chest short of the right edge, so the last chest, centred on its end, still fits.
        bar.Arrange(new(Box.Left, middle - 13, Box.Right - Chest / 2, middle + 13), Place.Centre, wide: true, tall: true);
        for (int i = 0; i < spots.Count; i++)
            spots[i].Arrange(BoxOf(i), Place.Centre, wide: true, tall: true);
    }

    /// <summary>
    /// Centres the chest on its need: on a bar 600 wide, 50 of 200 lies at 150, so the box begins
    /// at 104.
    /// </summary>
    private SKRect BoxOf(int reward) =>
        SKRect.Create(
            Box.Left + bar.Box.Width * (float)(rewards[reward].Need / rewards[^1].Need) - Chest / 2,
            Box.Top,
            Chest,
            Chest
        );

    protected override void Paint(Pen pen)
    {
        PaintParts(pen);
        for (int i = 0; i < rewards.Length; i++)
        {
            var (need, icon, taken) = rewards[i];
            var box = BoxOf(i);
            bool ready = now >= need && !taken;
            // Kept and put back after the icon, so that the breathing scale doesn't reach the
            // tick, the badge or the next chests.
            var state = pen.State;
            if (ready)
            {
                pen.Round(SKRect.Inflate(box, -14, -14), Chest / 2, Tint.Cream, blur: 18);
                pen.Transform(Matrix3x2.CreateScale(Motion.Breath(), new Vector2(box.MidX, box.MidY)));
            }
            pen.Glyph(icon, box);
            pen.State = state;
            if (taken)
                pen.Glyph("done", SKRect.Create(box.Right - 42, box.Top + 2, 42, 42));
            // Where they lie in something to tap, that has its own.
            if (ready && spots.Count > 0)
                Marks.Badge(pen, new(box.Right - 14, box.Top + 14), "!");
            pen.Note(needs[i], new(box.Left, Box.Bottom - 40, box.Right, Box.Bottom), Place.Centre);
        }
    }
}

/// <summary>An amount to choose: drag, or tap minus and plus. It reports, the view keeps the value and refreshes.</summary>
public sealed class Slider : Row
{
    private readonly double now,
        most,
        least,
        step;
    private readonly Action<double>? changed;
    private readonly string text;
    private readonly Widget bar;

    public Slider(double now, double most, Action<double>? changed = null, string? text = null, double step = 1, double least = 0)
        : base(gap: 24)
    {
        // Math.Clamp throws when its upper end is below its lower one, hence the inner Max.
        this.now = Math.Clamp(now, least, Math.Max(least, most));
        this.most = most;
        this.least = least;
        this.step = step;
        this.changed = changed;
        this.text = text ?? Texts.Number(now);
        Add(new RoundButton("minus", size: 76).Click(() => Report(this.now - step)).Repeat());
        Add(bar = new Track(now - least, most - least).Grow().Drag(Follow));
        Add(new RoundButton("add", size: 76).Click(() => Report(this.now + step)).Repeat());
    }

    private void Report(double value)
    {
        // A tap on plus at the upper end clamps back to the present value, so nothing is reported;
        // nor is a drag that stays within the same step.
        value = Math.Clamp(value, least, most);
        if (value != now)
            changed?.Invoke(value);
    }

    private void Follow(Drag drag)
    {
        var seen = bar.ScreenBox;
        // The outer 30 on each side count as the ends, so a finger needn't reach the very edge. On
        // a bar 360 wide, 150 from the left is 120 / 300 = 0.4.
        float share = Math.Clamp((drag.At.X - seen.Left - 30) / Math.Max(1, seen.Width - 60), 0, 1);
        // Steps are counted from least: from 5 to 45 by tens, 0.4 is 16, or 1.6 steps, which
        // rounds to 2 and reports 25.
        Report(least + Math.Round(share * (most - least) / step) * step);
    }

    protected override void PaintChildren(Pen pen)
    {
        // The children go first, so the knob lies over the bar.
        base.PaintChildren(pen);
        // A range without extent shows as full and isn't divided by.
        float share = most <= least ? 1 : (float)((now - least) / (most - least));
        // Keeps the knob's middle at least 30 inside the bar; half of it is 46, so it juts out by
        // 16 at most.
        float x = Math.Clamp(bar.Box.Left + share * bar.Box.Width, bar.Box.Left + 30, bar.Box.Right - 30);
        var knob = SKRect.Create(x - 46, Box.MidY - 30, 92, 60);
        pen.Draw("ui/nameplate", knob, 24, Tint.Amber.Mix(Tint.Brown, 0.2f));
        pen.Note(text, knob, Place.Centre);
    }

    /// <summary>The bar, with room for a thumb above and below.</summary>
    private sealed class Track(double now, double most) : Widget
    {
        protected internal override bool IsWide => true;

        protected override SKSize Wish(float room) => new(Math.Min(room, 260), 76);

        protected override void Paint(Pen pen)
        {
            var bar = SKRect.Create(Box.Left, Box.MidY - 15, Box.Width, 30);
            pen.Draw("ui/bar", bar, 15);
            // At 0 nothing is drawn, as the least width of 30 would look like a small amount.
            if (now > 0)
                pen.Fill("ui/bar-fill", bar, Math.Max(30, bar.Width * (float)Math.Clamp(now / most, 0, 1)), 15, Tint.Blue, 1);
        }
    }
}

/// <summary>What the player holds of a currency; the plus leads to more.</summary>
public sealed class Counter : Widget
{
    private const float Wide = 210,
        Room = 30,
        Edge = 20,
        Plus = 56,
        Icon = 68;

    private readonly string icon;
    private readonly Label label;
    private readonly Label? room;
    /// <summary>
    /// Set by Settle when the number is too long to stand beside the plus; HasPlus and so both
    /// layout and painting follow it.
    /// </summary>
    private bool isLong;

    /// <param name="most">How much there is room for, where that matters.</param>
    public Counter(string icon, double number, double most = 0)
    {
        this.icon = icon;
        label = new Label(number, Style.Count) { Parent = this }
            .At(Place.Right)
            .Counting();
        // Who holds thousands knows that it is full, and needs the place for the number.
        if (most > 0 && number < 1000)
            room = new Label($"/{most}", Style.Count, Tint.Quiet) { Parent = this }.At(Place.Right);
    }

    /// <summary>A long number takes its place: whoever holds that much finds more without it.</summary>
    private bool HasPlus => !isLong && (Tapped != null || GreysOut);

    protected internal override bool IsRigid => true;

    protected override SKSize Wish(float free) => new(room == null ? Wide : Wide + Room, 68);

    protected override void Settle(Place place)
    {
        // Cleared first, so that a wider box can bring the plus back. The first Stand tries with
        // the plus; if the label is then squeezed below what is readable, the second gives it that
        // place.
        isLong = false;
        Stand();
        if (!HasPlus || label.Squeeze >= Check.Readable)
            return;
        isLong = true;
        Stand();
    }

    private void Stand()
    {
        // Laid out from the right: margin, then the room if shown, and the number gets what is
        // left after the icon. In a box 240 wide with a room text of 50, that is 66 beside the
        // plus and 102 without it.
        float right = Box.Right - (HasPlus ? Plus : Edge),
            wide = room?.Measure(Box.Width).Width ?? 0;
        room?.Arrange(new(right - wide, Box.Top, right, Box.Bottom), Place.Right);
        label.Arrange(new(Box.Left + Icon, Box.Top, right - wide, Box.Bottom), Place.Right);
    }

    protected override void Paint(Pen pen)
    {
        pen.Draw("ui/counter", new(Box.Left + 20, Box.MidY - 28, Box.Right - 4, Box.MidY + 28), 28);
        pen.Glyph(icon, SKRect.Create(Box.Left, Box.Top, Icon, Icon));
        if (HasPlus)
            pen.Whole("ui/plus", SKRect.Create(Box.Right - 54, Box.MidY - 24, 48, 48));
        PaintParts(pen);
    }
}
