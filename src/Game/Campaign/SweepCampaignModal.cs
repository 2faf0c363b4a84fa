using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Tutorial;

namespace Emberhold.Campaign;

/// <summary>
/// Runs a stage again without fighting: how often, what it costs, then a short wait and the rewards. A run that has
/// begun goes on while the window is closed. Without a stage it shows the one that runs, or what is left to collect.
/// </summary>
[View(ScreenIds.sweep_modal_campaign)]
public sealed class SweepCampaignModal(StageInfoConfigItem? stage = null, DifficultType difficult = DifficultType.Normal) : View
{
    /// <summary>So long the player has to look at nothing else: whoever comes home may be led on to another window.</summary>
    private const float Moment = 0.6f;

    private int runs = 1;

    /// <summary>What was given already: the window shows it until it is gone.</summary>
    private List<ResourceDataExtra>? collected;

    private static CampaignUserData Record => Player.CampaignUserData;
    private static int Bread => Player.CurrencyRoamingData.Bread;

    private int Cost => (stage?.StaminaSpend ?? 0) * runs;

    private int Most => stage is { StaminaSpend: > 0 } ? Math.Max(1, Bread / stage.StaminaSpend) : 1;

    public static Task Open(StageInfoConfigItem? stage = null, DifficultType difficult = DifficultType.Normal) =>
        Navigator.Main.OpenAsync(() => new SweepCampaignModal(stage, difficult));

    /// <summary>
    /// A sweep goes on wherever the player is. What it has brought is handed over as soon as
    /// the place itself is looked at: the home screen, the map, or a stage on it.
    /// </summary>
    /// <param name="showsRunning">One that still runs is shown at first.</param>
    public static async Task Follow(View place, bool showsRunning = false)
    {
        while (true)
        {
            do
            {
                await Wait.Until(IsDue, place.Lifetime.Token);
                await Wait.RealSeconds(Moment, place.Lifetime.Token);
            } while (!IsDue());
            showsRunning = false;
            await Open();
        }

        bool IsDue() =>
            Record.NumbSweep > 0
            && (Record.GetSweepTimeRemain() < 1 || showsRunning && Navigator.Main.TopModal == place)
            && Navigator.Main.TopModal is null or MapInfoModal or StageInfoModal
            && !Navigator.Main.IsLoading
            && !DirectionGoTo.IsTravelling
            && TutorialManager.Instance.CurrentLesson == null;
    }

    public override Widget Build() =>
        collected != null ? Finished(collected)
        : Record.NumbSweep == 0 ? Choice()
        : Record.GetSweepTimeRemain() > 0 ? Running()
        : Finished(CampaignSweep.Running);

    private Window Choice() =>
        new("map/title_sweep")
        {
            new Row
            {
                new Label(Texts.Exact(runs), Style.Title),
                new Slider(runs, Most, value => Choose((int)value), least: 1).Grow(),
            },
            Items.Cells(CampaignSweep.Rewards(stage!.MapId, stage.StageId, difficult, runs)),
            new Row(Frame.Well, gap: 14, centred: true)
            {
                new Icon("cooldown", 44),
                new Label(Texts.Time(runs * CampaignUserData.SecondsPerSweep), Style.Value),
                new Space().Size(24),
                new Icon("bread", 44),
                new Label(LocalizeUtils.GetFormattedText("map/bread_after", Texts.Number(Math.Max(0, Bread - Cost)))),
            },
            new Button("button/sweep", ButtonKind.Act, "skip", costs: Items.Price(MoneyType.Bread, Cost)).Size(460).Click(Start),
        };

    private Window Running() =>
        new("map/title_sweeping")
        {
            new Figure("9801", "run").Size(240, 200),
            new Countdown(Record.GetSweepTimeRemain(), "common/time", Refresh),
        };

    private Window Finished(List<ResourceDataExtra> rewards) =>
        new("popup/title_sweep_reward", closes: false)
        {
            Items.Cells(rewards, 150),
            new Button("button/collect", ButtonKind.Act).Size(460).Click(Claim),
        };

    private void Choose(int value)
    {
        runs = Math.Clamp(value, 1, Most);
        Refresh();
    }

    private void Start()
    {
        if (stage == null)
            return;
        PopupUtils.Explain(CampaignSweep.Start(stage, difficult, runs));
        Refresh();
    }

    private void Claim()
    {
        if (collected != null)
            return;
        collected = CampaignSweep.Claim();
        Close();
    }
}
