using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Tutorial;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Town.Summoning;

/// <summary>All that tells one kind of call from the next, for its counter, the draw, and the red dots.</summary>
/// <param name="Building">Where it is made.</param>
/// <param name="Icon">Its ticket.</param>
/// <param name="Host">Who stands on its poster.</param>
/// <param name="Text">What the poster says.</param>
/// <param name="Source">What the price is booked under.</param>
public sealed record SummonKind(
    SummonType Type,
    TypeBuilding Building,
    string Icon,
    string Host,
    string Name,
    string Text,
    string Source
)
{
    /// <summary>In the order of the counters.</summary>
    public static readonly SummonKind[] All =
    [
        new(
            SummonType.Hero,
            TypeBuilding.Tavern,
            Icon: "hero-ticket",
            Host: "3016",
            Name: "button/summon_hero",
            Text: "building/summon_hero_text",
            Source: "gacha_hero"
        )
        {
            Opener = Opener.Door,
            Price = prices => prices.SummonHeroDatas,
            GuestPrice = prices => prices.RateUpHeroDatas,
            Table = (tables, level) => tables.GetHero(level),
            Chest = chests => chests.HeroPityConfig,
            Counters = tavern => tavern.HeroTavernData,
            Next = tavern => (tavern.HeroSum1, tavern.HeroSum10),
            IsBlessed = _ => FirstGifts.BringsRareHero,
            Told = came =>
            {
                Player.ShopUserData.HeroSummonAccumulation += came.Count;
                // The first guest comes to everybody: that is no luck yet.
                if (!TutorialManager.Instance.IsLeading && came.Exists(SummonReveal.IsStar))
                    Player.SettingUserData.RatingUserData.NumbGachaHeroUr++;
                Tell(new SummonHeroMessage(came));
            },
            Dots = (NotifyType.GachaFreeHero, NotifyType.GachaHeroReward),
        },
        new(
            SummonType.Equipment,
            TypeBuilding.Tavern,
            Icon: "gear-ticket",
            Host: "keeper-blacksmith",
            Name: "button/summon_equipment",
            Text: "building/summon_gear_text",
            Source: "gacha_equip"
        )
        {
            IsForBag = true,
            Price = prices => prices.SummonEquipmentDatas,
            Table = (tables, level) => tables.GetEquipment(level),
            Chest = chests => chests.EquipmentPityConfig,
            Counters = tavern => tavern.EquipmentTavernData,
            Next = tavern => (tavern.EquipSum1, tavern.EquipSum10),
            Told = came =>
            {
                Player.ShopUserData.EquipmentSummonAccumulation += came.Count;
                if (came.Exists(item => Utils.GetRarityEquipment(item.ResourceId) == EquipmentRarity.Ultimate))
                    Player.SettingUserData.RatingUserData.NumbGachaGearUr++;
                Tell(new SummonEquipmentMessage(came));
            },
            Dots = (NotifyType.GachaFreeEquipment, NotifyType.GachaEquipmentReward),
            Errands = [Target.Equipment, Target.EquipmentOfRarity, Target.SelectTabEquipmentGacha],
            Visited = () => EventDispatcher.Instance.PostEvent(EventDispatcherIDs.ClickTabEquipmentGacha),
        },
        new(
            SummonType.Soulbound,
            TypeBuilding.Tavern,
            Icon: "soulbound-ticket",
            Host: "3018",
            Name: "button/summon_soulbound",
            Text: "building/summon_soulbound_text",
            Source: "gacha_soulbound"
        )
        {
            IsForBag = true,
            Price = prices => prices.SummonSoulboundDatas,
            Table = (tables, level) => tables.GetSoulbound(level),
            Chest = chests => chests.SoulboundPityConfig,
            Counters = tavern => tavern.SoulboundTavernData,
            Next = tavern => (tavern.SoulboundSum1, tavern.SoulboundSum10),
            Told = came => Tell(new SummonSoulboundMessage(came)),
            Dots = (NotifyType.GachaFreeSoulbound, NotifyType.GachaSoulboundReward),
            Errands = [Target.Soulbound],
        },
        new(
            SummonType.Eidolon,
            TypeBuilding.Altar,
            Icon: "eidolon-ticket",
            Host: "9903",
            Name: "button/summon_eidolon",
            Text: "building/summon_eidolon_text",
            Source: "gacha_eidolon"
        )
        {
            Feature = FeatureType.GachaEidolon,
            Opener = Opener.Crystal,
            Price = prices => prices.SummonEidolonDatas,
            GuestPrice = prices => prices.RateUpEidolonDatas,
            Table = (tables, level) => tables.GetEidolon(level),
            Chest = chests => chests.EidolonPityConfig,
            Counters = _ => Player.BuildingUserData.AltarUserData.EidolonsData,
            Next = tavern => (tavern.EidolonSum1, tavern.EidolonSum10),
            IsBlessed = FirstGifts.BringsRareEidolon,
            Told = came => Tell(new SummonEidolonMessage(came)),
            Dots = (NotifyType.GachaFreeEidolon, NotifyType.GachaEidolonReward),
            Errands = [Target.Eidolon],
        },
        new(
            SummonType.Pet,
            TypeBuilding.PetTree,
            Icon: "pet-ticket",
            Host: "9830",
            Name: "button/summon_pet",
            Text: "building/summon_pet_text",
            Source: "gacha_pet"
        )
        {
            Feature = FeatureType.GachaPet,
            Opener = Opener.Egg,
            Price = prices => prices.SummonPetDatas,
            Table = (tables, level) => tables.GetPet(level),
            Chest = chests => chests.PetPityConfig,
            Counters = _ => Player.BuildingUserData.PetTreeUserData.PetData,
            Next = tavern => (tavern.PetSum1, tavern.PetSum10),
            Told = came => Tell(new SummonPetMessage(came)),
            Dots = (NotifyType.GachaFreePet, NotifyType.GachaPetReward),
            Errands = [Target.Pet],
        },
    ];

    /// <summary>What opens its counter, where the building isn't enough.</summary>
    public FeatureType Feature { get; init; } = FeatureType.None;

    /// <summary>What is seen before somebody comes.</summary>
    public Opener Opener { get; init; } = Opener.Chest;

    /// <summary>It brings what is worn: the bag needs room for it.</summary>
    public bool IsForBag { get; init; }

    public required Func<TavernSummonPriceConfig, SummonPrice> Price { get; init; }

    /// <summary>What it costs to call a guest.</summary>
    public Func<TavernSummonPriceConfig, SummonPrice>? GuestPrice { get; init; }

    /// <summary>What may come at a level of the building.</summary>
    public required Func<TavernBuildingConfig, int, BaseTavernConfig> Table { get; init; }

    /// <summary>What so many calls bring.</summary>
    public required Func<TavernSummonPityConfig, PityConfig> Chest { get; init; }

    /// <summary>Where its calls are counted.</summary>
    public required Func<TavernUserData, TavernData> Counters { get; init; }

    /// <summary>Where the next results are kept: of one call, and of ten.</summary>
    public required Func<TavernUserData, (List<ResourceDataExtra> One, List<ResourceDataExtra> Ten)> Next { get; init; }

    /// <summary>Whether so many calls bring somebody rare now, whatever the dice say.</summary>
    public Func<int, bool> IsBlessed { get; init; } = _ => false;

    /// <summary>Tells quests and others what came.</summary>
    public required Action<List<ResourceDataExtra>> Told { get; init; }

    /// <summary>Its red dots: a call is free, a chest is full.</summary>
    public required (NotifyType Free, NotifyType Chest) Dots { get; init; }

    /// <summary>The quests that lead to its counter.</summary>
    public Target[] Errands { get; init; } = [];

    /// <summary>Runs when the player turns to its counter.</summary>
    public Action? Visited { get; init; }

    /// <summary>What its counter is called; alone in its building it needs no name.</summary>
    public string Page => All.Count(other => other.Building == Building) > 1 ? Name : "button/tab_summon";

    /// <summary>The building stands, and has a counter for it.</summary>
    public bool IsOpen =>
        new SummonCall(Type).Level > 0 && Doors.WhatIsMissing(Building) == null && FeatureUnlockUtils.CheckFeatureUnlock(Feature);

    public static SummonKind Of(SummonType type) =>
        Find(type) ?? throw new ArgumentException($"{type} has no row in SummonKind.All.");

    /// <summary>Null for what nobody calls.</summary>
    public static SummonKind? Find(SummonType type) => Array.Find(All, kind => kind.Type == type);

    /// <summary>Where a quest leads; those that have no row lead to the heroes.</summary>
    public static SummonKind Of(Target errand) => Array.Find(All, kind => kind.Errands.Contains(errand)) ?? Of(SummonType.Hero);

    private static void Tell<T>(T message) => MessageManager.Instance.PublisherGlobal(message);
}
