using Emberhold.Bag;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Town.Summoning;

namespace Emberhold.Battles;

/// <summary>Something that would make a beaten team stronger, and the way there.</summary>
public sealed record Advice(string Icon, string Name, string Text, Action Go)
{
    /// <summary>So many runs are worth the walk, and for so many fights some Bread is left.</summary>
    private const int FewestSweeps = 5,
        KeptFights = 5;
    private static InventoryUserData Bag => Player.InventoryUserData;

    /// <summary>The team that was beaten: each tower and each festival has its own.</summary>
    private static FormationData Formation => Player.FormationUserData.GetFormationData(Battle.Mode.Team);

    /// <summary>What the player can do at this moment, what helps most in front.</summary>
    public static IEnumerable<Advice> Now =>
        new[] { Fill(), Raise(), Swap(), Build(), Unpack(), Wear(), Practise(), Call() }
            .OfType<Advice>()
            .DistinctBy(advice => advice.Name);

    /// <summary>The same, and then what always helps.</summary>
    public static IEnumerable<Advice> All =>
        Now.Concat([
                new("growing-hero", "button/level_up", "popup/advice_level", () => To(TabHomeIds.Heroes)),
                new("better-sword", "button/tab_gear", "popup/advice_gear", () => To(TabHomeIds.Heroes)),
                new("hero-ticket", "button/tab_summon", "popup/advice_summon", ToTavern),
            ])
            .DistinctBy(advice => advice.Name);

    /// <summary>There is a free place, and somebody for it.</summary>
    private static Advice? Fill() =>
        Formation.GetNumberHeroInTeam() < Player.FormationUserData.MaxHero && AtHome.MaxBy(WorthOf) is { } other
            ? Join("popup/advice_place", other)
            : null;

    /// <summary>Somebody at home could do more than one of the team.</summary>
    private static Advice? Swap() =>
        AtHome
            .OrderByDescending(WorthOf)
            .Select(other => (Other: other, Weakest: WeakestFor(other)))
            .FirstOrDefault(pair => pair.Weakest is { } weakest && WorthOf(pair.Other).CompareTo(WorthOf(weakest)) > 0)
            is { Weakest: { } weakest, Other: var other }
            ? Join(
                WorthOf(other).Power > WorthOf(weakest).Power ? "popup/advice_swap" : "popup/advice_swap_needed",
                other,
                weakest
            )
            : null;

    /// <summary>Whoever is the only one of a class gives way to nobody else: without its healer a stronger team falls sooner.</summary>
    private static HeroItem? WeakestFor(HeroItem other) =>
        Formation
            .TeamHeroes.Select(Bag.GetHero)
            .OfType<HeroItem>()
            .GroupBy(ClassOf)
            .Where(mates => mates.Key == ClassOf(other) || mates.Count() > 1)
            .SelectMany(mates => mates)
            .MinBy(WorthOf);

    private static IEnumerable<HeroItem> AtHome => Bag.GetListHeroUnlocked().Where(hero => !Formation.CheckHasHero(hero.HeroId));

    private static UnitClass? ClassOf(HeroItem hero) => Tables.GetHeroStatsBaseInfo(hero.HeroId)?.ClassHero;

    /// <summary>The team's window chooses by the same.</summary>
    private static (bool IsNeeded, int Power) WorthOf(HeroItem hero) =>
        Battle.Mode.Worth(hero.HeroId, new HeroDataModel(hero).GetCombatPower());

    private static Advice Join(string text, params HeroItem[] who)
    {
        // On the way there the battle is forgotten.
        var mode = Battle.Mode;
        return new(
            "swap",
            "button/team",
            LocalizeUtils.GetFormattedText(text, [.. who.Select(hero => LocalizeUtils.GetNameHero(hero.HeroId))]),
            () => DirectionGoTo.Open(FeatureType.None, mode.Back().Tab, () => TeamFormationModal.Open(mode.Team)).Forget()
        );
    }

    /// <summary>Who of the team could grow most with what the player has.</summary>
    private static Advice? Raise()
    {
        var team = Formation.TeamHeroes.Select(Bag.GetHero).OfType<HeroItem>();
        if (team.MaxBy(one => one.LevelWithinReach() - one.Level) is not { } hero || hero.LevelWithinReach() <= hero.Level)
            return null;
        string name = LocalizeUtils.GetNameHero(hero.HeroId);
        return new(
            "growing-hero",
            "button/level_up",
            LocalizeUtils.GetFormattedText("popup/advice_level_hero", name, hero.LevelWithinReach()),
            () => DirectionGoTo.Open(FeatureType.None, TabHomeIds.Heroes, () => HeroInfoModal.Open(hero.HeroId)).Forget()
        );
    }

    /// <summary>A larger hall has room for one more in the team.</summary>
    private static Advice? Build() =>
        BuildingManager.CanOpenSeat
            ? new(
                House.Of(TypeBuilding.TownHall).Icon,
                LocalizeUtils.GetNameBuilding(TypeBuilding.TownHall),
                "popup/advice_hall",
                () => To(TabHomeIds.Town, TypeBuilding.TownHall, "button/tab_upgrade")
            )
            : null;

    private static Advice? Unpack() =>
        ItemUses.Presents is > 0 and var number
            ? new("bag", "town/name_btn_bag", LocalizeUtils.GetFormattedText("popup/advice_bag", Texts.Number(number)), () =>
                DirectionGoTo.Open(FeatureType.None, TabHomeIds.Town, ScreenIds.inventory_modal).Forget()
            )
            : null;

    private static Advice? Wear() =>
        UINotify.CanShowNotify([NotifyType.HeroEquipmentAll])
            ? new("better-sword", "button/tab_gear", "popup/advice_gear", () => To(TabHomeIds.Heroes))
            : null;

    /// <summary>Bread is good for more than the next fight.</summary>
    private static Advice? Practise()
    {
        var stage = CampaignProgress.Swept;
        int runs = stage == null ? 0 : Player.CurrencyRoamingData.Bread / Math.Max(1, stage.StaminaSpend) - KeptFights;
        return runs < FewestSweeps
            ? null
            : new(
                "bread",
                "button/sweep",
                LocalizeUtils.GetFormattedText("popup/advice_sweep", runs, CampaignProgress.Say(stage!)),
                () => CampaignWays.GoTo(stage, DifficultType.Normal).Forget()
            );
    }

    private static Advice? Call() =>
        Player.CurrencyRoamingData.GetMoney(MoneyType.HeroGachaTicket) > 0
            ? new("hero-ticket", "button/tab_summon", "popup/advice_summon", ToTavern)
            : null;

    private static void ToTavern() => DirectionGoTo.GoTo(new SummonCall(SummonType.Hero).Place).Forget();

    private static void To(TabHomeIds tab, TypeBuilding building = TypeBuilding.TownHall, string page = "") =>
        DirectionGoTo.GoTo(new(tab, building, page)).Forget();
}
