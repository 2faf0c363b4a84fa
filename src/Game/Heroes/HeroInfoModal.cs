/*
 * Shows one hero in a window: its figure, its skills and tabs for stats, gear and, where there is
 * a choice, outfits. It fills in the pieces that UnitInfoModal asks for, using that class's Unit.
 * The chosen tab steers more than the page: while outfits are shown, the figure, voice and scenery
 * follow the one picked in SkinsPage instead of the one worn. TurnTo changes the tab and has the
 * window drawn again.
 */
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.Units;

namespace Emberhold.Heroes;

/// <param name="skin">Opens on the outfits, at this one.</param>
[View(ScreenIds.hero_info_main_modal)]
public sealed class HeroInfoModal(int heroId, int[]? among = null, int? skin = null) : UnitInfoModal(heroId, among)
{
    /// <summary>
    /// Has to match the order in which Page adds the tabs: stats 0, gear 1, outfits 2.
    /// </summary>
    private const int SkinsTab = 2;

    private SkinsPage? skins;
    private int tab = skin == null ? 0 : SkinsTab;

    /// <summary>
    /// Made at first use and kept between redraws, so the picked outfit isn't lost. The current
    /// Unit is handed over at each use, whereas the outfit to open on counts only when the page is
    /// made.
    /// </summary>
    private SkinsPage Skins => (skins ??= new(Renew, skin)).Of((HeroGrowth)Unit);

    /// <summary>
    /// The list includes the look that the hero came with, so a length of 1 means there is nothing
    /// to choose.
    /// </summary>
    private bool HasSkins => Tables.GetData<SkinDataConfig>().GetHeroArrSkinWithDefault(Unit.Id).Length > 1;
    private bool ShowsSkins => tab == SkinsTab && HasSkins;

    public static Task Open(int heroId, int[]? among = null, int? skin = null) =>
        Navigator.Main.OpenAsync(() => new HeroInfoModal(heroId, among, skin));

    protected override bool HasTabs => true;

    protected override float Tall => 1000;

    protected override string Look => ShowsSkins ? Skins.Look : base.Look;

    /// <summary>What it is seen in.</summary>
    private int Outfit => ShowsSkins ? Skins.SkinId : Utils.GetSkinFullId(Unit.Id, ((HeroGrowth)Unit).Skin);

    protected override void Speak() => SoundManager.PlayVoiceIn(Outfit);

    /// <summary>
    /// An outfit without a scene of its own, or without a row in the table, gets the usual
    /// background.
    /// </summary>
    protected override Widget Behind =>
        Tables.GetData<SkinDataConfig>().GetSkin(Outfit)?.Background is { Length: > 0 } scene
            ? Scenery.Living(scene, hasPeople: false)
            : base.Behind;

    /// <summary>Whoever wears an outfit goes by its name.</summary>
    protected override string Title =>
        Unit is HeroGrowth { Skin: > 0 } hero ? LocalizeUtils.GetNameSkin(Utils.GetSkinFullId(hero.Id, hero.Skin)) : base.Title;

    protected override (Func<int, Task>, NotifyType, NotifyType) Ways =>
        (PromotionHeroModal.Open, NotifyType.HeroPromote, NotifyType.HeroLevelUp);

    /// <summary>The tab tells whether better gear waits, and what is worn changes on its own page.</summary>
    protected override void Pushed()
    {
        base.Pushed();
        // Growth.Tell posts this event after a level, a star or a transcendence, so the window
        // follows changes made in other modals.
        this.RefreshOn(EventDispatcherIDs.RefreshNotify);
    }

    /// <summary>Small ones stay small beside the others, but no hat leaves the window.</summary>
    protected override Widget Art()
    {
        var figure = new Figure(Look, scale: 2.3f) { IsWhole = true }.Size(Ui.IsBroad ? 720 : 940, 700);
        return ShowsSkins ? Skins.Dress(figure) : figure;
    }

    protected override Widget Skills =>
        new Column(gap: 16, centred: true)
        {
            new Row(gap: 20)
            {
                Unit.Skills.Select(
                    (_, i) =>
                        new Column(gap: 4, centred: true)
                        {
                            SkillMedal(i, Ui.IsBroad ? 170 : 130),
                            // A long name has two lines, and the others stay beside it.
                            new Label(Unit.SkillName(i)),
                        }
                            .Grow()
                            .At(Place.Top)
                ),
            },
            Unit is HeroGrowth { CanTranscend: true } hero ? Transcend(hero).Size(520) : null,
        }.Grow();

    protected override Widget Page()
    {
        // The field may still say outfits while this hero has none. Their tab isn't added then, so
        // the first one is opened instead of an index that doesn't exist.
        Tabs tabs = new(tab == SkinsTab && !HasSkins ? 0 : tab, TurnTo);
        tabs.Add("button/tab_stats", "growing-hero", Stats);
        tabs.Add(
            "button/tab_gear",
            "tunic",
            () => new Column { new EquipmentSheet(Unit.Id) }.Grow(),
            UINotify.CanShowNotify([NotifyType.HeroEquipment, NotifyType.HeroRune], Unit.Id)
        );
        if (HasSkins)
            tabs.Add("button/tab_skins", "coat-hanger", () => Skins.Build());
        return tabs;
    }

    /// <summary>
    /// Forgets the page of outfits and the one asked for at opening, so coming back to that tab
    /// starts afresh.
    /// </summary>
    private void TurnTo(int index)
    {
        (tab, skins, skin) = (index, null, null);
        Renew();
    }

    /// <summary>
    /// Locked until the hero is owned and has reached the required level; a tap before that shows a
    /// hint instead of opening the modal.
    /// </summary>
    private static Button Transcend(HeroGrowth hero) =>
        new Button(
            $"{LocalizeUtils.GetText("button/transcend")} {hero.Transcendence}/{ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX}",
            icon: "spark",
            small: true
        )
            .Locked(!hero.IsOwned || hero.Level < ConfigStatic.LEVEL_HERO_UNLOCK_TRANSCENDENCE)
            .Refused(() => PopupUtils.ShowToastMessage("upgrade/hint_transcend"))
            .Click(() => TranscendenceHeroModal.Open(hero.Id));
}
