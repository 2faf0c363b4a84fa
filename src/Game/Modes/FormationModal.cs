using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Modes;

/// <summary>A fight that a mode offers.</summary>
/// <param name="Key">What one entry costs; null when it is free.</param>
/// <param name="Sweep">Takes the rewards of so many runs without fighting; null where that can't be done.</param>
/// <param name="SweepLimit">The most runs of one sweep, 0 for no limit.</param>
/// <param name="SweepKey">What each run of a sweep costs, where a fight may be free.</param>
public sealed record FormationDataModel(
    Action Fight,
    ResourceData? Key = null,
    Action<int>? Sweep = null,
    int SweepLimit = 0,
    ResourceData? SweepKey = null
)
{
    public ResourceData? SweepKey { get; init; } = SweepKey ?? Key;

    /// <summary>The power that is advised; 0 where nobody knows.</summary>
    public int Asks { get; init; }

    /// <summary>What can be done with a team, below whatever shows it.</summary>
    public IEnumerable<Button> Ways(FormationType team)
    {
        // While fights are still free, nobody is sent to look for keys.
        if (Sweep != null && SweepKey is { } key && (Key != null || RewardUtils.IsEnough(key)))
            yield return new Button("button/sweep", icon: "skip")
                .Named("sweep")
                .Grow()
                .Click(() => SweepModal.Open(key.MoneyType, key.ResourceNumber, Sweep, SweepLimit));
        yield return new Button(
            "button/btn_fight",
            ButtonKind.Act,
            "attack",
            costs: Key == null ? [] : [Items.Price(Key.MoneyType, Key.ResourceNumber)]
        )
            .Named("fight")
            .Grow(1.6f)
            .Click(() =>
            {
                if (TeamRow.IsReady(team) && (Key == null || RewardUtils.CheckEnoughResource(Key)))
                    Fight();
            });
    }
}

/// <summary>Between a mode and its battle: the team that will go, and what it costs.</summary>
[View(ScreenIds.formation_modal)]
public sealed class FormationModal(FormationDataModel model, FormationType type) : View
{
    public static void Open(FormationDataModel model, FormationType type) =>
        Navigator.Main.OpenAsync(() => new FormationModal(model, type)).Forget();

    public override Widget Build()
    {
        var team = Player.FormationUserData.GetFormationData(type);
        int power = TeamPower.Of(team);
        return new Window("popup/title_team_formation")
        {
            new Diorama(Scenery.Of("stage"), 480)
            {
                new Row(gap: 0, centred: true)
                {
                    team
                        .TeamHeroes.Where(id => id > 0)
                        .Select(id => new Figure(HeroCards.LookOf(id), scale: 0.92f).Size(168, 240)),
                }.At(Place.Bottom, 0, -64),
                new Row(Frame.Plate, gap: 10)
                {
                    new Icon("power", 52),
                    new Label(
                        power,
                        Style.Value,
                        model.Asks == 0 ? null
                            : power < model.Asks ? Tint.Bad
                            : Tint.Good
                    ),
                    model.Asks == 0 ? null : new Label($"/ {Texts.Number(model.Asks)}"),
                }.At(Place.TopLeft, 24, 22),
                TeamRow.Door(type, small: true).At(Place.TopRight, -24, 22),
            },
            new Row(Frame.Well, gap: 14, centred: true) { TeamRow.Companions(type, 104) },
            new Row { model.Ways(type) },
        };
    }

    protected override void ShownAgain() => Refresh();
}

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
                new Label($"{runs}", Style.Title),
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

    private void Sweep()
    {
        if (!RewardUtils.CheckEnoughResource(money, price * runs))
            return;
        Close();
        sweep(runs);
    }
}
