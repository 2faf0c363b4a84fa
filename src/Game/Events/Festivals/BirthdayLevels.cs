/*
 * Builds the birthday window with a row for each entry of BirthdayPresents.Rows: the level's
 * medal, its free present, its exchange and its paid offer. The view stores nothing itself;
 * whether a level is reached and what is taken is read from BirthdayPresents and the player's
 * birthday record. Presents are claimed through BirthdayPresents.Take, while an exchange goes to a
 * popup as a Trade that carries its own limit and condition.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>For each keeper level a present, an exchange and a slice of the shop.</summary>
[View(ScreenIds.birth_day_levels_modal)]
public sealed class BirthdayLevels : FestivalView
{
    private static BirthDayEventUserData Record => Player.EventUserData.BirthDayEventUserData;

    /// <summary>
    /// The claim button is there while at least one row is due. IsDue also counts a present tied to
    /// the row's paid offer, so the button can remain after the free items are taken.
    /// </summary>
    public override Widget Build() =>
        new Page(Title, Behind, money: Items.Held(MoneyType.Gem))
        {
            Head(Festival.Says("levels")),
            new Scroll(gap: 16) { BirthdayPresents.Rows.Select(Level) },
            BirthdayPresents.Rows.Any(BirthdayPresents.IsDue)
                ? new Button("button/claim_all", ButtonKind.Act)
                    .Size(560)
                    .At(Place.Centre)
                    .Named("claim")
                    .Click(() => PopupUtils.ShowPopupReward(BirthdayPresents.Take()))
                : null,
        };

    private Row Level(BirthDayExchangeConfig row)
    {
        // WhatIsMissing gives null once the player's level is high enough: for a row of level 20,
        // level 19 gets a message and level 20 gets null.
        bool isReached = BirthdayPresents.WhatIsMissing(row) == null,
            isOpened = Record.IsFreeExchangeClaimed(row.LevelRequired);
        // Take has no row argument, so a claim here collects from all reached levels. The exchange
        // button leads to the same Exchange when refused, where the trade's Missing supplies the
        // reason. Free item and exchange are looked up by level, the paid offer by its ItemId.
        return new Row(gap: 14)
        {
            new Medal("account-level", isReached ? "light" : "steel", row.LevelRequired, 112),
            Present(
                    [row.FreeItem],
                    isReached && !isOpened,
                    isOpened,
                    new Button("button/btn_claim", ButtonKind.Act, small: true)
                        .Named($"free {row.LevelRequired}")
                        .Disabled(BirthdayPresents.WhatIsMissing(row))
                        .Click(() => PopupUtils.ShowPopupReward(BirthdayPresents.Take()))
                )
                .Grow(),
            Present(
                    [row.ExchangeItem],
                    false,
                    Record.IsResourceExchangeClaimed(row.LevelRequired),
                    Offers.Pay(row.ExchangePrice).Disabled(!isReached).Refused(() => Exchange(row)).Click(() => Exchange(row))
                )
                .Grow(),
            Present(row.Iap.Rewards, false, Record.IsIapExchangeClaimed(row.Iap.ItemId), Offers.Price(row.Iap)).Grow(),
        };
    }

    /// <summary>What waits for a level keeps its colours; only its button rests.</summary>
    private Column Present(ResourceDataExtra[] items, bool isDue, bool isTaken, Button button) =>
        new Column(isDue ? Frame.Ready : Festival.Card, gap: 10, centred: true)
        {
            new Row(gap: 8, centred: true) { items.Select(item => Items.Cell(item, 116)) },
            isTaken ? null : button,
        }.Done(isTaken);

    /// <summary>Says so where the level isn't there yet.</summary>
    private void Exchange(BirthDayExchangeConfig row) =>
        PopupUtils.ShowPopupBuyResourceMultiple(BirthdayPresents.Exchange(row), Refresh);
}
