/*
 * Shows the idle fight behind the campaign tab, with the idle chest and the fight button on top.
 * Initialize begins loading the fight for the current idle map. Arrived and Left show and hide it,
 * and Arrived loads again once that map has changed. A load can end while the tab is away, so
 * OpenLand only keeps its result then, and the next Arrived shows it. Build takes the chest's
 * state from IdleRewards and is asked for again when that state changes.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Tutorial;

namespace Emberhold.Campaign;

/// <summary>The team fights on its own and fills the chest. Claim it, or go and fight yourself.</summary>
[HomeTab(TabHomeIds.Campaign)]
public sealed class CampaignTab : HomeTab
{
    private readonly MainQuestCard quest = new();
    /// <summary>
    /// Null while a land is loading; Scene gives the picture for just that time.
    /// </summary>
    private IdleCampaignControl? fight;
    /// <summary>
    /// Bounds one loaded land. Each OpenLand ends it and puts a new one in its place.
    /// </summary>
    private Lifetime land = new();
    /// <summary>
    /// The map whose load was begun last, finished or not, so that arriving during a load doesn't
    /// start a second one.
    /// </summary>
    private int opened;
    private bool isHere;
    /// <summary>
    /// Set anew by Build; Collect lets the drops fly to it.
    /// </summary>
    private Widget? chest;

    /// <summary>Where the way goes on, whatever map the player has looked at.</summary>
    private static int Map => CampaignProgress.Furthest(Player.CampaignUserData.Difficult);

    /// <summary>A picture of the land, until the team has come.</summary>
    public override Widget? Scene => fight != null ? null : Scenery.Land(CampaignProgress.LandOf(Map));

    public override bool IsWide => Ui.IsBroad;

    public override View Card => quest;

    /// <summary>
    /// Being claimable isn't enough: the chest must have filled for the whole of MaxTimeClaim.
    /// </summary>
    public override bool Waits => IdleRewards.CanClaim && IdleRewards.Seconds >= IdleRewards.Rules.MaxTimeClaim;

    public override Widget Build()
    {
        var difficult = Player.CampaignUserData.Difficult;
        var next = CampaignProgress.Next(difficult);
        // Kept as it was at this build, for the button's check in each frame to compare with.
        var shown = Shown;
        return new Column
        {
            new Row(Frame.Plate with { Room = 24 }, gap: 24)
            {
                new Label($"{Map} {LocalizeUtils.GetNameMap(Map)}", Style.Value),
                new Button("map/world_map", icon: "globe", small: true).Click(() => WorldMapModal.Open()),
            }.At(Place.Centre),
            new Space(),
            new Row(Frame.Card, gap: 22)
            {
                new Icon("coin-chest", 130).As(out chest).Notify(NotifyType.CampaignClaimIdle),
                new Column(gap: 8)
                {
                    "popup/title_idle_reward",
                    new Row
                    {
                        IdleRewards
                            .Now(steady: true)
                            .Take(3)
                            .Select(reward => new Cost(PathUtils.GetIcon(reward), reward.ResourceNumber)),
                    },
                    Items.Filling(() => IdleRewards.Seconds, IdleRewards.Rules.MaxTimeClaim),
                }.Grow(),
                new Button(ClaimWord, small: true)
                    .Disabled(!IdleRewards.CanClaim)
                    .Refused(Claim)
                    .Click(Claim)
                    .Named("claim")
                    .EachFrame(() =>
                    {
                        // Compares word and minutes by value, so the tab is rebuilt when one
                        // changes, not in each frame. Before the chest can be claimed the word
                        // holds the minutes left, rounded up: 170 seconds short reads as 3.
                        if (Shown != shown)
                            Refresh();
                    }),
            }
                .Size(Ui.Wide - 2 * Frame.Edge.Room)
                .At(Place.Centre),
            new Button(
                $"{LocalizeUtils.GetText("button/btn_fight")}{(next == null ? "" : $" {CampaignProgress.Say(next, difficult)}")}",
                ButtonKind.Act,
                "attack"
            )
                .Named("fight")
                .Size(560)
                .At(Place.Centre)
                // Some lessons are about the way through the map.
                .Click(() =>
                    CampaignWays
                        .Show(next, difficult, opens: TutorialManager.Instance.CurrentLesson is not { IsFirm: true })
                        .Forget()
                ),
        }.Grow();
    }

    /// <summary>What changes by itself: the chest fills with each minute.</summary>
    private static (string, long) Shown => (ClaimWord, IdleRewards.Minutes);

    /// <summary>The chest takes a few minutes to be worth it.</summary>
    private static string ClaimWord =>
        IdleRewards.CanClaim
            ? "button/btn_claim"
            : LocalizeUtils.GetFormattedText(
                "common/in_minutes",
                Math.Ceiling((IdleRewards.Rules.MinTimeClaim - IdleRewards.Seconds) / 60f)
            );

    public override Task Initialize()
    {
        // Reads the field only when the tab ends, so it ends the land of that moment and not the
        // first one.
        Lifetime.OnEnd(() => land.End());
        MessageManager.Instance.SubscriberGlobal<CollectResourceIdleFxMessage>(Collect, Lifetime);
        this.RefreshOn(EventDispatcherIDs.CollectIdle);
        return OpenLand();
    }

    /// <summary>Where the team fights for the chest.</summary>
    private async Task OpenLand()
    {
        // Ending the old land first tells a load still under way that its result is no longer
        // wanted.
        land.End();
        (land, fight, opened) = (new(), null, IdleCampaignControl.MapId);
        // The field may hold a newer land after the wait, so the check below needs this load's
        // own.
        var here = land;
        var idle = await IdleCampaignControl.Open(here);
        // Without this, a slow earlier load could replace the fight of a newer one.
        if (here.IsOver)
            return;
        fight = idle;
        if (isHere)
            Show();
    }

    private void Show()
    {
        fight?.Show();
        // Scene turns from the picture to null once there is a fight, which needs a redraw.
        Navigator.Main.Screen?.Refresh();
        WorldMapModal.Prepare().Forget();
    }

    public override void Left()
    {
        isHere = false;
        // Only hidden: the land lives on, and coming back to the same map needs no new load.
        fight?.Hide();
    }

    public override void Arrived()
    {
        // Must be set before OpenLand, which shows its fight at the end only if the tab is here.
        isHere = true;
        if (opened != IdleCampaignControl.MapId)
            OpenLand().Forget();
        else
            Show();
    }

    /// <summary>The player may have chosen the other road on the map.</summary>
    public override void Uncovered() => Arrived();

    /// <summary>Some of what foes drop is seen to go into the chest.</summary>
    private void Collect(CollectResourceIdleFxMessage message)
    {
        if (isHere && !Navigator.Main.IsOpeningAModal && !ScreenNavigator.Instance.IsInTutorial() && chest.Exists())
            Motion
                .Fly(
                    PathUtils.GetIcon(message.Reward),
                    message.NumberItem,
                    Camera.Instance.ToScreen(message.From),
                    chest,
                    sound: ""
                )
                .Forget();
    }

    private static void Claim()
    {
        if (!IdleRewards.CanClaim)
            PopupUtils.ShowToastMessage("toast_message/no_reward_claim_notice");
        // The first chest took no time to fill.
        else if (FirstGifts.Chest.Length > 0 || Connection.KnowsTheHour())
            Navigator.Main.LoadModalAsync(ScreenIds.idle_reward_modal).Forget();
    }
}
