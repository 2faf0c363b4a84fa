/*
 * Paints a round portrait with an arrow near the screen's border for bosses outside the view. Each
 * Draw walks the map's spawn areas and hands Point the id and world position of living bosses, and
 * of one an area reports as coming. Point works in screen coordinates, then converts back to the
 * owner's space. Nothing about the bosses is kept between draws.
 */
using Emberhold.Units;
using SkiaSharp;

namespace Emberhold.Battle;

/// <summary>Their faces at the edge of the screen: where the bosses are who can't be seen yet.</summary>
internal sealed class BossPointer : Visual
{
    private const float Radius = 52;

    /// <summary>What the interface leaves free, in design units: at the sides, above and below.</summary>
    private const float Side = 96, Above = 330, Below = 420;

    private readonly BaseMapControl map;

    public BossPointer(BaseMapControl map) => (this.map, Order) = (map, 105);

    protected override float Reach => float.PositiveInfinity;

    protected override void Draw(Pen pen)
    {
        if (GameplayDataManager.Instance.GameState != GameState.Playing) return;
        foreach (var area in map.SpawnEnemyControls)
        {
            foreach (var unit in area.ListCharacterAlive)
                if (unit is EnemyModel { IsBoss: true, IsDead: false }) Point(pen, unit.UnitId, unit.PosWorld);
            if (area.ComingBoss is { } coming) Point(pen, coming, area.Position);
        }
    }

    private void Point(Pen pen, int boss, Vector2 place)
    {
        var before = pen.State;
        var camera = Camera.Instance;
        Vector2 there = camera.ToScreen(place + new Vector2(0, 1)), size = new(Engine.Ui.Size.Width, Engine.Ui.Size.Height);
        // This tests the whole screen, not the margins below: a boss at X 50 is visible and gets
        // no pointer, although the clamp would start at 96.
        if (there.X > 0 && there.Y > 0 && there.X < size.X && there.Y < size.Y) return;
        // On a screen 1080 wide, a boss at X 1300 is held at 1080 - 96 = 984.
        var edge = Vector2.Clamp(there, new(Side, Above), size - new Vector2(Side, Below));
        // Around this object, in pixels of the world, but as large as the interface.
        float scale = Stage.Pixels / camera.Zoom;
        var at = (edge - camera.ToScreen(Owner.WorldPosition)) * scale;
        var way = there - edge;
        pen.Transform(Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(at));
        // Saved after moving and scaling but before turning, so that the portrait drawn later
        // stays upright while the arrow turns.
        var state = pen.State;
        pen.Transform(Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)));
        pen.Paint("boss-pointer", SKRect.Create(-90, -90, 180, 180), static (canvas, box) =>
        {
            using var path = new SKPathBuilder();
            path.AddPoly([new(box.MidX + 46, box.MidY - 30), new(box.Right - 8, box.MidY), new(box.MidX + 46, box.MidY + 30)], true);
            using var arrow = path.Detach();
            using SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, Style = SKPaintStyle.StrokeAndFill };
            // Ink, red, and the gold rim that all round buttons have.
            foreach (var (colour, width) in new[] { (Tint.Night, 14f), (Tint.Red, 2f) })
            {
                (paint.Color, paint.StrokeWidth) = (colour, width);
                // Both shapes are drawn in each pass, so they merge into one outline. The dark
                // stroke reaches 7 outwards and the red one 1, which leaves a dark rim of 6.
                canvas.DrawPath(arrow, paint);
                canvas.DrawCircle(box.MidX, box.MidY, Radius + 6, paint);
            }
            (paint.Color, paint.StrokeWidth, paint.Style) = (Tint.Gold, 5, SKPaintStyle.Stroke);
            canvas.DrawCircle(box.MidX, box.MidY, Radius + 1, paint);
        });
        pen.State = state;
        pen.Portrait($"{boss}", SKRect.Create(-Radius, -Radius, 2 * Radius, 2 * Radius), Radius);
        pen.State = before;
    }
}
