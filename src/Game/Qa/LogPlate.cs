/*
 * Counts frames and keeps the last log lines for a small plate on top of the screen. Show opens it
 * once; from then on Hear collects lines from whatever thread logs, and Tick, once a frame,
 * updates the rate and redraws the unfolded list. Hear touches no widgets: it only fills the queue
 * and raises hasNews, which Tick answers.
 */
using System.Collections.Concurrent;

namespace Emberhold.Qa;

/// <summary>Stands above everything once the log is on: how many frames a second come, and after a tap what was logged last.</summary>
public sealed class LogPlate : View
{
    /// <summary>
    /// How many lines are kept, and at how many characters each is cut.
    /// </summary>
    private const int Lines = 14,
        Letters = 200;

    /// <summary>
    /// Held as a singleton, so that the mark outlives any one plate and a second Show does nothing.
    /// </summary>
    private sealed class Seat
    {
        public bool IsTaken;
    }

    /// <summary>
    /// Concurrent because Hear adds lines on the writer's thread while Build walks them.
    /// </summary>
    private readonly ConcurrentQueue<(LogLevel Level, string Text)> log = [];
    private Label? rate;
    private bool isUnfolded,
        hasNews;
    private int frames,
        perSecond;
    private double since = Time.RealNow;

    /// <summary>Once in a run.</summary>
    public static void Show()
    {
        var seat = Singleton<Seat>.Instance;
        if (seat.IsTaken)
            return;
        seat.IsTaken = true;
        Ui.Open(new LogPlate());
    }

    /// <summary>
    /// Build and Tick both take their text from here, so a rebuild shows the last measured rate.
    /// </summary>
    private string Rate => $"{perSecond} fps";

    public override Widget Build() =>
        new Stack
        {
            new Row(Frame.Plate) { new Label(Rate, Style.Count).As(out rate) }
                .Named("log")
                .At(Place.Left, 6, 196)
                .Click(() =>
                {
                    isUnfolded = !isUnfolded;
                    Refresh();
                }),
            isUnfolded
                ? new Column(Frame.Plate, gap: 2)
                {
                    log.Select(line => new Label(
                        line.Text,
                        Style.Text,
                        line.Level switch
                        {
                            LogLevel.Info => Tint.White,
                            LogLevel.Warning => Tint.Gold,
                            _ => Tint.Bad,
                        }
                    )),
                }
                    .Size(1000)
                    .At(Place.Top, 0, 160)
                : null,
        };

    protected override void Pushed()
    {
        // Log.Written is taken back at the end of the lifetime; otherwise the event would keep the
        // closed plate alive and go on calling it.
        Log.Written += Hear;
        Lifetime.OnEnd(() => Log.Written -= Hear);
    }

    protected override void Tick()
    {
        // The rate is averaged over the time that really passed: 61 frames in 1.02 seconds show as
        // 60 fps. Only the label's text changes, so the plate is not rebuilt for it.
        frames++;
        double passed = Time.RealNow - since;
        if (passed >= 1)
        {
            (perSecond, frames, since) = ((int)Math.Round(frames / passed), 0, Time.RealNow);
            rate!.Text = Rate;
        }
        if (!isUnfolded || !hasNews)
            return;
        // Lowered before the rebuild, so a line that comes during it raises the mark again and is
        // drawn in the next frame.
        hasNews = false;
        Refresh();
    }

    /// <summary>Any thread may write.</summary>
    private void Hear(LogLevel level, string text, object? source)
    {
        string line = source == null ? text : $"{source}: {text}";
        // The cut is made after the source is put in front, so the source counts towards the 200
        // characters and the ellipsis comes on top.
        log.Enqueue((level, Texts.Typed(line.Length > Letters ? line[..Letters] + "…" : line)));
        while (log.Count > Lines)
            log.TryDequeue(out _);
        hasNews = true;
    }
}
