/*
 * Shows one quest as a title above a row with its picture and a progress bar. The words come from
 * QuestGuide.Title, the picture from IconOf, which others can also call alone. IconOf goes from
 * narrow to wide: first type and target, then the icon of the feature the target needs, and last
 * the tab or house that QuestGuide.Place names. A new target therefore gets a picture without an
 * arm of its own.
 */
using Emberhold.Config;
using Emberhold.Town;
using SkiaSharp;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Quests;

/// <summary>What a quest asks, in words and as a picture, and how far it has come.</summary>
public sealed class QuestSign : Column
{
    /// <summary>
    /// The family matters only for the title, since some families have their own texts. Without a
    /// bar colour, null is handed on to the bar.
    /// </summary>
    public QuestSign(BaseQuest quest, QuestContainerIds family, SKColor? bar = null)
        : base(gap: 12)
    {
        Add(new Label(QuestGuide.Title(quest, family), Style.Note));
        // The counts are read while the sign is built, and nothing here listens for later
        // progress.
        Add(new Row(gap: 10) { new Icon(IconOf(quest), 52), new Bar(quest.CurrentCount, quest.Count, bar).Grow() });
    }

    /// <summary>Its picture: what it is about, else the place where that is done.</summary>
    public static string IconOf(BaseQuest quest) =>
        (quest.QuestType, quest.TargetType) switch
        {
            (QuestType.Kill, _) => "attack",
            (QuestType.Equip, _) => "tunic",
            (QuestType.Promote, _) => "star",
            (QuestType.Summon, Target.Soulbound) => "soulbound-ticket",
            (QuestType.Upgrade, Target.Hero or Target.AnyHero or Target.HeroLevelHighest) => "growing-hero",
            (QuestType.Upgrade, Target.Pet or Target.AnyPet) => "growing-pet",
            (QuestType.Upgrade, Target.Eidolon) => "growing-eidolon",
            (QuestType.Upgrade, Target.AccountLevel) => "account-level",
            (_, Target.CutTree) => "wood",
            (_, Target.CollectIdle or Target.CollectChest) => "chest",
            (_, Target.Online or Target.StreakLogin) => "check-in",
            (_, Target.ConsumableItem) => PathUtils.GetIconConsumable((MoneyType)(quest.Victim ?? 0)),
            (_, Target.DailyPoint or Target.CompleteQuestDaily or Target.CompleteAllQuestDaily or Target.CompleteAllQuest) =>
                "quest-point",
            _ when QuestGuide.NeedOf(quest.TargetType) is { } feature => $"IconFeature/{feature}",
            _ => QuestGuide.Place(quest) switch
            {
                { TabHomeId: TabHomeIds.Town } town => House.Of(town.BuildingTarget).Icon,
                { TabHomeId: TabHomeIds.ShadowRealm } => "realm",
                { TabHomeId: TabHomeIds.Heroes } => "heroes",
                _ => "campaign",
            },
        };
}
