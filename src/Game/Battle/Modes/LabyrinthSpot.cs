using Emberhold.Units.Team;
using SkiaSharp;

namespace Emberhold.Battle.Modes;

/// <summary>A chest or a gate that waits for the leader: who stays beside it for a moment opens it, or goes through. A ring on the ground fills meanwhile.</summary>
public sealed class LabyrinthSpot(float seconds, SKColor colour, Action reached) : Visual
{
    private const float Range = 2, Ring = 150;

    private float time;
    private bool isDone;

    /// <summary>Puts one down. It goes with its lifetime, or when it was reached.</summary>
    public static void Show(Vector2 place, float seconds, SKColor colour, Action reached, Lifetime lifetime)
    {
        SceneObject spot = new("Spot", Scene.Root) { Position = place };
        lifetime.OnEnd(spot.Destroy);
        spot.Add(new LabyrinthSpot(seconds, colour, reached) { Order = -50 });
        Engine.Effects.Play("reveal-R", place);
    }

    protected override void Frame()
    {
        if (isDone || GameplayDataManager.Instance.GameState != GameState.Playing || LeaderHeroManager.Instance.Leader is not { } leader) return;
        time = Vector2.Distance(leader.PosWorld, Owner.WorldPosition) < Range ? time + Time.Delta : 0;
        if (time < seconds) return;
        isDone = true;
        Owner.Destroy();
        reached();
    }

    protected override void Draw(Pen pen)
    {
        SKRect ring = SKRect.Create(-Ring, -Ring * 0.55f, Ring * 2, Ring * 1.1f);
        pen.Round(ring, Ring * 0.55f, colour.WithAlpha((byte)(60 + 20 * MathF.Sin((float)Time.RealNow * 4))), blur: 8);
        if (time > 0) pen.Fill("ui/bar-fill", SKRect.Create(-70, 30, 140, 16), Math.Max(16, 140 * time / seconds), 15, colour, 0.53f);
    }
}
