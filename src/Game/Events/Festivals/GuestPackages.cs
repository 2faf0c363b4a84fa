/*
 * Shows a guest's offers as steps, each with a free gift beside it. Build pairs an offer with the
 * gift whose StepId equals the offer's ItemId, and Step asks the guest's record whether that gift
 * is due or taken. Take hands it out and posts RefreshNotify, to which this window listens, so the
 * rows are drawn again.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>Parcels for a guest of the tavern, step by step: who takes one gets the gift beside it, and the next step opens.</summary>
[View(ScreenIds.rate_up_package_modal)]
public sealed class GuestPackages(int guest = 3001) : View
{
    private static RateUpUserData RecordOf(int guest) => Player.EventUserData.GetRateUpData(guest);

    public static Task Open(int guest = 3001) => Navigator.Main.OpenAsync(() => new GuestPackages(guest));

    public override Widget Build()
    {
        // A guest without rules still gets the poster and the names, but no steps.
        var rules = Tables.GetRateUp(guest);
        var who = SummonCall.For(guest);
        return new Window("popup/title_rate_up_package")
        {
            new Poster(
                new Stack
                {
                    Scenery.Part("fair-spotlight", new(540, 900), 0.8f),
                    who.Units.Select((one, i) => OnStage(one, i, who.Units.Length > 1 ? 0.8f : 1.15f)),
                },
                320
            )
            {
                new Label(Texts.List(who.Names), Style.Title),
            },
            (rules?.PairPackages ?? []).Select(
                (offer, step) => Step(offer, Array.Find(rules!.FreePackages, gift => gift.StepId == offer.ItemId), step)
            ),
        };
    }

    protected override void Pushed()
    {
        this.RefreshOn(EventDispatcherIDs.RefreshNotify);
        // A new day closes the window only if the guest has left, so a guest who stays keeps it
        // open.
        this.CloseOn(EventDispatcherIDs.RefreshNewDay, () => !SummonCall.For(guest).IsHere);
    }

    /// <summary>
    /// Each further guest stands 190 more to the left: the first at -10, the second at -200. Build
    /// makes them smaller when there are several.
    /// </summary>
    private static Widget OnStage(int unit, int place, float size) =>
        new Figure($"{unit}", scale: -size).Size(300, 300).At(Place.BottomRight, -10 - 190 * place, -6);

    private Row Step(IapConfigItem offer, RateUpFreePackageConfig? gift, int step)
    {
        // An offer without a matching gift is neither due nor taken, so its right side stays empty
        // and has no button.
        bool isDue = gift != null && RecordOf(guest).FreePackNoti(gift.StepId),
            isTaken = gift != null && RecordOf(guest).GetFreeClaim(gift.StepId) > 0;
        // The step is locked as long as Purchases names something missing. The refusal asks again,
        // so the reason it gives is that of the moment of the tap.
        return new Row(gap: 12)
        {
            new Row(Frame.Card, gap: 10)
            {
                new Row(gap: 8) { offer.Rewards.Select(reward => Items.Cell(reward, 100)) }.Grow(),
                Offers.Price(offer),
            }.Grow(1.7f),
            new Icon("next", 44),
            new Row(isDue ? Frame.Ready : Frame.Card, gap: 10, centred: true)
            {
                (gift?.Resource ?? []).Select(reward => Items.Cell(reward, 100)),
                isDue
                    ? new Button("button/btn_claim", ButtonKind.Act, small: true).Named($"gift {step}").Click(() => Take(gift!))
                    : null,
            }
                .Done(isTaken)
                .Grow(),
        }
            .Named($"step {step}")
            .Locked(Purchases.WhatIsMissing(offer) != null)
            .Refused(() => PopupUtils.Explain(Purchases.WhatIsMissing(offer)));
    }

    private void Take(RateUpFreePackageConfig gift)
    {
        // The gift is taken before the event goes out, because the rebuild reads the record and
        // would otherwise still find the gift due.
        PopupUtils.ShowPopupReward(GuestCalls.Take(guest, gift));
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
