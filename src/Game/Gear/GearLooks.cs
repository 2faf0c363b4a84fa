using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Gear;

/// <summary>How worn things look wherever they are shown: gear, runes and keepsakes alike.</summary>
public static class GearLooks
{
    public static EquipmentBaseStatConfigItem RowOf(GearItem gear) =>
        Tables.GetData<EquipmentBaseStatConfig>().GetGearConfig(gear.FullId);

    public static ResourceDataExtra AsItem(GearItem gear) =>
        AsItem(RowOf(gear)) with
        {
            ResourceId = gear.FullId,
            ExtendData = gear.ID,
        };

    public static ResourceDataExtra AsItem(EquipmentBaseStatConfigItem row) =>
        new(
            row.Key.EquipmentType switch
            {
                EquipmentType.Soulbound => ResourceType.Soulbound,
                EquipmentType.Rune => ResourceType.Rune,
                _ => ResourceType.Gear,
            },
            row.Key.Id,
            1
        );

    public static string NameOf(GearItem gear) =>
        $"{LocalizeUtils.GetNameItem(AsItem(gear))}{(gear.Level > 0 ? $" +{gear.Level}" : "")}";

    public static Widget Cell(GearItem gear, float size = 132)
    {
        Cell cell = new(
            PathUtils.GetIcon(AsItem(gear)),
            level: gear.Level > 0 ? $"+{gear.Level}" : "",
            size: size,
            grade: (int)gear.RarityType
        );
        return gear is { LevelPromote: 0, IsLock: false }
            ? cell
            : new Stack
            {
                cell,
                gear.LevelPromote == 0
                    ? null
                    : new Stars(gear.LevelPromote, gear.LevelPromote, size * 0.2f).At(Place.Bottom, 0, -size * 0.03f),
                gear.IsLock ? new Icon("locked", size * 0.34f).At(Place.TopRight, size * 0.06f, -size * 0.06f) : null,
            }.Size(size, size);
    }

    /// <summary>A light runs around keepsakes, and around the best of all that has just been found.</summary>
    /// <param name="isNew">Other gear than keepsakes shines too.</param>
    public static T Shining<T>(T cell, int fullId, float size, bool isNew = false)
        where T : Widget
    {
        var key = Tables.GetData<EquipmentBaseStatConfig>().GetGearConfig(fullId).Key;
        int light = key?.EquipmentType switch
        {
            EquipmentType.Soulbound => (int)key.RarityType,
            EquipmentType.Rune or null => 0,
            _ => isNew ? (int)key.RarityType - 1 : 0,
        };
        if (light >= (int)EquipmentRarity.Unique && Ui.Paper != null)
            Effects.Play($"frame-keepsake-{light}", cell, scale: size / 200);
        return cell;
    }

    /// <summary>The same with the face of the hero who wears it.</summary>
    public static Widget WithOwner(GearItem gear, float size) =>
        gear.IsItemFree()
            ? Cell(gear, size)
            : new Stack
            {
                Cell(gear, size),
                new UnitCell(HeroCards.LookOf(gear.IDOwner), size: size * 0.4f).At(Place.BottomRight, size * 0.1f, size * 0.04f),
            }.Size(size, size);

    /// <summary>A piece that would make somebody of the team stronger has an arrow: there is something to look for in a full bag.</summary>
    public static Widget Marked(Widget cell, float size) =>
        new Stack { cell, new Icon("damage-up", size * 0.4f).At(Place.TopLeft, -size * 0.08f, -size * 0.08f) }.Size(size, size);

    /// <summary>All gear, runes and keepsakes: first what heroes wear, the strongest in front.</summary>
    public static List<GearItem> All() =>
        [.. Player.InventoryUserData.GearItems.OrderBy(item => item.IsItemFree()).ThenByDescending(item => item.CpGear)];

    /// <summary>Who it is: its picture, rarity and kind, how far raised, who wears it.</summary>
    public static Row Head(GearItem gear, Widget? corner = null)
    {
        var key = RowOf(gear).Key;
        return new(gap: 36)
        {
            Shining(WithOwner(gear, 230), gear.FullId, 230).Named("item"),
            new Column(gap: 8)
            {
                new Label(NameOf(gear), Style.Value),
                $"{LocalizeUtils.GetEquipmentRarity(key.RarityType)} · {LocalizeUtils.GetTypeGear(key.EquipmentType)}",
                gear.IsItemFree()
                    ? null
                    : LocalizeUtils.GetFormattedText("equipment/worn_by", LocalizeUtils.GetNameHero(gear.IDOwner)),
                new Stars(gear.LevelPromote, size: 48),
            }.Grow(),
            corner,
        };
    }

    public static Row MainStat(GearItem gear) =>
        new(gap: 10)
        {
            new Icon(PathUtils.GetIconStat(gear.MainStat.StatType), 44),
            new Label($"+{Value(gear.MainStat)}", Style.Count),
            LocalizeUtils.GetStatName(gear.MainStat.StatType),
        };

    /// <summary>The main stat as it is and as it would be.</summary>
    public static Row NowAndNext(GearItem gear, float more) =>
        new(Frame.Card, gap: 20, centred: true)
        {
            new Icon(PathUtils.GetIconStat(gear.MainStat.StatType), 64),
            new Label(Value(gear.MainStat), Style.Title).Rising(),
            new Icon("next", 56),
            new Label(Value(gear.MainStat, more), Style.Title, Tint.Good),
        };

    /// <summary>One line for each sub-stat; those that no level has opened yet say which one will.</summary>
    public static Column? SubStats(GearItem gear, bool isDrawn = true)
    {
        var wearer = Tables.GetHeroStatsBaseInfo(gear.IDOwner)?.ClassHero;
        // What isn't drawn yet can't be told.
        int unknown = isDrawn ? 0 : EquipmentExtension.NumberSubStats(RowOf(gear).Key);
        if (gear.SubStats.Count + unknown == 0)
            return null;
        return new(Frame.Well, gap: 14)
        {
            gear.SubStats.Select((stat, i) => Line(stat, GearItem.LevelsPerSubStat * (i + 1))),
            Enumerable.Range(1, unknown).Select(i => Closed("?", GearItem.LevelsPerSubStat * i)),
        };

        Row Line(StatEquipment stat, int opens)
        {
            string name = LocalizeUtils.GetStatName(stat.StatType),
                value = Value(stat);
            if (gear.Level < opens)
                return Closed($"{name} {value}", opens);
            string only =
                stat.BuffClass == UnitClass.None
                    ? ""
                    : $" <color={(stat.BuffClass == wearer ? "good" : "bad")}>{LocalizeUtils.GetClassHeroName(stat.BuffClass)}</color>";
            return new()
            {
                new Icon(PathUtils.GetIconStat(stat.StatType), 48),
                new Label(name + only).Grow(),
                new Label($"+{value}", Style.Value).Rising(),
            };
        }

        static Row Closed(string what, int opens) =>
            new()
            {
                new Icon("locked", 48),
                new Label(what, Style.Text, Tint.Quiet).Grow(),
                new Label(LocalizeUtils.GetFormattedText("popup/unlock_at_level", opens), Style.Text, Tint.Quiet),
            };
    }

    /// <summary>How much of a stat, perhaps with something more.</summary>
    public static string Value(StatEquipment stat, float more = 0) =>
        Texts.Exact(Math.Abs(stat.Value + more), IsShare(stat.StatType, stat.StatModify));

    /// <summary>The main stat of a piece that isn't drawn yet.</summary>
    /// <param name="more">What levels and stars add.</param>
    public static string Range(EquipmentStatConfig stat, float more = 0)
    {
        bool isShare = IsShare(stat.StatType, stat.StatModifyType);
        return $"{Texts.Exact(stat.MinValue + more)} - {Texts.Exact(stat.MaxValue + more, isShare)}";
    }

    /// <summary>What a keepsake does in battle; null where it does nothing but strengthen.</summary>
    public static string? EffectOf(int soulbound, int level = 0) =>
        Tables.GetSoulboundEffect(soulbound) is { } effect
            ? LocalizeUtils.GetSoulboundSkillDesc(soulbound, effect.GetSoulboundDesc(level))
            : null;

    /// <summary>What so many runes of one set do together; those that its wearer has on count.</summary>
    public static Column? Set(GearItem rune)
    {
        int id = RowOf(rune).Key.SetId;
        if (Tables.GetData<EquipmentSetConfig>().GetSetConfig(id) is not { } set)
            return null;
        int worn = Player.InventoryUserData.Owns(rune)
            ? Player.InventoryUserData.GetHero(rune.IDOwner)?.GetRuneFullId().Count(set.SetItem.Contains) ?? 0
            : 0;
        return new(Frame.Paper, gap: 8)
        {
            new Label(LocalizeUtils.GetNameRuneSet(id), Style.Heading),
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
        string gives = Texts.Exact(buff.BuffValue, IsShare(buff.StatType, buff.ModifyType));
        return $"{LocalizeUtils.GetText("equipment/2_piece")} {LocalizeUtils.GetStatName(buff.StatType)} +{gives}";
    }

    /// <summary>What a keepsake does in battle, and whose skill it changes.</summary>
    public static Column? Effect(GearItem soulbound)
    {
        var row = RowOf(soulbound);
        if (
            row.Key.EquipmentType != EquipmentType.Soulbound
            || !row.HasSpecialEffect
            || Tables.GetSoulboundEffect(row.Key.Id) is not { } effect
        )
            return null;
        return new(Frame.Paper, gap: 8)
        {
            EffectOf(row.Key.Id, soulbound.Level),
            effect.VictimHero < 1
                ? null
                : new Row
                {
                    new Face($"{effect.VictimHero}", 84),
                    new Medal(PathUtils.GetIconSkill(effect.VictimHero, effect.VictimSkill), size: 84).Click(() =>
                        SkillDetailModal.Open(effect.VictimHero, effect.VictimSkill - 1)
                    ),
                    new Label(OnlyFor(effect.VictimHero)).Grow(),
                },
        };
    }

    /// <summary>Whose skill a keepsake changes; 0 where it suits everybody.</summary>
    public static int MadeFor(int soulbound) => Tables.GetSoulboundEffect(soulbound)?.VictimHero ?? 0;

    /// <summary>What a thing is called, and for keepsakes what they do and for whom.</summary>
    public static Row Tell(ResourceDataExtra thing)
    {
        int owner = thing.ResourceType == ResourceType.Soulbound ? MadeFor(thing.ResourceId) : 0;
        return new(Frame.Paper, gap: 20)
        {
            owner < 1 ? null : new Face($"{owner}", 110),
            new Column(gap: 4)
            {
                new Label(LocalizeUtils.GetNameItem(thing), Style.Heading),
                thing.ResourceType == ResourceType.Soulbound ? EffectOf(thing.ResourceId) : null,
                owner < 1 ? null : OnlyFor(owner),
            }.Grow(),
        };
    }

    private static string OnlyFor(int hero) =>
        LocalizeUtils.GetFormattedText("equipment/condition_active_passive_soulbound", LocalizeUtils.GetNameHero(hero));

    public static bool IsShare(StatType stat, StatModifyType layer) =>
        layer is StatModifyType.BaseMultiply or StatModifyType.TotalMultiply || stat.IsPercentValue();
}
