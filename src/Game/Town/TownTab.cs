using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Profile;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town.Summoning;

namespace Emberhold.Town;

/// <summary>The town: walk to a building, or take the shortcuts at the edges. What waits for the player has a red dot.</summary>
[HomeTab(TabHomeIds.Town)]
public sealed class TownTab : HomeTab
{
    private const float Map = 230,
        Edge = 12;

    private readonly MainQuestCard quest = new();
    private readonly KeeperButtons keeper = new();
    private readonly SummonButton summon = new();
    private readonly WhatsOnButton whatsOn = new();
    private TownScene? town;
    private TypeBuilding? wish;
    private bool isHere;

    /// <summary>The town stands, and can be walked through.</summary>
    public bool HasTown => town != null;

    /// <summary>The keeper whom the leader stands with, or is on the way to.</summary>
    public TypeBuilding? With => town?.With;

    /// <summary>The leader goes to somebody.</summary>
    public bool IsOnTheWay => town?.IsOnTheWay == true;

    public override bool IsWide => true;

    public override View Card => quest;

    public override bool Waits =>
        UINotify.CanShowNotify([
            NotifyType.CheckIn,
            NotifyType.DailyQuest,
            NotifyType.WeeklyQuest,
            NotifyType.Achievement,
            NotifyType.MainQuest,
        ]);

    public override async Task Initialize()
    {
        MessageManager.Instance.SubscriberGlobal<QuestGoToMessage>(GoTo, Lifetime);
        MessageManager.Instance.SubscriberGlobal<BuildingUpgradeCompleteMessage>(Finished, Lifetime);
        Lifetime.OnEnd(() => town?.Owner.Destroy());
        await OpenTown();
        FollowWish();
        FollowTheDay().Forget();
    }

    private async Task OpenTown()
    {
        var opened = await TownScene.Open(town, isActive: isHere);
        if (Lifetime.IsOver)
        {
            opened.Owner.Destroy();
            return;
        }
        town = opened;
        town.Owner.SetActive(isHere);
    }

    /// <summary>Night falls, and festivals begin and end, while somebody plays.</summary>
    private async Task FollowTheDay()
    {
        bool wasLeaving = true;
        while (true)
        {
            await Wait.RealSeconds(1, Lifetime.Token);
            if (isHere && town!.IsOutdated)
                await OpenTown();
            // The host of a festival that has just ended waits until what is open is closed, and not for the next visit.
            if (isHere && Navigator.Main.TopModal != null)
                continue;
            bool isLeaving = TownOffers.HasGoodbye;
            if (isHere && isLeaving && !wasLeaving)
                Greetings.Instance.Come(() => isHere).Forget();
            wasLeaving = isLeaving;
        }
    }

    public override Widget Build() =>
        new Stack
        {
            new Column(gap: 18, centred: true)
            {
                Shortcut(
                    "quest",
                    "town/name_btn_quest",
                    Tint.Violet,
                    ScreenIds.daily_quest_modal,
                    NotifyType.DailyQuest,
                    NotifyType.WeeklyQuest,
                    NotifyType.Achievement
                ),
                Shortcut("check-in", "town/name_btn_check_in", Tint.Green, ScreenIds.daily_checkin_modal, NotifyType.CheckIn)
                    .Locked(!FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.Checkin))
                    .Refused(() => FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.Checkin, isShowPopup: true)),
                Shortcut("bag", "town/name_btn_bag", Tint.Amber, ScreenIds.inventory_modal, NotifyType.BagPresents),
                !CommunityModal.HasDoors
                    ? null
                    : Shortcut(
                        "speech-bubble",
                        "town/name_btn_community",
                        Tint.Blue,
                        ScreenIds.community_modal,
                        NotifyType.Setting
                    ),
            }.At(Place.TopLeft, Edge, Edge),
            new Column(gap: 18, centred: true)
            {
                summon,
                Shortcut("shop", "town/name_btn_shop", Tint.Red, ScreenIds.shop_modal, Shop.ShopNotices.All),
                whatsOn,
            }.At(Place.TopRight, -Edge, Edge),
            new Joystick(way => town?.Steer(way)).At(Place.BottomLeft, 20, -10),
            keeper,
            new Drawing((pen, box) => TownMapModal.Small(pen, box, town))
                .Size(Map, Map)
                .At(Place.BottomRight)
                .Named("map")
                .Notify(TownMapModal.AllNews)
                .Click(() =>
                {
                    if (town != null)
                        TownMapModal.Open(town).Forget();
                }),
        }.Grow();

    public override void Arrived()
    {
        Show(true);
        town?.Dress();
        Player.ShopUserData.OpenDue();
        whatsOn.Refresh();
        PlayerService.Instance.AutoBackupData(isForce: false).Forget();
        StartLink.Follow();
        Greetings.Instance.Come(() => isHere).Forget();
    }

    public override void Left() => Show(false);

    public override void Uncovered() => town?.Dress();

    public override void Touched(Vector2 at)
    {
        if (town?.Touch(at) is { } building)
            Enter(building).Forget();
    }

    private void Show(bool here)
    {
        isHere = here;
        town?.Owner.SetActive(here);
        FollowWish();
    }

    private void GoTo(QuestGoToMessage place)
    {
        if (place.TabHomeId != TabHomeIds.Town)
            return;
        wish = place.BuildingTarget;
        FollowWish();
    }

    /// <summary>The leader sets out when the town is shown: until then, another place's paths hold.</summary>
    private void FollowWish()
    {
        if (!isHere || town == null || wish is not { } building)
            return;
        wish = null;
        town.GoTo(building).Forget();
    }

    /// <summary>Work that ends while somebody looks is shown; otherwise the house's sign tells of it.</summary>
    private void Finished(BuildingUpgradeCompleteMessage work)
    {
        if (isHere && Navigator.Main.TopModal == null)
            BuildingFinishedModal.ShowGrown(work.Building).Forget();
    }

    /// <summary>The door opens when the leader stands there, unless the player has turned to something else.</summary>
    private async Task Enter(TypeBuilding building)
    {
        if (await town!.GoTo(building) && isHere && Navigator.Main.TopModal == null)
            Doors.Enter(building);
    }

    private static RoundButton Shortcut(
        string icon,
        string name,
        SkiaSharp.SKColor colour,
        string key,
        params NotifyType[] waits
    ) => new RoundButton(icon, name, colour).Named(icon).Notify(waits).Click(() => Navigator.Main.LoadModalAsync(key));
}
