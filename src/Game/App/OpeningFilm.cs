/*
 * Plays a short animated film in three shots, town, hearth and meadow, timed to a song. Build
 * stacks all shots and captions in one view, and Script lays out on a Timeline when their alpha,
 * scale and position change. Play drives it: it prepares effects and sounds, has the view rebuilt,
 * starts the music, runs the timeline and then calls ended. Values such as fire, flown and dark
 * are written by the script and read by the Draw methods. Because a new window size rebuilds the
 * widgets, Settle must put the current moment of the scene back on them.
 */
using SkiaSharp;

namespace Emberhold.App;

/// <summary>
/// The evening on which the Hearth went out. A new player sees it once,
/// before anything can be tapped; it ends in the picture of the start screen.
/// </summary>
/// <param name="ended">Runs when it is over, or skipped.</param>
internal sealed class OpeningFilm(Action ended) : View
{
    /// <summary>A bar of its song, which tells when what happens.</summary>
    private const float Bar = 60 / 108f * 4;

    /// <summary>
    /// Starts of the scenes in seconds, as multiples of Bar (about 2.22): Breath 4.44, Sneeze 5.56,
    /// Gone 7.78, Wakes 10.56, Owns 12.78, Name 15.56. Their order must hold, since a Cut takes
    /// away what the scene before it showed.
    /// </summary>
    private const float Breath = 2 * Bar,
        Sneeze = 2.5f * Bar,
        Gone = 3.5f * Bar,
        Wakes = 4.75f * Bar,
        Owns = 5.75f * Bar,
        Name = 7 * Bar;
    private const float Blinks = 3.125f * Bar,
        Stirs = 3.375f * Bar,
        FirstWindow = 3.75f * Bar,
        Lands = 5 * Bar;

    /// <summary>How far below the picture Cosima waits.</summary>
    private const float Deep = 900;

    /// <summary>How long it stays dark: a new window may lose the player's eye for a moment, and the song may not be there yet.</summary>
    private const float Calm = 0.5f,
        Patience = 2;

    private const string Song = "opening",
        Cosima = "keeper-goddess",
        Dollop = "4001",
        Pepperkin = "6003",
        Weatherhen = "4003";

    /// <summary>
    /// The effects and, below, the sounds that Script plays, for Play to prepare ahead. Whatever
    /// Script gains should be listed too, or it goes unprepared.
    /// </summary>
    private static readonly string[] Sparkles = ["pepper", "sneeze", "hearth-out", "puddle-wakes", "name-lights"];
    private static readonly string[] Sounds = ["sneeze", "sneeze-breath", "window-out", "blink", "puddle-wakes", "voice-child"];

    /// <summary>The houses of the town in the order in which they go dark, and how far their light reaches.</summary>
    private static readonly (SKPoint At, float Reach)[] Houses =
    [
        (new(310, 1030), 250),
        (new(110, 1100), 170),
        (new(60, 1260), 200),
        (new(-420, 1080), 260),
        (new(690, 1230), 350),
    ];

    /// <summary>
    /// Points in the picture's own measure, Ui.Wide by Ui.Tall, with y growing downwards. The Draw
    /// methods shift them so that the picture stands on the lower edge of the box, in the middle.
    /// </summary>
    private static readonly Vector2 Hall = new(280, 1040),
        Nose = new(420, 1290),
        Puddle = new(540, 1620),
        Lantern = new(536, 1232),
        Flame = new(770, 370);

    /// <summary>Where behind the hills the sparks come down.</summary>
    private static readonly Vector2[] Hills =
    [
        new(20, 800),
        new(1010, 850),
        new(170, 790),
        new(880, 830),
        new(400, 800),
        new(640, 810),
    ];

    private readonly List<Widget> windows = [];
    private Widget town = null!,
        hearth = null!,
        meadow = null!,
        night = null!,
        flash = null!,
        glow = null!,
        eyes = null!,
        otherEyes = null!,
        sneeze = null!,
        logo = null!;
    private Widget question = null!,
        answer = null!,
        faces = null!;
    private Label breath = null!;
    private Figure goddess = null!,
        puddle = null!,
        culprit = null!,
        bird = null!;
    private Timeline? scene;
    /// <summary>
    /// isOrdering holds from Play's request for a rebuild until Settle. isSkipped remembers a tap
    /// that comes before there is a scene to skip: it cuts the waits in Play short, and the scene
    /// is skipped once it exists.
    /// </summary>
    private bool isOrdering,
        isSkipped;
    /// <summary>
    /// Shares from 0 to 1 that Script sets and the Draw methods read. As fields of the view they
    /// outlive a rebuild, unlike the alpha and scale of the widgets.
    /// </summary>
    private float fire = 1,
        flown,
        falling,
        rising,
        dark;

    /// <summary>
    /// The order in the stack is the depth: night hides the three shots and the logo, while flash,
    /// eyes, captions and the skip button lie above it and can be seen in the dark.
    /// </summary>
    public override Widget Build()
    {
        // Town adds one light for each of the Houses with every build. Without this, Script and
        // DrawDusk, which use the index of the house, would still reach the old widgets.
        windows.Clear();
        var all = new Stack
        {
            Town().At(Place.Fill).As(out town),
            Hearth().At(Place.Fill).As(out hearth),
            Meadow().At(Place.Fill).As(out meadow),
            StartScene.Logo().As(out logo),
            Cover(Tint.Night).As(out night),
            Cover(SKColors.White).As(out flash),
            Eyes(380).At(Place.Bottom, Nose.X - Ui.Wide / 2, Nose.Y - Ui.Tall).As(out eyes),
            Eyes(170).At(Place.Bottom, 350, -190).As(out otherEyes),
            new Label("scene/first_breath", new(110, true)).At(Place.Bottom, 190, -1180).As(out breath),
            new Label("scene/sneeze", new(190, true), Tint.Gold).At(Place.Top, 0, 460).As(out sneeze),
            new Button("button/skip", icon: "skip", small: true)
                .Named("skip")
                .Size(270)
                .Click(Skip)
                .At(Place.BottomLeft, 28, -28)
                .As(out var skip),
        };
        // Nobody skips a black window.
        skip.Alpha = 0;
        // Follows night on each frame, so the button also fades in the dark after the sneeze and
        // returns at Gone.
        skip.EachFrame(() => skip.Alpha = 1 - night.Alpha);
        // During Play's refresh the shots stay visible so that they get painted. Settle, handed to
        // that refresh, hides them.
        if (!isOrdering)
            Settle();
        return all;
    }

    /// <summary>Shows what is to be seen now.</summary>
    private void Settle()
    {
        isOrdering = false;
        // The plain state comes first, then the scene's own steps over it. Cut doesn't touch
        // night, so the picture stays dark while there is no scene yet.
        Cut(town);
        scene?.Repeat();
    }

    /// <summary>
    /// Begins with the first note. It lives on the start screen, which makes
    /// this part a new place whenever the window gets another size.
    /// </summary>
    public async Task Play()
    {
        Effects.Prepare(Sparkles).Forget();
        Audio.Prepare(Song, Sounds);
        // The first picture shall come soon. The others are painted while it is seen: all that a view shows is, when it is built.
        isOrdering = true;
        Root.Refresh(Settle);
        await Stay(Calm, () => false);
        Audio.PlayMusic(Song, restart: true);
        // Goes on as soon as the mixer has the song, at once when audio isn't open, and after two
        // seconds in any case, so the film can also run silent.
        await Stay(Patience, () => !Audio.IsOpen || Audio.Mixer.Song == Song);
        scene = Root.Owner!.Add(Script());
        if (isSkipped)
            scene.Skip();
        await scene.Done;
        if (!Lifetime.IsOver)
            ended();
    }

    /// <summary>Waits until something is so, but not for long, and not for whoever has skipped.</summary>
    private Task Stay(float most, Func<bool> isSo)
    {
        double latest = Time.RealNow + most;
        return Wait.Until(() => isSkipped || Time.RealNow >= latest || isSo(), Lifetime.Token);
    }

    private void Skip()
    {
        isSkipped = true;
        scene?.Skip();
    }

    /// <summary>
    /// Times are absolute, so entries needn't be added in order: the windows, from 8.33 seconds on,
    /// come first. Changes of the picture use Set and Over, sounds and effects use At; keep to that
    /// split. Back easings run past their ends, so they move scales and positions here, not alpha
    /// values.
    /// </summary>
    private Timeline Script()
    {
        var film = new Timeline { InRealTime = true };
        // One window after the other, on the notes of the song.
        for (int i = 0; i < Houses.Length; i++)
        {
            // The steps run long after the loop and would share its variable: without this copy
            // they would all read 5, past the end of windows.
            int house = i;
            // An eighth of a bar apart, about 0.28 seconds: 8.33, 8.61, 8.89, 9.17 and 9.44, all
            // out before Wakes.
            float at = FirstWindow + i * Bar / 8;
            film.At(at, () => Audio.Play("window-out")).Over(at, at + 0.08f, share => windows[house].Alpha = 1 - share);
        }
        // The town, every window lit.
        film.Set(0, () => Cut(town))
            .Over(0, 0.8f, share => night.Alpha = 1 - share)
            .Over(0, Bar, share => Near(town, Hall, 1 + 0.16f * share), Ease.InQuad);
        // The Old Hearth, and a pepper pot.
        film.Set(Bar, () => Cut(hearth))
            .Over(Bar, Bar + 0.3f, share => flash.Alpha = 0.25f * (1 - share))
            .Over(Bar, Breath, share => Near(hearth, Nose, 1 + 0.12f * share), Ease.InOutSine)
            .At(Bar + 0.3f, () => Effects.Play("pepper", hearth, new(250, 560), 1.7f))
            .Set(Bar + 1.1f, () => Act("-tickled", "tickle"));
        // Two breaths, the leap, and a step down to say sorry.
        film.At(Breath, () => Audio.Play("sneeze-breath"))
            .Over(
                Breath,
                Breath + 0.2f,
                share => (breath.Text, breath.Scale) = ("scene/first_breath", new(0.7f * share)),
                Ease.OutBack
            )
            .Over(Breath, Sneeze, share => Near(hearth, Nose, 1.12f + 0.4f * share), Ease.InOutQuad)
            .Set(Breath + 0.25f, () => Act("-nose", "tickle"))
            .At(Breath + Bar / 4, () => Audio.Play("sneeze-breath"))
            .Over(
                Breath + Bar / 4,
                Breath + Bar / 4 + 0.2f,
                share => (breath.Text, breath.Scale) = ("scene/second_breath", new(share)),
                Ease.OutBack
            )
            .Set(Sneeze, () =>
            {
                Act("-sneezing", "sneeze");
                (fire, glow.Alpha, breath.Scale) = (0, 0, default);
            })
            .At(Sneeze, () =>
            {
                Audio.Play("sneeze");
                Effects.Play("sneeze", hearth, new(-40, 400), 2);
                Effects.Play("hearth-out", hearth, new(190, 600), 1.6f);
            })
            .Over(Sneeze, Sneeze + 0.25f, share => flash.Alpha = 1 - share)
            .Over(Sneeze, Sneeze + 0.2f, share => sneeze.Scale = new(share), Ease.OutBack)
            .Over(Sneeze, Sneeze + 0.6f, share => Near(hearth, Nose, 1.2f, Shake(share)))
            .Over(Sneeze + 0.7f, Sneeze + 0.9f, share => (night.Alpha, sneeze.Alpha) = (share, 1 - share));
        // Dark. Somebody blinks. Somebody else wakes up.
        film.Over(Blinks, Blinks + 0.08f, share => eyes.Scale = new(1, share))
            .At(Blinks, () => Audio.Play("blink"))
            .Over(Blinks + 0.25f, Blinks + 0.4f, share => eyes.Scale = new(1, MathF.Abs(1 - 2 * share)))
            .Over(Stirs, Stirs + 0.08f, share => otherEyes.Scale = new(1, share))
            .At(Stirs, () => Audio.Play("blink"));
        // The sparks fly off, and the town goes dark.
        film.Set(Gone, () => Cut(town))
            .Over(Gone, Gone + 0.15f, share => night.Alpha = 1 - share)
            .Over(Gone, Wakes, share => (flown, town.Scale, town.Position) = (share, Vector2.One, default))
            .Over(Gone + 0.8f, Wakes, share => dark = share);
        // One of them finds a puddle.
        film.Set(Wakes, () => Cut(meadow))
            .Over(Wakes, Lands, share => falling = share, Ease.InQuad)
            .Set(Lands, () => (puddle.Alpha, puddle.Player.Play("appear").Speed) = (1, 0.9f))
            .At(Lands, () =>
            {
                Audio.Play("puddle-wakes");
                Effects.Play("puddle-wakes", puddle, new(0, 340), 2.2f);
            })
            .Over(Lands, Owns, share => Near(meadow, Puddle, 1 + 0.25f * share), Ease.InOutQuad)
            .Set(Lands + 0.9f, () => puddle.Player.Play("idle", loop: true));
        // It was nobody.
        film.Set(Owns, () => Cut(town))
            .Over(Owns, Owns + 0.35f, share => culprit.Position = new(0, Deep * (1 - share)), Ease.OutBack)
            .Over(Owns + 0.3f, Owns + 0.5f, share => question.Scale = new(1.5f * share), Ease.OutBack)
            .At(Owns + 0.3f, () => Audio.Speak("voice-child"))
            .Set(Owns + 1.5f, () => (question.Scale, culprit.Scale, culprit.Player.Look) = (default, new(-1, 1), Cosima))
            .Over(Owns + 1.5f, Owns + 1.7f, share => answer.Scale = new(1.5f * share), Ease.OutBack)
            .At(Owns + 1.5f, () => Audio.Speak("voice-child"))
            .Over(Owns + 1.6f, Name + 0.9f, Fly)
            .Over(
                Name - 0.45f,
                Name - 0.2f,
                share => (culprit.Position, answer.Scale) = (new(0, Deep * share), new(1.5f * (1 - share))),
                Ease.InBack
            );
        // The lantern that is left lights the name.
        film.Over(Name - 0.4f, Name, share => rising = share, Ease.InOutQuad)
            .Over(Name, Name + 0.5f, share => dark = 1 - share)
            .Over(Name, Name + 0.15f, share => logo.Alpha = share)
            .Over(Name, Name + 0.4f, share => logo.Scale = new(0.7f + 0.3f * share), Ease.OutBack)
            .At(Name, () => Effects.Play("name-lights", logo, new(230, 20)))
            .Set(Name + 1.2f, () => logo.Scale = Vector2.One);
        // The latest entry, at about 16.8 seconds, sets a scale the logo has had since Name + 0.4.
        // Fly ends 0.3 seconds before it.
        return film;
    }

    /// <summary>
    /// Dusk lies over the window lights, and the sparks over the dusk, so that it doesn't dim them.
    /// The bird is added before the culprit and so passes behind.
    /// </summary>
    private Stack Town() =>
        new()
        {
            Scenery.Living("title"),
            Houses.Select(house =>
            {
                var light = Scenery.Lit("title", house.At, house.Reach);
                windows.Add(light);
                return light;
            }),
            new Drawing(DrawDusk).At(Place.Fill),
            new Drawing(DrawSparks).At(Place.Fill),
            new Figure(Weatherhen, "run", -1.3f).Size(10, 10).At(Place.Bottom, 0, 640 - Ui.Tall).As(out bird),
            new Figure(Cosima + "-sorry", scale: -3).Size(10, Deep).At(Place.Bottom, 270, 230).As(out culprit),
            Words("scene/who").As(out question),
            Words("scene/bird").As(out answer),
        };

    private static Widget Words(string text) => new Column(Frame.Paper) { new Label(text) }.At(Place.Bottom, 0, -470);

    /// <summary>
    /// The three faces stand where goddess stands, and Cut hides them. A face that Script newly
    /// hands to Act belongs in their list too.
    /// </summary>
    private Stack Hearth() =>
        new()
        {
            Scenery.Living("hearth"),
            Scenery.Lit("hearth", new(540, 1150), 900).As(out glow),
            new Drawing(DrawFire).At(Place.Fill),
            new Figure(Pepperkin, "asleep", -1.7f).Size(10, 10).At(Place.Bottom, 350, -90),
            // The other faces are there to be painted in time.
            new Stack
            {
                new[] { "-tickled", "-nose", "-sneezing" }.Select(face => new Figure(Cosima + face, scale: 3.3f).Size(10, 10)),
            }
                .At(Place.Bottom, -180, -200)
                .As(out faces),
            new Figure(Cosima, scale: 3.3f).Size(10, 10).At(Place.Bottom, -180, -200).As(out goddess),
        };

    private Stack Meadow() =>
        new()
        {
            Scenery.Living("puddle"),
            new Drawing(
                (pen, box) =>
                {
                    // What has a spark in it shines.
                    var around = SKRect.Create(box.MidX - 420, box.Bottom - 750, 840, 640);
                    // Alpha turns 1 at Lands, just when falling reaches 1 and Spark stops drawing:
                    // the light passes from the spark to the puddle.
                    if (puddle.Alpha > 0)
                        pen.Round(around, 320, SKColor.Parse("#B8FF8A").WithAlpha(70), blur: 130);
                    Spark(pen, box, new(-100, 200), new(300, 500), Puddle, falling, 1.5f);
                }
            ).At(Place.Fill),
            new Figure(Dollop, "appear", 3.4f).Size(10, 700).At(Place.Bottom, 0, Puddle.Y - Ui.Tall).As(out puddle),
        };

    private static Drawing Cover(SKColor colour) => new Drawing((pen, box) => pen.Round(box, 0, colour)).At(Place.Fill);

    private static Drawing Eyes(float size) => new Drawing((pen, box) => pen.Whole("event/eyes", box)).Size(size, size / 2);

    private void DrawFire(Pen pen, SKRect box)
    {
        float x = box.MidX + 215,
            y = box.Bottom - 240;
        if (fire > 0)
            pen.Round(SKRect.Create(x - 420, y - 640, 840, 760), 380, SKColor.Parse("#FFA03B").WithAlpha((byte)(80 * fire)), 150);
        pen.Whole("prop/great-hearth", SKRect.Create(x - 277, y - 198, 554, 304));
        if (fire == 0)
            return;
        var state = pen.State;
        foreach (var (side, large) in new[] { (-106f, 0.6f), (114f, 0.55f), (0f, 1f) })
        {
            // Each licks at its own pace.
            float time = (float)Time.RealNow * (12 - 3 * large) + side;
            // Back to the saved state first, or the transforms of the flames would add up.
            pen.State = state;
            // Leans and stretches the flame about a point near its foot, by up to 8 percent in
            // height. Small flames flicker faster: 12 - 3 * 0.6 = 10.2 radians a second against 9
            // for the large one.
            pen.Transform(new Matrix3x2(1, 0, 0.05f * MathF.Sin(time * 0.7f), 1 + 0.08f * MathF.Sin(time), x + side, y - 66));
            pen.Whole("prop/great-flame", SKRect.Create(-223 * large, -416 * large, 446 * large, 504 * large));
        }
        pen.State = state;
    }

    /// <summary>Lit windows make the evening warm. Without them there is one lantern.</summary>
    private void DrawDusk(Pen pen, SKRect box)
    {
        SKPoint At(Vector2 place) => new(box.MidX + place.X - Ui.Wide / 2, box.Bottom + place.Y - Ui.Tall);
        for (int i = 0; i < Houses.Length; i++)
        {
            var (house, reach) = Houses[i];
            var at = At(new(house.X, house.Y));
            pen.Round(
                SKRect.Create(at.X - reach, at.Y - reach, 2 * reach, 2 * reach),
                reach,
                SKColor.Parse("#FFA040").WithAlpha((byte)(58 * windows[i].Alpha)),
                reach / 3
            );
        }
        if (dark == 0)
            return;
        // At most 150 of 255, so the town still shows through. The lamp is drawn afterwards and
        // isn't dimmed.
        pen.Round(box, 0, Tint.Night.WithAlpha((byte)(150 * dark)));
        var lamp = At(Lantern);
        foreach (var (reach, light) in new[] { (230f, 60), (120f, 90) })
            pen.Round(
                SKRect.Create(lamp.X - reach, lamp.Y - reach, 2 * reach, 2 * reach),
                reach,
                SKColor.Parse("#FFB347").WithAlpha((byte)(light * dark)),
                reach / 3
            );
    }

    private void DrawSparks(Pen pen, SKRect box)
    {
        for (int i = 0; i < Hills.Length; i++)
        {
            // Each spark starts 0.2 after the one before and flies for 1 / 2.2 of flown. The first
            // is under way from 0 to 0.45, the sixth from 0.45 to 0.91, so all have landed before
            // flown reaches 1.
            float share = flown * 2.2f - i * 0.2f;
            Spark(
                pen,
                box,
                Hall - new Vector2(0, 140),
                (Hall + Hills[i]) / 2 - new Vector2(0, 1000),
                Hills[i],
                share,
                1.1f - 0.7f * share
            );
        }
        // rising stays 0 until Name - 0.4, and Spark draws nothing for 0, so the same drawing
        // serves every shot of the town.
        Spark(pen, box, Lantern, new(500, 700), Flame, rising, 0.8f);
    }

    /// <summary>A spark on its arc, with its tail; none before it starts and after it has landed.</summary>
    private static void Spark(Pen pen, SKRect box, Vector2 from, Vector2 over, Vector2 to, float share, float size)
    {
        const int tail = 12;
        if (share is <= 0 or >= 1)
            return;
        for (int i = tail; i >= 0; i--)
        {
            float at = share - i * 0.02f,
                wide = (tail - i + 2) * 3 * size;
            // Just after the start the tail isn't out yet: at a share of 0.1 the pieces from 12
            // down to 6 are left out.
            if (at < 0)
                continue;
            // A quadratic Bézier curve made of three blends: it begins at from and ends at to, but
            // over only pulls it. Halfway it is a quarter from, half over and a quarter to.
            var place =
                Vector2.Lerp(Vector2.Lerp(from, over, at), Vector2.Lerp(over, to, at), at)
                + new Vector2(box.MidX - Ui.Wide / 2, box.Bottom - Ui.Tall);
            if (i == 0)
                pen.Round(
                    SKRect.Create(place.X - 70 * size, place.Y - 70 * size, 140 * size, 140 * size),
                    70 * size,
                    SKColor.Parse("#FF9A3C").WithAlpha(150),
                    30
                );
            // The tail's alpha goes from 39 at piece 12 to 237 at piece 1. With a tail longer than
            // 14 it would fall below 0 and no longer fit a byte.
            pen.Round(
                SKRect.Create(place.X - wide / 2, place.Y - wide / 2, wide, wide),
                wide / 2,
                i == 0 ? SKColors.White : SKColor.Parse("#FFC45A").WithAlpha((byte)(255 - i * 18))
            );
        }
    }

    /// <summary>It really is a bird, of a kind.</summary>
    private void Fly(float share)
    {
        bird.Alpha = share is > 0 and < 1 ? 1 : 0;
        // Crosses from 900 right of its place to 1000 left of it and climbs 120 on the way, with
        // nearly four waves of 60.
        bird.Position = new(900 - 1900 * share, 60 * MathF.Sin(share * 24) - 120 * share);
        bird.Rotation = 14 * MathF.Sin(share * 30);
    }

    /// <summary>
    /// Shows one shot and hides what belongs to single moments, so a scene brings back what it
    /// needs after its Cut. The window lights, fire, dark and the scale of the shots are left
    /// alone: that is why the town is still dark at Owns, and why Gone resets its scale.
    /// </summary>
    private void Cut(Widget shot)
    {
        foreach (var other in new[] { town, hearth, meadow })
            other.Alpha = other == shot ? 1 : 0;
        foreach (var hidden in new[] { logo, flash, bird, puddle, faces })
            hidden.Alpha = 0;
        foreach (var small in new[] { eyes, otherEyes, breath, sneeze, question, answer })
            small.Scale = default;
        culprit.Position = new(0, Deep);
    }

    private void Act(string face, string clip)
    {
        goddess.Player.Look = Cosima + face;
        goddess.Player.Play(clip);
    }

    /// <summary>The camera comes nearer to a point of the picture.</summary>
    private static void Near(Widget shot, Vector2 point, float size, Vector2 shake = default)
    {
        shot.Scale = new(size);
        // Pictures stand on the lower edge, in the middle.
        var middle = new Vector2(Ui.Wide / 2, Ui.Tall - Ui.Size.Height / 2);
        // Scaling about the middle pushes the point outwards by its distance times size - 1. This
        // shift takes that back, so the point keeps its place while the rest grows around it. At
        // size 1 there is no shift, at 1.16 it is 0.16 of the distance.
        shot.Position = (middle - point) * (size - 1) + shake;
    }

    /// <summary>
    /// Begins with a swing of 40 and dies down to nothing at a share of 1. Different speeds for x
    /// and y keep it from running along one line.
    /// </summary>
    private static Vector2 Shake(float share) => new Vector2(MathF.Sin(share * 70), MathF.Cos(share * 90)) * (40 * (1 - share));
}
