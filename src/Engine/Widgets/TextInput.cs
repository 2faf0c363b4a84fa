/*
 * Edits one line of text by keys, typing and the clipboard, and paints it with its selection and
 * blinking caret. Caret and anchor are indexes into the text, and what lies between them is
 * selected. Typing and the editing keys end in Replace, which swaps a range, sets both indexes
 * behind the new text and reports the change. When the view is built anew, Inherit carries the
 * typed text and both indexes over from the old widget.
 */
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A line that the player types: a well with the text, or with a quiet hint. What is wrong stands below it in red.</summary>
public sealed class TextInput : Widget
{
    private const float Tall = 88,
        Edge = 26;

    /// <summary>
    /// The text the view passed in, kept apart from what was typed so that Inherit can tell whether
    /// the view changed its mind.
    /// </summary>
    private readonly string given,
        hint,
        wrong;
    private readonly Action<string>? changed,
        submitted;
    /// <summary>
    /// Counted in chars, so a surrogate pair takes two. It limits what Type adds, not the text
    /// given at the start.
    /// </summary>
    private readonly int most;
    /// <summary>
    /// The caret is the end that moves and the anchor the end that stays. Either may be the
    /// greater, so edits sort them first; equal means nothing is selected.
    /// </summary>
    private int caret,
        anchor;
    /// <summary>
    /// When the last key, edit or tap came; the caret's blinking counts from here.
    /// </summary>
    private double since;

    /// <param name="changed">Told after each change.</param>
    /// <param name="submitted">Told when Enter is pressed.</param>
    /// <param name="most">How many letters fit.</param>
    public TextInput(
        string text = "",
        Action<string>? changed = null,
        string hint = "",
        string wrong = "",
        Action<string>? submitted = null,
        int most = 40
    )
    {
        given = text;
        this.changed = changed;
        this.hint = hint;
        this.wrong = wrong;
        this.submitted = submitted;
        this.most = most;
        Text = text;
        caret = anchor = text.Length;
        // A tap sets the caret behind the last letter, wherever it lands, and drops the selection.
        this.Click(() =>
        {
            (since, caret) = (Time.RealNow, Text.Length);
            anchor = caret;
            Ui.Focus(this);
        });
    }

    public string Text { get; private set; }

    public bool IsFocused => Ui.Focused == this;

    protected override float Radius => 26;
    protected internal override bool IsWide => true;

    /// <summary>
    /// A message below the well makes the widget 132 tall instead of 88.
    /// </summary>
    protected override SKSize Wish(float room) => new(Math.Min(room, 420), Tall + (wrong == "" ? 0 : 44));

    /// <summary>
    /// Also takes pasted text; dropping control characters keeps line breaks out of the single
    /// line. Selected letters make room for new ones: with 40 of 40 used and 3 selected, 3 fit. The
    /// room is negative when the given text was already too long, hence the floor at 0.
    /// </summary>
    internal void Type(string typed)
    {
        typed = new([.. typed.Where(letter => !char.IsControl(letter))]);
        int from = Math.Min(caret, anchor),
            to = Math.Max(caret, anchor),
            room = most - Text.Length + to - from;
        // A sign of two letters comes whole or not at all.
        if (typed.Length > room)
            typed = typed[..Math.Max(0, room > 0 && char.IsHighSurrogate(typed[room - 1]) ? room - 1 : room)];
        if (typed.Length > 0 || to > from)
            Replace(from, to, typed);
    }

    /// <summary>
    /// Without shift, Left and Right first collapse a selection to its near end instead of
    /// stepping.
    /// </summary>
    internal void Press(Key key, bool shift)
    {
        since = Time.RealNow;
        int from = Math.Min(caret, anchor),
            to = Math.Max(caret, anchor);
        switch (key)
        {
            case Key.Left:
                Go(to > from && !shift ? from : Step(-1), shift);
                break;
            case Key.Right:
                Go(to > from && !shift ? to : Step(1), shift);
                break;
            case Key.Home:
                Go(0, shift);
                break;
            case Key.End:
                Go(Text.Length, shift);
                break;
            case Key.SelectAll:
                (anchor, caret) = (0, Text.Length);
                break;
            case Key.Backspace:
                // With nothing selected, from and to are both the caret, so Step finds the other
                // end of the letter to remove. At the start of the text the range is empty and
                // Replace does nothing.
                Replace(to > from ? from : Step(-1), to, "");
                break;
            case Key.Delete:
                Replace(from, to > from ? to : Step(1), "");
                break;
            case Key.Copy when to > from:
                Ui.WriteClipboard(Text[from..to]);
                break;
            case Key.Cut when to > from:
                Ui.WriteClipboard(Text[from..to]);
                Replace(from, to, "");
                break;
            case Key.Paste:
                Type(Ui.ReadClipboard());
                break;
            case Key.Enter:
                // The focus is given up before submitted is told.
                Ui.Focus(null);
                submitted?.Invoke(Text);
                break;
            case Key.Escape or Key.Tab:
                Ui.Focus(null);
                break;
        }
    }

    /// <summary>The typing ended.</summary>
    internal void Left() => anchor = caret;

    private void Go(int to, bool selects)
    {
        caret = to;
        if (!selects)
            anchor = to;
    }

    /// <summary>One letter on or back; pairs stay together.</summary>
    private int Step(int by)
    {
        int at = Math.Clamp(caret + by, 0, Text.Length);
        // An index before a low surrogate would split a pair, so it goes one further the same way:
        // from 0 over a pair to 2, and from 2 back to 0.
        return at > 0 && at < Text.Length && char.IsLowSurrogate(Text[at]) ? at + by : at;
    }

    /// <summary>
    /// Replacing 1 to 3 of "abcd" with "x" gives "axd" and the caret at 2. Text and indexes are set
    /// before changed is called, so the listener finds them in agreement.
    /// </summary>
    private void Replace(int from, int to, string with)
    {
        if (from == to && with == "")
            return;
        Text = Text[..from] + with + Text[to..];
        caret = anchor = from + with.Length;
        since = Time.RealNow;
        changed?.Invoke(Text);
    }

    /// <summary>
    /// If "ab" was typed over an empty text, a new view that passes "" or "ab" keeps "ab". One that
    /// passes "x" shows "x", and a caret at 2 is drawn in to 1. The listener isn't told.
    /// </summary>
    protected internal override void Inherit(Widget old)
    {
        var before = (TextInput)old;
        // What was typed stays, unless the view says otherwise now.
        if (given == before.given || given == before.Text)
            Text = before.Text;
        (caret, anchor, since) = (Math.Min(before.caret, Text.Length), Math.Min(before.anchor, Text.Length), before.since);
    }

    protected override void Paint(Pen pen)
    {
        var field = new SKRect(Box.Left, Box.Top, Box.Right, Box.Top + Tall);
        pen.Draw("ui/well", field, 30);
        if (wrong != "")
            pen.Write(
                TextBlock.Of(wrong, Style.Text, Box.Width),
                new(Box.Left + 8, field.Bottom + 4, Box.Right, Box.Bottom),
                Place.Left,
                Tint.Bad
            );
        var room = SKRect.Inflate(field, -Edge, -10);
        // A focused empty field goes on, so that its caret is drawn in place of the hint.
        if (Text == "" && !IsFocused)
        {
            pen.Write(TextBlock.Of(hint, Style.Text, room.Width), room, Place.Left, Tint.Quiet.WithAlpha(150));
            return;
        }
        var state = pen.State;
        pen.Within(room);
        const float size = 36;
        // The text slides left just far enough to keep the caret in sight. In a room 368 wide, a
        // caret at 400 slides it by 38 and stands at 362, which leaves space for its width of 4.
        float at = Letters.Width(Text.AsSpan()[..caret], false) * size,
            slid = Math.Max(0, at - room.Width + 6),
            y = room.MidY + size * 0.355f;
        if (IsFocused && anchor != caret)
        {
            float other = Letters.Width(Text.AsSpan()[..anchor], false) * size;
            pen.Round(
                new(
                    room.Left + Math.Min(at, other) - slid,
                    room.Top + 6,
                    room.Left + Math.Max(at, other) - slid,
                    room.Bottom - 6
                ),
                6,
                Tint.Blue.WithAlpha(150)
            );
        }
        pen.Letters(Text, room.Left - slid, y, size, Tint.White);
        // Seen for the first 0.55 of each second. Keys and edits start the count again, so the
        // caret stays visible during steady typing.
        if (IsFocused && (Time.RealNow - since) % 1 < 0.55)
            pen.Round(SKRect.Create(room.Left + at - slid, room.Top + 8, 4, room.Height - 16), 2, Tint.Cream);
        pen.State = state;
    }
}
