/*
 * Checks when the game calls the player to something that waits. UINotify.CanShowNotify answers
 * for one NotifyType at a time, for some of them together with a number such as a formation, a pet
 * or a building. The tests for it start with Begin, change the player's data step by step and ask
 * again after each step, so that every condition is seen both met and unmet. Beside them stand a
 * test of the tutorial's blocks and one of the stats a pet lends, which sets small tables of its
 * own.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Pets;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.Town.Summoning;
using Emberhold.Tutorial;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class NoticeTests : PlayerTests
{
    public override void Dispose()
    {
        EmptyTables.Open();
        base.Dispose();
    }

    [Fact]
    public void Every_test_has_an_answer_for_a_new_player_and_for_one_who_has_everything()
    {
        Begin();
        List<string> failures = [];
        // Gathers exceptions that are written to the log, so that one which doesn't reach the test
        // as a throw still fails it.
        void Note(LogLevel level, string text, object? source)
        {
            if (level == LogLevel.Exception)
                failures.Add($"{source}: {text}");
        }
        Log.Written += Note;
        try
        {
            Assert.DoesNotContain(NotifyType.HeroEquipmentAll, Waiting());
            // Asks all types once more for a player who has everything. The one type checked on
            // both sides shows that the answers really changed in between.
            RewardUtils.AddReward(new ResourceDataExtra(MoneyType.UnlockAllResource, 1), RewardUtils.GiftCodeSource);
            Assert.Contains(NotifyType.HeroEquipmentAll, Waiting());
        }
        finally
        {
            // The log is shared, so the handler has to go even when an assertion fails.
            Log.Written -= Note;
        }
        Assert.Empty(failures);
    }

    [Fact]
    public void A_dot_comes_and_goes_with_what_waits()
    {
        Begin();
        var button = new RoundButton("check-in") { Parent = Scene.Root }.Notify(NotifyType.CheckIn);
        var checkin = Player.DailyUserData.CheckinUserData;
        // Nothing waits behind a locked door.
        Assert.Equal("", button.BadgeText);
        // Stage 5 of the first chapter opens the check-in. The button doesn't see this by itself
        // at once; the event that follows makes it ask again.
        Player.CampaignUserData.SetStarCampaign(1, 5, DifficultType.Normal, TestGrants.ThreeStars);
        button.PostEvent(EventDispatcherIDs.RefreshNotify);
        Assert.Equal("!", button.BadgeText);
        // The gift of day 1 is taken, and as many are taken now as days have come.
        checkin.CheckinDay = 1;
        button.PostEvent(EventDispatcherIDs.RefreshNotify);
        Assert.Equal("", button.BadgeText);
        // Time passes by itself, and nobody tells.
        checkin.CurrentDay = 2;
        // No event is posted this time. The button has to ask again on its own within these 11
        // seconds.
        Host.Run(11);
        Assert.Equal("!", button.BadgeText);
    }

    [Fact]
    public void A_dungeon_calls_while_it_is_open_and_can_be_entered()
    {
        Begin();
        var money = Player.CurrencyRoamingData;
        money.DarkForestKey = 1;
        // A key alone doesn't call while the dungeon is locked.
        Assert.False(Calls());
        Player.CampaignUserData.SetStarCampaign(6, 20, DifficultType.Normal, TestGrants.ThreeStars);
        Assert.True(Calls());
        // Without a key there are still free entries, so the call stays until two of them are
        // used.
        money.DarkForestKey = 0;
        Assert.True(Calls());
        Player.DungeonUserData.DarkForest.NumberFreeUsed = 2;
        Assert.False(Calls());

        static bool Calls() => UINotify.CanShowNotify(NotifyType.DarkForestKey);
    }

    [Fact]
    public void A_free_place_calls_when_somebody_could_stand_there()
    {
        Begin();
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        foreach (var (place, hero) in Player.InventoryUserData.GetListHeroUnlocked().Index())
            team.SetTeamHero(place, hero.HeroId);
        // A 0 is a free place. This makes sure that one is left, so that the missing call below is
        // due to having no hero for it.
        Assert.Contains(0, team.TeamHeroes.Take(Player.FormationUserData.MaxHero));
        Assert.False(Calls());
        Unlock(Legend);
        Assert.True(Calls());
        // Legend takes the last free place. The next hero is then without one, and having somebody
        // to spare isn't enough for a call.
        team.SetTeamHero(Array.IndexOf(team.TeamHeroes, 0), Legend);
        Unlock(3001);
        Assert.False(Calls());

        // The hall could open one more.
        (Player.InfoUserData.PlayerLevel, Player.CurrencyRoamingData.Gold, Player.CurrencyRoamingData.Wood) = (
            9,
            1_000_000,
            1_000_000
        );
        Assert.True(Calls());
        // The hall needs wood as well as gold and the level. It stays at 0 from here on, so the
        // later calls can't come from the hall.
        Player.CurrencyRoamingData.Wood = 0;
        Assert.False(Calls());

        // It has done so, and the saved team doesn't know it yet.
        Player.FormationUserData.SetMaxHero(team.TeamHeroes.Length + 1);
        Assert.True(Calls());
        // The index is one past the end of the saved team, so the team has to grow to take the
        // hero.
        team.SetTeamHero(team.TeamHeroes.Length, 3001);
        Assert.False(Calls());
        Player.InventoryUserData.UnlockEidolon(Eidolon);
        // A free place for an eidolon calls just as one for a hero does, though the heroes' places
        // are full again.
        Player.FormationUserData.SetMaxEidolon(1);
        Assert.True(Calls());

        static void Unlock(int hero)
        {
            Player.InventoryUserData.AddHero(hero);
            Player.InventoryUserData.UnlockHero(hero);
        }

        static bool Calls() => UINotify.CanShowNotify(NotifyType.TeamSlotEmptyAll, (int)FormationType.Campaign);
    }

    [Fact]
    public void Eidolons_call_from_the_bag_once_they_have_an_altar()
    {
        Begin();
        // 50 shards are in the bag from the start, so the altar is all that is missing for them to
        // count as a present.
        RewardUtils.AddReward(new ResourceDataExtra(FragmentType.EidolonRandom, 0, 50), "test");
        Assert.Equal(0, ItemUses.Presents);
        Player.BuildingUserData.AltarUserData.BuildingData.BuildingLevel = 1;
        Assert.Equal(1, ItemUses.Presents);
    }

    [Fact]
    public void A_pet_calls_for_its_star_and_its_berries_once_both_can_be_given()
    {
        Begin();
        Player.PetUserData.UnlockPet(Pet);
        Player.FormationUserData.GetFormationData(FormationType.Campaign).SetTeamPet(0, Pet);
        // Gold, shards and berries are given in plenty, so that from here on just the buildings
        // decide.
        Player.CurrencyRoamingData.Gold = int.MaxValue;
        Player.InventoryUserData.AddShardItem(Pet, FragmentType.Pet, 100);
        TestGrants.AddBerries();
        Player.BuildingUserData.PetTreeUserData.BuildingData.BuildingLevel = 1;
        // The pet tree stands at level 1, and neither call comes. It takes level 2 of the tree and
        // a berry farm to bring both.
        Assert.Equal([false, false], Calls());
        Player.BuildingUserData.PetTreeUserData.BuildingData.BuildingLevel = 2;
        Player.BuildingUserData.BerryFarmUserData.BuildingData.BuildingLevel = 1;
        Assert.Equal([true, true], Calls());

        static IEnumerable<bool> Calls() =>
            new[] { NotifyType.PetPromote, NotifyType.PetFeedBerry }.Select(type => UINotify.CanShowNotify(type, Pet));
    }

    [Fact]
    public void A_free_summon_waits_only_where_it_can_be_made()
    {
        Begin();
        Player.BuildingUserData.TavernUserData.BuildingData.BuildingLevel = 1;
        // Just the tavern is built. It calls under its own number and under 0, while the pet tree,
        // which isn't there, must not.
        Assert.Equal(
            [true, true, false],
            new[] { 0, (int)TypeBuilding.Tavern, (int)TypeBuilding.PetTree }.Select(building =>
                UINotify.CanShowNotify(NotifyType.GachaFree, building)
            )
        );
    }

    /// <summary>
    /// Except leaves the dots that some kind of summon can show but the map doesn't list. A new
    /// kind with its own dots has to be added there.
    /// </summary>
    [Fact]
    public void The_map_of_the_town_knows_every_kind_of_call() =>
        Assert.Empty(SummonKind.All.SelectMany(kind => new[] { kind.Dots.Free, kind.Dots.Chest }).Except(TownMapModal.AllNews));

    /// <summary>
    /// The blocks last 1 and 2 seconds. At 1.5 the first would be over, but the second has taken
    /// its place and still holds. At 2.5 that one is over too, and just its callback has run.
    /// </summary>
    [Fact]
    public void Of_two_blocks_only_the_later_one_runs_out()
    {
        List<string> late = [];
        TutorialManager.Instance.ShowBlock(1, callbackTimeout: () => late.Add("first"));
        TutorialManager.Instance.ShowBlock(2, callbackTimeout: () => late.Add("second"));
        Host.Run(1.5f);
        Assert.True(Ui.IsBlocked);
        Host.Run(1);
        Assert.Equal((false, "second"), (Ui.IsBlocked, string.Join(' ', late)));
    }

    [Fact]
    public void A_pet_lends_what_level_promotion_and_berries_add_up_to()
    {
        // A buff in percent on damage, so that all sources below add to the same stat.
        BuffStatConfig Percent(float value) => new(StatType.Damage, value, StatModifyType.TotalMultiply);
        Tables.Set(
            new PetBaseLevelBuffConfig
            {
                Config = [new(Pet, [new(1, [Percent(5)]), new(10, [Percent(1)]), new(15, [Percent(9)])])],
            },
            ConfigDataManager.KeyOf($"Pet{Pet}LevelBuffConfig")
        );
        Tables.Set(new PetPromoteBuffConfig { PromoteConfig = [new(Pet, [new(1, [Percent(3)])])] });
        // The berries may give at most 8 percent, less than the four of them would bring.
        Tables.Set(new PetStatCapConfig { Caps = [new(Pet, AtkPercent: 8)] });
        Tables.Set(
            new BerryFarmBuildingConfig
            {
                SeedConfig =
                [
                    new(MoneyType.BerrySeedAtkPercent, BerryType.BerryAtkPercent, 1, 1, [new(RarityType.Epic, 2.5f, 1)]),
                ],
            }
        );
        // Level 12 has reached the rows of levels 1 and 10 but not 15, which gives 5 + 1. The
        // promotion adds 3. Four berries at 2.5 would be 10 and are cut to 8, so the sum is 17.
        Assert.Equal(
            [new(StatType.Damage, 0, 5 + 1 + 3 + 8)],
            new PetDataModel(Pet, level: 12, promote: 1, [new(BerryType.BerryAtkPercent, RarityType.Epic, 4)])
                .DictCombineStat
                .Values
        );
    }

    /// <summary>
    /// Asks every type with the number of the same hero, since some types need one.
    /// </summary>
    private static HashSet<NotifyType> Waiting() =>
        [.. Enum.GetValues<NotifyType>().Where(type => UINotify.CanShowNotify(type, Legend))];

    /// <summary>
    /// Opens the full tables before the player is made, and initializes the quests last, as some
    /// calls depend on them.
    /// </summary>
    private void Begin()
    {
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
        QuestManager.Instance.Initialized();
    }
}
