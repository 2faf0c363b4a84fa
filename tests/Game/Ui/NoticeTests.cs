/*
 * Checks the notice dots, the guided start, the timed input block and the sum of a pet's buffs.
 * Tests that need a player call Begin, which opens the default tables, starts again with a
 * completed player and sets up the quests. Tables, managers and the log are static, so whatever a
 * test opens or hooks up has to be taken back when it ends.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Quests;
using Emberhold.Tutorial;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.Units.Pets;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class NoticeTests : PlayerTests
{
    /// <summary>
    /// The tables go back to an empty set before the base class cleans up, because
    /// ConfigDataManager is static and would carry them into the next test.
    /// </summary>
    public override void Dispose()
    {
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
        base.Dispose();
    }

    [Fact]
    public void Every_test_has_an_answer_for_a_new_player_and_for_one_who_has_everything()
    {
        Begin();
        List<string> failures = [];
        // A check that throws may only show up in the log, so entries at Exception level are
        // gathered here and fail the test at the end.
        void Note(LogLevel level, string text, object? source)
        {
            if (level == LogLevel.Exception) failures.Add($"{source}: {text}");
        }
        Log.Written += Note;
        try
        {
            // Waiting runs the check of each NotifyType, though only one of them is compared by
            // its answer. The others just have to get through without an exception, before and
            // after the grant.
            Assert.DoesNotContain(NotifyType.HeroEquipmentAll, Waiting());
            RewardUtils.AddReward(new ResourceDataExtra(MoneyType.UnlockAllResource, 1), RewardUtils.GiftCodeSource);
            Assert.Contains(NotifyType.HeroEquipmentAll, Waiting());
        }
        finally
        {
            // Log.Written outlives the test, so a listener left on it would go on collecting from
            // later ones.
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
        Assert.Equal("!", button.BadgeText);
        checkin.CheckinDay = 1;
        // The event makes the button ask again at once, so no time has to pass before the badge is
        // read.
        button.PostEvent(EventDispatcherIDs.RefreshNotify);
        Assert.Equal("", button.BadgeText);
        // Time passes by itself, and nobody tells.
        checkin.CurrentDay = 2;
        // No event is posted this time: within 11 seconds the button must find out by itself that
        // day 2 is waiting while the check-in stands at 1.
        Host.Run(11);
        Assert.Equal("!", button.BadgeText);
    }

    [Fact]
    public void Without_steps_a_new_player_has_finished_the_guided_start()
    {
        Begin();
        TutorialManager.Instance.InitTutorialManager();
        Assert.All(Enum.GetValues<TutorialGroup>(), group => Assert.True(TutorialManager.Instance.CheckCompleteGroupTutorial(group)));
    }

    [Fact]
    public void Of_two_blocks_only_the_later_one_runs_out()
    {
        List<string> late = [];
        TutorialManager.Instance.ShowBlock(1, callbackTimeout: () => late.Add("first"));
        TutorialManager.Instance.ShowBlock(2, callbackTimeout: () => late.Add("second"));
        // After 1.5 seconds the first block's single second is over, yet the screen must stay
        // blocked for the second one. At 2.5 seconds that has run out too, and only its callback
        // may have been called.
        Host.Run(1.5f);
        Assert.True(Engine.Ui.IsBlocked);
        Host.Run(1);
        Assert.Equal((false, false, "second"), (Engine.Ui.IsBlocked, Navigator.Main.IgnoresBackKey, string.Join(' ', late)));
    }

    [Fact]
    public void A_pet_lends_what_level_promotion_and_berries_add_up_to()
    {
        var tables = DataManager.ConfigData;
        BuffStatConfig Percent(float value) => new(StatType.Damage, value, StatModifyType.TotalMultiply);
        // The level table is stored under a key that carries the pet's id, while the other three
        // are set without one.
        tables.Set(new PetBaseLevelBuffConfig { Config = [new(Pet, [new(1, [Percent(5)]), new(10, [Percent(1)]), new(15, [Percent(9)])])] }, ConfigDataManager.KeyOf($"Pet{Pet}LevelBuffConfig"));
        tables.Set(new PetPromoteBuffConfig { PromoteConfig = [new(Pet, [new(1, [Percent(3)])])] });
        tables.Set(new PetStatCapConfig { Caps = [new(Pet, AtkPercent: 8)] });
        tables.Set(new BerryFarmBuildingConfig { SeedConfig = [new(MoneyType.BerrySeedAtkPercent, BerryType.BerryAtkPercent, 1, 1, [new(RarityType.Epic, 2.5f, 1)])] });
        // Level 12 reaches the rows for 1 and 10 but not 15, which gives 5 + 1. Promotion adds 3.
        // Berries would give 4 x 2.5 = 10, but the cap holds them at 8, so the total is 17.
        Assert.Equal([new(StatType.Damage, 0, 5 + 1 + 3 + 8)], PetBuffBehavior.GetTeamBuff(Pet, level: 12, promote: 1, [new(BerryType.BerryAtkPercent, RarityType.Epic, 4, null)]));
    }

    private static HashSet<NotifyType> Waiting() => [.. Enum.GetValues<NotifyType>().Where(type => UINotify.CanShowNotify(type, Legend))];

    /// <summary>
    /// The tables come first so that they are there when the player is set up anew, and the quests
    /// come last, on the completed player.
    /// </summary>
    private void Begin()
    {
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
        QuestManager.Instance.Initialized();
    }
}
