/*
 * Shows one item's stats and offers what its state allows. Build asks whether the item is in the
 * bag, which brings in the lock, promotion, enhancement and the buttons from Moves, and whether it
 * has a number, which decides between drawn stats and possible ranges. Moves then chooses by
 * whether somebody wears it. Taking off and replacing close this window, while locking stays in it
 * and redraws.
 */
using Emberhold.App;
using Emberhold.Bag;
using Emberhold.Shared;

namespace Emberhold.Gear;

/// <summary>One piece of gear, a rune or a keepsake: what it gives, and what can be done with it.</summary>
/// <param name="heroId">The hero on whose page it was tapped; 0 for none.</param>
/// <param name="price">What it sells for.</param>
[View(ScreenIds.gear_detail_modal)]
public sealed class GearDetailModal(int heroId, GearItem gear, ResourceData? price = null) : View
{
    /// <summary>
    /// Without a price the item can't be sold from here; without a hero, a worn item shows neither
    /// take-off nor replace.
    /// </summary>
    public static Task Open(int heroId, GearItem gear, ResourceData? price = null) =>
        Navigator.Main.OpenAsync(() => new GearDetailModal(heroId, gear, price));

    /// <summary>What isn't in the bag is only shown.</summary>
    private bool IsOwned => Player.InventoryUserData.Owns(gear);

    /// <summary>It is somebody's. What could still come has no number, and its stats are to be drawn.</summary>
    private bool IsDrawn => gear.ID > 0;

    public override Widget Build()
    {
        // The item's row in the equipment table gives its type and the range of its main stat,
        // which also serve an item that has no stats drawn yet.
        var row = GearLooks.RowOf(gear);
        return new Window(LocalizeUtils.GetTypeGear(row.Key.EquipmentType))
        {
            GearLooks.Head(
                gear,
                IsOwned
                    ? new RoundButton(gear.IsLock ? "locked" : "unlocked", size: 84)
                        .Named("lock")
                        .Switched(gear.IsLock)
                        .Click(Lock)
                    : null
            ),
            new Row(Frame.Card, gap: 20, centred: true)
            {
                new Icon(PathUtils.GetIconStat(row.StatBonus.StatType), 64),
                LocalizeUtils.GetStatName(row.StatBonus.StatType),
                new Label(IsDrawn ? $"+{GearLooks.Value(gear.MainStat)}" : GearLooks.Range(row.StatBonus), Style.Title),
            },
            GearLooks.SubStats(gear, IsDrawn),
            GearLooks.Set(gear),
            GearLooks.Effect(gear),
            IsOwned
                ? new Row
                {
                    new Button("button/name_tab_promote", icon: "star")
                        .Named("promote")
                        .Disabled(gear.LevelPromote >= ConfigStatic.GEAR_LEVEL_PROMOTE_MAX ? "toast_message/max_promotion" : null)
                        .Click(() => Work(FeatureType.EquipmentPromote, GearPromoteModal.Open))
                        .Grow(),
                    new Button("button/enhance_name", ButtonKind.Act, "builders-hammer")
                        .Named("enhance")
                        .Locked(!FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.EquipmentEnhance))
                        .Disabled(gear.Level >= ConfigStatic.GEAR_LEVEL_ENHANCE_MAX)
                        .Refused(() =>
                        {
                            // The button refuses for two reasons. If the feature is still locked,
                            // the check shows its own popup and returns false; if it returns true,
                            // the level must be at its maximum, and the toast says so.
                            if (FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.EquipmentEnhance, isShowPopup: true))
                                PopupUtils.ShowToastMessage("common/max_level");
                        })
                        .Click(() => Work(FeatureType.EquipmentEnhance, GearEnhanceModal.Open))
                        .Grow(),
                }
                : null,
            IsOwned ? Moves() : null,
            GameSetup.Settings.IsQa ? new Label($"{gear.ID}: {gear.FullId}", Style.Text, Tint.Quiet) : null,
        };
    }

    /// <summary>
    /// A worn item can be taken off or replaced, but only when opened from a hero's page; from
    /// elsewhere there is no row. A free item can be sold, if it has a price and isn't locked, and
    /// its wear button leads to the heroes instead of putting it on.
    /// </summary>
    private Row? Moves()
    {
        if (!gear.IsItemFree())
            return heroId < 1
                ? null
                : new Row
                {
                    new Button("button/take_off")
                        .Named("take-off")
                        .Sounds(SoundType.Unequip)
                        .Click(() =>
                        {
                            // Takes the item off whoever wears it; heroId isn't passed on.
                            Wardrobe.TakeOff(gear);
                            Close();
                        })
                        .Grow(),
                    new Button("button/replace", icon: "swap").Named("replace").Click(Replace).Grow(),
                };
        return new Row
        {
            price == null || gear.IsLock
                ? null
                : new Button("button/sell", icon: "coin-hand")
                    .Named("sell")
                    .Click(() => SellMultiItemConfirmModal.Open([GearLooks.AsItem(gear)], [price], "inventory_equipment", Close))
                    .Grow(),
            new Button("button/equip_name", icon: "tunic")
                .Named("wear")
                .Click(() => DirectionGoTo.GoTo(new(TabHomeIds.Heroes, TypeBuilding.TownHall)))
                .Grow(),
        };
    }

    private void Lock()
    {
        gear.IsLock = !gear.IsLock;
        // Tells other views that show the bag about the changed lock; Refresh below redraws just
        // this one.
        this.PostEvent(EventDispatcherIDs.RefreshInventory);
        Refresh();
    }

    /// <summary>
    /// Checks the feature again at the tap, because the promote button isn't locked beforehand; a
    /// locked feature explains itself with a popup and nothing opens.
    /// </summary>
    private void Work(FeatureType feature, Func<Gear.GearItem, Task> open)
    {
        if (FeatureUnlockUtils.CheckFeatureUnlock(feature, isShowPopup: true))
            open(gear).Forget();
    }

    /// <summary>
    /// Swaps this window for the list of candidates for the same place. Nothing is taken off yet,
    /// so leaving the list without a choice keeps the item on.
    /// </summary>
    private async Task Replace()
    {
        var type = GearLooks.RowOf(gear).Key.EquipmentType;
        // Finds which rune place the item fills: the third rune gives 2. Gear and keepsakes aren't
        // among the runes, so the search gives -1, which becomes 0, the slot that other types use.
        // A missing hero also ends at 0.
        int slot = Math.Max(0, Array.IndexOf(Player.InventoryUserData.GetHero(heroId)?.Runes ?? [], gear.ID));
        // Waits until this window is gone, so the list doesn't open on top of it and return to
        // details of an item that may have been replaced.
        await CloseAsync();
        await EquipmentListModal.Open(heroId, type, slot);
    }
}
