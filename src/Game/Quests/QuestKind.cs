using Emberhold.Config;

namespace Emberhold.Quests;

/// <summary>Lets a quest listen for as long as it lives.</summary>
public delegate void QuestRule(BaseQuest quest, Lifetime lifetime);

/// <summary>
/// What quests of one type and target count. Rows stand in classes that are <see cref="IQuestKinds"/>; a new kind is a new row.
/// </summary>
/// <param name="Reached">How far the player has come already, where that can be told at any time.</param>
public sealed record QuestKind(QuestType Type, TargetQuestType Target, Func<BaseQuest, int?>? Reached, params QuestRule[] Rules)
{
    private static readonly Lazy<Dictionary<(QuestType, TargetQuestType), QuestKind>> All = new(() =>
        Registry.MakeAll<IQuestKinds>().SelectMany(rows => rows.Kinds).ToDictionary(kind => (kind.Type, kind.Target))
    );

    public QuestKind(QuestType type, TargetQuestType target, params QuestRule[] rules)
        : this(type, target, null, rules) { }

    public static QuestKind? Find(QuestType type, TargetQuestType target) => All.Value.GetValueOrDefault((type, target));

    public void Listen(BaseQuest quest, Lifetime lifetime)
    {
        foreach (var rule in Rules)
            rule(quest, lifetime);
    }
}

/// <summary>Rows of quest kinds, found wherever they are written.</summary>
public interface IQuestKinds
{
    IEnumerable<QuestKind> Kinds { get; }
}
