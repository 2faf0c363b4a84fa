/*
 * Adds a daily star cap and bonus stars for summons and arena wins to the quests of an event.
 * ReadQuestsData loads the quests and then subscribes to those deeds, and each one reaches
 * BringStars, which pays directly. Quest rewards go through Limit instead, which cuts stars above
 * the cap. All subscriptions share one Lifetime, which ClearQuestContainer ends and replaces.
 */
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>Stars for the attic's presents, so many a day. Until all rounds are done, summons and wins in the ring bring some too.</summary>
internal sealed class EventSoulboundQuests(Festival festival) : EventQuests(festival)
{
    private Lifetime deeds = new();

    public override string Source => "soulbound_quest_event";
    public override bool HasEnded =>
        base.HasEnded || Player.EventUserData.EventSoulboundUserData.RoundCompletedQuest >= Table.CommonConfig.MaxRoundClaimStar;
    /// <summary>
    /// StarsOfToday adds up full rewards, even those that were cut, so it can pass the cap: 120
    /// against 100 is shown as 100.
    /// </summary>
    public override (int Paid, int Most, string Text)? Cap =>
        (
            Math.Min(StarsOfToday, Table.CommonConfig.MaxStarPerDay),
            Table.CommonConfig.MaxStarPerDay,
            "game_event/soulbound_event_star_cap"
        );

    /// <summary>
    /// Needs a festival whose rules are an EventSoulboundConfig; a different kind fails at the
    /// cast.
    /// </summary>
    private EventSoulboundConfig Table => (EventSoulboundConfig)Festival.Rules!;

    /// <summary>The quests begin anew each day, and so does this sum.</summary>
    private int StarsOfToday => GetQuests().Where(quest => quest.IsReceived).Sum(quest => quest.Rewards[0].ResourceNumber);

    public override void ReadQuestsData()
    {
        // Must come first: the base calls ClearQuestContainer, which drops the listeners of an
        // earlier read. Subscribing before it would lose the new ones, and without that clearing a
        // second read would pay each deed twice.
        base.ReadQuestsData();
        if (GetTotalQuest() == 0)
            return;
        var messages = MessageManager.Instance;
        messages.SubscriberGlobal<SummonHeroMessage>(told => BringStars(TargetQuestType.Hero, told.Results.Count), deeds);
        messages.SubscriberGlobal<SummonEquipmentMessage>(
            told => BringStars(TargetQuestType.Equipment, told.Results.Count),
            deeds
        );
        messages.SubscriberGlobal<SummonEidolonMessage>(told => BringStars(TargetQuestType.Eidolon, told.Results.Count), deeds);
        messages.SubscriberGlobal<SummonSoulboundMessage>(
            told => BringStars(TargetQuestType.Soulbound, told.Results.Count),
            deeds
        );
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.ArenaWin,
            () => BringStars(TargetQuestType.ArenaMode, 1),
            deeds
        );
    }

    public override void ClearQuestContainer()
    {
        base.ClearQuestContainer();
        deeds.End();
        // An ended Lifetime can't carry the listeners of the next read, so a new one takes its
        // place.
        deeds = new();
    }

    /// <summary>Only the stars are cut; what else a quest pays is paid.</summary>
    protected override List<ResourceData> Limit(List<ResourceData> rewards)
    {
        // The sum has to include the quests being claimed. With a cap of 100, 90 earlier and 30
        // now, it is 120, so 20 are cut and 10 are paid.
        int over = StarsOfToday - Table.CommonConfig.MaxStarPerDay,
            stars = rewards.FindIndex(reward =>
                reward is { ResourceType: ResourceType.Money, MoneyType: MoneyType.StarSoulboundEvent }
            );
        if (stars < 0 || over <= 0)
            return rewards;
        // The copy made by "with" leaves the quest's own reward as it was. An excess left from
        // earlier claims can be larger than this reward, hence the floor of 0.
        rewards[stars] = rewards[stars] with { ResourceNumber = Math.Max(0, rewards[stars].ResourceNumber - over) };
        if (rewards[stars].ResourceNumber == 0)
            rewards.RemoveAt(stars);
        return rewards;
    }

    private void BringStars(TargetQuestType deed, int times)
    {
        // Checked at each deed, because the listeners may still be there when the event ends or
        // the rounds are done. A deed without a row or a bonus brings nothing. These stars pass by
        // Limit and don't count in StarsOfToday.
        if (
            HasEnded
            || !Festival.IsOn
            || Array.Find(Table.SeasonalConfigs, row => row.TargetQuestType == deed) is not { RewardBonus: [var bonus, ..] }
        )
            return;
        RewardUtils.AddReward(bonus.Times(times), "event_soulbound");
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
