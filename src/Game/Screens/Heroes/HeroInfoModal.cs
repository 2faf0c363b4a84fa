/*
 * Shows one hero with tabs for stats and gear, and holds two smaller modals for a single skill and
 * for the full list of numbers. HeroInfoModal reads the hero from the inventory by heroId each
 * time, but takes computed numbers from sheet, which has to be renewed or updated whenever the
 * hero changes. Initialize makes the first sheet, so it must run before Build. LevelUp is the one
 * step that spends currency here; promotion, transcendence and skill details open as modals of
 * their own.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Screens.Gear;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.Units.Sheets;
using Emberhold.UserData;

namespace Emberhold.Screens.Heroes;

/// <summary>One hero: who it is above, and a window of tabs below. The arrows lead through the list it was opened from.</summary>
[View(ScreenIds.hero_info_main_modal)]
public sealed class HeroInfoModal(int heroId, int[]? among = null) : View
{
    private const string UpgradeSource = "upgrade_hero";

    private static readonly (string Icon, StatType Stat)[] MainStats =
        [("attack", StatType.Damage), ("health", StatType.Health), ("armour", StatType.Armor), ("resistance", StatType.Resistance)];

    /// <summary>
    /// Null until Initialize has run. It belongs to the hero in heroId, so both change together in
    /// Show.
    /// </summary>
    private HeroDataModel sheet = null!;
    private int tab;

    private static BaseUserData Player => BaseUserData.Instance;
    private static CurrencyUserData Money => Player.CurrencyRoamingData;
    /// <summary>
    /// Looked up on every use, so it follows heroId when the arrows change it. The inventory must
    /// know the id, as a null is not handled.
    /// </summary>
    private HeroItem Hero => Player.InventoryUserData.GetHero(heroId)!;

    public override bool IsFullScreen => true;

    public override Task Initialize(object[] args)
    {
        sheet = new(Hero);
        return Task.CompletedTask;
    }

    public override Widget Build()
    {
        // With among [7, 3, 9] and hero 3 this is 1: the left arrow leads to 7 and the right one
        // to 9. Without a list it is -1 and neither arrow is built.
        int at = Array.IndexOf(among ?? [], heroId);
        return new Stack
        {
            Backdrop.Rays(Tint.Rarity[(int)Hero.RarityType], 0.2f),
            new Figure(HeroCards.LookOf(heroId), scale: 2.3f).Size(700, 700).At(Place.Top, 70, 160),
            new Column(Frame.Edge, gap: 10)
            {
                new Row { new RoundButton("back").Named("back").Sounds("Back").Click(() => Close()), new Space(), Held(MoneyType.Gold), Held(MoneyType.HeroExp) },
                new Label(LocalizeUtils.GetNameHero(heroId), Style.Title),
                new Label(LocalizeUtils.GetTagHero(heroId), Style.Text, Tint.White).Size(300),
                new Row(Frame.Plate, gap: 12)
                {
                    new Icon(HeroCards.IconOf(sheet.UnitClass), 64), new Column(gap: 2) { new Label(LocalizeUtils.GetRarity(Hero.RarityType), Style.Count), new Stars(Hero.LevelPromote, size: 38) },
                }.At(Place.Left),
            }.At(Place.Top),
            at > 0 ? new RoundButton("back", size: 84).Click(() => Show(among![at - 1])).At(Place.TopLeft, 28, 620) : null,
            among != null && at < among.Length - 1 ? new RoundButton("next", size: 84).Click(() => Show(among[at + 1])).At(Place.TopRight, -28, 620) : null,
            new Column(Frame.Window)
            {
                new Tabs(tab, index =>
                {
                    // What it wears may have changed on the other tab.
                    (tab, sheet) = (index, new(Hero));
                    Refresh();
                })
                {
                    { "button/tab_stats", "growing-hero", Stats }, { "button/tab_gear", "tunic", Gear, UINotify.CanShowNotify([NotifyType.HeroEquipment, NotifyType.HeroRune], heroId) },
                }.Grow(),
            }.Size(1036, 960).At(Place.Bottom, 0, -26),
        };
    }

    protected override void Pushed() => SoundManager.PlayVoice(heroId);

    /// <summary>
    /// Promotion and transcendence change the hero in their own modals, so the numbers are worked
    /// out again before drawing.
    /// </summary>
    protected override void ShownAgain(object[] results)
    {
        sheet = new(Hero);
        Refresh();
    }

    private static Counter Held(MoneyType money) => new(PathUtils.GetIconConsumable(money), Money.GetMoney(money));

    /// <summary>
    /// heroId has to be set first, because Hero, and with it the new sheet, is found through it.
    /// The open tab stays as it was.
    /// </summary>
    private void Show(int other)
    {
        heroId = other;
        sheet = new(Hero);
        SoundManager.PlayVoice(heroId);
        Refresh();
    }

    // ---- what the hero can do ----

    private Widget Stats()
    {
        // Costs are looked up by the level to be reached: a hero at level 9 pays the row for 10.
        // LevelUp reads the same row.
        var cost = DataManager.ConfigData.GetData<HeroUpgradeCostConfig>()!.GetUpgradeCost(Hero.Level + 1);
        // The experience price leaves out what the hero already has: 500 required with 120 stored
        // shows 380, and with 600 stored it shows 0. Skills count from 0 in the list but from 1 in
        // their icons and names. Refused and Click both lead to Explain, so a locked skill can
        // still be read. Heroes below Unique get no transcend button, and one that is not unlocked
        // gets a hint in place of the promote and level buttons.
        return new Column(gap: 20)
        {
            new Row(Frame.Well)
            {
                new Icon("power", 64), new Label(sheet.GetCombatPower(), Style.Title, Tint.Gold).Grow(), new Label($"{LocalizeUtils.GetText("gameplay/level")} {Hero.Level}/{Hero.LevelCap}", Style.Value),
                new RoundButton("info", size: 76).Named("info").Click(() => Navigator.Main.LoadModalAsync(ScreenIds.stat_hero_info_modal, sheet).Forget()),
            },
            new Grid(2, gap: 12)
            {
                MainStats.Select(row => new Row(Frame.Well, gap: 12) { new Icon(row.Icon, 48), new Label(LocalizeUtils.GetStatName(row.Stat)).Grow(), new Label(MathF.Round(sheet.GetTotalStatValue(row.Stat)), Style.Value) }),
            },
            new Row(gap: 18)
            {
                Hero.Skills.Select((skill, i) => new Medal(PathUtils.GetIconSkill(heroId, i + 1), level: skill.Level, size: 136).Locked(Hero.Unlock && skill.Level > 0 ? null : "")
                    .Refused(() => Explain(i)).Click(() => Explain(i)).Named($"skill {i + 1}")),
                Hero.RarityType >= RarityType.Unique ? new Button($"{LocalizeUtils.GetText("button/transcend")} {Hero.LevelTranscend}/{ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX}", icon: "spark", small: true)
                    .Locked(Hero.Unlock && Hero.Level >= ConfigStatic.LEVEL_HERO_UNLOCK_TRANSCENDENCE ? null : "").Refused(() => PopupUtils.ShowToastMessage("upgrade/hint_transcend"))
                    .Click(() => Navigator.Main.LoadModalAsync(ScreenIds.transcendence_hero_modal, heroId).Forget()).Grow() : null,
            },
            new Space(),
            !Hero.Unlock ? new Label("popup/unlock_skill_when_unlock_hero", Style.Value).At(Place.Centre) : new Row
            {
                new Button("button/name_tab_promote", icon: "star").Notify(heroId, NotifyType.HeroPromote).Named("promote").Click(() => Navigator.Main.LoadModalAsync(ScreenIds.promotion_hero_modal, heroId).Forget()).Grow(),
                new Button("upgrade/title_level_up", ButtonKind.Act, costs: [Items.Price(MoneyType.Gold, cost.GoldRequire), Items.Price(MoneyType.HeroExp, Math.Max(0, cost.ExpRequire - Hero.Exp))])
                    .Named("level-up").Repeat().Sounds("").Click(LevelUp).Grow(1.7f),
            },
        }.Grow();
    }

    private Widget Gear() => new Column { new EquipmentSheet(heroId) }.Grow();

    private void Explain(int skill) => Navigator.Main.LoadModalAsync(ScreenIds.skill_detail_modal, heroId, skill).Forget();

    /// <summary>
    /// Checks the level cap, then gold, then experience, and only the first obstacle is shown.
    /// Nothing is changed or spent until all three are passed.
    /// </summary>
    private void LevelUp()
    {
        var hero = Hero;
        // Worked out anew at each call and not taken from the button, since the button repeats and
        // each level has its own price.
        var cost = DataManager.ConfigData.GetData<HeroUpgradeCostConfig>()!.GetUpgradeCost(hero.Level + 1);
        int exp = Math.Max(0, cost.ExpRequire - hero.Exp);
        // At the cap there are two answers: if promotion is at its end too, this is the highest
        // level; otherwise a promotion raises the cap.
        if (hero.Level >= hero.LevelCap) PopupUtils.ShowToastMessage(sheet.CheckLevelPromoteReachedMax() ? "common/max_level" : "toast_message/need_upgrade_promote");
        else if (Money.Gold < cost.GoldRequire) PopupUtils.ShowItemDetailCommon(new(MoneyType.Gold, Money.Gold), showLocation: true).Forget();
        else if (Money.HeroExp < exp) PopupUtils.ShowItemDetailCommon(new(MoneyType.HeroExp, Money.HeroExp), showLocation: true).Forget();
        else
        {
            Audio.Play("LevelUp");
            // Must be read before the level changes, as the gain is the difference: 1200 before
            // and 1260 after reports 60.
            int before = sheet.GetCombatPower();
            (hero.Level, hero.Exp) = (hero.Level + 1, 0);
            // The stored experience was just set to 0 and counts as paid, so the currency covers
            // only the rest held in exp.
            RewardUtils.SpentData(MoneyType.Gold, cost.GoldRequire, UpgradeSource);
            RewardUtils.SpentData(MoneyType.HeroExp, exp, UpgradeSource);
            MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(heroId, hero.Level));
            GameAnalytics.Hero(hero, AnalyticsActionType.LevelUp, UpgradeSource);
            // Brings the base numbers of the existing sheet up to the new level. The power read on
            // the next line would otherwise still be the old one, and the gain 0.
            sheet.UpdateCacheData(CacheType.Base, hero.Level, showToast: true);
            Utils.UpdatePowerHero(heroId, sheet.GetCombatPower() - before);
            this.PostEvent(EventDispatcherIDs.RefreshNotify);
            // Builds the view again, which also puts the price of the following level on the
            // button.
            Refresh();
        }
    }
}

/// <summary>One skill in plain words, its numbers in colour. The arrows lead to the others.</summary>
[View(ScreenIds.skill_detail_modal)]
public sealed class SkillDetailModal(int heroId, int skill) : View
{
    public override Widget Build()
    {
        // The hero must be in the inventory, though it need not be unlocked.
        var hero = BaseUserData.Instance.InventoryUserData.GetHero(heroId)!;
        // A locked skill has level 0 but is described with the numbers of level 1, so the player
        // can see what it will do.
        int level = hero.Unlock ? hero.Skills[skill].Level : 0, shown = Math.Max(1, level);
        var table = DataManager.ConfigData.GetHeroSkills(heroId);
        // A hero without a skill table gets an empty cooldown, and the row for it is left out
        // below.
        string cooldown = table?.GetSkillCooldown(skill, shown) ?? "";
        return new Window(LocalizeUtils.GetHeroSkillName(heroId, skill))
        {
            new Row(gap: 40, centred: true)
            {
                // The arrows are locked at both ends of the list. Turn does no check of its own
                // and relies on this to keep skill a valid index.
                new RoundButton("back").Locked(skill > 0 ? null : "").Click(() => Turn(-1)), new Medal(PathUtils.GetIconSkill(heroId, skill + 1), size: 230),
                new RoundButton("next").Locked(skill < hero.Skills.Count - 1 ? null : "").Click(() => Turn(1)),
            },
            level > 0 ? new Row(gap: 10, centred: true) { new Label($"{LocalizeUtils.GetText("gameplay/level")} {level}", Style.Value, Tint.Gold), new Stars(level) }
                : new Label(hero.Unlock ? LocalizeUtils.GetFormattedText("popup/unlock_skill_requirement", skill + 1) : LocalizeUtils.GetText("popup/unlock_skill_when_unlock_hero"), Style.Value, Tint.Bad),
            new Column(Frame.Paper) { LocalizeUtils.GetHeroSkillDesc(heroId, skill, table?.GetSkillDetails(skill, shown) ?? []) },
            cooldown == "" ? null : new Row(gap: 10, centred: true) { new Icon("cooldown", 48), "popup/skill_cooldown_name", new Label($"{cooldown} s", Style.Value) },
        };
    }

    /// <summary>
    /// Changes the captured constructor parameter, so the next Build shows the neighbouring skill
    /// in the same modal.
    /// </summary>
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
        StatType.Damage, StatType.Health, StatType.Armor, StatType.Resistance, StatType.AttackSpeed, StatType.MoveSpeed,
        StatType.CritChance, StatType.CritDamage, StatType.CooldownReduction, StatType.LifeSteal,
    ];

    /// <summary>
    /// A sheet that is not a hero's is cast to EidolonDataModel, so a third kind of StatSheet would
    /// throw here and needs its own case.
    /// </summary>
    public override Widget Build() => new Window(sheet is HeroDataModel hero ? LocalizeUtils.GetNameHero(hero.HeroId) : LocalizeUtils.GetNameEidolon(((EidolonDataModel)sheet).EidolonId))
    {
        // Numbers keep at most one decimal and a point in every language: 12.34 becomes 12.3 and
        // 12 stays 12. The percent sign is only appended, so a value of 12.5 reads 12.5% and is
        // not multiplied.
        new Grid(2, gap: 12) { Stats.Select(stat => new Row(Frame.Well) { new Label(LocalizeUtils.GetStatName(stat)).Grow(), new Label(FormattableString.Invariant($"{sheet.GetTotalStatValue(stat):0.#}{(stat.IsPercentValue() ? "%" : "")}"), Style.Value) }) },
    };
}
