using SkiaSharp;

namespace Emberhold.Town;

/// <summary>
/// Says whose house it is and how far it has grown; one that isn't built yet shows its picture
/// instead of a level. A mark tells of finished work, that the next level can be paid, or that it's too early.
/// </summary>
public sealed class BuildingSign
{
    private const float Disc = 62,
        Mark = 46,
        Edge = 22;

    private readonly TypeBuilding building;
    private string name = "",
        level = "";
    private string? mark;

    public BuildingSign(TypeBuilding building)
    {
        this.building = building;
        Refresh();
    }

    public float Width => TextBlock.Of(name, Style.Count, 400).Width + 2 * Edge + Disc / 2 + (mark == null ? 0 : Mark);

    public void Refresh()
    {
        int now = Player.GetBuildingUpgradeDataByType(building)?.BuildingLevel ?? 0;
        (name, level) = (LocalizeUtils.GetNameBuilding(building), now > 0 ? $"{now}" : "");
        mark = MarkAt(now);
    }

    private string? MarkAt(int now)
    {
        if (BuildingManager.HasGrown(building))
            return "done";
        if (now == 0 && (Doors.WhatIsMissing(building) != null || BuildingManager.IsTooEarly(building)))
            return "locked";
        if (!BuildingManager.CanStart(building))
            return null;
        return now == 0 ? "builders-hammer" : "damage-up";
    }

    public void Draw(Pen pen, SKRect box)
    {
        pen.Frame(Frame.Plate, box);
        var disc = SKRect.Create(box.Left - Disc * 0.28f, box.MidY - Disc / 2, Disc, Disc);
        if (level == "")
            pen.Glyph(House.Of(building).Icon, disc);
        else
        {
            pen.Whole("ui/round-button", disc, Tint.Amber);
            pen.Note(level, disc, Place.Centre);
        }
        float left = disc.Right - 6,
            right = box.Right - 10;
        if (mark != null)
            pen.Glyph(mark, SKRect.Create(right -= Mark, box.MidY - Mark / 2, Mark, Mark));
        pen.Note(name, new(left, box.Top, right, box.Bottom), Place.Centre);
    }
}
