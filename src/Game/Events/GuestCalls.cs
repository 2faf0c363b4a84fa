using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>Guests of the tavern and the altar come and go. What was done for them isn't lost with them.</summary>
internal static class GuestCalls
{
    /// <summary>Gives what calls for a guest had earned, and the gifts that belong to parcels.</summary>
    public static List<ResourceDataExtra> Take(int guest)
    {
        var given = SummonCall.For(guest).Presents.Take();
        foreach (var gift in Tables.GetRateUp(guest)?.FreePackages ?? [])
            given.AddRange(Take(guest, gift));
        return given;
    }

    /// <summary>Gives the gift that belongs to a parcel, once it was bought.</summary>
    public static List<ResourceDataExtra> Take(int guest, RateUpFreePackageConfig gift)
    {
        var record = Player.EventUserData.GetRateUpData(guest);
        if (!record.FreePackNoti(gift.StepId))
            return [];
        record.AddFreeClaim(gift.StepId);
        return RewardUtils.AddRewards(gift.Resource, "rate_up_free_bundle");
    }

    /// <summary>Each parcel for a guest opens the next one.</summary>
    public static string? WhatIsMissing(IapConfigItem parcel)
    {
        var parcels = Tables.GetRateUp(parcel.Victim)?.PairPackages ?? [];
        return
            Array.FindIndex(parcels, one => one.ItemId == parcel.ItemId) is > 0 and var step
            && Player.EventUserData.GetRateUpData(parcel.Victim).GetNumberBuy(parcels[step - 1].ItemId) == 0
            ? "shop/parcel_before"
            : null;
    }

    /// <summary>Calls for somebody who isn't here go on counting for somebody who is.</summary>
    public static void GoOn()
    {
        if (!TimeManager.IsSyncedTime)
            return;
        foreach (int guest in Player.EventUserData.DictRateUpEvent.Keys.ToList())
        {
            var (call, record) = (SummonCall.For(guest), Player.EventUserData.GetRateUpData(guest));
            if (
                record.PityValue == 0
                || call.IsHere
                || SummonCall.GuestsOf(call.Type).FirstOrDefault(one => one.Record.PityValue == 0) is not { Guest: > 0 } next
            )
                continue;
            (next.Record.PityValue, next.Record.ListClaimedPity) = Rest(guest);
            (record.PityValue, record.ListClaimedPity) = (0, []);
        }
    }

    /// <summary>
    /// What is left of a visit for the next one: how many calls, and the presents taken for them.
    /// Whoever had all presents begins anew, with the calls beyond the last one.
    /// </summary>
    public static (int Calls, List<int> Taken) Rest(int guest)
    {
        var presents = SummonCall.For(guest).Presents;
        return presents.All.All(presents.IsTaken)
            ? (presents.Reached - presents.All.Select(present => present.Goal).DefaultIfEmpty().Max(), [])
            : (presents.Reached, [.. Player.EventUserData.GetRateUpData(guest).ListClaimedPity]);
    }
}

/// <summary>What waits with one guest, or with any who is here.</summary>
public sealed class GuestNotices : INotices
{
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.EventRateUpNew, guest => Guests(guest).Any(id => !Player.EventUserData.GetRateUpData(id).IsClickNoti)),
            (NotifyType.EventRateUpPity, guest => Guests(guest).Any(id => SummonCall.For(id).Presents.Wait)),
            (NotifyType.EventRateUpFreeBundle, guest => guest > 0 && Player.EventUserData.GetRateUpData(guest).FreePackNoti()),
            (NotifyType.EventRateUpFreeBundleAll, _ =>
                Guests(0).Any(id => Player.EventUserData.GetRateUpData(id).FreePackNoti())
            ),
        ];

    private static IEnumerable<int> Guests(int guest) =>
        guest > 0 ? [guest] : EventOnlineService.Instance.GetEventRateUpActiveInGroup().Select(entry => entry.EventType);
}
