using Emberhold.Core;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Town;

/// <summary>Says whose house it is and how far it has grown; one that isn't built yet says nothing of a level. A mark tells of finished work, or that the next level can be paid.</summary>
public sealed class BuildingSign
{
    private const float Mark = 58;

    private readonly TypeBuilding building;
    private string text = "";
    private string? mark;

    public BuildingSign(TypeBuilding building)
    {
        this.building = building;
        Refresh();
    }

    public float Width => 60 + text.Length * 16;

    public void Refresh()
    {
        int level = building == TypeBuilding.GoddessStatue ? 0 : BaseUserData.Instance.GetBuildingUpgradeDataByType(building)?.BuildingLevel ?? 0;
        string name = LocalizeUtils.GetNameBuilding(building);
        text = level > 0 ? $"{level}  {name}" : name;
        mark = BuildingManager.Instance.HasGrown(building) ? "done" : BuildingManager.CanStart(building) ? "builders-hammer" : null;
    }

    public void Draw(Pen pen, SKRect box)
    {
        pen.Frame(Engine.Frame.Plate, box);
        pen.Note(text, box, Place.Centre);
        if (mark != null) pen.Glyph(mark, SKRect.Create(box.Left - Mark * 0.3f, box.Top - Mark * 0.55f, Mark, Mark));
    }
}
