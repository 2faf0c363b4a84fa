using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.UserData;

/// <summary>Fifty shards from the bag become a hero, an eidolon or a pet: the one they are of, or one drawn from their pool.</summary>
public static partial class RewardUtils
{
    /// <summary>How many could be called with the shards that are held.</summary>
    public static int GetCalls(FragmentType type, int id) =>
        UnitOf(type) is not { } unit
            ? Enum.IsDefined(type) && WhatIsMissing(type) == null
                ? Player.InventoryUserData.GetNumberShard(id, type) / Copy
                : 0
            : !unit.IsOwned(id) && Player.InventoryUserData.GetNumberShard(id, type) >= Copy && HasHome(unit)
                ? 1
                : 0;

    /// <summary>Calls somebody who isn't here yet. Null where that can't be.</summary>
    public static ResourceDataExtra? Call(FragmentType type, int id, out Refusal? why)
    {
        why = null;
        if (UnitOf(type) is not { } unit)
            return null;
        why = FeatureUnlockUtils.WhatIsMissing(unit.Home);
        if (why == null && Player.InventoryUserData.GetNumberShard(id, type) < Copy)
            why = "toast_message/not_have_enough_fragment";
        if (why != null)
            return null;
        if (AddReward(new(unit.Type, id, 1), $"inventory_fragment_{unit.Kind.ToString().ToLowerInvariant()}") is not { } came)
            return null;
        Player.InventoryUserData.RemoveShardItem(id, type, Copy);
        return came;
    }

    /// <summary>Draws as often as asked and as the shards held allow. Each draw gives its unit and takes its shards before the next.</summary>
    public static List<ResourceDataExtra> UseQuickly(FragmentType type, int times, out Refusal? why)
    {
        var (kind, pool) = PoolOf(type);
        why = WhatIsMissing(type);
        if (why != null)
            return [];
        var given = new List<ResourceDataExtra>();
        for (
            int left = Math.Min(times, Player.InventoryUserData.GetNumberShard((int)type, type) / Copy);
            left > 0 && pool.Length > 0;
            left--
        )
        {
            if (AddReward(new(kind, pool[RandomUtils.Range(0, pool.Length)], 1), "inventory") is not { } reward)
                break;
            // An owned unit comes as a whole copy's worth of shards.
            given.Add(reward.ResourceType == ResourceType.Fragment ? reward with { ResourceNumber = Copy } : reward);
            Player.InventoryUserData.RemoveShardItem((int)type, type, Copy);
        }
        if (given.Count == 0)
            why = "toast_message/not_have_enough_fragment";
        return given;
    }

    /// <summary>Before shards that may become anybody become somebody.</summary>
    private static string? WhatIsMissing(FragmentType type) =>
        type == FragmentType.EidolonRandom ? FeatureUnlockUtils.WhatIsMissing(Eidolon.Home) : null;

    private static bool HasHome(Unit unit) => FeatureUnlockUtils.CheckFeatureUnlock(unit.Home);

    private static (ResourceType Kind, int[] Pool) PoolOf(FragmentType type)
    {
        return type switch
        {
            >= FragmentType.HeroRandomRare and <= FragmentType.HeroRandomLegendary => (ResourceType.Hero, Heroes(type.Rarity())),
            >= FragmentType.PetRandomRare and <= FragmentType.PetRandomLegendary => (ResourceType.Pet, Pets(type.Rarity())),
            FragmentType.EidolonRandom => (
                ResourceType.Eidolon,
                [.. Tables.GetData<EidolonBaseStatConfig>().EidolonBaseStats.Select(row => row.Id)]
            ),
            _ => (ResourceType.None, []),
        };

        int[] Heroes(RarityType rarity) =>
            [
                .. Tables
                    .GetAllHeroStatsBaseInfo()
                    .Select(row => row.Id)
                    .Where(id => (RarityType)Utils.GetRarityHero(id) == rarity),
            ];

        int[] Pets(RarityType rarity) =>
            [.. Tables.GetData<PetBaseStatConfig>().PetBaseStats.Where(row => row.Rarity == rarity).Select(row => row.Id)];
    }
}
