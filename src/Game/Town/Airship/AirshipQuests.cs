using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Town.Airship;

/// <summary>What the airship can do today, who may go along, and what comes back.</summary>
public static class AirshipQuests
{
    private const string Source = "airship_quest",
        SwapSource = "airship_reset_quest";

    private static AirshipUserData Record => Player.BuildingUserData.AirshipUserData;
    private static AirshipQuestConfig Table => Tables.GetData<AirshipQuestConfig>();
    private static int Level => Math.Max(1, Record.BuildingData.BuildingLevel);
    private static int Places => Table.GetFeatureConfig(Level)?.QuestSlot ?? 0;

    /// <summary>The ship is built, and there are voyages for it.</summary>
    public static bool IsOpen =>
        Record.BuildingData.BuildingLevel > 0 && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.AirshipExpedition);

    /// <summary>Those on offer. A new day brings new ones, a larger ship more.</summary>
    public static IReadOnlyList<AirshipQuestUserData> Offered
    {
        get
        {
            if (Record.IsResetDaily())
            {
                Record.RemoveAllQuest();
                Record.ResetQuest();
            }
            int more = Math.Min(
                Places - Record.NumberQuestAddDaily,
                Places - Record.ListQuest.Count - Record.ListTakenQuest.Count
            );
            if (more > 0)
            {
                Draw(more);
                Record.NumberQuestAddDaily += more;
            }
            return Record.ListQuest;
        }
    }

    /// <summary>Those under way, and those back.</summary>
    public static IReadOnlyList<AirshipTakenQuestUserData> Taken => Record.ListTakenQuest;

    /// <summary>What a swap of all voyages on offer costs.</summary>
    public static int PriceOfSwap =>
        Record.IsFreeResetQuest()
            ? 0
            : Table.GetResetPrice(Level).ResetPriceMin
                + Record.GetPriceResetCounter() * Table.GetResetPrice(Level).ResetPriceIncrease;

    public static AirshipQuestData Look(AirshipQuestUserData quest) => Table.GetAirshipQuestData(quest, Level);

    public static AirshipQuestData Look(AirshipTakenQuestUserData quest) => Table.GetAirshipQuestData(quest, Level);

    /// <summary>Seconds that a voyage takes; for ever to a place that there is no more.</summary>
    public static long TimeOf(int quest) => Table.Knows(quest) ? Table.TimeOf(quest, Level) : long.MaxValue;

    public static string NameOf(AirshipQuestData quest) => LocalizeUtils.GetText(quest.QuestNameKey);

    public static bool Fits(AirshipQuestData quest, int seat, int hero) =>
        quest.HeroClassRequired[seat] == HeroCards.ClassOf(hero) && quest.HeroRarityRequired[seat] == Utils.GetRarityHero(hero);

    /// <summary>Everybody at home who fits one of the seats.</summary>
    public static List<HeroItem> WhoFits(AirshipQuestData quest) =>
        Player
            .InventoryUserData.GetListHeroUnlocked()
            .FindAll(hero =>
                !Record.ListTakenQuest.Exists(taken => taken.HeroId.Contains(hero.HeroId))
                && Enumerable.Range(0, quest.GetNumHeroRequired()).Any(seat => Fits(quest, seat, hero.HeroId))
            );

    /// <summary>Fills the free seats with the first who fit. A seat that nobody can take stays 0.</summary>
    /// <param name="busy">Who has promised to be elsewhere.</param>
    public static int[] Crew(AirshipQuestData quest, IReadOnlyList<int>? crew = null, IReadOnlyCollection<int>? busy = null)
    {
        int[] seats = crew == null ? new int[quest.GetNumHeroRequired()] : [.. crew];
        var free = WhoFits(quest).Select(hero => hero.HeroId).Where(hero => busy?.Contains(hero) != true).ToList();
        for (int seat = 0; seat < seats.Length; seat++)
            if (seats[seat] == 0)
                seats[seat] = free.Find(hero => !seats.Contains(hero) && Fits(quest, seat, hero));
        return seats;
    }

    /// <summary>Whether somebody at home fits each of its seats.</summary>
    public static bool CanSail(AirshipQuestUserData quest) => !Crew(Look(quest)).Contains(0);

    /// <summary>They leave, when the voyage is still there and all of them are still at home.</summary>
    public static Refusal? Sail(AirshipQuestUserData quest, int[] crew)
    {
        if (Connection.Missing is { } offline)
            return offline;
        var look = Look(quest);
        var free = WhoFits(look);
        if (
            !Record.ListQuest.Contains(quest)
            || crew.Length != look.GetNumHeroRequired()
            || crew.Distinct().Count() != crew.Length
            || !crew.All(hero => free.Exists(one => one.HeroId == hero))
        )
            return "toast_message/airship_not_enuf_req";
        AirshipTakenQuestUserData taken = new()
        {
            QuestId = quest.QuestId,
            HeroId = crew,
            TimeComplete = TimeManager.NowInSeconds + look.TimeRequired,
        };
        Record.RemoveQuest(Record.ListQuest.IndexOf(quest));
        Record.AddTakenQuest(taken);
        MessageManager.Instance.PublisherGlobal(new AirshipQuestStartMessage(taken));
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return null;
    }

    /// <summary>Unloads every ship that is back.</summary>
    public static List<ResourceDataExtra>? Claim(out Refusal? why)
    {
        why = Connection.HourMissing;
        if (why != null)
            return null;
        var back = Record.ListTakenQuest.FindAll(quest => quest.GetQuestStatus() == AirshipQuestStatus.Complete);
        List<ResourceDataExtra> rewards = [];
        foreach (var quest in back)
        {
            var look = Look(quest);
            rewards.AddRange(look.FixedReward);
            if (
                RandomUtils.GetBool(Table.GetQuestBonusRate(look.QuestRarity) / 100)
                && Table.GetBonusReward(look.QuestRarity) is { } bonus
            )
                rewards.Add(bonus);
            Record.RemoveTakenQuest(Record.ListTakenQuest.IndexOf(quest));
        }
        if (rewards.Count == 0)
            return null;
        var given = RewardUtils.AddRewards(rewards, Source);
        foreach (var _ in back)
            MessageManager.Instance.PublisherGlobal(new AirshipQuestClaimMessage());
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>Other voyages in the place of those on offer.</summary>
    public static Refusal? Swap()
    {
        int number = Record.ListQuest.Count;
        if (number == 0)
            return "toast_message/airship_reset_none";
        if (RewardUtils.Pay(SwapSource, new ResourceData(MoneyType.Gem, PriceOfSwap)) is { } isShort)
            return isShort;
        Record.RemoveAllQuest();
        Draw(number);
        Record.ResetQuest();
        return null;
    }

    private static void Draw(int number)
    {
        foreach (var quest in Table.GetNewListQuest(Level, number))
            Record.AddQuest(
                new() { QuestId = quest.QuestId, ClassRequired = [.. quest.HeroClassRequired.Select(role => (int)role)] }
            );
    }
}
