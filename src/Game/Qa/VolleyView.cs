/*
 * Puts two dummy heroes on a field and fires volleys from one to the other, with numbers that can
 * be changed by hand. Initialize fills ground, shooter and target, which the rest relies on. A
 * button starts Fire, which takes goals from Goals, lets Spread or Wild lay a path to each, and
 * hands it to Fly without waiting for it to land. Count and Ring are read once a volley, the other
 * fields anew for each shot, so edits reach shots not yet fired.
 */
using Emberhold.Battles;
using Emberhold.Units;

namespace Emberhold.Qa;

/// <summary>
/// Shots that find their way along curves, to look at and to try numbers on:
/// <c>./play Qa/volley</c>. A tap on the field moves the target. Nobody is hurt.
/// </summary>
[View("Qa/volley")]
public sealed class VolleyView : View
{
    private const string Ground = "puddle-court",
        Look = "shot-orb-fire";
    private const int Shooter = 3005,
        Level = 100;
    /// <summary>
    /// Flattens heights, so that a ring of 2 reaches 2 to the left and right but only 1 up and
    /// down.
    /// </summary>
    private const float Tilt = 0.5f;

    private static readonly Field Count = new("Shots", "5"),
        Ring = new("Ring around the target", "2"),
        Speed = new("Speed", "10"),
        Pause = new("Pause", "0.05"),
        Ahead = new("First ahead", "2"),
        Aside = new("First aside", "3"),
        Jitter = new("Disorder", "0.5");

    private readonly ToolCards cards;
    private CharacterModel? shooter,
        target;
    private SceneObject? ground;

    public VolleyView() => cards = new(Refresh);

    public override async Task Initialize()
    {
        Battle.Take(new(ModeType.None));
        Battle.GameState = GameState.Playing;
        var map = await BaseMapControl.Open(Ground, [], Lifetime, CameraController.WholeField);
        ground = map.Ground;
        Lifetime.OnEnd(UnitPools.Clear);
        shooter = Stand(TeamType.Ally, map.StartPoint);
        target = Stand(TeamType.Enemy, map.StartPoint + new Vector2(0.5f, 6));
    }

    public override Widget Build() =>
        new Column(Frame.Edge)
        {
            cards.Of(
                new(
                    ToolPage.Battle,
                    "A volley",
                    [Count, Ring, Speed, Pause, Ahead, Aside, Jitter],
                    new("Fire", () => Fire(Spread, Ease.InOutQuad)) { IsSilent = true },
                    new("Fire Wildly", () => Fire(Wild, Ease.OutQuad)) { IsSilent = true }
                )
            ),
        };

    /// <summary>
    /// Shots already in the air keep their old goal, since their points were worked out when they
    /// were fired.
    /// </summary>
    protected override void Missed(Vector2 at) => target?.Character?.SetPositionUnit(Camera.Instance.ToWorld(at));

    private static CharacterModel? Stand(TeamType side, Vector2 place) =>
        UnitsManager
            .Instance.CreateHeroTest(UnitsManager.GenHeroItem(Shooter, Level, 0), side, place, isDummy: true)
            .Get<Character>()
            ?.CharacterModel;

    private static float Number(Field field) => Math.Max(0, field.Fraction);

    /// <summary>One after the other; those that come later aim at where the target stands then.</summary>
    private async Task Fire(Func<Vector2, Vector2, Vector2[]> way, Ease ease)
    {
        // Both are null until Initialize has placed them, and stay null if a unit has no
        // Character.
        if (shooter == null || target == null)
            return;
        foreach (var aside in Goals())
        {
            Fly(way(shooter.PosWorld, target.PosWorld + aside), ease).Forget();
            await Wait.Seconds(Number(Pause), Lifetime.Token);
        }
    }

    private async Task Fly(Vector2[] points, Ease ease)
    {
        SceneObject shot = new("shot", ground) { Position = points[0] };
        Effects.Play(Look, shot);
        // Time is length over speed: 12 units at speed 10 take 1.2 seconds. The floor of 0.1 below
        // keeps a speed of 0 from dividing by zero.
        float length = points.Zip(points.Skip(1), Vector2.Distance).Sum();
        await shot.TweenPath(points, length / Math.Max(0.1f, Number(Speed))).Ease(ease).Done;
        shot.Destroy();
    }

    /// <summary>Places on a ring around the target, which lies on the ground and is seen from the side.</summary>
    private static IEnumerable<Vector2> Goals()
    {
        int count = Math.Max(0, Count.Number);
        float ring = Number(Ring);
        for (int i = 0; i < count; i++)
        {
            // Five shots stand 72 degrees apart. With a Jitter of 0.5 each strays up to 15
            // degrees, so the third lies between 129 and 159; a ring of 2 gives a reach of 1.4 to
            // 2.6.
            float angle = (360f / count * i + Some(-30, 30) * Number(Jitter)) * MathF.PI / 180,
                reach = ring + Some(-0.3f, 0.3f) * ring;
            yield return new(reach * MathF.Cos(angle), reach * MathF.Sin(angle) * Tilt + Some(-0.2f, 0.5f));
        }
    }

    /// <summary>First out to a side, then in.</summary>
    private static Vector2[] Spread(Vector2 from, Vector2 to)
    {
        // Drawn once and kept, because First is random and a second call would give another point.
        var first = First(from, to);
        return [from, first, (first + to) / 2 + new Vector2(0, Some(0.2f, 0.8f)) + Side(first, to) * Some(-0.5f, 0.5f), to];
    }

    private static Vector2[] Wild(Vector2 from, Vector2 to) =>
        [
            from,
            First(from, to),
            .. new[] { 0.5f, 0.75f }.Select(share =>
                Vector2.Lerp(from, to, share) + new Vector2(0, Some(0.3f, 1.2f)) + Side(from, to) * Some(-1, 1)
            ),
            to,
        ];

    /// <summary>
    /// With an Aside of 3 the point lies up to 3 to either side and between 0.75 below and 1.5
    /// above the line.
    /// </summary>
    private static Vector2 First(Vector2 from, Vector2 to) =>
        from
        + Way(from, to) * Number(Ahead)
        + Side(from, to) * Some(-Number(Aside), Number(Aside))
        + new Vector2(0, Some(-0.5f * Number(Aside), Number(Aside)) * Tilt);

    /// <summary>
    /// Normalizing a zero vector gives NaN, which would spoil each point built on it; points that
    /// all but coincide give no direction instead.
    /// </summary>
    private static Vector2 Way(Vector2 from, Vector2 to) =>
        Vector2.DistanceSquared(from, to) < 1e-9f ? default : Vector2.Normalize(to - from);

    /// <summary>
    /// A quarter turn clockwise: up (0, 1) becomes right (1, 0), and no direction stays none.
    /// </summary>
    private static Vector2 Side(Vector2 from, Vector2 to) => Way(from, to) is var way ? new(way.Y, -way.X) : default;

    private static float Some(float least, float most) => GameRandom.Looks.Float(least, most);
}
