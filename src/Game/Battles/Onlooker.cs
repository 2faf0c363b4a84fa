/*
 * Places a figure that loops its idle animation and, at random intervals, makes a quick double hop
 * by tweening its position.
 */
namespace Emberhold.Battles;

/// <summary>Somebody at the edge of a field who only came to watch, and can't always keep still.</summary>
public sealed class Onlooker : Component
{
    private const float Size = 0.75f,
        HopSeconds = 0.5f;

    /// <summary>
    /// Drawn for each onlooker, so those placed together don't all hop in step.
    /// </summary>
    private double next = Time.Now + Pause();

    public static void Stand(SceneObject ground, string look, Vector2 at, bool facesLeft)
    {
        SceneObject person = new(look, ground) { Position = at, Scale = new(Size) };
        person.Add<FigureVisual>();
        var figure = person.Get<FigurePlayer>()!;
        (figure.Look, figure.FacesLeft) = (look, facesLeft);
        figure.Play("idle", loop: true);
        person.Add<Onlooker>();
    }

    private static float Pause() => GameRandom.Looks.Float(1, 6);

    protected override void Frame()
    {
        if (Time.Now < next)
            return;
        // Counts the hop itself, so the next starts 1 to 6 seconds after landing; overlapping hops
        // would take a height in mid-air for the ground.
        next = Time.Now + HopSeconds + Pause();
        // The absolute sine of a full turn makes two arcs: full height at shares 0.25 and 0.75,
        // ground at 0.5.
        var (place, height) = (Owner.Position, GameRandom.Looks.Float(0.15f, 0.3f));
        Tweens
            .Value(
                0,
                1,
                HopSeconds,
                share => Owner.Position = place + new Vector2(0, height * MathF.Abs(MathF.Sin(2 * MathF.PI * share))),
                Lifetime
            )
            .Ease(Ease.Linear)
            .OnDone(() => Owner.Position = place);
    }
}
