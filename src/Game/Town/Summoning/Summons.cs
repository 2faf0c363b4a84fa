using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

/// <summary>
/// Calls heroes, gear, keepsakes, eidolons and pets. The next result of each kind, and for each guest,
/// is drawn ahead and saved, so that starting the game again changes nothing.
/// </summary>
public static class Summons
{
    private const string Source = "gacha";
    private static TavernUserData Tavern => Player.BuildingUserData.TavernUserData;

    /// <summary>What so many summons bring.</summary>
    public static PityConfig ChestOf(SummonType type) => SummonKind.Of(type).Chest(Tables.GetData<TavernSummonPityConfig>());

    /// <summary>Pays for so many calls, draws, gives and counts.</summary>
    public static List<ResourceDataExtra>? Summon(SummonCall call, int count, out Refusal? why)
    {
        bool isFree = count == 1 && call.IsFree;
        var price = call.Prices.Of(count);
        // The first guests come in any weather.
        why = call.Kind.IsBlessed(count) ? null : Connection.Missing;
        if (!call.IsHere)
            why ??= "toast_message/event_has_end";
        if (call.Kind.IsForBag)
            why ??= Player.InventoryUserData.IfFull(count);
        if (!isFree)
            why ??= Refusal.IfShort(price);
        if (why != null)
            return null;
        if (isFree)
            Tavern.AddSummonFreeNumber(call.Type);
        else
            RewardUtils.SpentData(price, call.Source);
        return Draw(call, count);
    }

    /// <summary>Nobody is left without any eidolon: the first one comes by itself.</summary>
    public static ResourceDataExtra? BringFirstEidolon()
    {
        var bag = Player.InventoryUserData;
        return
            FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.AltarEidolon)
            && bag.GetAllEidolonUnlocked().Count == 0
            && bag.EidolonItems.FirstOrDefault() is { } first
            ? RewardUtils.AddReward(
                new(ResourceType.Eidolon, first.ID, ConfigStatic.NUMBER_SHARD_PER_EIDOLON),
                "fix_stuck_tutorial"
            )
            : null;
    }

    /// <summary>So many summons have filled a chest.</summary>
    public static bool HasChest(SummonType type) => Tavern.GetSummonData(type).SummonPoint >= ChestOf(type).Milestone;

    /// <summary>Opens all chests that so many summons have filled.</summary>
    public static List<ResourceDataExtra> OpenChests(SummonType type)
    {
        var chest = ChestOf(type);
        int full = Tavern.GetSummonData(type).SummonPoint / Math.Max(1, chest.Milestone);
        if (full < 1)
            return [];
        Tavern.SubSummonPoint(type, full * chest.Milestone);
        var given = RewardUtils.AddRewards(chest.PityReward.Select(reward => reward.Times(full)), Source);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>What comes next of the tavern's keepsakes, for whoever else calls them. The one after it is drawn at once.</summary>
    internal static List<ResourceDataExtra> Next(SummonType type, int count)
    {
        var result = Ahead(type, count);
        Keep(type, count, Roll(type, count));
        return result;
    }

    private static List<ResourceDataExtra> Ahead(SummonCall call, int count) =>
        ReadyOf(call, count) is { } ready && ready.Count == count ? [.. ready] : Roll(call, count);

    private static List<ResourceDataExtra> Draw(SummonCall call, int count)
    {
        var (type, kind) = (call.Type, call.Kind);
        var result = kind.IsBlessed(count) ? Roll(type, count, lastFirst: true) : Ahead(call, count);
        Tavern.AddSummonPoint(type, count);
        if (call.Guest > 0)
            call.Record.PityValue += count;
        var given = RewardUtils.AddRewards(result, Source);
        // Drawn after the gift, so that it knows who has come.
        Keep(call, count, Roll(call, count));
        if (kind.IsForBag)
            Player.InventoryUserData.SortingGear();
        kind.Told(given);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        return given;
    }

    // ---- the draw ----

    /// <param name="lastFirst">Begins with the last row, the rarest, which then isn't drawn again.</param>
    private static List<ResourceDataExtra> Roll(SummonCall call, int count, bool lastFirst = false)
    {
        var results = call.Table.Results(call.Guest);
        float[] chances = call.Table.GetListPossibility();
        if (lastFirst)
            chances[^1] = 0;
        List<ResourceDataExtra> picked = [];
        foreach (
            int index in RandomUtils
                .RandomChoicesFollowingDistribution(chances, count)
                .Select((index, i) => lastFirst && i == 0 ? chances.Length - 1 : index)
        )
            if (RandomUtils.Random(results[index]) is { } item)
                picked.Add(
                    IsHere(item, picked) ? new(FragmentType.Hero, item.ResourceId, ConfigStatic.NUMBER_SHARD_PER_HERO) : item
                );
        return picked;
    }

    /// <summary>A hero who is new comes whole, once; everybody else sends shards.</summary>
    private static bool IsHere(ResourceDataExtra item, List<ResourceDataExtra> before) =>
        item.ResourceType == ResourceType.Hero
        && (Player.InventoryUserData.IsUnlockedHero(item.ResourceId) || before.Contains(item));

    /// <summary>A guest has chances of his own, so what was drawn for him is kept with him.</summary>
    private static List<ResourceDataExtra> ReadyOf(SummonCall call, int count)
    {
        var (one, ten) = call.Guest > 0 ? (call.Record.Sum1, call.Record.Sum10) : call.Kind.Next(Tavern);
        return count == 1 ? one : ten;
    }

    private static void Keep(SummonCall call, int count, List<ResourceDataExtra> next)
    {
        var ready = ReadyOf(call, count);
        ready.Clear();
        ready.AddRange(next);
        (call.Guest > 0 ? call.Record : (IRoamingDataChange)Tavern).DataChanged();
    }
}
