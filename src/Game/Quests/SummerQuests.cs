/*
 * Runs the quests of both summer events, which pay by themselves when a level is finished.
 * HandleQuestComplete collects the rewards, cuts them to what the season's cap leaves, books them
 * and publishes a QuestPaidMessage.
 */
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>Pays at once what is done, without a claim, until the season has paid its share.</summary>
internal sealed class SummerQuests(Festival festival) : EventQuests(festival)
{
    /// <summary>
    /// True while rewards are collected. Calls that arrive meanwhile return at once, so the cap
    /// read by the outer call stays right.
    /// </summary>
    private bool isPaying;

    public override string Source => Festival.Type == EventOnlineType.Summer1 ? "summer1_quest" : "summer2_quest";

    public override (int Paid, int Most, string Text)? Cap =>
        (
            Record.NumberSpin,
            Festival.Rules switch
            {
                EventSummer1Config sun => sun.CommonConfig.MaxSunCoin,
                EventSummer2Config sea => sea.CommonConfig.MaxSpin,
                _ => 0,
            },
            $"game_event/{Festival.Words}_sun_coin_cap"
        );

    private ISummerEventUserData Record => (ISummerEventUserData)Festival.Record!;

    /// <summary>
    /// Keeps the common claim methods and counts from finding anything; the handler asks
    /// quest.IsCanReceive itself.
    /// </summary>
    public override bool CheckCanReceive(BaseQuest quest) => false;

    /// <summary>What it claims may finish the next level, and so call it again.</summary>
    protected override void HandleQuestComplete(BaseQuest quest)
    {
        if (isPaying || !quest.IsCanReceive || Cap is not { } cap || cap.Paid >= cap.Most)
            return;
        isPaying = true;
        var rewards = RewardUtils.CompactGift(quest.GetRewardAllLevelComplete());
        isPaying = false;
        // With 90 of 100 paid, a reward of 25 becomes 10. Only the first entry is cut and counted.
        rewards[0] = rewards[0] with { ResourceNumber = Math.Min(rewards[0].ResourceNumber, cap.Most - cap.Paid) };
        Record.NumberSpin += rewards[0].ResourceNumber;
        MessageManager.Instance.PublisherGlobal(new QuestPaidMessage(RewardUtils.AddRewards(rewards, Source)));
    }
}
