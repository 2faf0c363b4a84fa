/*
 * Pairs each notice of the modes with the test that decides whether it shows. The tests ignore
 * their number and read the player's state whenever they are called.
 */
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Shared;

namespace Emberhold.Modes;

/// <summary>What waits in the modes. The dungeons count what is free today beside their own window.</summary>
public sealed class ModeNotices : INotices
{
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.ArenaKey, _ => Player.CurrencyRoamingData.ArenaTicket > 0),
            (NotifyType.TowerIdle, _ => TowerIdle.Now().Rewards.Count > 0),
            (NotifyType.WorldBossMarket, _ => Player.WorldBossUserData.GetNumberItemBought(0) < 1),
            (NotifyType.LabyrinthMode, _ => CanLearnSecrets),
            (NotifyType.LabyrinthMastery, _ => CanLearnSecrets),
        ];

    /// <summary>
    /// The unlock is checked first, so the mastery list isn't built while the labyrinth is locked.
    /// </summary>
    private static bool CanLearnSecrets =>
        FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.Labyrinth)
        && LabyrinthTraining.Masteries().Exists(mastery => mastery.CanLearn);
}
