/*
 * Offers the tools of the events page, in groups that share static input fields with the methods
 * below. The tools for one event find it through Chosen and Record and check its kind before they
 * change it. Others write to the player's records for guests, the world boss, the first week and
 * the shop. The summon tests change no player data: they pick a table row and pass it to Count,
 * which draws from its rates and shows the tally. A tool that can't apply throws ToolRefusal with
 * the reason.
 */
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Modes.WorldBoss;
using Emberhold.Quests;
using Emberhold.Shared;

namespace Emberhold.Qa;

/// <summary>Opens events, moves them on, and begins them anew; also what the shop has noted, and how often a summon brings what.</summary>
public sealed class EventTools : ITools
{
    /// <summary>
    /// More is the step of the two shop counters and has to agree with the +10 on their buttons.
    /// </summary>
    private const int More = 10,
        TavernLevels = 5;

    /// <summary>
    /// Lists only festivals that have a record, which is what Chosen and Record build on. The names
    /// are made from Type in the same way Chosen compares them.
    /// </summary>
    private static readonly Field Event =
            new("Event", options: () => Festival.All.Where(one => one.Record != null).Select(one => $"{one.Type}")),
        Day = new("Day or stage", "1"),
        NewbieQuest = new("Quest"),
        Guest = new("Guest, -1 for all", "-1"),
        Pity = new("Pity"),
        Boss = new("Boss"),
        Draws = new("Draws", "1000"),
        Level = new("Tavern level", "1"),
        RateUp =
            new("Guest", options: () =>
                Enum.GetValues<EventOnlineType>()
                    .Where(type => Utils.IsIdHeroUr((int)type) || Utils.IsIdEidolonPair((int)type))
                    .Select(type => $"{type}")
            );

    public IEnumerable<ToolGroup> Groups =>
        [
            new(ToolPage.Events, "All events", [], new Tool("Open for 11 days", TestGrants.OpenEvents)),
            new(
                ToolPage.Events,
                "One event",
                [Event, Day],
                new("Complete Quests", CompleteQuests),
                new("Set Day", SetDay),
                new("Set Rift Stage", SetStage),
                new("Clear Data", () => Record.CheatClearData())
            ),
            new(
                ToolPage.Events,
                "First week",
                [NewbieQuest],
                new("Complete Quest", CompleteNewbieQuest),
                new("Clear Data", ClearFirstWeek)
            ),
            new(
                ToolPage.Events,
                "Guests",
                [Guest, Pity],
                new("Set Pity", SetPity),
                new("Clear Data", () => Player.EventUserData.ClearRateUpDict())
            ),
            new(
                ToolPage.Events,
                "World boss",
                [Boss],
                new("Set Boss", SetBoss),
                new("Clear Data", () => Player.WorldBossUserData.ResetNewSeason())
            ),
            new(
                ToolPage.Events,
                "Shop",
                [],
                new("Clear Data", ClearShop),
                new("Clear Growth Offers", () => Player.ShopUserData.ClearGachaBundleData()),
                new("Presents Anew", () => Player.DailyUserData.FirstPurchaseUserData.CheatClearUserData()),
                new("+10 Heroes Called", () => Player.ShopUserData.HeroSummonAccumulation += More),
                new("+10 Gear Called", () => Player.ShopUserData.EquipmentSummonAccumulation += More)
            ),
            new(
                ToolPage.Events,
                "What summons bring",
                [Draws, Level, RateUp],
                new("Heroes", () => Test("Hero", Tavern.GetHero)),
                new("Gear", () => Test("Equipment", Tavern.GetEquipment)),
                new("Eidolons", () => Test("Eidolon", Tavern.GetEidolon)),
                new("Guest", TestGuest)
            ),
        ];

    private static TavernBuildingConfig Tavern => Tables.GetData<TavernBuildingConfig>();
    /// <summary>
    /// Expects the field to hold one of the listed names; Find gives null for any other text, and
    /// the null mark doesn't check that.
    /// </summary>
    private static Festival Chosen => Array.Find(Festival.All, one => $"{one.Type}" == Event.Text)!;
    private static BaseEventOnlineUserData Record => Chosen.Record!;
    /// <summary>
    /// Serves as day and as stage; 0 and negative input become 1.
    /// </summary>
    private static int Number => Math.Max(1, Day.Number);

    private static void CompleteQuests()
    {
        // Asked first, so that an event without quests is refused before its record is touched.
        if (!Chosen.HasQuests)
            throw new ToolRefusal("It has no quests.");
        QuestTools.Complete(Chosen.Quests);
        Record.CompleteQuest();
    }

    private static void SetDay()
    {
        // Two unrelated record types have a check-in day, so each is tried in turn; a new kind of
        // check-in event needs its own branch.
        if (Record is CheckinEventUserData fair)
            fair.CheatCheckinDay(Number);
        else if (Record is EventBlackFridayUserData sale)
            sale.CheatCheckinDay(Number);
        else
            throw new ToolRefusal("It has no check-in.");
    }

    /// <summary>
    /// Sets the current stage and the first clear stage to the same number, so with 4 both become
    /// 4.
    /// </summary>
    private static void SetStage()
    {
        if (Record is not RiftEventUserData rift)
            throw new ToolRefusal("It has no rift.");
        (rift.CurrentStage, rift.FirstClearStage) = (Number, Number);
    }

    private static void ClearFirstWeek()
    {
        Player.EventUserData.NewbieUserData.ClearDataEvent();
        // The quests get their user data anew after the clearing, so the container doesn't go on
        // with the old state. Without a container nothing happens.
        QuestManager.Instance.GetQuest(QuestContainerIds.EventNewbie)?.UpdateUserDataQuests();
    }

    /// <summary>
    /// One refusal covers both cases: the container is absent, or it has no quest with this number.
    /// </summary>
    private static void CompleteNewbieQuest() =>
        (
            QuestManager.Instance.GetQuest(QuestContainerIds.EventNewbie)?.GetQuest(NewbieQuest.Number)
            ?? throw new ToolRefusal("There is no such quest.")
        ).SetCompleteProgress();

    private static void SetPity()
    {
        // Both fields are read before the loop, so input trouble shows up before any record is
        // changed.
        var (guest, pity) = (Guest.Needed, Pity.Needed);
        // Only guests already in the dictionary are reached. An id that isn't there changes
        // nothing and isn't refused.
        foreach (var (id, record) in Player.EventUserData.DictRateUpEvent)
            if (guest == -1 || guest == id)
                record.PityValue = pity;
    }

    /// <summary>Until the server is asked again.</summary>
    private static void SetBoss()
    {
        // The boss must have stats and the season's config must be known; both are checked before
        // the id is set.
        if (Tables.GetBossStats(Boss.Number) == null)
            throw new ToolRefusal("There is no such boss.");
        (WorldBossService.Instance.ConfigData ?? throw new ToolRefusal("The season isn't known yet.")).BossId = Boss.Number;
    }

    private static void ClearShop()
    {
        Player.ShopUserData.ClearShopUserdata();
        Player.ChooseItemUserData.ClearData();
    }

    // ---- summons ----

    private static void Test(string kind, Func<int, BaseTavernConfig> rowOf)
    {
        // The level is brought into 1 to 5, so 9 is tested as 5, and the heading names the level
        // really used.
        int level = Math.Clamp(Level.Number, 1, TavernLevels);
        Count($"{kind}, tavern level {level}", rowOf(level));
    }

    private static void TestGuest()
    {
        int guest = (int)RateUp.As<EventOnlineType>();
        // The enum value itself serves as the guest's id. The refusal comes when there is no table
        // for it, or no row from At(1).
        Count($"{RateUp.Text}", Tables.GetRateUp(guest)?.At(1) ?? throw new ToolRefusal("Nobody calls them."));
    }

    /// <summary>Draws and gives nothing; tells how often each row of the table came.</summary>
    private static void Count(string what, BaseTavernConfig row)
    {
        float[] rates = row.GetListPossibility();
        // One counter for each rate: the index that is drawn is the row's place in the list of
        // rates.
        int[] came = new int[rates.Length];
        // At least one draw keeps the division for the percentages valid, and the upper limit
        // bounds the work.
        int draws = Math.Clamp(Draws.Number, 1, 1_000_000);
        foreach (int index in RandomUtils.RandomChoicesFollowingDistribution(rates, draws))
            came[index]++;
        // With 1000 draws of which 25 fell on row 2, its line reads 2: 25 (2.5%). The invariant
        // format keeps the decimal point the same in every language.
        string[] lines =
        [
            $"{what}, {draws} draws",
            .. came.Select((count, i) => FormattableString.Invariant($"{i}: {count} ({100f * count / draws:0.##}%)")),
        ];
        Log.Info(string.Join('\n', lines), nameof(EventTools));
        // The popup shows the same lines as the log, but needs its own kind of line break.
        PopupUtils.ShowPopupInfo(string.Join("<br>", lines));
    }
}
