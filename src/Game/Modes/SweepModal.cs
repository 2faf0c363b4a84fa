using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Modes;

/// <summary>How often to run something again without fighting, as far as the purse reaches. What a run brings is the caller's business.</summary>
[View(ScreenIds.sweep_modal)]
public sealed class SweepModal(MoneyType money, int price, Action<int> sweep, int limit = 0) : View
{
    private int runs = 1;

    private int Most =>
        Math.Clamp(price > 0 ? Player.CurrencyRoamingData.GetMoney(money) / price : 1, 1, limit > 0 ? limit : int.MaxValue);

    public static Task Open(MoneyType money, int price, Action<int> sweep, int limit = 0) =>
        Navigator.Main.OpenAsync(() => new SweepModal(money, price, sweep, limit));

    public override Widget Build() =>
        new Window("map/title_sweep")
        {
            new Row
            {
                new Label(Texts.Exact(runs), Style.Title),
                new Slider(
                    runs,
                    Most,
                    value =>
                    {
                        runs = Math.Clamp((int)value, 1, Most);
                        Refresh();
                    },
                    least: 1
                ).Grow(),
            },
            new Button("button/sweep", ButtonKind.Act, "skip", costs: Items.Price(money, (double)price * runs))
                .Size(460)
                .Click(Sweep),
        };

    /// <summary>By then it may lead into a place that is shut.</summary>
    protected override void Pushed() => this.CloseOn(EventDispatcherIDs.RefreshNewDay);

    private void Sweep()
    {
        if (!RewardUtils.CheckEnoughResource(money, price * runs))
            return;
        Close();
        sweep(runs);
    }
}
