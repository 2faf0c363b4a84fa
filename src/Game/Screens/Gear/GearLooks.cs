/*
 * Turns a worn GearItem into what screens show: a config row, a resource item, a name and a cell.
 * RowOf is the base; AsItem takes the equipment type from it, and NameOf and Cell build on AsItem.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.UserData;

namespace Emberhold.Screens.Gear;

/// <summary>How worn things look wherever they are shown: gear, runes and keepsakes alike.</summary>
public static class GearLooks
{
    /// <summary>
    /// A missing table or row gives None, so callers can read the result without a null check.
    /// </summary>
    public static EquipmentBaseStatConfigItem RowOf(GearItem gear) => DataManager.ConfigData.GetData<EquipmentBaseStatConfig>()?.GetGearConfig(gear.FullId) ?? EquipmentBaseStatConfigItem.None;

    public static ResourceDataExtra AsItem(GearItem gear) => new(RowOf(gear).Key.EquipmentType switch
    {
        EquipmentType.Soulbound => ResourceType.Soulbound,
        EquipmentType.Rune => ResourceType.Rune,
        _ => ResourceType.Gear,
    }, gear.FullId, 1, gear.ID);

    public static string NameOf(GearItem gear) => $"{LocalizeUtils.GetNameItem(AsItem(gear))}{(gear.Level > 0 ? $" +{gear.Level}" : "")}";

    public static Widget Cell(GearItem gear, float size = 132)
    {
        Cell cell = new(PathUtils.GetIcon(AsItem(gear)), level: gear.Level > 0 ? $"+{gear.Level}" : "", size: size);
        // Stars scale with the cell: at size 132 they get 26.4. Without a promotion the bare cell
        // is enough.
        return gear.LevelPromote == 0 ? cell : new Stack { cell, new Stars(gear.LevelPromote, gear.LevelPromote, size * 0.2f).At(Place.Bottom, 0, -size * 0.03f) }.Size(size, size);
    }
}
