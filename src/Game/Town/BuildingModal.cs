/*
 * Draws the full-screen view of a town building, with the keeper's greeting, a row of tabs and an
 * upgrade page shared by all buildings. A subclass supplies its own tabs through Pages; the base
 * adds the upgrade tab, picks the one to show and gates the rest by feature. Clicks go to
 * BuildingManager, and the view redraws on its messages, on money changes or by its own Refresh.
 * Widgets are built anew from the player's data each time, so whatever must outlast a redraw is
 * kept in fields.
 */
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Screens.Gear;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Town;

/// <summary>What a building does besides growing.</summary>
/// <param name="Feature">Opens with this; none is always open.</param>
/// <param name="IsTall">Needs the room where the building stands.</param>
/// <param name="Money">What it takes, where that isn't the usual.</param>
/// <param name="Notice">What waits there.</param>
public sealed record BuildingPage(string Name, string Icon, Func<Widget> Build, FeatureType Feature = FeatureType.None, bool IsTall = false, MoneyType[]? Money = null, NotifyType Notice = NotifyType.None)
{
    /// <summary>Runs when the player turns to it.</summary>
    public Action? Opened { get; init; }
}

/// <summary>A building: its keeper greets, the next level says what it brings, what it asks and how long it takes. What else it offers stands in tabs before that.</summary>
public abstract class BuildingModal(TypeBuilding building) : View
{
    /// <summary>
    /// Shown in the top bar for pages that name no Money of their own, the upgrade page among them.
    /// </summary>
    private static readonly MoneyType[] Usual = [MoneyType.Gold, MoneyType.Wood, MoneyType.Gem];

    /// <summary>
    /// Picked once per view, so the keeper doesn't change the line at each redraw.
    /// </summary>
    private readonly string greeting = LocalizeUtils.GetRandomNpcChat(building);
    /// <summary>
    /// An index into the list that Build puts together, not a page's identity; -1 until the first
    /// Build. When the list grows, the same number can mean another page.
    /// </summary>
    private int chosen = -1;

    protected static BaseUserData Player => BaseUserData.Instance;
    /// <summary>
    /// Expects the player to have a record for this building; Build reads its level straight away,
    /// without a null check.
    /// </summary>
    protected BuildingUpgradeData Record => Player.GetBuildingUpgradeDataByType(building)!;

    public override bool IsFullScreen => true;

    /// <summary>
    /// Read again at each Build, in tab order, and only from level 1 on. Anything a page has to
    /// remember can't be created in here.
    /// </summary>
    protected virtual IEnumerable<BuildingPage> Pages => [];

    /// <summary>To grow is the first thing that it is there for.</summary>
    protected virtual bool GrowsFirst => false;

    public override Widget Build()
    {
        var (part, keeper) = TownScene.LookOf(building);
        // An unbuilt building has no pages of its own, which leaves the upgrade page as its only
        // tab.
        List<BuildingPage> pages = [.. Record.BuildingLevel > 0 ? Pages : []];
        pages.Insert(GrowsFirst ? 0 : pages.Count, new("button/tab_upgrade", "builders-hammer", Upgrade));
        // A building just built goes on showing its own page; one that is entered shows what it is there for.
        if (chosen < 0 || chosen >= pages.Count) chosen = pages.FindIndex(page => FeatureUnlockUtils.CheckFeatureUnlock(page.Feature));
        // The index counts in the very list this row of tabs is built from, so tabs have to be
        // added in the same order and none left out; locked pages get a tab too.
        Tabs tabs = new(chosen, index => Turn(pages[index], index));
        foreach (var page in pages) tabs.Add(page.Name, page.Icon, page.Build, UINotify.CanShowNotify(page.Notice) ? true : null, FeatureUnlockUtils.CheckFeatureUnlock(page.Feature) ? null : "");
        // A tall page takes the room of the building's picture, which is then left out.
        return new Page(LocalizeUtils.GetNameBuilding(building), Scenery.Land(1), new TopBar(pages[chosen].Money ?? Usual))
        {
            pages[chosen].IsTall ? null : new Drawing((pen, box) => pen.Whole("building/" + part, box)).Size(560, 480).At(Place.Centre),
            new Speech("keeper-" + keeper, greeting, LocalizeUtils.GetText($"npc/name_{(int)building}")),
            new Column(Frame.Window) { tabs.Grow() }.Grow(),
        };
    }

    /// <summary>
    /// A locked page leaves chosen as it was, so the redraw goes back to the page shown before.
    /// </summary>
    private void Turn(BuildingPage page, int index)
    {
        if (FeatureUnlockUtils.CheckFeatureUnlock(page.Feature, true))
        {
            chosen = index;
            // Comes before the redraw, so the page is built from whatever this has changed.
            page.Opened?.Invoke();
        }
        Refresh();
    }

    protected override void Pushed()
    {
        BuildingManager.Instance.LookedInto(building);
        // The messages name their building in different properties, so each subscription brings
        // its own way to read it. News of other buildings is ignored, and the subscriptions are
        // tied to the view's Lifetime.
        void Changed<T>(Func<T, TypeBuilding> which) => MessageManager.Instance.SubscriberGlobal<T>(message =>
        {
            if (which(message) == building) Refresh();
        }, Lifetime);
        Changed<BuildingUpgradeCompleteMessage>(message => message.Building);
        Changed<CancelBuildingUpgradeMessage>(message => message.TypeBuilding);
        Changed<BuildingUpgradeShortenMessage>(message => message.TypeBuilding);
        // Not filtered by building: money gained or spent anywhere bears on the amounts and prices
        // shown here.
        MessageManager.Instance.SubscriberGlobal<ChangeMoneyMessage>(_ => Refresh(), Lifetime);
    }

    /// <summary>
    /// Has three outcomes: no next level gives a plain notice, running work gives its progress, and
    /// otherwise there is a button with the price. What the level unlocks and asks for is listed in
    /// both of the latter.
    /// </summary>
    private Widget Upgrade()
    {
        int level = Record.BuildingLevel;
        if (BuildingManager.Next(building) is not { } next) return new Column(gap: 20, centred: true) { new Label($"{LocalizeUtils.GetText("gameplay/level")} {level}", Style.Title), new Label("common/max_level", Style.Value) };
        return new Column(gap: 20)
        {
            new Row(gap: 20, centred: true)
            {
                level == 0 ? new Label("building/not_built", Style.Title) : new Label($"{LocalizeUtils.GetText("gameplay/level")} {level}", Style.Title), new Icon("next", 60), new Label($"{next.LevelBuilding}", Style.Title, Tint.Good),
            },
            next.FeatureUnlocks.Length == 0 ? new Space() : new Scroll { new Column(Frame.Well, gap: 12) { next.FeatureUnlocks.Select(Brings) } },
            new Row(gap: 14, centred: true)
            {
                next.ConditionUpgrades.SelectMany(condition => new Widget[] { new Icon(BuildingManager.IsMet(condition) ? "done" : "locked", 44), new Label(BuildingManager.Say(condition), colour: BuildingManager.IsMet(condition) ? null : Tint.Bad) }),
                new Icon("cooldown", 44), new Label(Texts.Time(TimeSpan.FromSeconds(next.UpgradeTime))),
            },
            Record.EndUpgradeTime > 0 ? Running(next) : new Button(level == 0 ? "button/btn_build" : "button/btnupgrade", ButtonKind.Act,
                costs: [.. next.MaterialUpgrades.Select(material => Items.Price((MoneyType)material.ResourceId, material.ResourceNumber))]).Named("upgrade").Sounds("").Size(760).At(Place.Centre).Click(() =>
                {
                    // Pushed listens for work that is completed, cancelled or shortened, but not
                    // for its start, so the redraw is asked for here. A start that is refused
                    // changes nothing on screen.
                    if (BuildingManager.Instance.Start(building)) Refresh();
                }),
        }.Grow();
    }

    /// <summary>
    /// The bar shows time spent, not time left: with 600 seconds in all and 150 remaining it stands
    /// at 450 of 600. The shorten button needs a ShortenTime above zero; missing rows compare as
    /// false and hide it as well. Neither button redraws by itself, as that is left to the messages
    /// subscribed in Pushed.
    /// </summary>
    private Row Running(BuildingLevelConfig next) => new(gap: 20)
    {
        new Bar(next.UpgradeTime - Record.GetTimeRemainUpgrade(), next.UpgradeTime, height: 40).Grow(),
        new Countdown(TimeSpan.FromSeconds(Record.GetTimeRemainUpgrade())),
        BuildingManager.RowsOf(building)?.ShortenTime > 0 ? new Button("shop/watch", icon: "film-clip", small: true).Named("shorten").Click(() => BuildingManager.Instance.Shorten(building).Forget()) : null,
        new Button("button/cancel", ButtonKind.Leave, small: true).Click(() => PopupUtils.ShowPopupYesNo(LocalizeUtils.GetText("building/cancel_upgrade_detail"), () => BuildingManager.Instance.Cancel(building), isLoss: true)),
    };

    /// <summary>
    /// ValueNew changes its meaning with the type: for UnlockBuilding it is the number of a
    /// building, for UnlockCapacity the new amount. A capacity going from 100 to 150 reads "100
    /// &gt; 150", unless TitleParam has text, which then replaces the old amount.
    /// </summary>
    private static Row Brings(FeatureUnlock feature)
    {
        string name = feature.FeatureUnlockType == FeatureUnlockType.UnlockBuilding
            ? $"{LocalizeUtils.GetText("building/unlock_building_title")}: {LocalizeUtils.GetNameBuilding((TypeBuilding)(int)feature.ValueNew)}" : LocalizeUtils.GetNameFeature(feature.FeatureType);
        return new()
        {
            new Icon(feature.FeatureUnlockType == FeatureUnlockType.UnlockBuilding ? "town" : "builders-hammer", 48), new Label(name).Grow(),
            feature.FeatureUnlockType == FeatureUnlockType.UnlockCapacity ? new Label($"{(feature.TitleParam != "" ? feature.TitleParam : Texts.Number(feature.ValueOld))} > {Texts.Number(feature.ValueNew)}", Style.Value, Tint.Good) : null,
        };
    }
}

/// <summary>A building that works while nobody looks, and what it has made.</summary>
public abstract class MakerModal(TypeBuilding building, string tab, string icon) : BuildingModal(building)
{
    /// <summary>
    /// The base class keeps its parameter to itself, so Store needs a copy of its own.
    /// </summary>
    private readonly TypeBuilding building = building;

    protected override IEnumerable<BuildingPage> Pages => [new(tab, icon, Store)];

    /// <summary>
    /// Build leaves this page out at level 0, so the speed is only asked for a level of 1 or more.
    /// </summary>
    private Widget Store()
    {
        // Whatever isn't the goldmine is read as the bakery; a third maker needs its own branch
        // here.
        BaseProductBuildingUserData store = building == TypeBuilding.Goldmine ? Player.BuildingUserData.GoldmineUserData : Player.BuildingUserData.BakeryUserData;
        var (money, amount) = BuildingManager.Made(store);
        var rules = store.GetLocalData()!;
        int speed = rules.GetProductSpeed(store.BuildingData.BuildingLevel);
        // Time beyond the capacity is cut off: with room for 3600 seconds, 5000 passed still show
        // as 3600, a full bar.
        return new Column(gap: 24, centred: true)
        {
            new Cell(PathUtils.GetIconConsumable(money), amount, 200),
            new Bar(Math.Min(store.ProduceTime, rules.ProductTimeCapacity), rules.ProductTimeCapacity, text: Texts.Time(TimeSpan.FromSeconds(Math.Min(store.ProduceTime, rules.ProductTimeCapacity)))),
            new Label($"+{Texts.Number(speed)} / {Texts.Time(TimeSpan.FromSeconds(rules.ProductTimeUnit))}", Style.Value),
            new Space(),
            new Button("button/collect", ButtonKind.Act).Named("collect").Size(560).Click(() =>
            {
                // Collecting comes first, so the redraw shows what is left in the store.
                BuildingManager.Instance.Collect(building);
                Refresh();
            }),
        }.Grow();
    }
}

[View(ScreenIds.bakery_modal)]
public sealed class BakeryModal() : MakerModal(TypeBuilding.Bakery, "building/tab_oven", "bread");

[View(ScreenIds.goldmine_modal)]
public sealed class GoldmineModal() : MakerModal(TypeBuilding.Goldmine, "building/tab_mine", "pickaxe");

[View(ScreenIds.town_hall_info_main_modal)]
public sealed class TownHallModal() : BuildingModal(TypeBuilding.TownHall)
{
    protected override bool GrowsFirst => true;

    /// <summary>
    /// Claim runs when the player turns to the medals, not when the hall opens, since the upgrade
    /// page stands at index 0 and is shown first.
    /// </summary>
    protected override IEnumerable<BuildingPage> Pages =>
        [new("button/tab_medals", "medal", () => HallPage.Of(() => Refresh()), IsTall: true, Money: [MoneyType.HallMedal], Notice: NotifyType.HallMedal) { Opened = HallPage.Claim }];
}

[View(ScreenIds.blacksmith_modal)]
public sealed class BlacksmithModal() : BuildingModal(TypeBuilding.Blacksmith)
{
    /// <summary>
    /// While the feature is locked, the smithy opens on its upgrade page, the first one that is
    /// open.
    /// </summary>
    protected override IEnumerable<BuildingPage> Pages => [new("button/tab_gear", "sword", Gear, FeatureType.EquipmentEnhance, IsTall: true, Money: [MoneyType.Gold, MoneyType.GearStone])];

    /// <summary>
    /// Reads the gear list afresh whatever the results say, as the detail view may have changed an
    /// item.
    /// </summary>
    protected override void ShownAgain(object[] results) => Refresh();

    /// <summary>What heroes wear comes first: that is what a better hammer is for.</summary>
    private static Widget Gear()
    {
        var gear = GearLooks.All();
        return gear.Count == 0 ? new Speech("keeper-goddess", "common/empty") : ListView.Cells(gear, 5, item => GearLooks.WithOwner(item, 160).Click(() => Navigator.Main.LoadModalAsync(ScreenIds.gear_detail_modal, 0, item)), 18);
    }
}

/// <summary>
/// Adds no pages, so the upgrade page is all there is.
/// </summary>
[View(ScreenIds.black_market_modal)]
public sealed class BlackMarketModal() : BuildingModal(TypeBuilding.BlackMarket);

[View(ScreenIds.academy_modal)]
public sealed class AcademyModal() : BuildingModal(TypeBuilding.Academy)
{
    /// <summary>
    /// One object serves all redraws; made inside Pages, it would be replaced at each Build.
    /// </summary>
    private readonly AcademyPage lessons = new();

    protected override IEnumerable<BuildingPage> Pages =>
        [new("button/tab_academy_mastery", "open-book", () => lessons.Of(() => Refresh()), FeatureType.AcademyMastery, IsTall: true, Money: [MoneyType.Gold, MoneyType.Wood], Notice: NotifyType.AcademyMastery)];
}

[View(ScreenIds.pet_tree_modal)]
public sealed class PetTreeModal() : BuildingModal(TypeBuilding.PetTree)
{
    protected override IEnumerable<BuildingPage> Pages => [new("button/tab_summon", "pet-ticket", () => SummonPage.Of(SummonType.Pet, () => Refresh()), FeatureType.GachaPet)];
}

[View(ScreenIds.altar_modal)]
public sealed class AltarModal() : BuildingModal(TypeBuilding.Altar)
{
    private readonly AltarTraining training = new();

    /// <summary>
    /// The first unlocked page is shown on entering: with summoning locked and mastery open that is
    /// index 1, with both locked it is the upgrade page at index 2.
    /// </summary>
    protected override IEnumerable<BuildingPage> Pages =>
    [
        new("button/tab_summon", "eidolon-ticket", () => SummonPage.Of(SummonType.Eidolon, () => Refresh()), FeatureType.GachaEidolon),
        new("button/tab_altar_mastery", "open-book", () => training.Of(() => Refresh()), FeatureType.AltarMastery, IsTall: true, Money: [MoneyType.DivineEssence], Notice: NotifyType.AltarMastery),
    ];
}

[View(ScreenIds.airship_modal)]
public sealed class AirshipModal() : BuildingModal(TypeBuilding.Airship);

[View(ScreenIds.berry_farm_modal)]
public sealed class BerryFarmModal() : BuildingModal(TypeBuilding.BerryFarm);

[View(ScreenIds.tavern_modal)]
public sealed class TavernModal() : BuildingModal(TypeBuilding.Tavern)
{
    /// <summary>
    /// No feature gates these three, so a built tavern opens on heroes, with the upgrade page last
    /// at index 3.
    /// </summary>
    protected override IEnumerable<BuildingPage> Pages =>
    [
        new("button/summon_hero", "hero-ticket", () => SummonPage.Of(SummonType.Hero, () => Refresh())), new("button/summon_equipment", "gear-ticket", () => SummonPage.Of(SummonType.Equipment, () => Refresh())),
        new("button/summon_soulbound", "soulbound-ticket", () => SummonPage.Of(SummonType.Soulbound, () => Refresh())),
    ];
}
