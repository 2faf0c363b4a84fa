using Emberhold.Units;
using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>
/// The face of a boss who can't be seen yet, at the edge of the screen: where the way leads there. It keeps to one
/// until that is beaten, with all who came along: the battle isn't won before, and one of them may have stayed behind.
/// What is worth doing first is shown first. Over a place where nobody stands yet, it hangs in the air: there they will come.
/// So it does over the gem, and over the tree that a star asks for, which is one among many.
/// </summary>
internal sealed class BossPointer : Visual
{
    private const float Radius = 52,
        AboveGround = 170;

    /// <summary>What the interface leaves free, in design units: at the sides, above and below.</summary>
    private const float Side = 96,
        Above = 330,
        Below = 420;

    /// <summary>Of what stands so near to the upper edge, or to the sides, hardly more than the feet are seen.</summary>
    private const float Head = 170,
        Rim = 60;

    /// <summary>In units of the world: whoever is there already needs no sign. One in the air would hang before the leader's face.</summary>
    private const float Near = 4,
        Beside = 2.5f;

    /// <summary>How often the way is looked for, and how far apart its points are tried.</summary>
    private const float LookSeconds = 0.4f,
        Step = 0.25f,
        Haste = 6;

    /// <summary>How much is left of it while they fight: then who is there counts, not the way onwards, and stands before it.</summary>
    private const float Aside = 0.4f;

    private const int AboveAll = 105,
        OnGround = -20;

    private readonly BaseMapControl map;
    private readonly List<Vector2> way = [];
    private SpawnEnemyControl? area;
    private Errand goal;
    private float lookIn,
        presence = 1;
    private Vector2? shown;

    public BossPointer(BaseMapControl map) => (this.map, Order) = (map, AboveAll);

    protected override float Reach => float.PositiveInfinity;

    private static Vector2 Screen => new(Ui.Size.Width, Ui.Size.Height);

    private static Vector2 Start => Team.Leader?.PosWorld ?? Team.Anchor;

    private static bool IsFighting => Team.Leader is { HasTarget: true };

    protected override void Frame()
    {
        Order = IsFighting ? OnGround : AboveAll;
        if ((lookIn -= Time.Delta) > 0 || PathMap.Current is not { } paths)
            return;
        lookIn = LookSeconds;
        way.Clear();
        var start = Start;
        if (map.FirstErrand() is { } errand)
        {
            Lead(errand);
            return;
        }
        if (area == null || LeftIn(area) == null)
            area = map
                .SpawnEnemyControls.Where(area => LeftIn(area) != null)
                .MinBy(area => paths.WayLength(start, paths.Nearest(area.Position)));
        if (area != null && LeftIn(area) is { } next)
            Lead(new(next.Place, next.Id, NeedsSign: area.IsHidden));

        void Lead(Errand there)
        {
            goal = there;
            way.Add(start);
            paths.FindPath(start, paths.Nearest(there.Place), way);
            // Nobody knows a way: at least which side it is on.
            if (way.Count == 1)
                way.Add(there.Place);
        }
    }

    /// <summary>Who leads there, and then whoever is left of the others.</summary>
    private static (int Id, Vector2 Place)? LeftIn(SpawnEnemyControl area) =>
        area.ListCharacterAlive.Find(static unit => unit is EnemyModel { IsBoss: true, IsDead: false }) is { } leader
            ? (leader.UnitId, leader.PosWorld)
        : area.ComingBoss is { } coming ? (coming, area.Position)
        : area.IsHasBoss && area.ListCharacterAlive.Find(static unit => !unit.IsDead) is { } last ? (last.UnitId, last.PosWorld)
        : null;

    /// <summary>Where the way leaves the screen, or ends at its edge; nowhere when all of it is seen.</summary>
    private Vector2? Exit()
    {
        for (int i = 1; i < way.Count; i++)
        {
            float length = Vector2.Distance(way[i - 1], way[i]);
            for (float gone = 0; gone < length; gone += Step)
            {
                var there = Camera.Instance.ToScreen(Vector2.Lerp(way[i - 1], way[i], gone / length));
                if (there.X < 0 || there.Y < 0 || there.X > Screen.X || there.Y > Screen.Y)
                    return there;
            }
        }
        if (way.Count == 0 || Vector2.Distance(way[0], way[^1]) < Near)
            return null;
        var end = Camera.Instance.ToScreen(way[^1]);
        return end.Y < Head || end.X < Rim || end.X > Screen.X - Rim ? end : null;
    }

    private bool HangsInAir => way.Count > 0 && goal.NeedsSign && Vector2.Distance(way[0], goal.Place) > Beside;

    protected override void Draw(Pen pen)
    {
        var camera = Camera.Instance;
        var exit = Exit();
        // It would look out from behind the title.
        if (Battle.GameState != GameState.Playing || BattleScene.Current is { HasTitle: true } || (exit == null && !HangsInAir))
        {
            shown = null;
            return;
        }
        var before = pen.State;
        float haste = 1 - MathF.Exp(-Haste * Time.Delta);
        presence += ((IsFighting ? Aside : 1) - presence) * haste;
        pen.Fade(presence);
        var there = exit ?? camera.ToScreen(goal.Place);
        var wanted = Vector2.Clamp(
            exit == null ? there - new Vector2(0, AboveGround) : there,
            new(Side, Above),
            Screen - new Vector2(Side, Below)
        );
        var edge = (shown = Vector2.Lerp(shown ?? wanted, wanted, haste)).Value;
        // Around this object, in pixels of the world, but as large as the interface.
        float scale = Stage.Pixels / camera.Zoom;
        var at = (edge - camera.ToScreen(Owner.WorldPosition)) * scale;
        var onwards = there - edge;
        pen.Transform(Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(at));
        var state = pen.State;
        pen.Transform(Matrix3x2.CreateRotation(MathF.Atan2(onwards.Y, onwards.X)));
        pen.Paint("boss-pointer", SKRect.Create(-90, -90, 180, 180), PaintArrow);
        pen.State = state;
        if (goal.Icon == "")
            pen.Portrait($"{goal.Unit}", SKRect.Create(-Radius, -Radius, 2 * Radius, 2 * Radius), Radius);
        else
            pen.Glyph(goal.Icon, SKRect.Create(-Radius * 0.8f, -Radius * 0.8f, Radius * 1.6f, Radius * 1.6f));
        pen.State = before;
    }

    private static void PaintArrow(SKCanvas canvas, SKRect box)
    {
        using var path = new SKPathBuilder();
        path.AddPoly([new(box.MidX + 46, box.MidY - 30), new(box.Right - 8, box.MidY), new(box.MidX + 46, box.MidY + 30)], true);
        using var arrow = path.Detach();
        using SKPaint paint = new()
        {
            IsAntialias = true,
            StrokeJoin = SKStrokeJoin.Round,
            Style = SKPaintStyle.StrokeAndFill,
        };
        // Ink, red, and the gold rim that all round buttons have.
        foreach (var (colour, width) in new[] { (Tint.Night, 14f), (Tint.Red, 2f) })
        {
            (paint.Color, paint.StrokeWidth) = (colour, width);
            canvas.DrawPath(arrow, paint);
            canvas.DrawCircle(box.MidX, box.MidY, Radius + 6, paint);
        }
        (paint.Color, paint.StrokeWidth, paint.Style) = (Tint.Gold, 5, SKPaintStyle.Stroke);
        canvas.DrawCircle(box.MidX, box.MidY, Radius + 1, paint);
    }
}
