/*
 * Raises a hero by one promotion or one transcendence, with the numbers before and after side by
 * side. HeroStepModal holds what both have in common: Changes compares the hero with a sheet made
 * for the next step, CanPay checks the currencies, and Rise carries out the change and reports it.
 * The two modals below supply their costs and the change itself. Rise checks nothing, so costs
 * must be tested before it is called; its Refresh then builds the view for the step after.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.Units.Sheets;
using Emberhold.UserData;

namespace Emberhold.Screens.Heroes;

/// <summary>One step up: what it changes stands beside what is, and what it costs on the button.</summary>
public abstract class HeroStepModal(int heroId) : View
{
    private static readonly (string Icon, StatType Stat)[] Shown =
        [("health", StatType.Health), ("attack", StatType.Damage), ("armour", StatType.Armor), ("resistance", StatType.Resistance)];

    protected static BaseUserData Player => BaseUserData.Instance;
    protected static CurrencyUserData Money => Player.CurrencyRoamingData;
    protected int HeroId => heroId;
    protected HeroItem Hero => Player.InventoryUserData.GetHero(heroId)!;

    /// <summary>
    /// The caller passes a sheet made from the levels the hero would have, so the preview needs no
    /// change to the saved hero. At the highest step both sheets are made from the same levels and
    /// no value turns green.
    /// </summary>
    protected Widget Changes(HeroDataModel next)
    {
        // Built from the saved hero each time, so after a step the left column shows the new
        // state.
        HeroDataModel now = new(Hero);
        return new Column(Frame.Well, gap: 14)
        {
            Shown.Select(row => new Row(gap: 16)
            {
                new Icon(row.Icon, 48), new Label(LocalizeUtils.GetStatName(row.Stat)).Grow(),
                new Label(MathF.Round(now.GetTotalStatValue(row.Stat)), Style.Value).Size(170), new Icon("next", 36),
                new Label(MathF.Round(next.GetTotalStatValue(row.Stat)), Style.Value, next.GetTotalStatValue(row.Stat) > now.GetTotalStatValue(row.Stat) ? Tint.Good : null).Size(170),
            }),
        };
    }

    /// <summary>The first currency that is short shows where to find more; a shortage of nothing is fine.</summary>
    protected static bool CanPay(params ReadOnlySpan<(MoneyType Money, int Amount)> costs)
    {
        // Stops at the first shortage and spends nothing: with 100 gold, costs of 80 gold and 5
        // amber pass the gold and go on to the amber.
        foreach (var (money, amount) in costs)
        {
            if (Money.GetMoney(money) >= amount) continue;
            PopupUtils.ShowItemDetailCommon(new(money, Money.GetMoney(money)), showLocation: true).Forget();
            return false;
        }
        return true;
    }

    /// <summary>Does it, and tells everybody what came of it.</summary>
    protected void Rise(Action change, string word)
    {
        // The order matters: power is measured, the change is made, and a second sheet is built
        // from the changed hero. One sheet used for both would have to be updated in between.
        int before = new HeroDataModel(Hero).GetCombatPower();
        Audio.Play("LevelUp");
        // Changes the hero and spends the costs, so by the time the notices are refreshed below
        // both are already done.
        change();
        Utils.UpdatePowerHero(heroId, new HeroDataModel(Hero).GetCombatPower() - before);
        PopupUtils.ShowToastDone(word);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        Refresh();
    }
}

/// <summary>
/// Promotion costs gold and shards of the same hero, and at some steps also raises one skill.
/// </summary>
[View(ScreenIds.promotion_hero_modal)]
public sealed class PromotionHeroModal(int heroId) : HeroStepModal(heroId)
{
    private const string Source = "hero_promote";

    private static HeroPromoteConfig Table => DataManager.ConfigData.GetData<HeroPromoteConfig>()!;

    /// <summary>
    /// The limit depends on rarity, so it is asked for the hero shown and not kept as a constant.
    /// </summary>
    private int Most => Table.GetLevelMax(Hero.RarityType);

    public override Widget Build()
    {
        var hero = Hero;
        // Held at the limit, so a fully promoted hero shows the same stars on both sides.
        int next = Math.Min(hero.LevelPromote + 1, Most);
        // Looked up by the present promotion level, unlike transcendence, whose cost is looked up
        // by the level to be reached.
        var step = Table.GetPromoteHero(hero.RarityType, hero.LevelPromote);
        ResourceDataExtra shard = new(FragmentType.Hero, HeroId, 1);
        // The skill card appears only when the step raises a skill and there is a step left. Value
        // counts skills from 1, so 3 means index 2. At the limit a label replaces the button, and
        // Promote can't be reached.
        return new Window("button/name_tab_promote")
        {
            new Row(gap: 30, centred: true) { Step("upgrade/title_before", hero.LevelPromote), new Icon("next", 90), Step("upgrade/title_after", next) },
            Changes(new(HeroId, hero.Level, next, hero.LevelTranscend)),
            step.PromoteType == PromoteType.None || hero.LevelPromote >= Most ? null : Skill(step.Value - 1),
            new Label("upgrade/hint_promote"),
            hero.LevelPromote >= Most ? new Label("toast_message/max_promotion", Style.Value)
                : new Button("button/name_tab_promote", ButtonKind.Act, costs: [Items.Price(MoneyType.Gold, step.GoldRequire), new(PathUtils.GetIcon(shard), step.FragmentRequire, Player.InventoryUserData.GetNumberShard(HeroId, FragmentType.Hero))])
                    .Named("promote").Sounds("").Size(700).Click(() => Promote(step)),
        };
    }

    private Column Step(string name, int stars) => new(gap: 10, centred: true) { name, new UnitCell(HeroCards.LookOf(HeroId), size: 180), new Stars(stars, size: 46) };

    private Widget Skill(int index)
    {
        // The card shows the level after the step: a skill at 2 is described with the numbers of
        // 3. A missing skill table leaves the description without values.
        int level = Hero.Skills[index].Level;
        var table = DataManager.ConfigData.GetHeroSkills(HeroId);
        return new Row(Frame.Card, gap: 22)
        {
            new Medal(PathUtils.GetIconSkill(HeroId, index + 1), level: level + 1),
            new Column(gap: 4) { new Label(LocalizeUtils.GetHeroSkillName(HeroId, index), Style.Value), LocalizeUtils.GetHeroSkillDesc(HeroId, index, table?.GetSkillDetails(index, level + 1) ?? []) }.Grow(),
        };
    }

    /// <summary>
    /// Takes the step that the button was built with, so the price paid is the price shown. Gold
    /// goes through CanPay; shards are no MoneyType and need their own check. Both stand before
    /// Rise, so a shortage leaves the hero untouched.
    /// </summary>
    private void Promote(PromoteConfig step)
    {
        if (!CanPay((MoneyType.Gold, step.GoldRequire))) return;
        if (Player.InventoryUserData.GetNumberShard(HeroId, FragmentType.Hero) < step.FragmentRequire)
        {
            PopupUtils.ShowToastMessage("building/not_enough_material_notice");
            return;
        }
        Rise(() =>
        {
            var hero = Hero;
            // Not every step touches a skill, and Value is used as a skill number only when
            // PromoteType is not None.
            if (step.PromoteType != PromoteType.None) hero.Skills[step.Value - 1].Level++;
            // The limit is applied here as well, so the saved level can't pass it.
            hero.LevelPromote = Math.Min(hero.LevelPromote + 1, Most);
            RewardUtils.SpentData(MoneyType.Gold, step.GoldRequire, Source);
            Player.InventoryUserData.RemoveShardItem(HeroId, FragmentType.Hero, step.FragmentRequire);
            MessageManager.Instance.PublisherGlobal(new HeroPromoteMessage(HeroId, hero.LevelPromote));
            GameAnalytics.Hero(hero, AnalyticsActionType.Promote, "promote");
        }, "toast_message/hero_promoted");
    }
}

/// <summary>
/// Transcendence is paid in currencies only, so CanPay covers the whole price.
/// </summary>
[View(ScreenIds.transcendence_hero_modal)]
public sealed class TranscendenceHeroModal(int heroId) : HeroStepModal(heroId)
{
    private const string Source = "hero_transcendence";

    public override Widget Build()
    {
        var hero = Hero;
        int level = hero.LevelTranscend, most = ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX, next = Math.Min(level + 1, most);
        // The costs below form one list that serves the button, the check and the spending, so the
        // three can't differ. Blue amber joins it only when its amount is above 0, which keeps a
        // price of nothing off the button.
        var cost = DataManager.ConfigData.GetData<TranscendenceCostConfig>()!.GetTranscendenceCost(hero.RarityType, next);
        (MoneyType Money, int Amount)[] costs = [(MoneyType.Gold, cost.GoldReq), (MoneyType.Amber, cost.AmberReq), .. cost.BlueAmberReq > 0 ? [(MoneyType.BlueAmber, cost.BlueAmberReq)] : Array.Empty<(MoneyType, int)>()];
        return new Window("popup/title_transcendence_hero")
        {
            new UnitCell(HeroCards.LookOf(HeroId), size: 200),
            new Label($"{LocalizeUtils.GetText("upgrade/title_transcendence_lvl")} {level}/{most}", Style.Value),
            new Bar(level, most),
            Changes(new(HeroId, hero.Level, hero.LevelPromote, next)),
            level >= most ? new Label("common/max_level", Style.Value)
                : new Button("button/transcend", ButtonKind.Act, "spark", costs: [.. costs.Select(price => Items.Price(price.Money, price.Amount))]).Named("transcend").Sounds("").Size(760).Click(() =>
                {
                    if (!CanPay(costs)) return;
                    Rise(() =>
                    {
                        // next was fixed when the view was built and is at most the limit. Rise
                        // refreshes afterwards, and the new button holds the following level.
                        Hero.LevelTranscend = next;
                        foreach (var (money, amount) in costs) RewardUtils.SpentData(money, amount, Source);
                        MessageManager.Instance.PublisherGlobal(new HeroTranscendMessage(HeroId, next));
                        GameAnalytics.Hero(Hero, AnalyticsActionType.Transcendence, "transcendence");
                    }, "upgrade/transcended");
                }),
        };
    }
}
