using Emberhold.Config;
using Emberhold.Protocol;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Events.Boards;

/// <summary>The guests of the day, each on a stage of their own.</summary>
/// <param name="closed">Runs when it is closed.</param>
[View(ScreenIds.event_modal)]
public sealed class GuestsModal(Action? closed = null) : View
{
    public override bool IsFullScreen => true;

    public override Widget Build() => new Page("popup/title_event") { Stages() };

    protected override void Closed() => closed?.Invoke();

    private static Widget Stages()
    {
        var guests = EventOnlineService.Instance.GetEventRateUpActiveInGroup();
        if (guests.Count == 0) return new Speech("keeper-tavern", "toast_message/event_has_end");
        if (guests.Count == 1) return Stage(guests[0]);
        var tabs = new Tabs();
        foreach (var guest in guests) tabs.Add("", $"AvatarHeroes/{GuestBanner.UnitsOf(guest.EventType)[0]}", () => Stage(guest));
        return tabs;
    }

    private static Column Stage(EventSchedule guest)
    {
        BaseUserData.Instance.EventUserData.GetRateUpData(guest.EventType).IsClickNoti = true;
        return new Column { new GuestBanner(guest) }.Grow();
    }
}

/// <summary>A guest of the day on the stage: a hero, or two eidolons who belong together. Whoever calls them often gets presents.</summary>
/// <param name="entry">The event; its type is the guest.</param>
public sealed class GuestBanner(EventSchedule entry) : View
{
    private const float Tall = 980;

    private readonly int guest = entry.EventType;

    private bool IsPair => Units.Length > 1;
    private int[] Units { get; } = UnitsOf(entry.EventType);
    private RateUpUserData Record => BaseUserData.Instance.EventUserData.GetRateUpData(guest);

    /// <summary>One hero, or the two of a pair.</summary>
    internal static int[] UnitsOf(int guest) => Utils.IsIdHeroUr(guest) ? [guest] : [Utils.GetIdEidolonByPairId(guest).Id1, Utils.GetIdEidolonByPairId(guest).Id2];

    public override Widget Build()
    {
        string[] names = [.. Units.Select(unit => IsPair ? LocalizeUtils.GetNameEidolon(unit) : LocalizeUtils.GetNameHero(unit))];
        var table = DataManager.ConfigData.GetRateUp(guest);
        return new Column(gap: 20)
        {
            new Stack
            {
                Scenery.Of("stage").At(Place.Fill), new Spotlight().At(Place.Fill), Units.Select(OnStage),
                new Drawing((pen, box) => pen.Whole("event/curtain", box)).At(Place.Fill),
                new Ribbon(LocalizeUtils.GetFormattedText(IsPair ? "common/text_eidolon_x_rateup" : "common/event_x_rateup", [.. names]), Tint.Blue).Size(880).At(Place.Top, 0, -14),
                new Column(centred: true)
                {
                    entry.TimeEventOpenRemain > 0 ? Items.Clock(entry.TimeEventOpenRemain, "common/text_time_remaining").At(Place.Centre) : null,
                    ChanceOf(table) is > 0 and var chance ? new Row(Frame.Plate, gap: 14, centred: true)
                    {
                        new Label(LocalizeUtils.GetFormattedText("common/text_rate_up_x", string.Join(", ", names)), Style.Value), new Label(FormattableString.Invariant($"{chance:0.##}%"), Style.Title, Tint.Gold),
                    }.Named("chance") : null,
                }.Size(840).At(Place.Bottom, 0, -18),
            }.Size(null, Tall),
            // The two answer each other.
            new Row { Units.Select(unit => new Speech($"{unit}", IsPair ? $"eidolon/{unit}_quote" : $"hero/{unit}_quote").Grow()) },
            new Scroll(gap: 14) { (table?.PityConfigs ?? []).Select(milestone => Present(milestone, string.Join(", ", names))) }.Grow(),
            new Row
            {
                new RoundButton("bundle-gift", size: 110).Named("parcels").Notify(guest, NotifyType.EventRateUpFreeBundle).Click(() => Navigator.Main.LoadModalAsync(ScreenIds.rate_up_package_modal, guest).Forget()),
                new Button("button/btn_draw", ButtonKind.Act, IsPair ? "eidolon-ticket" : "lucky-hero-ticket").Named("call").Grow().Click(Call),
            }.Size(760).At(Place.Centre),
        }.Grow();
    }

    /// <summary>Two share the podium, face to face.</summary>
    private Widget OnStage(int unit, int place) => new Figure($"{unit}", scale: IsPair ? place == 0 ? 1.1f : -1.1f : 1.7f).Size(460, 560).At(Place.Bottom, IsPair ? place == 0 ? -170 : 170 : 0, -336);

    private Widget Present(PityConfig milestone, string names)
    {
        bool isReached = Record.PityValue >= milestone.Milestone, isClaimed = Record.ListClaimedPity.Contains(milestone.Milestone);
        return new Row(isReached && !isClaimed ? Frame.Ready : Frame.Card, gap: 18)
        {
            new Column(gap: 12)
            {
                new Label(LocalizeUtils.GetFormattedText("quest/gacha_rate_up_quest", $"<color=gold>{names}</color>", $"<color=gold>{milestone.Milestone}</color>"), Style.Value),
                new Bar(Math.Min(Record.PityValue, milestone.Milestone), milestone.Milestone),
            }.Grow(),
            milestone.PityReward.Select(reward => Items.Cell(reward, 124)),
        }.Named($"present {milestone.Milestone}").Done(isClaimed).Click(isReached && !isClaimed ? Claim : null);
    }

    /// <summary>How often a call brings the guest whole, in percent. Shards don't count.</summary>
    private float ChanceOf(EventRateUpConfig? table) => table switch
    {
        EventRateUpHeroConfig { RateUpConfig: [var rows, ..] } => Share(rows.SummonHeroData, row => row.Rarity == guest && row.Number == ConfigStatic.NUMBER_SHARD_PER_HERO, row => row.Rate),
        EventRateUpEidolonConfig { RateUpConfig: [var rows, ..] } => Share(rows.SummonEidolonData, row => row.Type == ResourceType.Eidolon && Units.Contains(row.Id), row => row.Rate),
        _ => 0,
    };

    private static float Share<T>(T[] rows, Func<T, bool> isGuest, Func<T, float> rate) => 100 * rows.Where(isGuest).Sum(rate) / rows.Sum(rate);

    private void Call()
    {
        if (IsPair ? FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.AltarBuilding, true) && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.GachaEidolon, true) : FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.GachaHero, true))
            DirectionGoTo.GoTo(new(TabHomeIds.Town, IsPair ? TypeBuilding.Altar : TypeBuilding.Tavern)).Forget();
    }

    /// <summary>All presents that are reached.</summary>
    private void Claim()
    {
        PityConfig[] due = [.. (DataManager.ConfigData.GetRateUp(guest)?.PityConfigs ?? []).Where(step => Record.PityValue >= step.Milestone && !Record.ListClaimedPity.Contains(step.Milestone))];
        foreach (var step in due) Record.AddPityClaim(step.Milestone);
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(RewardUtils.CompactGift(due.SelectMany(step => step.PityReward).ToList()), "rate_up_pity"));
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        Refresh();
    }

    /// <summary>Slow rays behind whoever stands there.</summary>
    private sealed class Spotlight : Widget
    {
        protected override SkiaSharp.SKSize Wish(float room) => new(room, 0);

        protected override void Paint(Pen pen)
        {
            Vector2 middle = new(Box.MidX, Box.Bottom - 600);
            var state = pen.State;
            pen.Within(Box);
            pen.Transform(Matrix3x2.CreateRotation((float)(Time.RealNow % 40 / 40 * MathF.Tau), middle));
            pen.Whole("event/shine", SkiaSharp.SKRect.Create(middle.X - 480, middle.Y - 480, 960, 960));
            pen.State = state;
        }
    }
}
