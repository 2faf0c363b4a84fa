namespace Emberhold.Events;

/// <summary>An event whose quests pay by themselves, up to the season's cap.</summary>
public interface ISummerEventUserData
{
    /// <summary>What they have paid.</summary>
    int NumberSpin { get; set; }
}
