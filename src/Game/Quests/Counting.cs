/*
 * Makes the rules by which quests follow events, messages and turns of a battle. A rule takes a
 * quest and a lifetime and subscribes until that lifetime ends; BaseQuest gives it one in Init.
 * When something is told, a function such as Sum or Best answers the new count and Set hands it to
 * the quest, while Again has the quest look for itself.
 */
using Emberhold.Battles;
using Emberhold.Config;

namespace Emberhold.Quests;

/// <summary>What rows are written with. Each function answers the new count, or null to leave it.</summary>
public static class Counting
{
    /// <summary>
    /// The event carries no number, so count is told 0: Once works with that, Sum would answer
    /// null.
    /// </summary>
    public static QuestRule On(GameEvent id, Func<BaseQuest, int, int?> count) =>
        (quest, lifetime) => EventDispatcher.Instance.RegisterListener(id, () => Set(quest, count(quest, 0)), lifetime);

    public static QuestRule On<T>(GameEvent<T> id, Func<BaseQuest, T, int?> count) =>
        (quest, lifetime) => EventDispatcher.Instance.RegisterListener(id, value => Set(quest, count(quest, value)), lifetime);

    public static QuestRule On<T>(Func<BaseQuest, T, int?> count) =>
        (quest, lifetime) => MessageManager.Instance.SubscriberGlobal<T>(told => Set(quest, count(quest, told)), lifetime);

    /// <summary>At a turn of a battle, of one mode or of any.</summary>
    public static QuestRule AtBattle(
        GameStateEventType turn,
        Func<BaseQuest, GameplayDataManager, int?> count,
        ModeType? mode = null
    ) =>
        On<GameStateChangedMessage>(
            (quest, told) =>
                told.GameStateType == turn && Battle is var battle && (mode == null || battle.ModeType == mode)
                    ? count(quest, battle)
                    : null
        );

    /// <summary>Looks again how far the player has come.</summary>
    public static QuestRule Again(AnyEvent id) =>
        (quest, lifetime) => EventDispatcher.Instance.RegisterListener(id, () => quest.CatchUp(), lifetime);

    public static QuestRule Again<T>() =>
        (quest, lifetime) => MessageManager.Instance.SubscriberGlobal<T>(_ => quest.CatchUp(), lifetime);

    public static int? Once(BaseQuest quest, int told) => quest.CurrentCount + 1;

    public static int? OnceForVictim(BaseQuest quest, int told) => told == quest.Victim ? quest.CurrentCount + 1 : null;

    /// <summary>
    /// Added up as long, so a huge total stops at int.MaxValue instead of turning negative.
    /// </summary>
    public static int? Sum(BaseQuest quest, int told) =>
        told > 0 ? (int)Math.Min((long)quest.CurrentCount + told, int.MaxValue) : null;

    public static int? Best(BaseQuest quest, int told) => told > quest.CurrentCount ? told : null;

    private static void Set(BaseQuest quest, int? count)
    {
        // Null must not write the old count back: past its goal, a quest of several levels would
        // raise OnFinish again.
        if (count is { } known)
            quest.CurrentCount = known;
    }
}
