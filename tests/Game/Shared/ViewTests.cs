/*
 * Opens windows on several sizes of screen and lets Check.Faults judge their layout, then taps
 * through some of them to see what becomes of the player's goods and team. Two sources feed the
 * layout tests: Windows finds by reflection what opens without arguments, and About holds a call
 * for windows that need a subject or some preparation. Player and Navigator.Main are shared by all
 * steps of a test, so grants come before the window that is to show them. Faults are gathered over
 * all shapes and asserted once, so that one failure tells of every size.
 */
using System.Reflection;
using Emberhold.Bag;
using Emberhold.Campaign;
using Emberhold.Codex;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Events.Boards;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Modes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.WorldBoss;
using Emberhold.Pets;
using Emberhold.Profile;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Town.Airship;
using Emberhold.Town.Farm;
using Emberhold.Town.Stalls;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>
/// Every window that can be opened without more ado, for a player who
/// owns everything and one who owns nothing, on each shape of screen.
/// </summary>
public sealed class ViewTests : GameTests
{
    /// <summary>
    /// Three upright shapes and two wide ones, from 3:7 (1080x2520) by way of 9:16 and 3:4 to 3:2
    /// and 16:9 (2560x1440).
    /// </summary>
    private static readonly (float Width, float Height)[] Shapes =
    [
        (1080, 1920),
        (1440, 1920),
        (1080, 2520),
        (2160, 1440),
        (2560, 1440),
    ];

    public ViewTests()
    {
        // Opens the texts that lie beside the test's own binaries, so that labels are measured
        // with real wording.
        LocalizeUtils.Open(Path.Combine(AppContext.BaseDirectory, "Content", "texts"));
        QuestManager.Instance.Initialized();
    }

    /// <summary>
    /// Types without the attribute give no keys. A window counts if its first public constructor
    /// can do without arguments, which also holds for an empty parameter list. A new window of that
    /// kind is tested without being entered anywhere; one with a required parameter is left out and
    /// needs an entry in About.
    /// </summary>
    public static TheoryData<string> Windows =>
        [
            .. from type in typeof(ScreenIds).Assembly.GetTypes()
            from key in type.GetCustomAttribute<ViewAttribute>()?.Keys ?? []
            where key.EndsWith("_modal") && type.GetConstructors()[0].GetParameters().All(parameter => parameter.HasDefaultValue)
            select key,
        ];

    [Theory]
    [MemberData(nameof(Windows))]
    public void Everything_in_a_window_has_room(string key)
    {
        List<string> faults = [];
        // The poor player comes first, because the grants stay for the rest of the test. With five
        // shapes that makes ten looks at each window.
        foreach (bool isRich in new[] { false, true })
        {
            if (isRich)
                TestGrants.UnlockAllResource();
            if (isRich)
                TestGrants.OpenEvents();
            // It stays open while the screen takes another shape.
            foreach (var (width, height) in Shapes)
            {
                Ui.Resize(width, height);
                // Opened only if nothing is there: a window that stayed is looked at in its new
                // shape, and one that closed by itself is opened again.
                if (Navigator.Main.TopModal == null)
                    host.Run(() => Navigator.Main.LoadModalAsync(key));
                host.Run(0.5f);
                // The ring and the giant close without a server; where there is one, they are looked at as well.
                if (Navigator.Main.TopModal is { } window)
                    faults.AddRange(Check.Faults(window).Select(fault => $"{width}x{height}{(isRich ? " rich" : "")}: {fault}"));
            }
            // Closed before the player gets rich, so that the second round builds the window anew
            // from what is owned then.
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
        Assert.Empty(faults);

        // Some windows first put away what they show, and all wait for an answer of the server.
        host.Run(() => Navigator.Main.LoadModalAsync(key));
        // At most two presses. The loop ends early when no window is left or the one on top
        // ignores the back key, since the pattern fits neither.
        for (int press = 0; press < 2 && Navigator.Main.TopModal is { IgnoresBackKey: false }; press++)
        {
            // A press counts only when nothing blocks the input, so the wait for the server has to
            // pass first.
            host.Run(() => Wait.Until(() => !Ui.IsBlocked));
            Navigator.Main.PressBack();
            host.Run(1);
        }
        Assert.True(Navigator.Main.TopModal is null or { IgnoresBackKey: true }, "It doesn't hear the back key.");
    }

    [Fact]
    public void Every_note_on_the_board_in_town_opens_its_window()
    {
        TestGrants.UnlockAllResource();
        TestGrants.OpenEvents();
        // Made a list before the first window opens, so the loop walks a fixed set whatever the
        // windows change.
        var notes = TownOffers.Running().Select(row => row.Offer).ToList();
        // Ten festivals, the Attic Sale, the Spotlight, the Reunion, the first week, the Wardrobe, the guests.
        Assert.True(notes.Count >= 16, string.Join(", ", notes.Select(note => note.Name)));
        foreach (var note in notes)
        {
            host.Run(note.Show);
            // The window on top must be the very one the offer names; an offer that opens some
            // other window fails here.
            Assert.Equal(note.Screen, Navigator.Main.TopModal!.Key);
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
    }

    /// <summary>
    /// Built anew at each call, so no two windows share a list. The amounts have up to six digits
    /// and take more room than everyday ones.
    /// </summary>
    private static List<ResourceDataExtra> Paid =>
        [
            new(MoneyType.Gem, 12_345),
            new(MoneyType.Gold, 123_456),
            new(MoneyType.ArenaCoin, 12_345),
            new(FragmentType.Hero, 3018, 30),
        ];

    /// <summary>
    /// Needs a bag with something in it: on an empty list the index throws. The gear windows are
    /// therefore opened after UnlockAllResource.
    /// </summary>
    private static GearItem Gear => Player.InventoryUserData.GearItems[0];

    /// <summary>Windows about something, once the player owns everything.</summary>
    internal static readonly Dictionary<string, Func<Task>> About = new()
    {
        [ScreenIds.hero_info_main_modal] = () =>
        {
            // A worn keepsake stands there by its name.
            RewardUtils.AddReward(new(ResourceType.Soulbound, 500502, 1), "test");
            // Comes after the reward, since only a keepsake that is already owned can be put on.
            Wardrobe.WearBest(Player.InventoryUserData.GetHero(3018)!);
            return HeroInfoModal.Open(3018);
        },
        [ScreenIds.promotion_hero_modal] = () => PromotionHeroModal.Open(3018),
        [ScreenIds.transcendence_hero_modal] = () => TranscendenceHeroModal.Open(3018),
        [ScreenIds.eidolon_info_main_modal] = () => EidolonInfoModal.Open(9903),
        [ScreenIds.eidolon_promote_modal] = () => EidolonPromoteModal.Open(9903),
        [ScreenIds.pet_info_main_modal] = () =>
        {
            // Berries bring lines of their own.
            TestGrants.AddBerries();
            // All berries of the meal are taken and fed before the page opens, so that it shows
            // their lines from the start.
            PetFeeding meal = new(9803);
            foreach (var berry in meal.Berries)
                meal.Take(berry);
            meal.Feed();
            return PetInfoModal.Open(9803);
        },
        [ScreenIds.promoted_modal] = async () =>
        {
            await PromotedModal.Open(1002, skill: 0);
            // To what stands there at the end.
            Navigator.Main.PressBack();
        },
        [ScreenIds.pet_promotion_modal] = () => PetPromoteModal.Open(9803),
        [ScreenIds.feed_berry_modal] = () => FeedBerryModal.Open(9803),
        [ScreenIds.stat_hero_info_modal] = () => StatHeroInfoModal.Open(Growth.Of(3018).Sheet!),
        [ScreenIds.skill_detail_modal] = () => SkillDetailModal.Open(9903, skill: 1),
        [ScreenIds.equipment_list_modal] = () => EquipmentListModal.Open(3018, EquipmentType.Weapon),
        [ScreenIds.gear_detail_modal] = () => GearDetailModal.Open(heroId: 0, Gear, new(MoneyType.GearStone, 5)),
        [ScreenIds.gear_enhance_modal] = () => GearEnhanceModal.Open(Gear),
        [ScreenIds.gear_promote_modal] = () => GearPromoteModal.Open(Gear),
        [ScreenIds.item_detail_modal] = () => ItemDetailModal.Open(new(ResourceType.ItemSelect, (int)SelectItemType.HERO_ALL, 3)),
        [ScreenIds.hero_codex_info_modal] = () => HeroCodexPage.Open(3018, [3018, 3019]),
        [ScreenIds.eidolon_codex_info_modal] = () => EidolonCodexPage.Open(9903, [9903]),
        [ScreenIds.pet_codex_info_modal] = () => PetCodexPage.Open(9803, [9803]),
        [ScreenIds.enemy_codex_info_modal] = () => FoeCodexPage.Open(4006, [4006]),
        [ScreenIds.gear_codex_detail_modal] = () => CodexGearModal.Open(500102),
        [ScreenIds.list_quest_medal_modal] = () => MedalQuestsModal.Open(3018),
        [ScreenIds.airship_quest_formation_modal] = () => CrewModal.Open(AirshipQuests.Offered[0]),
        [ScreenIds.seed_bag_modal] = () => SeedBagModal.Open(0),
        [ScreenIds.upgrade_building_complete_modal] = () => BuildingFinishedModal.Open(TypeBuilding.Tavern, level: 4),
        [ScreenIds.tavern_summon_result] = () => TavernSummonResult.Open(SummonType.Hero, [new(ResourceType.Hero, 3018, 1)]),
        [ScreenIds.tavern_rate_info_modal] = () => RatesModal.Open(SummonType.Pet),
        [ScreenIds.saved_towns_modal] = () => Navigator.Main.OpenAsync(() => new SavedTownsModal([Player, Player], isLost: true)),
        [ScreenIds.stage_info_modal] = () => StageInfoModal.Open(3, 4, DifficultType.Hard),
        [ScreenIds.sweep_modal] = () => SweepModal.Open(MoneyType.DarkForestKey, price: 1, _ => { }),
        [ScreenIds.dungeon_mode_modal] = () => DungeonModeModal.Open(DungeonMode.GoblinLair),
        [ScreenIds.dungeon_rune_diff_modal] = () => DungeonRuneDiffModal.Open(1),
        [ScreenIds.skill_boss_info_modal] = () => BossSkillModal.Open(20001, skill: 0),
        [ScreenIds.new_rank_modal] = async () =>
        {
            await NewRankModal.Open(ArenaRankType.Platinum_I, ArenaRankType.Platinum_II);
            // The press comes after the opening and must not close the window: the layout test
            // asserts afterwards that its key is still on top.
            Navigator.Main.PressBack();
        },
        [ScreenIds.reward_end_season_modal] = () => ArenaEndSeasonModal.Open(ArenaRankType.Platinum_II, Paid),
        [ScreenIds.world_boss_end_season_modal] = () => WorldBossEndSeasonModal.Open(Paid, total: 12_345, best: 12_345),
        [ScreenIds.black_friday_hero_modal] = () => HopesModal.Open(3, _ => { }),
        [ScreenIds.select_hero_modal_2] = () => SelectHeroDisplayModal2.Open("popup/title_player_info", 3018, _ => { }),
        [ScreenIds.sell_multi_item_confirm_modal] = () =>
            SellMultiItemConfirmModal.Open([.. Paid], [new(MoneyType.GearStone, 12_345)], "test"),
        [ScreenIds.event_summon_equipment_result] = () => SoulboundsModal.Open([new(ResourceType.Soulbound, 600505, 1)]),
        [ScreenIds.buy_resource_multi_modal] = () =>
        {
            // The popup gives back no task, so the entry waits a frame in its place. Only goods
            // with a price will do, and First throws if there are none.
            PopupUtils.ShowPopupBuyResourceMultiple(BlackMarket.Goods().First(good => good.Trade.Price != null).Trade);
            return Wait.NextFrame(default);
        },
        [ScreenIds.sell_one_item_confirm_modal] = () => SellOneItemConfirmModal.Open(new(FragmentType.Hero, 3018, 30)),
    };

    public static TheoryData<string> WindowsAbout => [.. About.Keys];

    [Theory]
    [MemberData(nameof(WindowsAbout))]
    public void Everything_in_a_window_about_something_has_room(string key)
    {
        // What the entries of About draw on is granted first: goods and gear, companions, and the
        // chest of choice that the item's window shows.
        TestGrants.UnlockAllResource();
        TestGrants.AddCompanions();
        RewardUtils.AddReward(new(ResourceType.ItemSelect, (int)SelectItemType.HERO_ALL, 3), "test");
        List<string> faults = [];
        foreach (var (width, height) in Shapes)
        {
            Ui.Resize(width, height);
            // One opening serves all shapes as long as the window stays; the entry runs again only
            // if nothing is open.
            if (Navigator.Main.TopModal == null)
                host.Run(About[key]);
            // Guards the table itself: an entry that opens another window than its key says would
            // otherwise have the wrong one measured.
            Assert.Equal(key, Navigator.Main.TopModal!.Key);
            host.Run(0.5f);
            faults.AddRange(Check.Faults(Navigator.Main.TopModal!).Select(fault => $"{width}x{height}: {fault}"));
        }
        Assert.Empty(faults);
    }

    /// <param name="words">Stand in the window that tells of them.</param>
    [Theory]
    [InlineData(ScreenIds.hero_info_main_modal, "stats 3018")]
    [InlineData(ScreenIds.eidolon_info_main_modal, "stats 9903")]
    [InlineData(ScreenIds.pet_info_main_modal, "stats 9803")]
    [InlineData(ScreenIds.hero_codex_info_modal, "medals")]
    [InlineData(ScreenIds.enemy_codex_info_modal, "medals")]
    public void Whoever_a_page_is_about_stands_there_from_head_to_toe(string key, string words)
    {
        TestGrants.AddCompanions();
        foreach (var (width, height) in Shapes)
        {
            Ui.Resize(width, height);
            host.Run(About[key]);
            host.Run(0.5f);
            // Climbs from the words to the outermost widget, because the figure may stand in quite
            // another branch than the text. The loop stops when the parent is missing or no
            // widget.
            Widget told = Navigator.Main.TopModal!.Find(words)!,
                page = told;
            while (page.Parent is Widget around)
                page = around;
            // Takes the first figure beneath the page and its place on the screen; a page without
            // one throws here.
            var box = Below(page).OfType<Figure>().First().ScreenBox;
            // The whole box has to lie on the screen and clear of the words. At 1080x1920 a right
            // edge of 1081 already fails, while one of 1080 passes.
            Assert.True(
                box is { Left: >= 0, Top: >= 0 }
                    && box.Right <= width
                    && box.Bottom <= height
                    && !box.IntersectsWith(told.ScreenBox),
                $"{width}x{height}: {box}"
            );
            // Here the page is closed after each shape, so every size gets a freshly built one and
            // the entry in About runs five times.
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
    }

    [Fact]
    public void An_outfit_with_all_that_can_be_done_with_it_has_room()
    {
        TestGrants.UnlockAllResource();
        List<string> faults = [];
        foreach (var (width, height) in Shapes)
        {
            Ui.Resize(width, height);
            // Skin 1 is asked for by number, which the entry in About doesn't do; the window is
            // opened anew for each shape.
            host.Run(() => HeroInfoModal.Open(3018, skin: 1));
            host.Run(0.5f);
            faults.AddRange(Check.Faults(Navigator.Main.TopModal!).Select(fault => $"{width}x{height}: {fault}"));
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void The_lock_on_a_quest_leads_to_the_house_that_has_to_be_built()
    {
        List<TypeBuilding> places = [];
        // Has to listen before the tap, or the message would be missed. The list must hold exactly
        // one place in the end, so a message sent twice fails as well.
        MessageManager.Instance.SubscriberGlobal<QuestGoToMessage>(way => places.Add(way.BuildingTarget));
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.daily_quest_modal));
        host.Run(0.5f);
        Tap(Find("go 3").Middle);
        Assert.Equal([TypeBuilding.BlackMarket], places);
    }

    [Fact]
    public void Whoever_has_to_buy_on_the_black_market_is_led_to_its_goods()
    {
        // The same "go 3" as in the test above, but for a player who owns everything: now it must
        // bring up a window with something to buy.
        TestGrants.UnlockAllResource();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.daily_quest_modal));
        Tap("go 3");
        host.Run(0.5f);
        Assert.NotNull(Navigator.Main.TopModal?.Find("buy"));
    }

    [Fact]
    public void What_is_sold_is_gone_and_paid_once()
    {
        TestGrants.UnlockAllResource();
        var (bag, money) = (Player.InventoryUserData, Player.CurrencyRoamingData);
        // Both numbers are read before the sale. The bag must have held 100 pieces, and together
        // they bring 15,000 stones.
        int stones = money.GetMoney(MoneyType.GearStone),
            count = bag.GetNumberGear();
        host.Run(() => InventoryModal.Open(1));
        foreach (string name in new[] { "sell", "all", "sell-chosen" })
            Tap(name);
        // The button is kept and tapped twice in a row, without a look for it in between. The
        // second tap must neither sell nor pay again.
        var sell = Find("sell");
        sell.Tap();
        sell.Tap();
        host.Run(1);

        Assert.Equal((100, 0), (count, bag.GetNumberGear()));
        Assert.Equal(stones + 15_000, money.GetMoney(MoneyType.GearStone));
        // One common thing is told in passing.
        Assert.Equal(ScreenIds.inventory_modal, Navigator.Main.TopModal!.Key);
    }

    [Fact]
    public void Cheap_shards_are_sold_by_the_handful_for_what_the_bag_says()
    {
        TestGrants.UnlockAllResource();
        var (bag, money) = (Player.InventoryUserData, Player.CurrencyRoamingData);
        int before = money.GetMoney(MoneyType.NormalSoul);
        // Fills the shards up to exactly 100 whatever the player had: with 30 in the bag, 70 are
        // added.
        bag.AddShardItem(2, FragmentType.Hero, 100 - bag.GetNumberShard(2, FragmentType.Hero));
        host.Run(() => SellOneItemConfirmModal.Open(new(FragmentType.Hero, 2, 100)));
        // At five shards for one soul, 100 of them are worth 100 / 5 = 20.
        Assert.Equal(20, new InventoryData(new(FragmentType.Hero, 2, 100)).RewardSell!.ResourceNumber);

        // Five of them are worth one; fewer can't be chosen.
        Tap("sell");
        Tap("sell");
        // One lot has gone after both taps: 100 - 5 = 95 shards are left, and 5 / 5 = 1 soul has
        // come in.
        Assert.Equal((95, before + 1), (bag.GetNumberShard(2, FragmentType.Hero), money.GetMoney(MoneyType.NormalSoul)));
        Assert.Empty(Navigator.Main.Modals);
    }

    [Fact]
    public void The_best_team_has_nobody_twice_and_takes_the_rarer_of_two_pets()
    {
        var teams = Player.FormationUserData;
        Player.PetUserData.UnlockPet(9801);
        Player.PetUserData.UnlockPet(9826);
        // With room for one pet only, the two unlocked above compete for it, and 9826 must win.
        teams.MaxPet = 1;
        var team = teams.GetFormationData(FormationType.Campaign);
        team.SetTeam([1, 0, 1009], [], []);
        teams.UpdateFormationData(FormationType.Campaign, team);
        host.Run(() => TeamFormationModal.Open(FormationType.Campaign));
        Tap("auto");
        // Sorted before comparing, because the seats don't matter here: each of the three heroes
        // has to be there just once.
        Assert.Equal([0, 1, 1009], teams.GetFormationData(FormationType.Campaign).TeamHeroes.Order());
        Assert.Equal([9826], teams.GetFormationData(FormationType.Campaign).PetIds);
    }

    [Fact]
    public void Outfits_of_heroes_who_are_still_away_say_so_before_they_are_paid()
    {
        // 5000 gems cover the price of 4500, so the question is about the purchase and not about
        // missing gems.
        Player.CurrencyRoamingData.AddMoney(MoneyType.Gem, 5000, "");
        ResourceDataExtra[] outfits =
        [
            .. new[] { 3010001, 3029001, 3005001, 3003001 }.Select(id => new ResourceDataExtra(ResourceType.Skin, id, 1)),
        ];
        PopupUtils.AskForGems(new(MoneyType.Gem, 4500), outfits, () => { });
        host.Run(1);
        var question = Navigator.Main.TopModal!;
        // Of the four outfits, 3029001 is the one whose hero, 3029, the hint has to name.
        Assert.Contains(LocalizeUtils.GetNameHero(3029), ((Label)Find("not-here")).Text);
        Assert.Empty(Check.Faults(question));
    }

    [Fact]
    public void Eidolons_and_pets_join_the_team_with_a_tap()
    {
        TestGrants.AddCompanions();
        (Player.FormationUserData.MaxEidolon, Player.FormationUserData.MaxPet) = (1, 1);
        // Of many pets the rarest are in sight.
        int legend = Tables.GetListPetByRarity(RarityType.Legendary)[0].Id;
        foreach (var (tab, unit) in new[] { (TabHeroFormation.Eidolon, 9901), (TabHeroFormation.Pet, legend) })
        {
            host.Run(() => TeamFormationModal.Open(FormationType.Campaign, tab));
            Tap($"unit {unit}");
            host.Run(() => Navigator.Main.PopModalAsync());
        }
        // Read from the player's own data after both windows are closed, so the taps must have
        // been saved and the pet must not have pushed out the eidolon.
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        Assert.Equal((9901, legend), (team.GetListEidolon()[0], team.PetIds[0]));
    }

    /// <summary>
    /// Looks in the top window only. A name that isn't there gives null, which shows at the
    /// caller's first use of it.
    /// </summary>
    private static Widget Find(string name) => Navigator.Main.TopModal!.Find(name)!;
}
