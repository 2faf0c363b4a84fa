using Emberhold.App;
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Gear;

/// <summary>One piece of gear, a rune or a keepsake: what it gives, and what can be done with it.</summary>
/// <param name="heroId">The hero on whose page it was tapped; 0 for none.</param>
/// <param name="price">What it sells for.</param>
[View(ScreenIds.gear_detail_modal)]
public sealed class GearDetailModal(int heroId, GearItem gear, ResourceData? price = null) : View
{
    public static Task Open(int heroId, GearItem gear, ResourceData? price = null) =>
        Navigator.Main.OpenAsync(() => new GearDetailModal(heroId, gear, price));

    /// <summary>What isn't in the bag is only shown: its stats are still to be drawn.</summary>
    private bool IsOwned => Player.InventoryUserData.GetGearItem(gear.ID) == gear;

    public override Widget Build()
    {
        var row = GearLooks.RowOf(gear);
        return new Window(LocalizeUtils.GetTypeGear(row.Key.EquipmentType))
        {
            GearLooks.Head(
                gear,
                IsOwned ? new RoundButton(gear.IsLock ? "locked" : "unlocked", size: 84).Named("lock").Click(Lock) : null
            ),
            new Row(Frame.Card, gap: 20, centred: true)
            {
                new Icon(PathUtils.GetIconStat(row.StatBonus.StatType), 64),
                LocalizeUtils.GetStatName(row.StatBonus.StatType),
                new Label(
                    IsOwned
                        ? $"+{GearLooks.Value(gear.MainStat)}"
                        : Texts.Show($"{row.StatBonus.MinValue:#,##0.#} - {row.StatBonus.MaxValue:#,##0.#}"),
                    Style.Title
                ),
            },
            GearLooks.SubStats(gear, IsOwned),
            Set(row.Key.SetId),
            Effect(row),
            IsOwned
                ? new Row
                {
                    new Button("button/name_tab_promote", icon: "star")
                        .Named("promote")
                        .Disabled(gear.LevelPromote >= ConfigStatic.GEAR_LEVEL_PROMOTE_MAX)
                        .Refused(() => PopupUtils.ShowToastMessage("toast_message/max_promotion"))
                        .Click(() => Work(FeatureType.EquipmentPromote, GearPromoteModal.Open))
                        .Grow(),
                    new Button("button/enhance_name", ButtonKind.Act, "builders-hammer")
                        .Named("enhance")
                        .Disabled(gear.Level >= ConfigStatic.GEAR_LEVEL_ENHANCE_MAX)
                        .Refused(() => PopupUtils.ShowToastMessage("common/max_level"))
                        .Click(() => Work(FeatureType.EquipmentEnhance, GearEnhanceModal.Open))
                        .Grow(),
                }
                : null,
            IsOwned ? Moves() : null,
            GameSetup.Settings.IsQa ? new Label($"{gear.ID}: {gear.FullId}", Style.Text, Tint.Quiet) : null,
        };
    }

    protected override void ShownAgain() => Refresh();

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

    /// <summary>What so many runes of one set do together; the worn ones count.</summary>
    private Column? Set(int setId)
    {
        if (Tables.GetData<EquipmentSetConfig>().GetSetConfig(setId) is not { } set)
            return null;
        int worn = Player.InventoryUserData.GetHero(gear.IDOwner)?.GetRuneFullId().Count(set.SetItem.Contains) ?? 0;
        return new Column(Frame.Paper, gap: 8)
        {
            new Label(LocalizeUtils.GetNameRuneSet(setId), Style.Value),
            set.BuffConfig.Select(buff =>
                worn >= buff.RequireNumber ? new Label(Say(buff)) : new Label(Say(buff), Style.Text, Tint.Quiet)
            ),
        };
    }

    private static string Say(EquipmentSetBuffConfig buff)
    {
        if (buff.BuffType != SetBuffType.Stat)
        {
            string[] numbers = Tables.GetRuneBuff(buff.BuffId)?.GetBuffDesc() ?? [];
            return $"{LocalizeUtils.GetText("equipment/4_piece")} {LocalizeUtils.GetRuneBuffDesc(buff.BuffId, numbers)}";
        }
        string percent = GearLooks.IsShare(buff.StatType, buff.ModifyType) ? "%" : "";
        string gives = Texts.Show($"+{buff.BuffValue:0.#}{percent}");
        return $"{LocalizeUtils.GetText("equipment/2_piece")} {gives} {LocalizeUtils.GetStatName(buff.StatType)}";
    }

    private Column? Effect(EquipmentBaseStatConfigItem row)
    {
        if (
            row.Key.EquipmentType != EquipmentType.Soulbound
            || !row.HasSpecialEffect
            || Tables.GetSoulboundEffect(row.Key.Id) is not { } effect
        )
            return null;
        return new Column(Frame.Paper, gap: 8)
        {
            GearLooks.EffectOf(row.Key.Id, gear.Level),
            effect.VictimHero < 1
                ? null
                : new Row
                {
                    new Medal(PathUtils.GetIconSkill(effect.VictimHero, effect.VictimSkill), size: 84).Click(() =>
                        SkillDetailModal.Open(effect.VictimHero, effect.VictimSkill - 1)
                    ),
                    new Label(
                        LocalizeUtils.GetFormattedText(
                            "equipment/condition_active_passive_soulbound",
                            LocalizeUtils.GetNameHero(effect.VictimHero)
                        )
                    ).Grow(),
                },
        };
    }

    private void Lock()
    {
        gear.IsLock = !gear.IsLock;
        this.PostEvent(EventDispatcherIDs.RefreshInventory);
        Refresh();
    }

    private void Work(FeatureType feature, Func<Gear.GearItem, Task> open)
    {
        if (FeatureUnlockUtils.CheckFeatureUnlock(feature, isShowPopup: true))
            open(gear).Forget();
    }

    private async Task Replace()
    {
        var type = GearLooks.RowOf(gear).Key.EquipmentType;
        int slot = Math.Max(0, Array.IndexOf(Player.InventoryUserData.GetHero(heroId)?.Runes ?? [], gear.ID));
        await CloseAsync();
        await EquipmentListModal.Open(heroId, type, slot);
    }
}
