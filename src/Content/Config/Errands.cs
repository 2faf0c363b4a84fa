using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Config.QuestType;
using static Emberhold.Core.MoneyType;
using static Emberhold.Core.TargetQuestType;

namespace Emberhold.Content.Config;

/// <summary>Something that a festival asks for.</summary>
/// <param name="ADay">How much of it on a day.</param>
/// <param name="Shares">What is more trouble pays more.</param>
/// <param name="Of">What to spend.</param>
public sealed record Errand(QuestType Type, TargetQuestType Target, int ADay = 1, int Shares = 1, MoneyType Of = None)
{
    internal QuestData Step(int level, int count, ResourceDataExtra pay) =>
        new(level, count, Of == None ? [] : [(int)Of], [pay with { ResourceNumber = Shares * pay.ResourceNumber }]);
}

/// <summary>
/// What each festival asks for. It suits the feast and its host, and at most
/// two of them are asked for elsewhere, too. `EconomyTests` watches over that.
/// Only what can be done again and again is here: trees and chests of the campaign come to an end.
/// </summary>
public static class Errands
{
    /// <summary>Everything grows, and everybody is out.</summary>
    public static readonly Errand[] Spring =
    [
        new(Play, SpringBossRush),
        new(Upgrade, AnyHero, 3),
        new(Summon, Pet),
        new(Count, Online),
        new(Complete, AnyStage, 3),
    ];

    /// <summary>Bread, and somebody to eat it.</summary>
    public static readonly Errand[] GoldenFall =
    [
        new(Count, CollectIdle),
        new(Play, GoldenFallBossRush),
        new(Earn, Bakery),
        new(Spent, ConsumableItem, 20, Of: Bread),
        new(Summon, Hero),
    ];

    /// <summary>Dark places, and doors to knock on.</summary>
    public static readonly Errand[] Halloween =
    [
        new(Play, HalloweenBossRush),
        new(Play, DailyDungeon, 2),
        new(Buy, BuyOnBlackMarket),
        new(Kill, AnyEnemy, 50),
    ];

    /// <summary>Presents, guests from the cold, and a sledge to mend.</summary>
    public static readonly Errand[] Xmas =
    [
        new(Complete, XmasRift),
        new(Count, CollectIdle),
        new(Summon, Hero),
        new(Enhance, AnyEquipment, 2),
    ];

    /// <summary>What brings luck, and noise that chases the old year out.</summary>
    public static readonly Errand[] LunarNewYear =
    [
        new(Complete, LunarNyRift),
        new(Summon, HeroOrEquipment),
        new(Kill, AnyEnemy, 50),
        new(Complete, AnyStage, 3),
    ];

    /// <summary>Cheese from the pantry, jelly from the cellar, bread, and somebody to sit next to.</summary>
    public static readonly Errand[] MidAutumn =
    [
        new(Complete, WinGoblinLair, Shares: 2),
        new(Complete, WinSlimeCave, Shares: 2),
        new(Count, CollectBakeryOrMine),
        new(Summon, Hero),
    ];

    /// <summary>Small jobs for a long day.</summary>
    public static readonly Errand[] Summer1 =
    [
        new(Count, CollectIdle),
        new(Count, CompleteQuestDaily, 3),
        new(Complete, AnyStage, 3),
    ];

    /// <summary>Crabs to chase, and things to fish out.</summary>
    public static readonly Errand[] Summer2 = [new(Kill, AnyEnemy, 50), new(Summon, Equipment)];

    /// <summary>Old things that somebody has to put on, sell and carry down.</summary>
    public static readonly Errand[] EventSoulbound =
    [
        new(Count, TargetQuestType.DailyPoint, 60),
        new(Equip, AutoEquip),
        new(Summon, TargetQuestType.Soulbound),
        new(Summon, Equipment),
        new(Buy, BuyOnBlackMarket),
    ];

    /// <summary>Mr. Tiptoe likes customers.</summary>
    public static readonly Errand[] BlackFriday =
    [
        new(Buy, BuyOnBlackMarket),
        new(Spent, ConsumableItem, 1000, Of: Gold),
        new(Summon, Equipment),
    ];

    /// <summary>Halves that look for each other, and a handshake in the ring.</summary>
    public static readonly Errand[] Reunion =
    [
        new(Summon, TargetQuestType.Eidolon),
        new(Complete, WinEidolonRuin),
        new(Play, ArenaMode, 2),
        new(Count, CompleteAllQuestDaily),
    ];

    /// <summary>A step for each day on which the quests are open.</summary>
    /// <param name="last">What the last step pays instead.</param>
    internal static QuestItemData[] Ladder(
        this Errand[] errands,
        int days,
        ResourceDataExtra pay,
        FeatureFocusType focus = FeatureFocusType.None,
        ResourceDataExtra? last = null
    ) =>
        Quests(
            errands,
            errand =>
                [
                    .. Enumerable
                        .Range(1, days)
                        .Select(day => errand.Step(day - 1, day * errand.ADay, day == days ? last ?? pay : pay)),
                ],
            focus
        );

    /// <summary>For events whose quests begin anew each day.</summary>
    internal static QuestItemData[] Today(
        this Errand[] errands,
        ResourceDataExtra pay,
        FeatureFocusType focus = FeatureFocusType.None
    ) => Quests(errands, errand => [errand.Step(0, errand.ADay, pay)], focus);

    /// <summary>Those of one day of a rift, which count from its first day on.</summary>
    /// <param name="count">How much of each by then.</param>
    internal static QuestItemData[] Until(
        this Errand[] errands,
        int firstId,
        Func<Errand, int> count,
        ResourceDataExtra pay,
        FeatureFocusType focus
    ) => Quests(errands, errand => [errand.Step(0, count(errand), pay)], focus, firstId);

    private static QuestItemData[] Quests(
        Errand[] errands,
        Func<Errand, QuestData[]> steps,
        FeatureFocusType focus,
        int firstId = 0
    ) =>
        [
            .. errands.Select(
                (errand, i) => QuestTables.Quest(firstId + i, errand.Type, errand.Target, steps(errand), focus: focus)
            ),
        ];
}
