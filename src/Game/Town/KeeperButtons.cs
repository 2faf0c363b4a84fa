/*
 * Shows the buttons for the spot where the leader stands, at a building's keeper or at a bed of
 * the berry farm. Messages drive it: Meet and Stand write the fields near and bed, then call Rise
 * or Refresh, and Build reads those two fields to choose what to show. Taking goods at the door
 * goes through MakerModal.Collect, the same path that the building's own window uses.
 */
using Emberhold.Shared;
using Emberhold.Town.Farm;

namespace Emberhold.Town;

/// <summary>What can be done where the leader stands: go in, and take what was made there. It slides in when a keeper is near.</summary>
public sealed class KeeperButtons : View
{
    private const float Slide = 30,
        Large = 132;

    private House? near;
    /// <summary>
    /// The spot number of the bed; -1 means that the leader stands at none.
    /// </summary>
    private int bed = -1;

    public KeeperButtons()
    {
        MessageManager.Instance.SubscriberGlobal<NPCDetectPlayerMessage>(Meet, Lifetime);
        // A finished upgrade can lift a store above level 0, which brings up its collect button
        // though the leader hasn't moved.
        this.RefreshOn<BuildingUpgradeCompleteMessage>();
        MessageManager.Instance.SubscriberGlobal<BerryActionMessage>(Stand, Lifetime);
    }

    /// <summary>
    /// A keeper goes before a bed when both are set, and with neither there is only an empty space.
    /// Collect appears only if the house has a store and that store has at least level 1.
    /// </summary>
    public override Widget Build() =>
        near is not { } house
            ? bed < 0
                ? new Space()
                : Bed()
            : new Row(gap: 30)
            {
                new RoundButton(house.Icon, LocalizeUtils.GetNameBuilding(house.Type), Tint.Blue, Large)
                    .Named($"enter {house.Type}")
                    .Click(() => Doors.Enter(house.Type))
                    .At(Place.Bottom),
                house.Store(Player.BuildingUserData) is { BuildingData.BuildingLevel: > 0 } store ? Collect(house, store) : null,
            }.At(Place.Bottom);

    /// <summary>What can be done at a bed of the berry farm.</summary>
    private Widget Bed() =>
        (
            BerryBeds.StateOf(bed) switch
            {
                BedState.Empty => new RoundButton("sprout", "button/plant", Tint.Green, Large)
                    .Named("plant")
                    .Click(() => SeedBagModal.Open(bed)),
                BedState.Ripe => new RoundButton("garden-shears", "button/gather", Tint.Green, Large)
                    .Named("pick")
                    .Click(() => BedsPage.Pick(bed)),
                BedState.Growing => new Row(Frame.Paper, gap: 8)
                {
                    new Icon("watering-can", 52),
                    new Countdown(Math.Max(1, BerryBeds.PlantIn(bed)!.RemainTime), ended: Refresh, plain: true),
                },
                // A larger farm opens more beds.
                _ => (Widget)
                    new RoundButton(
                        House.Of(TypeBuilding.BerryFarm).Icon,
                        LocalizeUtils.GetNameBuilding(TypeBuilding.BerryFarm),
                        Tint.Blue,
                        Large
                    )
                        .Named("enter")
                        .Click(() => Doors.Enter(TypeBuilding.BerryFarm)),
            }
        ).At(Place.Bottom);

    /// <summary>
    /// The bubble waits for synced time, as its amount and countdown depend on time passed; the
    /// button is there either way.
    /// </summary>
    private Column Collect(House house, BaseProductBuildingUserData store) =>
        new(gap: 12, centred: true)
        {
            TimeManager.IsSyncedTime ? Bubble(store) : null,
            new RoundButton("coin-hand", "toast_message/tap_to_collect", Tint.Green, Large)
                .Named("collect")
                .Click(() =>
                {
                    // Where the row in House names a quest in GivesAfter, a missing quest is told
                    // in a toast and nothing is collected. Other houses go straight on to
                    // collecting.
                    if (house.GivesAfter is { } quest && Doors.WhatIsMissing(quest) is { } missing)
                        PopupUtils.ShowToastMessage(missing);
                    else
                        MakerModal.Collect(house.Type, Find("collect"));
                    Refresh();
                }),
        };

    /// <summary>How much lies ready, or how long the first takes.</summary>
    private Row? Bubble(BaseProductBuildingUserData store)
    {
        if (store.GetLocalData() is not { } rules)
            return null;
        // With nothing ready, the countdown runs for the rest of the first unit: a unit of 600
        // with 450 passed leaves 150. It starts from at least 1, and its end refreshes the view so
        // that the amount can take its place.
        int amount = BuildingManager.Made(store).Amount;
        return new Row(Frame.Paper, gap: 8)
        {
            new Icon(PathUtils.GetIconConsumable(rules.MoneyType), 52),
            amount > 0
                ? new Label(amount, Style.Value)
                : new Countdown(Math.Max(1, rules.ProductTimeUnit - store.ProduceTime), ended: Refresh, plain: true),
        };
    }

    private void Stand(BerryActionMessage news)
    {
        // Actions other than Enter and Exit keep the bed but still refresh below, because its
        // state may have changed under the leader's feet.
        bed =
            news.Action == BerrySpotAction.Exit ? -1
            : news.Action == BerrySpotAction.Enter ? news.SpotId
            : bed;
        if (news.Action == BerrySpotAction.Enter)
            Rise();
        else
            Refresh();
    }

    private void Rise()
    {
        // Without an owner there is nothing to move. The fields are already set, so a later Build
        // still shows the right buttons.
        if (Owner is not { } box)
            return;
        // The new content goes in before the box is made transparent and set 30 lower, so it is
        // the new buttons that slide in.
        Refresh();
        (box.Alpha, box.Position) = (0, new(0, Slide));
        box.TweenFade(1, 0.4f);
        box.TweenMove(default, 0.3f);
    }

    private void Meet(NPCDetectPlayerMessage meeting)
    {
        if (meeting.IsDetected)
        {
            near = House.Of(meeting.TypeBuilding);
            Rise();
        }
        else if (near?.Type == meeting.TypeBuilding)
        {
            // Only the keeper who is shown can clear the place: if the leader meets the baker
            // before leaving the smith, the smith's late farewell doesn't take the baker's buttons
            // away.
            near = null;
            Refresh();
        }
    }
}
