/*
 * Follows the team's leader from frame to frame and draws flat marks on the ground. LateFrame
 * hands him to Crown, which keeps a single effect on him, and notes his direction and the time
 * since he stopped. Draw only reads these fields: an arrow while he moves, otherwise a ring for
 * 0.4 seconds after a stop.
 */
using SkiaSharp;

namespace Emberhold.Units.Views;

/// <summary>On the ground: who leads, which way the player steers him, and a ring that opens where he lets him stop.</summary>
public sealed class TeamMarks : Visual
{
    private const float Reaches = 110,
        RingSeconds = 0.4f,
        Flatness = 0.5f;

    private PlayingEffect? crown;
    private CharacterModel? crowned;
    private Vector2 way;
    /// <summary>
    /// Starts at the full time, so no ring opens before the first stop.
    /// </summary>
    private float sinceStop = RingSeconds;
    private bool wasMoving;

    public TeamMarks() => Order = -45;

    protected override float Reach => 200;

    protected override void LateFrame()
    {
        var leader = Team.Leader;
        Crown(leader is { IsDead: false, Character.IsLive: true } && Battle.ModeType != ModeType.None ? leader : null);
        bool isMoving = leader is { IsMoving: true };
        if (isMoving)
            way = leader!.MoveDirection.Direction();
        // Needs last frame's wasMoving, so that is overwritten only afterwards. No leader counts
        // as standing: losing him in mid-walk opens the ring too.
        sinceStop = wasMoving && !isMoving ? 0 : sinceStop + Time.Delta;
        wasMoving = isMoving;
    }

    /// <summary>The mark goes over to whoever leads, and comes back with him.</summary>
    private void Crown(CharacterModel? leader)
    {
        // The same leader gets a new effect when the old one is gone.
        if (leader == crowned && (leader == null || crown.Exists()))
            return;
        if (crown.Exists())
            crown.Stop();
        crowned = leader;
        crown = leader == null ? null : StatusVfx.Play(leader, "leader", leader.OwnerTransform!);
    }

    protected override void Draw(Pen pen)
    {
        if (wasMoving)
        {
            // Turned first, then flattened, so the arrow travels on an ellipse. Y is negated
            // because the pen's runs downwards: way (0, 1) puts the arrow's centre at (0, -110),
            // then at (0, -55).
            pen.Transform(Matrix3x2.CreateRotation(MathF.Atan2(-way.Y, way.X)) * Matrix3x2.CreateScale(1, Flatness));
            pen.Paint("steer-arrow", SKRect.Create(Reaches - 30, -30, 60, 60), static (canvas, box) =>
            {
                using var path = new SKPathBuilder();
                path.AddPoly(
                    [
                        new(box.Left + 12, box.Top + 8),
                        new(box.Right - 6, box.MidY),
                        new(box.Left + 12, box.Bottom - 8),
                        new(box.Left + 22, box.MidY),
                    ],
                    true
                );
                using var arrow = path.Detach();
                using SKPaint paint = new()
                {
                    IsAntialias = true,
                    Color = Tint.White.WithAlpha(210),
                    StrokeJoin = SKStrokeJoin.Round,
                };
                canvas.DrawPath(arrow, paint);
                (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 6);
                canvas.DrawPath(arrow, paint);
            });
        }
        else if (sinceStop < RingSeconds)
        {
            float share = sinceStop / RingSeconds;
            // After 0.2 seconds share is 0.5: half faded, 0.9 wide and 0.45 high.
            pen.Fade(1 - share);
            pen.Transform(Matrix3x2.CreateScale(0.4f + share, (0.4f + share) * Flatness));
            pen.Paint("stop-ring", SKRect.Create(-100, -100, 200, 200), static (canvas, box) =>
            {
                using SKPaint paint = new()
                {
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 8,
                    Color = Tint.White.WithAlpha(200),
                };
                canvas.DrawCircle(box.MidX, box.MidY, 92, paint);
            });
        }
    }
}
