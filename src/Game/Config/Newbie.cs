namespace Emberhold.Config;

/// <summary>The first week of a new player.</summary>
public sealed class NewbieDataConfig : BaseConfig
{
    public IapConditionItem[] Bundle { get; init; } = [];
    public DayArrQuestItem[] QuestArr { get; init; } = [];
}

public sealed record DayArrQuestItem(int DayId, QuestItemData[] QuestItemData);
