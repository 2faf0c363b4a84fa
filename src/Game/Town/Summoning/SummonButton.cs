using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

/// <summary>The way to where heroes are called. When somebody is visiting, one of them looks out.</summary>
public sealed class SummonButton : View
{
    private const float Again = 30,
        Sign = 64;

    private SummonCall call = SummonType.Hero;

    public SummonButton() => Lifetime.Every(Again, Refresh);

    public override Widget Build()
    {
        if (call.Guest == 0 || !call.IsHere)
            call = Somebody();
        return new Stack
        {
            new RoundButton("hero-ticket", "town/name_btn_gacha", Tint.Amber)
                .Named("hero-ticket")
                .Notify((int)call.Building, NotifyType.GachaFree, NotifyType.GachaReward)
                .Click(() => Enter(IsPaid(call) || !IsPaid(SummonType.Hero) ? call : SummonType.Hero)),
            call.Guest == 0 ? null : new Face($"{call.Units[0]}", Sign).At(Place.TopLeft, -Sign / 4, -Sign / 4),
        };
    }

    /// <summary>It costs nothing today, or the player holds what it asks for. Whoever looks out may take other tickets.</summary>
    private static bool IsPaid(SummonCall call) => call.IsFree || RewardUtils.IsEnough(call.Prices.SingleSummonPrice);

    private static void Enter(SummonCall call) => Doors.Enter(call.Building, call.Place.Page, call.Guest);

    /// <summary>Heroes first: pairs of eidolons are called at the altar.</summary>
    private static SummonCall Somebody()
    {
        List<SummonCall> guests = [.. SummonCall.GuestsOf(SummonType.Hero)];
        if (guests.Count == 0 && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.GachaEidolon))
            guests.AddRange(SummonCall.GuestsOf(SummonType.Eidolon));
        return guests.Count == 0 ? SummonType.Hero : GameRandom.Looks.Pick(guests);
    }
}
