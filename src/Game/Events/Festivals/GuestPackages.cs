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
                (offer, step) => Step(offer, rules!.FreePackages.ElementAtOrDefault(step)?.Resource ?? [], step)
            ),
        };
    }

    protected override void Pushed() => this.RefreshOn(EventDispatcherIDs.RefreshNotify);

    protected override void ShownAgain() => Refresh();

    private static Widget OnStage(int unit, int place, float size) =>
        new Figure($"{unit}", scale: -size).Size(300, 300).At(Place.BottomRight, -10 - 190 * place, -6);

    private Row Step(IapConfigItem offer, ResourceDataExtra[] gift, int step)
    {
        var record = RecordOf(guest);
        bool isBought = record.GetNumberBuy(step) > 0,
            isTaken = record.GetFreeClaim(step) > 0;
        return new Row(gap: 12)
        {
            new Row(Frame.Card, gap: 10)
            {
                new Row(gap: 8) { offer.Rewards.Select(reward => Items.Cell(reward, 100)) }.Grow(),
                Offers.Price(offer),
            }.Grow(1.7f),
            new Icon("next", 44),
            new Row(isBought && !isTaken ? Frame.Ready : Frame.Card, gap: 10, centred: true)
            {
                gift.Select(reward => Items.Cell(reward, 100)),
                isBought && !isTaken
                    ? new Button("button/btn_claim", ButtonKind.Act, small: true)
                        .Named($"gift {step}")
                        .Click(() => Take(gift, step))
                    : null,
            }
                .Done(isTaken)
                .Grow(),
        }
            .Named($"step {step}")
            .Locked(step > 0 && record.GetNumberBuy(step - 1) == 0);
    }

    private void Take(ResourceDataExtra[] gift, int step)
    {
        RecordOf(guest).AddFreeClaim(step);
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(gift, "rate_up_free_bundle"));
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
