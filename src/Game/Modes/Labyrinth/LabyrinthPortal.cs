using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Modes.Labyrinth;

/// <summary>The way out of a swept room: it takes the team along when its leader has stood in it for a moment.</summary>
public sealed class LabyrinthPortal(Action entered) : Visual
{
    private const float FIXED_RANGE = 2,
        FIXED_TIME = 0.75f,
        Wide = 150,
        Tall = 82;

    private float time;
    private bool isDone;

    protected override void Created()
    {
        Order = -50;
        Effects.Play("reveal-SR", Owner.WorldPosition);
        SoundManager.PlaySound(SoundType.TeleIn);
    }

    protected override void Frame()
    {
        if (isDone || Team.Leader is not { } leader)
            return;
        time = Vector2.Distance(leader.PosWorld, Owner.WorldPosition) < FIXED_RANGE ? time + Time.Delta : 0;
        if (time < FIXED_TIME)
            return;
        isDone = true;
        SoundManager.PlaySound(SoundType.TeleOut);
        entered();
    }

    protected override void Draw(Pen pen)
    {
        for (int i = 0; i < 3; i++)
        {
            // Rings that close in, faster once somebody stands there.
            float share = 1 - (float)((Time.Now * (time > 0 ? 1.6f : 0.6f) + i / 3f) % 1);
            pen.Round(
                SKRect.Create(-Wide * share, -Tall * share, 2 * Wide * share, 2 * Tall * share),
                Tall * share,
                Tint.Violet.WithAlpha(90),
                blur: 10
            );
        }
    }
}
