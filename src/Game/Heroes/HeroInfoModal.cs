using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.Units;

namespace Emberhold.Heroes;

/// <param name="skin">Opens on the outfits, at this one.</param>
[View(ScreenIds.hero_info_main_modal)]
public sealed class HeroInfoModal(int heroId, int[]? among = null, int? skin = null) : UnitInfoModal(heroId, among)
{
    private const int SkinsTab = 2;

    private SkinsPage? skins;
    private int tab = skin == null ? 0 : SkinsTab;

    private SkinsPage Skins => (skins ??= new(Renew, skin)).Of((HeroGrowth)Unit);

    private bool HasSkins => Tables.GetData<SkinDataConfig>().GetHeroArrSkinWithDefault(Unit.Id).Length > 1;
    private bool ShowsSkins => tab == SkinsTab && HasSkins;

    public static Task Open(int heroId, int[]? among = null, int? skin = null) =>
        Navigator.Main.OpenAsync(() => new HeroInfoModal(heroId, among, skin));

    protected override bool HasTabs => true;

    protected override string Look => ShowsSkins ? Skins.Look : base.Look;

    /// <summary>What it is seen in.</summary>
    private int Outfit => ShowsSkins ? Skins.SkinId : Utils.GetSkinFullId(Unit.Id, ((HeroGrowth)Unit).Skin);

    protected override int Voice => Outfit;

    protected override Widget Behind =>
        Tables.GetData<SkinDataConfig>().GetSkin(Outfit)?.Background is { Length: > 0 } scene
            ? Scenery.Living(scene, hasPeople: false)
            : base.Behind;

    /// <summary>Whoever wears an outfit goes by its name.</summary>
    protected override string Title =>
        Unit is HeroGrowth { Skin: > 0 } hero ? LocalizeUtils.GetNameSkin(Utils.GetSkinFullId(hero.Id, hero.Skin)) : base.Title;

    protected override (Func<int, Task>, NotifyType, NotifyType) Ways =>
        (PromotionHeroModal.Open, NotifyType.HeroPromote, NotifyType.HeroLevelUp);

    /// <summary>The tab tells whether better gear waits, and what is worn changes on its own page.</summary>
    protected override void Pushed()
    {
        base.Pushed();
        this.RefreshOn(EventDispatcherIDs.RefreshNotify);
    }

    protected override Widget Art() => (ShowsSkins ? Skins.Figure() : new Figure(Look, scale: 2.3f)).Size(700, 700);

    protected override Widget Skills =>
        new Column(gap: 16, centred: true)
        {
            new Row(gap: 20)
            {
                Unit.Skills.Select(
                    (_, i) =>
                        new Column(gap: 4, centred: true)
                        {
                            SkillMedal(i, Ui.IsBroad ? 170 : 130),
                            new Label(Unit.SkillName(i), Style.Count),
                        }.Grow()
                ),
            },
            Unit is HeroGrowth { CanTranscend: true } hero ? Transcend(hero).Size(520) : null,
        }.Grow();

    protected override Widget Page()
    {
        Tabs tabs = new(tab == SkinsTab && !HasSkins ? 0 : tab, TurnTo);
        tabs.Add("button/tab_stats", "growing-hero", Stats);
        tabs.Add(
            "button/tab_gear",
            "tunic",
            () => new Column { new EquipmentSheet(Unit.Id) }.Grow(),
            UINotify.CanShowNotify([NotifyType.HeroEquipment, NotifyType.HeroRune], Unit.Id)
        );
        if (HasSkins)
            tabs.Add("button/tab_skins", "coat-hanger", () => Skins.Build());
        return tabs;
    }

    private void TurnTo(int index)
    {
        (tab, skins, skin) = (index, null, null);
        Renew();
    }

    private static Button Transcend(HeroGrowth hero) =>
        new Button(
            $"{LocalizeUtils.GetText("button/transcend")} {hero.Transcendence}/{ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX}",
            icon: "spark",
            small: true
        )
            .Locked(!hero.IsOwned || hero.Level < ConfigStatic.LEVEL_HERO_UNLOCK_TRANSCENDENCE)
            .Refused(() => PopupUtils.ShowToastMessage("upgrade/hint_transcend"))
            .Click(() => TranscendenceHeroModal.Open(hero.Id));
}

/// <summary>One skill in plain words, its numbers in colour. The arrows lead to the others.</summary>
/// <param name="levels">Those to tell about; without them it is the player's own.</param>
[View(ScreenIds.skill_detail_modal)]
public sealed class SkillDetailModal(int unitId, int skill, int[]? levels = null) : View
{
    public static Task Open(int unitId, int skill, int[]? levels = null) =>
        Navigator.Main.OpenAsync(() => new SkillDetailModal(unitId, skill, levels));

    public override Widget Build()
    {
        var unit = Growth.Of(unitId);
        int level = levels?[skill] ?? (unit.IsOwned ? unit.Skills[skill].Level : 0),
            shown = Math.Max(1, level);
        string cooldown = unit.SkillTable?.GetSkillCooldown(skill, shown) ?? "";
        return new Window(unit.SkillName(skill))
        {
            new Row(gap: 40, centred: true)
            {
                new RoundButton("back").Locked(skill == 0).Click(() => Turn(-1)),
                new Medal(PathUtils.GetIconSkill(unitId, skill + 1), size: 230),
                new RoundButton("next").Locked(skill == unit.Skills.Count - 1).Click(() => Turn(1)),
            },
            level > 0
                ? new Row(gap: 10, centred: true)
                {
                    new Label(LocalizeUtils.GetFormattedText("gameplay/level_x", level), Style.Value, Tint.Gold),
                    new Stars(level),
                }
                : new Label(
                    unit.IsOwned || levels != null
                        ? LocalizeUtils.GetFormattedText("popup/unlock_skill_requirement", unit.StarOf(skill))
                        : LocalizeUtils.GetText("popup/unlock_skill_when_unlock_hero"),
                    Style.Value,
                    Tint.Bad
                ),
            new Column(Frame.Paper) { unit.SkillText(skill, shown) },
            cooldown == ""
                ? null
                : new Row(gap: 10, centred: true)
                {
                    new Icon("cooldown", 48),
                    "popup/skill_cooldown_name",
                    new Label(LocalizeUtils.GetFormattedText("common/seconds_x", cooldown), Style.Value),
                },
        };
    }

    private void Turn(int by)
    {
        skill += by;
        Refresh();
    }
}

/// <summary>All the numbers of a hero or an eidolon.</summary>
[View(ScreenIds.stat_hero_info_modal)]
public sealed class StatHeroInfoModal(StatSheet sheet) : View
{
    private static readonly StatType[] Stats =
    [
        StatType.Damage,
        StatType.Health,
        StatType.Armor,
        StatType.Resistance,
        StatType.AttackSpeed,
        StatType.MoveSpeed,
        StatType.CritChance,
        StatType.CritDamage,
        StatType.CooldownReduction,
        StatType.LifeSteal,
    ];

    public static Task Open(StatSheet sheet) => Navigator.Main.OpenAsync(() => new StatHeroInfoModal(sheet));

    public override Widget Build() =>
        new Window(
            sheet is HeroDataModel hero
                ? LocalizeUtils.GetNameHero(hero.HeroId)
                : LocalizeUtils.GetNameEidolon(((EidolonDataModel)sheet).EidolonId)
        )
        {
            new Column(gap: 12)
            {
                Stats.Select(stat => new Row(Frame.Well, gap: 20)
                {
                    new Icon(PathUtils.GetIconStat(stat), 56),
                    new Column(gap: 2)
                    {
                        new Label(LocalizeUtils.GetStatName(stat), Style.Count),
                        LocalizeUtils.GetDescStat(stat),
                    }.Grow(),
                    new Label(
                        Texts.Show($"{sheet.GetTotalStatValue(stat):0.#}{(stat.IsPercentValue() ? "%" : "")}"),
                        Style.Value
                    ),
                }),
            },
        };
}
