/*
 * Lets the player pick an item for one place of a hero and puts it on at once. Wardrobe supplies
 * the candidates when the window is built; an empty list gives way to a hint and a button that
 * leads to where such items are found. Tapping a row's button wears the item and closes the
 * window.
 */
using Emberhold.Shared;
using Emberhold.Town.Summoning;

namespace Emberhold.Gear;

/// <summary>What fits a place of a hero, the strongest first. What another hero wears can be had too.</summary>
[View(ScreenIds.equipment_list_modal)]
public sealed class EquipmentListModal(int heroId, EquipmentType type, int slot = 0) : View
{
    /// <summary>
    /// The slot tells rune places apart, counted from 0; other types leave it at 0.
    /// </summary>
    public static Task Open(int heroId, EquipmentType type, int slot = 0) =>
        Navigator.Main.OpenAsync(() => new EquipmentListModal(heroId, type, slot));

    public override Widget Build()
    {
        // Read once for this build, so the row indexes below and the count belong to the same
        // list.
        var items = Wardrobe.Choices(heroId, type);
        return new Window("popup/title_equipment_list")
        {
            items.Count == 0
                ? new Column(gap: 24, centred: true)
                {
                    new Speech("keeper-blacksmith", "popup/no_gear_fits"),
                    new Button("button/find_more").Named("find").Click(() => FindMore().Forget()),
                }
                : new ListView(items.Count, i => Row(items[i])),
        };
    }

    /// <summary>To where more of this kind comes from.</summary>
    private Task FindMore() =>
        type == EquipmentType.Rune
            ? DirectionGoTo.GotoDungeonMode(DungeonMode.RuneDungeon)
            : DirectionGoTo.GoTo(
                new SummonCall(type == EquipmentType.Soulbound ? SummonType.Soulbound : SummonType.Equipment).Place
            );

    private Widget Row(Gear.GearItem item) =>
        new Row(Frame.Card, gap: 20)
        {
            GearLooks.WithOwner(item, 132),
            new Column(gap: 4) { new Label(GearLooks.NameOf(item), Style.Value), GearLooks.MainStat(item) }.Grow(),
            new Button("button/equip_name", small: true)
                .Named("wear")
                .Sounds(SoundType.Equip)
                .Click(() =>
                {
                    // The item goes on before the window closes, so whatever is shown next can
                    // already read the change.
                    Wardrobe.Wear(heroId, item, slot);
                    Close();
                }),
        };
}
