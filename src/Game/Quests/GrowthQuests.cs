/*
 * Lists how progress is counted for quests about raising, collecting, spending and coming back,
 * one entry for each pair of quest type and target. An entry may have a reader, which works out a
 * number from the player's data, and it names the messages or events that move the count. Where an
 * event comes with a function, that function gets the quest and mostly what was told, and answers
 * null when the news doesn't concern the quest. The helpers below Kinds serve as readers or narrow
 * them to what the quest's Victim asks for. The class keeps no state of its own, so all numbers
 * come from the player's data, the quest or the message.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Town;
using Emberhold.UserData;
using static Emberhold.Config.QuestType;
using static Emberhold.Quests.Counting;
using Event = Emberhold.Core.EventDispatcherIDs;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Quests;

/// <summary>What the player raises, collects, spends, and comes back for.</summary>
public sealed class GrowthQuests : IQuestKinds
{
    /// <summary>
    /// Asked of Player at each use, so a reader sees the bag as it is when it counts. Heroes and
    /// eidolons are tested for Unlock wherever their level, promotion or number is read, because
    /// the lists can hold locked ones. A new entry over them needs the same test, or locked ones
    /// would count. Gear is counted without it.
    /// </summary>
    private static InventoryUserData Bag => Player.InventoryUserData;

    /// <summary>
    /// Again brings no function, so its entry needs a reader. The meaning of Victim changes with
    /// the target: an id, a rarity, a currency, or for AnyHero a level. With Victim 20 and unlocked
    /// heroes at 25, 20 and 12, AnyHero reads 2; without a Victim the reader gives null and each
    /// upgrade goes to Once instead, so the two ways never count the same upgrade together. Summons
    /// add the number of results, so ten at once are 10, and soulbound summons also count for
    /// equipment. DefaultIfEmpty makes the highest level 0 where Max would throw on an empty list.
    /// </summary>
    public IEnumerable<QuestKind> Kinds =>
        [
            new(Upgrade, Target.Hero, quest => Owned(quest)?.Level, Again<HeroUpgradeMessage>(), Again(Event.UnlockHero)),
            new(
                Upgrade,
                Target.AnyHero,
                quest => quest.Victim > 0 ? Bag.HeroItems.Count(hero => hero.Unlock && hero.Level >= quest.Victim) : null,
                On<HeroUpgradeMessage>((quest, _) => quest.Victim > 0 ? null : Once(quest, 0)),
                Again<HeroUpgradeMessage>()
            ),
            new(
                Upgrade,
                Target.HeroLevelHighest,
                _ => Bag.HeroItems.Where(hero => hero.Unlock).Select(hero => hero.Level).DefaultIfEmpty().Max(),
                Again<HeroUpgradeMessage>()
            ),
            new(
                Upgrade,
                Target.Eidolon,
                quest =>
                    Bag.EidolonItems.Where(eidolon => eidolon.Unlock && (quest.Victim is null or 0 || eidolon.ID == quest.Victim))
                        .Select(eidolon => eidolon.Level)
                        .DefaultIfEmpty()
                        .Max(),
                Again<EidolonUpgradeMessage>(),
                Again(Event.UnlockEidolon)
            ),
            new(
                Upgrade,
                Target.Pet,
                quest => Player.PetUserData.GetPet(quest.Victim ?? 0)?.Level,
                Again<PetActionMessage>(),
                Again(Event.UnlockPet)
            ),
            new(
                Upgrade,
                Target.AnyPet,
                On<PetActionMessage>(
                    (quest, told) =>
                        told.ActionType == PetActionType.Upgrade && (quest.Victim is null or 0 || quest.Victim == told.ExtendData)
                            ? Once(quest, 0)
                            : null
                )
            ),
            new(Upgrade, Target.AccountLevel, _ => Player.InfoUserData.PlayerLevel, Again(Event.AccLevelUp)),
            new(
                Upgrade,
                Target.CodexLevel,
                _ => Player.BuildingUserData.TownHallUserData.HallLevel,
                On(Event.CodexUpgrade, Best)
            ),
            new(
                Upgrade,
                Target.AcademyLevel,
                _ =>
                    Player.BuildingUserData.AcademyUserData.DictClassMasteryData.Values.Sum(learned =>
                        learned.DictMastery.Values.Sum()
                    ),
                Again(Event.AcademyUpgrade)
            ),
            .. House.All.Where(house => house.Errand != null).Select(Raise),
            new(Promote, Target.Hero, quest => Owned(quest)?.LevelPromote, Again<HeroPromoteMessage>()),
            new(
                Promote,
                Target.HeroOfRarity,
                quest =>
                    quest.CurrentCount == 0
                        ? Bag.HeroItems.Count(hero => hero is { Unlock: true, LevelPromote: > 0 } && IsOf(hero.HeroId, quest))
                        : null,
                On<HeroPromoteMessage>((quest, told) => IsOf(told.HeroId, quest) ? Once(quest, 0) : null)
            ),
            new(
                Promote,
                Target.Equipment,
                quest => Items(quest).Select(item => item.LevelPromote).DefaultIfEmpty().Max(),
                Again<EquipmentPromoteMessage>()
            ),
            new(
                Promote,
                Target.Eidolon,
                quest => Bag.GetEidolon(quest.Victim ?? 0) is { Unlock: true } eidolon ? eidolon.LevelPromote : null,
                Again<EidolonPromoteMessage>()
            ),
            new(Promote, Target.Pet, quest => Player.PetUserData.GetPet(quest.Victim ?? 0)?.Promote, Again<PetActionMessage>()),
            new(Enhance, Target.AnyEquipment, On<EquipmentEnhanceMessage>((quest, _) => Once(quest, 0))),
            new(
                Enhance,
                Target.Equipment,
                quest => Items(quest).Select(item => item.Level).DefaultIfEmpty().Max(),
                Again<EquipmentEnhanceMessage>()
            ),
            new(Summon, Target.Hero, On<SummonHeroMessage>((quest, told) => Sum(quest, told.Results.Count))),
            new(
                Summon,
                Target.Equipment,
                On<SummonEquipmentMessage>((quest, told) => Sum(quest, told.Results.Count)),
                On<SummonSoulboundMessage>((quest, told) => Sum(quest, told.Results.Count))
            ),
            new(
                Summon,
                Target.HeroOrEquipment,
                On<SummonHeroMessage>((quest, told) => Sum(quest, told.Results.Count)),
                On<SummonEquipmentMessage>((quest, told) => Sum(quest, told.Results.Count)),
                On<SummonSoulboundMessage>((quest, told) => Sum(quest, told.Results.Count))
            ),
            new(Summon, Target.Soulbound, On<SummonSoulboundMessage>((quest, told) => Sum(quest, told.Results.Count))),
            new(Summon, Target.Eidolon, On<SummonEidolonMessage>((quest, told) => Sum(quest, told.Results.Count))),
            new(Summon, Target.Pet, On<SummonPetMessage>((quest, told) => Sum(quest, told.Results.Count))),
            new(
                Summon,
                Target.HeroOfRarity,
                quest => quest.CurrentCount == 0 ? Bag.HeroItems.Count(hero => hero.Unlock && IsOf(hero.HeroId, quest)) : null,
                On(Event.UnlockHero, (quest, id) => IsOf(id, quest) ? Once(quest, 0) : null),
                On(Event.UnlockCopyHero, (quest, told) => IsOf(told.Id, quest) ? Sum(quest, told.Copies) : null)
            ),
            new(
                Summon,
                Target.EquipmentOfRarity,
                quest =>
                    quest.CurrentCount == 0
                        ? Bag.GearItems.Count(item => (int)Utils.GetRarityEquipment(item.FullId) == quest.Victim)
                        : null,
                On(Event.CollectGear, (quest, id) => (int)Utils.GetRarityEquipment(id) == quest.Victim ? Once(quest, 0) : null)
            ),
            new(Own, Target.Hero, quest => Bag.IsUnlockedHero(quest.Victim ?? 0) ? 1 : null, Again(Event.UnlockHero)),
            new(Own, Target.Equipment, quest => Bag.GearIsUnlocked(quest.Victim ?? 0) ? 1 : null, Again(Event.UnlockGear)),
            new(Own, Target.Eidolon, quest => Bag.IsUnlockedEidolon(quest.Victim ?? 0) ? 1 : null, Again(Event.UnlockEidolon)),
            new(Own, Target.Pet, quest => Player.PetUserData.IsUnlockedPet(quest.Victim ?? 0) ? 1 : null, Again(Event.UnlockPet)),
            new(
                Equip,
                Target.EquipGearFullSlot,
                _ =>
                    Bag.HeroItems.Count(hero =>
                        hero.Unlock && hero.Gears.Length == 4 && Array.TrueForAll(hero.Gears, gear => gear > 0)
                    ),
                Again(Event.EquipGearFullSlot)
            ),
            new(Equip, Target.AutoEquip, On(Event.ClickButtonAutoEquip, Once)),
            new(
                Spent,
                Target.ConsumableItem,
                // Shards have numbers of their own, and some are those of a currency.
                On(Event.SpentConsumableItem, (quest, price) =>
                    price.ResourceType == ResourceType.Money && price.ResourceId == quest.Victim
                        ? Sum(quest, Math.Abs(price.ResourceNumber))
                        : null
                )
            ),
            new(Buy, Target.BuyOnBlackMarket, On(Event.BuyAtBlackMarket, Once)),
            new(Earn, Target.Bakery, On(Event.CollectBakery, Once)),
            new(Count, Target.CollectBakeryOrMine, On(Event.CollectGoldOrBakery, Once)),
            new(Count, Target.CollectIdle, On(Event.CollectIdle, Once)),
            new(Count, Target.SelectTabEquipmentGacha, On(Event.ClickTabEquipmentGacha, Once)),
            new(Count, Target.CompleteAllQuestDaily, On(Event.CompleteAllDailyQuest, Once)),
            new(Count, Target.CompleteQuestDaily, ErrandsToday, On(Event.CompleteDailyQuest, Once)),
            new(Count, Target.DailyPoint, On(Event.CollectDailyPoint, Sum)),
            new(Count, Target.Online, DaysHere, Again(Event.Online)),
            new(Count, Target.StreakLogin, StreakDays, Again(Event.Online)),
        ];

    /// <summary>
    /// One entry for a building. Kinds passes only houses with an Errand, and without that filter
    /// reading its Value would throw for the others. The reader takes the level from the player's
    /// record and gives null where there is none. The listener hears of every finished building, so
    /// it first compares the type and then hands Best the level from the message: when this house
    /// reaches 5, Best gets 5, while news of another house gives null.
    /// </summary>
    private static QuestKind Raise(House house) =>
        new(
            Upgrade,
            house.Errand!.Value,
            _ => house.Record(Player.BuildingUserData)?.BuildingLevel,
            On<BuildingUpgradeCompleteMessage>((quest, told) => told.Building == house.Type ? Best(quest, told.CurrLevel) : null)
        );

    /// <summary>
    /// Null for a locked or unknown hero, so the level and promotion readers answer null and not 0.
    /// A quest without a Victim looks for id 0. Unlocking alone can turn that null into a level,
    /// which is why the upgrade entry listens for UnlockHero besides the upgrade message.
    /// </summary>
    private static HeroItem? Owned(BaseQuest quest) => Bag.GetHero(quest.Victim ?? 0) is { Unlock: true } hero ? hero : null;

    /// <summary>
    /// The bag can hold several items with the same FullId, so the enhance and promote readers take
    /// the highest: copies at level 3 and 7 read 7. Owning none gives an empty sequence, which
    /// those readers turn into 0. A quest without a Victim matches no item.
    /// </summary>
    private static IEnumerable<GearItem> Items(BaseQuest quest) => Bag.GearItems.Where(item => item.FullId == quest.Victim);

    /// <summary>
    /// Victim is a rarity here, not a hero's id, and a quest without one matches no hero. Both
    /// HeroOfRarity entries use this twice: in the reader, which counts the bag only while
    /// CurrentCount is 0, and in the listeners. With Victim 4 and unlocked heroes of rarity 4, 4
    /// and 3, the summon reader gives 2. Once the count has left 0 the reader gives null, and only
    /// matching messages move it: a newly unlocked hero goes to Once, copies go to Sum with their
    /// number.
    /// </summary>
    private static bool IsOf(int heroId, BaseQuest quest) => (int)Utils.GetRarityHero(heroId) == quest.Victim;

    /// <summary>
    /// What lasts for life began with the first week; that week asks for each of its days. Others count from
    /// when they are there. The calendar may tell of an event's quests before the new day, or after it.
    /// </summary>
    private static int? DaysHere(BaseQuest quest) =>
        quest.FeatureFocusType switch
        {
            FeatureFocusType.None when !quest.Renews => Math.Max(
                Player.EventUserData.NewbieUserData.CurrentDay,
                quest.CountToday() ?? 0
            ),
            FeatureFocusType.EventNewbie => Player.EventUserData.NewbieUserData.Today >= quest.Victim ? 1 : null,
            _ => quest.CountToday(),
        };

    /// <summary>
    /// The first errand of a day is to be there. It is done before the calendar
    /// has come that tells which festival asks for errands. Yesterday's don't count.
    /// </summary>
    private static int? ErrandsToday(BaseQuest quest) =>
        Player.DailyUserData.DailyQuestUserData is var today && today.IsCanResetNewDay()
            ? null
            : today.DailyQuest.Count(errand => errand.IsComplete);

    /// <summary>Only the moon festival counts days in a row. They go on beyond a goal that nobody has claimed yet.</summary>
    private static int? StreakDays(BaseQuest quest) =>
        quest.FeatureFocusType == FeatureFocusType.EventMidAutumnFestival
            ? Math.Max(1, Player.EventUserData.MidAutumnFestivalEventUserData.StreakLoginDays)
            : null;
}
