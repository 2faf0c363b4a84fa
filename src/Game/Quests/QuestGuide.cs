/*
 * Turns a quest's type, target and victim into words, a way to the place where it is done, and the
 * reason why it can't be done yet. It keeps no state; each answer is worked out from the quest,
 * the tables and the player's data. Place is the common ground: Way goes there, WhatIsMissing asks
 * for the door of its building, and Ask takes a building's name from it. NeedOf names the feature
 * that must be open first. A target that no switch knows still gets an answer: the town hall as
 * its place, the plain "quest" text, and no feature to wait for.
 */
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.Town.Stalls;
using Emberhold.Town.Summoning;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Quests;

/// <summary>Says what a quest asks, and where that is done.</summary>
public static class QuestGuide
{
    /// <summary>The event whose own fight a quest is about. Its words are the event's, and there it is the first quest.</summary>
    private static Festival? FightOf(BaseQuest quest) => Array.Find(Festival.All, one => one.Fight?.Errand == quest.TargetType);

    /// <summary>What has to be open for some. The rest can be done from the start, or as soon as their building stands.</summary>
    internal static FeatureType? NeedOf(Target target) =>
        target switch
        {
            Target.DailyDungeon => FeatureType.DailyDungeon,
            Target.GoblinLairLevel or Target.WinGoblinLair => FeatureType.GoblinLair,
            Target.SlimeCaveLevel or Target.WinSlimeCave => FeatureType.SlimeCave,
            Target.EidolonRuinLevel or Target.WinEidolonRuin => FeatureType.EidolonRuin,
            Target.DarkForestLevel or Target.WinDarkForest => FeatureType.DarkForest,
            Target.RuneDungeonLevel or Target.WinRuneDungeon => FeatureType.RuneDungeon,
            Target.ArenaMode or Target.ArenaPoint or Target.ArenaFormation => FeatureType.Arena,
            Target.TowerMode or Target.TowerOfAgonyLevel or Target.TowerOfMiseryLevel => FeatureType.TowerOfDarkness,
            Target.WorldBossMode or Target.DamageWorldBoss => FeatureType.RailBoss,
            Target.LabyrinthLevel => FeatureType.Labyrinth,
            Target.AnyEquipment => FeatureType.EquipmentEnhance,
            Target.Pet => FeatureType.GachaPet,
            Target.AnyPet => FeatureType.PetLevelUp,
            Target.Eidolon => FeatureType.GachaEidolon,
            Target.Hero or Target.HeroOrEquipment => FeatureType.GachaHero,
            Target.Equipment => FeatureType.GachaGear,
            Target.BuyOnBlackMarket => FeatureType.BlackMarket,
            Target.AcademyLevel => FeatureType.AcademyMastery,
            _ => null,
        };

    /// <summary>The regular ones have words of their own, and so have some of the chain.</summary>
    public static string Title(BaseQuest quest, QuestContainerIds family) =>
        family switch
        {
            QuestContainerIds.Daily => LocalizeUtils.GetDescDailyQuest(quest.QuestId, quest.Count),
            QuestContainerIds.Weekly => LocalizeUtils.GetDescWeeklyQuest(quest.QuestId, quest.Count),
            QuestContainerIds.Achievement => LocalizeUtils.GetDescAchievementQuest(quest.QuestId, quest.Count),
            QuestContainerIds.MainQuest when LocalizeUtils.Find($"quest/main_quest_{quest.QuestId}") is { } own => own,
            _ => Ask(quest),
        };

    /// <summary>Leads to where it is done; null for what happens by itself.</summary>
    public static Action? Way(BaseQuest quest)
    {
        // The event's fight is asked for first, so a target that is some event's errand leads to
        // that fight even if an arm below names it too.
        if (FightOf(quest)?.Fight is { } fight)
            return () => DirectionGoTo.GotoMode(fight.Mode).Forget();
        // ClearStage leads to the next stage on Normal, AnyStage to the next one on the difficulty
        // the player has chosen. A quest about a consumable holds the money type in its victim,
        // and a missing victim is read as 0. The arm for AnyEquipment takes only quests of type
        // Enhance; with another type the same target goes the common way through Place. The tasks
        // are started and not awaited, so the action returns before the player has arrived.
        return quest.TargetType switch
        {
            Target.Online or Target.StreakLogin or Target.CompleteAllQuest => null,
            Target.CompleteAllQuestDaily or Target.CompleteQuestDaily or Target.DailyPoint => () =>
                DirectionGoTo.Open(FeatureType.None, TabHomeIds.Town, ScreenIds.daily_quest_modal).Forget(),
            Target.ClearStage => () => CampaignWays.GoToNextStage(DifficultType.Normal).Forget(),
            Target.AnyStage => () => CampaignWays.GoToNextStage(Player.CampaignUserData.Difficult).Forget(),
            Target.ConsumableItem => () => DirectionGoTo.UseResourceMoney((MoneyType)(quest.Victim ?? 0)),
            Target.AnyEquipment when quest.QuestType == QuestType.Enhance => () => GoToHammer(Place(quest)).Forget(),
            _ => () => DirectionGoTo.GoTo(Place(quest)).Forget(),
        };
    }

    /// <summary>To the best piece that a hammer can still make better: what heroes wear comes first.</summary>
    private static async Task GoToHammer(QuestGoToMessage place)
    {
        // The screen has to be reached before the modal opens on it. If no piece is below the
        // highest enhancement level, the player is just left at the place.
        await DirectionGoTo.GoTo(place);
        if (GearLooks.All().Find(gear => gear.Level < ConfigStatic.GEAR_LEVEL_ENHANCE_MAX) is { } piece)
            await GearDetailModal.Open(heroId: 0, piece);
    }

    /// <summary>Whether the player has come far enough to do it.</summary>
    public static bool IsOpen(BaseQuest quest) => WhatIsMissing(quest) == null;

    /// <summary>What has to be done before it; null when nothing stands in the way.</summary>
    public static string? WhatIsMissing(BaseQuest quest)
    {
        // Without a feature to wait for, only a place in town can be shut, by the door of its
        // building; other tabs count as open. With a feature, its own condition is asked first. If
        // that is unmet and asks for a building level, the door of that building has the first
        // word, because a building that can't be entered yet can't be raised either. If the door
        // has nothing to say, the feature's own message stays. So a quest may name a building two
        // steps away from what it asks.
        if (NeedOf(quest.TargetType) is not { } feature)
            return Place(quest) is { TabHomeId: TabHomeIds.Town } place ? Doors.WhatIsMissing(place.BuildingTarget) : null;
        // The building that opens it may be shut itself.
        return FeatureUnlockUtils.WhatIsMissing(feature) is not { } missing ? null
            : Tables.GetData<FeatureUnlockConditionConfig>().GetUnlockConditionData(feature)
                is { ConditionType: ConditionType.BuildingLevel } house
                ? Doors.WhatIsMissing((TypeBuilding)house.ConditionData) ?? missing
            : missing;
    }

    /// <summary>
    /// Where a quest is done: a tab, a building and, for some, a button to point at. QuestSign also
    /// picks its picture by this answer, so a changed place can change the icon.
    /// </summary>
    internal static QuestGoToMessage Place(BaseQuest quest)
    {
        // Summons are settled before the switch, which has no arm for them: a summon of heroes
        // would end at the town hall in its last arm. SelectTabEquipmentGacha is no summon by type
        // but leads to the same kind of place.
        if (quest.QuestType == QuestType.Summon || quest.TargetType == Target.SelectTabEquipmentGacha)
            return new SummonCall(SummonKind.Of(quest.TargetType).Type).Place;
        // The black market and the academy's mastery tab need more than a tab and a building, so
        // they return early too.
        if (quest.TargetType == Target.BuyOnBlackMarket)
            return BlackMarket.Place;
        if (quest.TargetType == Target.AcademyLevel)
            return new(TabHomeIds.Town, TypeBuilding.Academy, "button/tab_academy_mastery");
        // The first matching arm wins, so the order carries meaning. Kill quests go to the
        // campaign whatever their target is, and Play and Complete quests to the shadow realm,
        // even if a house has the same errand. The houses come next and win over the arms for
        // Upgrade, Equip, Enhance and Promote below them. For example, Upgrade with AnyHero
        // reaches the heroes tab only as long as no house has AnyHero as its errand.
        var (tab, building) = (quest.QuestType, quest.TargetType) switch
        {
            (QuestType.Kill, _)
            or (
                _,
                Target.AnyStage
                    or Target.ClearStage
                    or Target.FirstClear
                    or Target.FirstClearStage
                    or Target.FirstPerfectClear
                    or Target.CollectIdle
                    or Target.CutTree
                    or Target.CollectChest
                    or Target.ClickFightCampaign
                    or Target.EnemyUnlock
            ) => (TabHomeIds.Campaign, TypeBuilding.TownHall),
            (QuestType.Play or QuestType.Complete, _) or (_, Target.DamageWorldBoss or Target.ArenaFormation) => (
                TabHomeIds.ShadowRealm,
                TypeBuilding.TownHall
            ),
            (_, var target) when Array.Find(House.All, house => house.Errand == target) is { } house => (
                TabHomeIds.Town,
                house.Type
            ),
            (_, Target.CollectBakeryOrMine) => (TabHomeIds.Town, TypeBuilding.Bakery),
            (QuestType.Upgrade, Target.AccountLevel) => (TabHomeIds.Campaign, TypeBuilding.TownHall),
            (QuestType.Equip or QuestType.Enhance or QuestType.Promote, _)
            or (
                QuestType.Upgrade,
                Target.Hero
                    or Target.AnyHero
                    or Target.HeroLevelHighest
                    or Target.Eidolon
                    or Target.Pet
                    or Target.AnyPet
            ) => (TabHomeIds.Heroes, TypeBuilding.TownHall),
            _ => (TabHomeIds.Town, TypeBuilding.TownHall),
        };
        // Outside the town the building is only a filler: WhatIsMissing and QuestSign look at it
        // for the town tab alone.
        return new(tab, building);
    }

    /// <summary>
    /// Words put together from type and target, for families without texts of their own and for
    /// main quests that have none.
    /// </summary>
    private static string Ask(BaseQuest quest)
    {
        // A missing victim counts as 0. What the number means depends on the target: a stage, a
        // money type, or the level a building should reach.
        int victim = quest.Victim ?? 0;
        // Quests about an event's fight take the event's text before the switch can give them a
        // general one.
        if (FightOf(quest) is { } festival)
            return LocalizeUtils.GetText($"game_event/{festival.Words}_quest_0");
        // Narrow arms stand before wide ones. Complete with ArenaMode must precede ArenaMode of
        // any type, and the hero and eidolon arms must precede the wide Upgrade arm, which would
        // otherwise speak of a building. The stage number is split by its last four digits: a
        // victim of 10312 gives 3 and 12, and what stands above them is dropped.
        return (quest.QuestType, quest.TargetType) switch
        {
            (QuestType.Kill, _) => Say("main_quest_kill_enemy"),
            (_, Target.ClearStage) => Say("main_quest_stage_clear", victim / 100 % 100, victim % 100),
            (_, Target.AnyStage) => Say("daily_quest_1"),
            (_, Target.CutTree) => Say("main_quest_chop_tree"),
            (_, Target.CollectIdle) => Say("daily_quest_9"),
            (_, Target.CollectBakeryOrMine) => Say("daily_quest_7"),
            (QuestType.Earn, Target.Bakery) => Say("main_quest_18"),
            (_, Target.AutoEquip) => Say("main_quest_34"),
            (_, Target.EquipGearFullSlot) => Say("newbie_quest_equip_gear"),
            (QuestType.Promote, Target.HeroOfRarity) => Say("newbie_quest_promote_ur_hero"),
            (_, Target.BuyOnBlackMarket) => Say("daily_quest_3"),
            (_, Target.Online) => Say("daily_quest_0"),
            (_, Target.StreakLogin) => Say("streak_login"),
            (_, Target.DailyPoint) => Say("quest_100_daily_point"),
            (_, Target.CompleteQuestDaily) => LocalizeUtils.GetText("game_event/summer_1_fortune_quest_1"),
            (_, Target.CompleteAllQuestDaily) => Say("eidolon_event_complete_all_daily_quest"),
            (_, Target.CompleteAllQuest) => Say("newbie_quest_complete_all"),
            (_, Target.ConsumableItem) => Say(
                "spent_consumable_quest",
                LocalizeUtils.GetNameConsumable((MoneyType)victim),
                quest.Count
            ),
            (_, Target.DailyDungeon) => Say("daily_quest_5"),
            (QuestType.Complete, Target.ArenaMode) => Say("achievement_3"),
            (_, Target.ArenaMode) => Say("play_arena_quest"),
            (_, Target.WorldBossMode) => Say("weekly_quest_8"),
            (_, Target.GoblinLairLevel) => Say("achievement_0"),
            (_, Target.SlimeCaveLevel) => Say("achievement_1"),
            (_, Target.EidolonRuinLevel) => Say("achievement_18"),
            (_, Target.WinSlimeCave) => Say("achievement_19"),
            (_, Target.WinGoblinLair) => Say("achievement_20"),
            (_, Target.WinEidolonRuin) => Say("achievement_21"),
            (QuestType.Enhance, _) => Say("daily_quest_8"),
            (_, Target.AnyHero) => Say("main_quest_level_up_hero"),
            (_, Target.HeroLevelHighest) => Say("upgrade_hero_level"),
            (QuestType.Upgrade, Target.Eidolon) => Say("upgrade_eidolon"),
            (QuestType.Upgrade, _) => Say(
                "main_quest_upgrade_construction",
                LocalizeUtils.GetNameBuilding(Place(quest).BuildingTarget),
                victim
            ),
            (QuestType.Summon, Target.Equipment) => Say("achievement_8"),
            (QuestType.Summon, Target.Eidolon) => Say("achievement_17"),
            (QuestType.Summon, Target.Pet) => Say("achievement_27"),
            (QuestType.Summon, Target.HeroOrEquipment) => Say("daily_quest_4"),
            (QuestType.Summon, Target.Soulbound) => Say("quest_gacha_soulbound"),
            (QuestType.Summon, _) => Say("achievement_7"),
            _ => Say("quest"),
        };

        // Without input the text is filled with the quest's count alone, so a count of 5 fills the
        // first slot with 5. As soon as input is given the count is no longer added; a text that
        // needs both must be handed both, as the one for consumables is.
        string Say(string text, params object[] input) =>
            LocalizeUtils.GetFormattedText($"quest/{text}", input.Length > 0 ? input : [quest.Count]);
    }
}
