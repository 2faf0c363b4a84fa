/*
 * Opens windows on a headless host and gathers what Check.Faults finds in their layout, then plays
 * through selling gear and filling a team. The constructor builds the tables, texts, templates,
 * navigator and player that the tests share through static instances. Windows finds by reflection
 * those that need no arguments, while About supplies arguments for others. Each window is loaded,
 * given half a second, checked and closed again before the next shape.
 */
using System.Reflection;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Every window that can be opened without more ado, for a player who owns everything and one who owns nothing, on each shape of screen.</summary>
public sealed class ViewTests : IDisposable
{
    /// <summary>
    /// Width and height of three upright screens, 9:16, 3:4 and a narrow 3:7, and of a wide one at
    /// about 16:9.
    /// </summary>
    private static readonly (float Width, float Height)[] Shapes = [(1080, 1920), (1440, 1920), (1080, 2520), (3413, 1920)];

    private readonly HeadlessHost host = new();

    /// <summary>
    /// The host is a field and so exists before this body runs, which the navigator needs because
    /// it is hung under Scene.Root. Tables are opened before the templates and the player are set
    /// up.
    /// </summary>
    public ViewTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        LocalizeUtils.Open(Path.Combine(AppContext.BaseDirectory, "Content", "texts"));
        UnitTemplates.Register();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        // Nothing is expected to listen on this port, so requests fail instead of reaching a
        // server.
        GameClient.Instance.ServerUrl = "http://127.0.0.1:1/";
        BaseUserData.Instance.Complete();
        // A fixed, synced clock keeps windows that depend on the day the same from run to run.
        TimeManager.Setup(new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc), isSynced: true);
    }

    /// <summary>
    /// The host goes first, while the tables its screens may read are still open.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
    }

    /// <summary>
    /// A new window joins by itself once its view key ends in "_modal" and its first public
    /// constructor has only optional parameters, or none. One with a required argument is left out
    /// and needs an entry in About to be checked.
    /// </summary>
    public static TheoryData<string> Windows => [.. from type in typeof(ScreenIds).Assembly.GetTypes()
        let key = type.GetCustomAttribute<ViewAttribute>()?.Key
        where key?.EndsWith("_modal") == true && type.GetConstructors()[0].GetParameters().All(parameter => parameter.HasDefaultValue)
        select key];

    [Theory]
    [MemberData(nameof(Windows))]
    public void Everything_in_a_window_has_room(string key)
    {
        List<string> faults = [];
        // The poor player has to come first, because the grant is not taken back within the test.
        foreach (bool isRich in new[] { false, true })
        {
            if (isRich) TestGrants.UnlockAllResource();
            foreach (var (width, height) in Shapes)
            {
                Engine.Ui.Resize(width, height);
                host.Run(() => Navigator.Main.LoadModalAsync(key));
                host.Run(0.5f);
                // AddRange reads the faults at once, which matters because the window is closed on
                // the next line. They are gathered rather than asserted here, so one run reports
                // each shape that fails.
                faults.AddRange(Check.Faults(Navigator.Main.TopModal!).Select(fault => $"{width}x{height}{(isRich ? " rich" : "")}: {fault}"));
                host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
            }
        }
        Assert.Empty(faults);
    }

    /// <summary>
    /// Looked up at each use and fails on an empty inventory, so it may only be read after the
    /// grant.
    /// </summary>
    private static GearItem Gear => BaseUserData.Instance.InventoryUserData.GearItems[0];

    /// <summary>Windows about something: what they are opened with, once the player owns everything.</summary>
    private static readonly Dictionary<string, Func<object[]>> About = new()
    {
        [ScreenIds.hero_info_main_modal] = () => [3018],
        [ScreenIds.equipment_list_modal] = () => [3018, EquipmentType.Weapon],
        [ScreenIds.gear_detail_modal] = () => [0, Gear, new ResourceData(MoneyType.GearStone, 5)],
        [ScreenIds.gear_enhance_modal] = () => [Gear],
        [ScreenIds.gear_promote_modal] = () => [Gear],
        [ScreenIds.item_detail_modal] = () => [new ResourceDataExtra(ResourceType.ItemSelect, (int)SelectItemType.HERO_ALL, 3)],
        [ScreenIds.sell_one_item_confirm_modal] = () => [new ResourceDataExtra(FragmentType.Hero, 3018, 30), new ResourceData(MoneyType.PremiumSoul, 30)],
    };

    public static TheoryData<string> WindowsAbout => [.. About.Keys];

    [Theory]
    [MemberData(nameof(WindowsAbout))]
    public void Everything_in_a_window_about_something_has_room(string key)
    {
        TestGrants.UnlockAllResource();
        // Puts the three hero choices into the bag that the item detail window is opened with.
        RewardUtils.AddReward(new(ResourceType.ItemSelect, (int)SelectItemType.HERO_ALL, 3), "test");
        List<string> faults = [];
        foreach (var (width, height) in Shapes)
        {
            Engine.Ui.Resize(width, height);
            // About holds functions so that the arguments are made here, after the grant has
            // filled the inventory, and anew for each shape.
            host.Run(() => Navigator.Main.LoadModalAsync(key, About[key]()));
            host.Run(0.5f);
            faults.AddRange(Check.Faults(Navigator.Main.TopModal!).Select(fault => $"{width}x{height}: {fault}"));
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void What_is_sold_is_gone_and_paid_once()
    {
        TestGrants.UnlockAllResource();
        var (bag, money) = (BaseUserData.Instance.InventoryUserData, BaseUserData.Instance.CurrencyRoamingData);
        int stones = money.GetMoney(MoneyType.GearStone), count = bag.GetNumberGear();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.inventory_modal, 1));
        foreach (string name in new[] { "sell", "all", "sell-chosen" }) Tap(name);
        // Find searches the window on top by now, so "sell" has to be looked up again. Keeping the
        // widget makes both taps land on the same button, with no frame between them, and the
        // second must not pay again.
        var sell = Find("sell");
        sell.Tap();
        sell.Tap();
        host.Run(1);

        // 100 pieces were there and none are left. They bring 15,000 stones, 150 a piece on
        // average.
        Assert.Equal((100, 0), (count, bag.GetNumberGear()));
        Assert.Equal(stones + 15_000, money.GetMoney(MoneyType.GearStone));
        Assert.Equal(ScreenIds.reward_modal, Navigator.Main.TopModal!.Key);
    }

    [Fact]
    public void The_best_team_has_nobody_twice()
    {
        var teams = BaseUserData.Instance.FormationUserData;
        var team = teams.GetFormationData(FormationType.Campaign);
        team.SetTeam([1, 0, 1009], [], []);
        teams.UpdateFormationData(FormationType.Campaign, team);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.team_formation_modal, FormationType.Campaign));
        Tap("auto");
        // Sorted, because the places do not matter here: an id that was put in twice would break
        // the expected row.
        Assert.Equal([0, 1, 1009], teams.GetFormationData(FormationType.Campaign).TeamHeroes.Order());
    }

    /// <summary>
    /// The half second lets a window that the tap opens come up before the next name is looked for.
    /// </summary>
    private void Tap(string name)
    {
        Find(name).Tap();
        host.Run(0.5f);
    }

    private static Widget Find(string name) => Named(Navigator.Main.TopModal!.Owner!, name)!;

    /// <summary>
    /// Searches depth first and stops at the first widget found. An object with the right name that
    /// is no widget gives null, and its children are not searched.
    /// </summary>
    private static Widget? Named(SceneObject under, string name) =>
        under.Name == name ? under as Widget : under.Children.Select(child => Named(child, name)).FirstOrDefault(found => found != null);
}
