using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Somebody who walks a round again and again, and stops now and then to look around. Stand still by switching it off.</summary>
public sealed class Stroller : PathWalker
{
    private readonly Vector2[] round;
    private int next;

    /// <param name="round">One of <see cref="GameMap.Walks"/>. It begins anywhere on it.</param>
    public Stroller(Vector2[] round)
    {
        this.round = round;
        next = GameRandom.Looks.Int(0, round.Length);
        Speed = GameRandom.Looks.Float(0.8f, 1.2f);
    }

    private FigurePlayer? Figure => Owner.GetInChildren<FigurePlayer>();

    protected internal override void Created() => Owner.Position = round[next];

    protected internal override void OnEnabled() => Stroll().Forget();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Figure?.Play("idle", loop: true);
    }

    protected override void Turned(Vector2 direction)
    {
        if (Figure is not { } figure)
            return;
        if (MathF.Abs(direction.X) > 0.1f)
            figure.FacesLeft = direction.X < 0;
        figure.Play("run", loop: true);
    }

    private async Task Stroll()
    {
        var token = Lifetime.Token;
        while (IsLive)
        {
            next = (next + 1) % round.Length;
            // Nobody walks in the middle of the road.
            var goal = round[next] + new Vector2(GameRandom.Looks.Float(-0.3f, 0.3f), GameRandom.Looks.Float(-0.2f, 0.2f));
            if (await Walk(goal) == WalkEnd.Stopped)
                return;
            if (!GameRandom.Looks.Chance(0.35))
            {
                await Wait.NextFrame(token);
                continue;
            }
            Figure?.Play("idle", loop: true);
            await Wait.Seconds(GameRandom.Looks.Float(1.5f, 5), token);
        }
    }
}
