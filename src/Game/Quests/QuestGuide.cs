using Emberhold.Config;
using Emberhold.Events.Festivals;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Quests;

/// <summary>Says what a quest asks, and where that is done.</summary>
public static class QuestGuide
{
    public static string Title(BaseQuest quest, QuestContainerIds family)
    {
        object count = quest.TargetType == Target.DamageWorldBoss ? Texts.Number(quest.Count) : quest.Count;
        return family switch
        {
            QuestContainerIds.Daily => LocalizeUtils.GetDescDailyQuest(quest.QuestId, count),
            QuestContainerIds.Weekly => LocalizeUtils.GetDescWeeklyQuest(quest.QuestId, count),
            QuestContainerIds.Achievement => LocalizeUtils.GetDescAchievementQuest(quest.QuestId, count),
            _ when Array.Find(Festival.All, one => one.Quests == family) is { } festival => EventTitle(quest, festival.Words),
            _ => MainTitle(quest),
        };
    }

    /// <summary>Null for what happens by itself.</summary>
    public static QuestGoToMessage? Place(BaseQuest quest)
    {
        (TabHomeIds Tab, TypeBuilding Building)? place = (quest.QuestType, quest.TargetType) switch
        {
            (_, Target.Online or Target.StreakLogin or Target.CompleteAllQuestDaily or Target.CompleteQuestDaily or Target.DailyPoint or Target.CompleteAllQuest) => null,
            (QuestType.Kill, _) or (_, Target.AnyStage or Target.ClearStage or Target.FirstClear or Target.FirstClearStage or Target.FirstPerfectClear
                or Target.CollectIdle or Target.CutTree or Target.CollectChest or Target.ClickFightCampaign or Target.EnemyUnlock) => (TabHomeIds.Campaign, TypeBuilding.TownHall),
            (QuestType.Play or QuestType.Complete, _) or (_, Target.DamageWorldBoss or Target.ArenaFormation) => (TabHomeIds.ShadowRealm, TypeBuilding.TownHall),
            (QuestType.Summon, Target.Eidolon) => (TabHomeIds.Town, TypeBuilding.Altar),
            (QuestType.Summon, Target.Pet) => (TabHomeIds.Town, TypeBuilding.PetTree),
            (QuestType.Summon, _) or (_, Target.SelectTabEquipmentGacha or Target.Tavern) => (TabHomeIds.Town, TypeBuilding.Tavern),
            (_, Target.BlackMarket or Target.BuyOnBlackMarket) => (TabHomeIds.Town, TypeBuilding.BlackMarket),
            (_, Target.BlackSmith) => (TabHomeIds.Town, TypeBuilding.Blacksmith),
            (_, Target.Bakery or Target.CollectBakeryOrMine) => (TabHomeIds.Town, TypeBuilding.Bakery),
            (_, Target.AcademyLevel) => (TabHomeIds.Town, TypeBuilding.Academy),
            (QuestType.Upgrade, Target.AccountLevel) => (TabHomeIds.Campaign, TypeBuilding.TownHall),
            (QuestType.Equip or QuestType.Enhance or QuestType.Promote, _) or
                (QuestType.Upgrade, Target.Hero or Target.AnyHero or Target.HeroLevelHighest or Target.Eidolon or Target.Pet or Target.AnyPet) => (TabHomeIds.Heroes, TypeBuilding.TownHall),
            _ => (TabHomeIds.Town, TypeBuilding.TownHall),
        };
        return place is { } known ? new(known.Tab, known.Building) : null;
    }

    /// <summary>Events ask for the same things; only their own fights have words of their own.</summary>
    private static string EventTitle(BaseQuest quest, string festival)
    {
        return quest.TargetType switch
        {
            Target.SpringBossRush or Target.GoldenFallBossRush or Target.HalloweenBossRush or Target.XmasRift or Target.LunarNyRift => Said($"game_event/{festival}_quest_0"),
            Target.Online => Said("quest/daily_quest_0"),
            Target.StreakLogin => Said("quest/weekly_quest_0"),
            Target.DailyDungeon => Said("quest/daily_quest_5"),
            Target.DailyPoint => Said("quest/quest_100_daily_point"),
            Target.AnyEquipment => Said("quest/daily_quest_8"),
            Target.ArenaMode => Said("quest/play_arena_quest"),
            Target.WinSlimeCave => Said("quest/achievement_19"),
            Target.WinGoblinLair => Said("quest/achievement_20"),
            Target.WinEidolonRuin => Said("quest/achievement_21"),
            Target.HeroLevelHighest => Said("quest/achievement_11"),
            Target.ClearStage => LocalizeUtils.GetFormattedText("quest/main_quest_stage_clear", (quest.Victim ?? 0) / 100 % 100, (quest.Victim ?? 0) % 100),
            Target.CompleteAllQuest => Said("quest/newbie_quest_complete_all"),
            Target.ConsumableItem => LocalizeUtils.GetFormattedText("quest/event_spend", LocalizeUtils.GetNameConsumable((MoneyType)(quest.Victim ?? 0))),
            Target.Hero => Said("quest/achievement_7"),
            Target.Equipment => Said("quest/achievement_8"),
            Target.Eidolon => Said("quest/achievement_17"),
            Target.Pet => Said("quest/achievement_27"),
            Target.CollectIdle => Said("quest/daily_quest_9"),
            _ => Said("quest/quest"),
        };

        string Said(string text) => LocalizeUtils.GetFormattedText(text, quest.Count);
    }

    /// <summary>Some errands of the chain have words of their own.</summary>
    private static string MainTitle(BaseQuest quest)
    {
        if (LocalizeUtils.Find($"quest/main_quest_{quest.QuestId}") is { } own) return own;
        int victim = quest.Victim ?? 0;
        return (quest.QuestType, quest.TargetType) switch
        {
            (QuestType.Kill, _) => Say("kill_enemy", quest.Count),
            (QuestType.Complete, Target.ClearStage) => Say("stage_clear", victim / 100 % 100, victim % 100),
            (QuestType.Complete, _) => Say("clear_dungeon", quest.Count),
            (QuestType.Count, Target.CutTree) => Say("chop_tree", quest.Count),
            (QuestType.Enhance, _) => Say("enhance_equip", quest.Count),
            (QuestType.Upgrade, Target.AnyHero) => Say("level_up_hero", quest.Count),
            (QuestType.Upgrade, _) => Say("upgrade_construction", LocalizeUtils.GetNameBuilding(Place(quest)!.Value.BuildingTarget), victim),
            (QuestType.Summon, Target.Equipment) => Say("gacha_equipment", quest.Count),
            (QuestType.Summon, _) => Say("gacha_hero", quest.Count),
            _ => LocalizeUtils.GetText("quest/quest"),
        };

        static string Say(string term, params object[] input) => LocalizeUtils.GetFormattedText($"quest/main_quest_{term}", input);
    }
}
