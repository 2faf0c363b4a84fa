/*
 * Sells levels of a pass: the player picks a number, sees the gifts and the price for it, and
 * pays. That number drives the whole window: Set keeps it within Most and redraws, and Buy charges
 * and grants by it. The rows have to be in level order from level 1 without gaps, because Brings
 * skips as many rows as levels are reached: with 3 reached and 2 chosen it takes levels 4 and 5.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Levels of a season's pass, bought at once: how many, what they bring, what they cost.</summary>
/// <param name="reached">The level that the player has.</param>
/// <param name="paid">What analytics call the payment, and what it grants.</param>
[View(ScreenIds.pass_buy_level)]
public sealed class SkipAheadModal(
    BaseEventPassConfig[] rows,
    BaseEventPassDataConfig rules,
    int reached,
    string paid,
    string given
) : View
{
    private int number = 1;

    /// <summary>
    /// Limited by the levels left and by the purse. With the last row at level 50, 47 reached and
    /// money for 2, it is 2. With money for none it is still 1, so that the price can be seen and
    /// Buy can explain what is missing. A price of 0 is divided by as 1, and rows must not be
    /// empty.
    /// </summary>
    private int Most =>
        Math.Max(
            1,
            Math.Min(
                rows[^1].Level - reached,
                Player.CurrencyRoamingData.GetMoney(rules.Price.MoneyType) / Math.Max(1, rules.Price.ResourceNumber)
            )
        );

    private ResourceData Price => rules.Price.Times(number);

    public static Task Open(BaseEventPassConfig[] rows, BaseEventPassDataConfig rules, int reached, string paid, string given) =>
        Navigator.Main.OpenAsync(() => new SkipAheadModal(rows, rules, reached, paid, given));

    public override Widget Build() =>
        new Window("popup/title_pass_buy_level")
        {
            new Row(gap: 24, centred: true)
            {
                new Medal("level-pass", "steel", reached, 150),
                new Icon("next", 64),
                new Medal("level-pass", "nature", reached + number, 190),
            },
            new Row(gap: 14)
            {
                new RoundButton("back", size: 76).Named("least").Click(() => Set(1)),
                new Slider(number, Most, value => Set((int)value), $"{number}", least: 1).Grow(),
                new RoundButton("next", size: 76).Named("most").Click(() => Set(Most)),
            },
            new Column(Frame.Well) { Items.Cells(Brings(), 132) },
            new Button("button/buy", ButtonKind.Act, costs: Items.Price(Price.MoneyType, Price.ResourceNumber))
                .Named("pay")
                .Size(520)
                .Sounds(SoundType.Buy)
                .Click(Buy),
        };

    /// <summary>All gifts of the levels on the way, the same ones added up.</summary>
    private List<ResourceDataExtra> Brings() =>
        RewardUtils.CompactGift(
            rows.Skip(reached).Take(number).SelectMany(row => row.RewardFree.Take(1).Concat(row.RewardPair.Take(1)))
        );

    private void Set(int value)
    {
        // Clamp throws when its upper bound is below the lower one; Most is at least 1, so that
        // can't happen.
        number = Math.Clamp(value, 1, Most);
        Refresh();
    }

    private void Buy()
    {
        // A refusal leaves the window open with nothing granted, so the player can choose again.
        if (RewardUtils.Pay(paid, Price) is { } isShort)
        {
            PopupUtils.Explain(isShort);
            return;
        }
        var levels = RewardUtils.AddRewards([rules.ExchangeResource.Times(number)], given);
        Close();
        PopupUtils.ShowPopupReward(levels);
    }
}
