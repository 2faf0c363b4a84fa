using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The road, map by map.</summary>
public sealed class CampaignTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public CampaignTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        BaseUserData.Instance.Complete();
        BaseUserData.Instance.InfoUserData.PlayerLevel = 200;
        foreach (int map in new[] { 1, 2 })
            foreach (var stage in CampaignProgress.Stages(map, DifficultType.Normal)) Player.SetStarCampaign(map, stage.StageId, DifficultType.Normal, map == 1 ? 100 : 111);
    }

    private static CampaignUserData Player => CampaignProgress.Player;

    public void Dispose()
    {
        host.Dispose();
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
    }

    [Theory]
    [InlineData(1, 4, 1, 5)]
    [InlineData(1, 20, 2, 1)]
    [InlineData(2, 20, 3, 1)]
    [InlineData(3, 20, 3, 20)]
    public void After_a_stage_comes_the_one_behind_it_also_the_second_time(int map, int stage, int nextMap, int next) =>
        Assert.Equal((nextMap, next), CampaignProgress.After(map, stage, DifficultType.Normal) is { } row ? (row.MapId, row.StageId) : default);

    [Fact]
    public void A_chest_shows_what_it_holds_or_gives_it_once()
    {
        Player.MapId = 1;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal));
        Assert.Equal(ScreenIds.reward_preview, Tap("reward 3"));
        host.Run(() => Navigator.Main.PopModalAsync(animate: false));
        Assert.NotEqual(ScreenIds.reward_preview, Tap("reward 1"));
        Assert.Equal([0], Player.GetMapData(1, DifficultType.Normal).ChestClaimed);
        int tickets = BaseUserData.Instance.CurrencyRoamingData.GetMoney(MoneyType.GearGachaTicket);
        host.Run(() => Navigator.Main.PopModalAsync(animate: false));
        Tap("reward 1");
        Assert.Equal(tickets, BaseUserData.Instance.CurrencyRoamingData.GetMoney(MoneyType.GearGachaTicket));

        string? Tap(string name)
        {
            host.Run(0.5f);
            Engine.Ui.Tap(Check.Reachable().First(thing => thing.Name == name).At);
            host.Run(0.5f);
            return Navigator.Main.TopModal?.Key;
        }
    }

    [Fact]
    public void A_sweep_that_was_closed_comes_back_with_what_it_brought()
    {
        (Player.StageIdSweep, Player.NumbSweep, Player.SweepTimeEnd) = (MathUtils.CalculateStageId(2, 3, DifficultType.Normal), 1, TimeManager.NowInSeconds + 3);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal));
        host.Run(0.5f);
        Assert.Equal(ScreenIds.sweep_modal_campaign, Navigator.Main.TopModal?.Key);
        host.Run(() => Navigator.Main.PopModalAsync(animate: false));
        host.Run(1);
        Assert.Equal(ScreenIds.map_info_modal, Navigator.Main.TopModal?.Key);
        host.Run(4);
        Assert.Equal(ScreenIds.sweep_modal_campaign, Navigator.Main.TopModal?.Key);
    }
}
