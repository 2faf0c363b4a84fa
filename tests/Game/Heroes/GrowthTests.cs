/*
 * Raises heroes, eidolons and pets through `Growth` and checks that each step takes its exact
 * price or changes nothing. The constructor unlocks one of each kind, and `Set` and `Give` bring
 * the purse to exact amounts before a step. `LevelUp` answers null on success and a refusal
 * otherwise, while `Promote` returns a result on success and hands the refusal out separately;
 * `Star` turns the second form into the first, so that `Refused` can test both. The remaining
 * tests cover pet food, skins, linked eidolons and damaged saves with the same units.
 */
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Heroes;
using Emberhold.Pets;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Heroes, eidolons and pets are raised by the same rules, for prices of their own.</summary>
public sealed class GrowthTests : GameTests
{
    public GrowthTests()
    {
        TestGrants.CheatUpgradeFullBuilding();
        TestGrants.UnlockAllMap();
        Player.InventoryUserData.UnlockHero(3018);
        Player.InventoryUserData.UnlockEidolon(9903);
        Player.PetUserData.UnlockPet(9803);
    }

    private static CurrencyUserData Purse => Player.CurrencyRoamingData;

    /// <summary>
    /// The team's power is never recalculated by the test itself: placing the eidolon and raising
    /// its level have to bring it up to date. The expected sum uses the eidolon after its level-up.
    /// </summary>
    [Fact]
    public void A_team_is_worth_its_heroes_and_eidolons_and_grows_with_them()
    {
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        int alone = TeamPower.Of(team);
        team.SetTeamEidolon(0, 9903);
        TestGrants.AddAllResourceConsumable();
        Growth.Of(9903).LevelUp();
        Assert.Equal(alone + new EidolonDataModel(Player.InventoryUserData.GetEidolon(9903)!).GetCombatPower(), team.Power);
        Assert.True(team.Power > alone);
    }

    /// <summary>
    /// Each row is a unit, the currency it needs besides gold, and the kind of shard that pays for
    /// its stars.
    /// </summary>
    public static TheoryData<int, MoneyType, FragmentType> Kinds =>
        new()
        {
            { 3018, MoneyType.HeroExp, FragmentType.Hero },
            { 9903, MoneyType.AncientStone, FragmentType.Eidolon },
            { 9803, MoneyType.PetFood, FragmentType.Pet },
        };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Levels_and_stars_cost_what_they_say_or_nothing_happens(int id, MoneyType second, FragmentType shard)
    {
        var unit = Growth.Of(id);

        // One short of either currency is short.
        Give(unit.LevelPrice);
        // `Give` has set both currencies to the exact price, so one coin less of either must
        // refuse the step. The coin is put back before the other currency is tried.
        foreach (var money in new[] { MoneyType.Gold, second })
        {
            Set(money, Purse.GetMoney(money) - 1);
            Refused(unit.LevelUp, unit, second);
            Set(money, Purse.GetMoney(money) + 1);
        }
        Assert.Null(unit.LevelUp());
        Assert.Equal((2, 0, 0), (unit.Level, Purse.Gold, Purse.GetMoney(second)));

        // Each round receives just the price of the next level, which itself changes with the
        // level, until the cap for the present number of stars is reached.
        while (unit.Level < unit.LevelCap)
        {
            Give(unit.LevelPrice);
            Assert.Null(unit.LevelUp());
        }
        Set(MoneyType.Gold, 1_000_000_000);
        Set(second, 1_000_000_000);
        // The purse is now full, so only the level cap can be the reason for this refusal.
        Refused(unit.LevelUp, unit, second);

        // Read before the promotion, because afterwards `NextStar` speaks of the following star.
        // The skill's old level is kept for the same reason.
        var step = unit.NextStar;
        int skill = unit.Skills[step.Skill].Level;
        Player.InventoryUserData.AddShardItem(id, shard, step.Shards - 1);
        // One shard short, with gold in plenty.
        Refused(() => Star(unit), unit, second);
        Player.InventoryUserData.AddShardItem(id, shard, 1);
        Assert.NotNull(unit.Promote(out _));
        Assert.Equal(
            (1, 0, 1_000_000_000 - step.Gold, skill + 1),
            (unit.Stars, unit.Shards, Purse.Gold, unit.Skills[step.Skill].Level)
        );
        // The level was at its cap a moment ago; the new star has raised the cap, so levelling
        // works again.
        Assert.Null(unit.LevelUp());

        Player.InventoryUserData.AddShardItem(id, shard, 100_000);
        // No level is gained between these stars, so a promotion doesn't wait for the level to
        // reach its cap.
        while (!unit.HasAllStars)
            Assert.NotNull(unit.Promote(out _));
        while (!unit.IsAtTop)
            Assert.Null(unit.LevelUp());
        Refused(() => Star(unit), unit, second);
        Refused(unit.LevelUp, unit, second);
        Assert.All(unit.Skills, learned => Assert.Equal(ConfigStatic.SKILL_LEVEL_MAX, learned.Level));

        // What is shown next is what was saved.
        Assert.Equal((unit.Level, unit.Stars), (Growth.Of(id).Level, Growth.Of(id).Stars));
    }

    /// <summary>Some stars teach a skill that hardens its hero.</summary>
    [Fact]
    public void A_star_brings_the_numbers_that_it_shows()
    {
        Player.InventoryUserData.UnlockHero(2002);
        Player.InventoryUserData.AddShardItem(2002, FragmentType.Hero, 100_000);
        Set(MoneyType.Gold, 1_000_000_000);
        var unit = Growth.Of(2002);
        while (!unit.HasAllStars)
        {
            // Copied into a list before the promotion, so that the preview can't be worked out
            // afterwards from the state it is compared with.
            var shown = unit.Stats(unit.Stars + 1).ToList();
            Assert.NotNull(unit.Promote(out _));
            Assert.Equal(shown, unit.Stats());
        }
    }

    [Fact]
    public void The_pet_tree_takes_off_what_it_promises_to_the_last_coin()
    {
        Tables.Set(new PetUpgradeCostConfig { UpgradeCosts = [new(1, 1000, 500)] });
        // The two gold reductions are added before they are applied: 4 + 5 = 9 percent off 1000
        // gives 910, while one after the other would give 912. Food has 9 percent off 500, which
        // is 455.
        var tree = Player.BuildingUserData.PetTreeUserData;
        (tree.DictReduceGold, tree.DictReduceFood) = (new() { [1] = 4, [2] = 5 }, new() { [1] = 9 });
        Assert.Equal((910, 455), Player.PetUserData.GetPet(9803)!.LevelPrice);
    }

    [Fact]
    public void A_step_that_no_table_prices_is_refused()
    {
        // The loop variable is typed as `BaseConfig`, so the key is taken from each object's own
        // type; otherwise the seven empty tables couldn't be told apart.
        foreach (
            var empty in new BaseConfig[]
            {
                new HeroUpgradeCostConfig(),
                new HeroPromoteConfig(),
                new TranscendenceCostConfig(),
                new EidolonUpgradeConfig(),
                new EidolonPromoteConfig(),
                new PetUpgradeCostConfig(),
                new PetPromoteConfig(),
            }
        )
            Tables.Set(empty, ConfigDataManager.KeyOf(empty.GetType().Name));
        // With resources in plenty a refusal can't come from an empty purse, only from the lack of
        // a price.
        TestGrants.AddAllResourceConsumable();
        foreach (int id in new[] { 3018, 9903, 9803 })
        {
            var unit = Growth.Of(id);
            Refused(unit.LevelUp, unit, MoneyType.Gold);
            Refused(() => Star(unit), unit, MoneyType.Gold);
        }
        Assert.NotNull(new HeroGrowth(3018).Transcend());
    }

    [Fact]
    public void A_pet_eats_until_its_stats_are_full()
    {
        Player.BerryUserData.AddBerry(RarityType.Epic, BerryType.BerryHpAdd, 12);
        PetFeeding meal = new(9803);
        float cap = meal.Caps.First(row => row.BerryType == BerryType.BerryHpAdd).CapValue,
            one = PetFeeding.ValueOf(BerryType.BerryHpAdd, RarityType.Epic);
        // Rounded up, because the last berry may be needed only in part. With a cap of 100 and 30
        // for each berry it would be four.
        int most = (int)MathF.Ceiling(cap / one);
        Player.BerryUserData.AddBerry(RarityType.Epic, BerryType.BerryHpAdd, most);
        // Both deliveries have the same rarity and type, so they form one entry, although the meal
        // was created between them.
        var berry = Assert.Single(meal.Berries);

        int taken = 0;
        // `Take` only lays berries aside and answers false once the cap is covered, even though 12
        // more are in stock. The pet's stats change with `Feed`.
        while (meal.Take(berry))
            taken++;
        Assert.Equal(most, taken);
        float before = Health();
        meal.Feed();

        Assert.Equal((12, 0), (Player.BerryUserData.GetBerry(RarityType.Epic, BerryType.BerryHpAdd), meal.Count));
        // The gain is exactly the cap, so whatever the last berry has beyond it is cut off.
        Assert.Equal(before + cap, Health());
        // Twelve berries are left, but their stat is full, so they are no longer offered. The hint
        // in the town likewise stays off until a berry of another kind arrives.
        Assert.Empty(meal.Berries);
        Player.FormationUserData.GetFormationData(FormationType.Campaign).SetTeamPet(0, 9803);
        Assert.False(UINotify.CanShowNotify(NotifyType.PetFeedBerry, 9803));
        Player.BerryUserData.AddBerry(
            RarityType.Epic,
            meal.Caps.First(row => row.BerryType != BerryType.BerryHpAdd).BerryType,
            1
        );
        Assert.True(UINotify.CanShowNotify(NotifyType.PetFeedBerry, 9803));

        // Counts only the flat health lines; percentages are in another unit and can't be added to
        // them.
        static float Health() =>
            Growth.Of(9803).Stats().Where(line => line is { Stat: StatType.Health, IsPercent: false }).Sum(line => line.Value);
    }

    [Fact]
    public void A_skin_is_paid_once_and_then_worn()
    {
        HeroGrowth hero = new(3018);
        const int skin = 3018002;
        var offer = SkinOffer.Of(skin);
        int price = (int)offer.Price!.ResourceNumber;
        // One gem short: the purchase must neither take gems nor give the skin.
        Set(MoneyType.Gem, price - 1);
        offer.Buy(skin, out _);
        Assert.Equal((false, price - 1), (SkinOffer.Of(skin).IsOwned, Purse.Gem));

        // Enough for two purchases, and the same offer is used twice. Only one price may be gone,
        // so ownership has to be checked at the moment of buying.
        Set(MoneyType.Gem, 2 * price);
        offer.Buy(skin, out _);
        offer.Buy(skin, out _);
        Assert.Equal((true, price), (SkinOffer.Of(skin).IsOwned, Purse.Gem));

        // Measured when the skin is already owned, so the rise below comes from wearing it.
        int before = hero.Sheet.GetCombatPower();
        hero.Wear(2);
        Assert.Equal("3018~2", hero.Look);
        Assert.True(hero.Sheet.GetCombatPower() > before);

        hero.Chroma = 1;
        Assert.Equal("3018~2~1", hero.Look);
        // Changing the skin drops the chroma too, since the last part of the look belonged to the
        // skin worn before.
        hero.Wear(1);
        Assert.Equal("3018~1", hero.Look);
    }

    [Fact]
    public void Linked_eidolons_both_have_to_come_so_far()
    {
        var pair = Tables.GetData<EidolonPairConfig>().PairItemConfigs.First(row => row.EidolonId1 == 9903);
        Assert.NotNull(EidolonLinks.Raise(pair));
        Player.InventoryUserData.UnlockEidolon(pair.EidolonId2);
        // Built before the link is raised and compared afterwards with a new one. This works
        // because its sheet keeps the numbers from before the link.
        HeroGrowth hero = new(3018);
        Assert.Null(EidolonLinks.Raise(pair));
        Assert.True(
            new HeroGrowth(3018).Sheet.GetTotalStatValue(StatType.Health) > hero.Sheet.GetTotalStatValue(StatType.Health)
        );

        // The first link level needed no stars; the second needs one star on both partners, and
        // one partner alone is refused.
        Player.InventoryUserData.GetEidolon(pair.EidolonId1)!.LevelPromote = 1;
        Assert.NotNull(EidolonLinks.Raise(pair));
        Player.InventoryUserData.GetEidolon(pair.EidolonId2)!.LevelPromote = 1;
        Assert.Null(EidolonLinks.Raise(pair));
        Assert.Equal(2, Player.BuildingUserData.AltarUserData.GetLinkingLevel(pair.PairId));
    }

    /// <summary>A damaged save holds anything.</summary>
    [Theory, InlineData(-1), InlineData(int.MaxValue)]
    public void No_number_of_stars_is_too_strange_to_look_at_a_hero(int number)
    {
        // Both counts are put far outside any table, below the first row and beyond the last.
        // Reading the hero must still give a positive power instead of failing on an index.
        var hero = Player.InventoryUserData.GetHero(3018)!;
        (hero.LevelPromote, hero.LevelTranscend) = (number, number);
        Assert.True(new HeroDataModel(hero).GetCombatPower() > 0);
    }

    /// <summary>
    /// Level, stars, shards and both currencies are noted first, so a step that refuses after it
    /// has already taken part of the price is caught too.
    /// </summary>
    private static void Refused(Func<Refusal?> change, Growth unit, MoneyType second)
    {
        var before = (unit.Level, unit.Stars, unit.Shards, Purse.Gold, Purse.GetMoney(second));
        Assert.NotNull(change());
        Assert.Equal(before, (unit.Level, unit.Stars, unit.Shards, Purse.Gold, Purse.GetMoney(second)));
    }

    private static Refusal? Star(Growth unit)
    {
        unit.Promote(out var why);
        return why;
    }

    /// <summary>
    /// Sets the amounts instead of adding them, so nothing left from an earlier step can help to
    /// pay.
    /// </summary>
    private static void Give((MoneyType Money, int Amount)[] price)
    {
        foreach (var (money, amount) in price)
            Set(money, amount);
    }

    /// <summary>
    /// The purse is changed by the difference, which is negative when it holds more than `amount`.
    /// </summary>
    private static void Set(MoneyType money, int amount) => Purse.AddMoney(money, amount - Purse.GetMoney(money), "test");
}
