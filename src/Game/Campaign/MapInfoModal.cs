using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>One map: its stars and their chests, and its stages. The next one to play is green.</summary>
[View(ScreenIds.map_info_modal)]
public sealed class MapInfoModal : View
{
    private DifficultType difficult = CampaignProgress.Player.Difficult == DifficultType.Hard ? DifficultType.Hard : DifficultType.Normal;
    private int map = Math.Clamp(CampaignProgress.Player.MapId, 1, CampaignProgress.Maps);

    private static CampaignUserData Player => CampaignProgress.Player;

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        var stages = CampaignProgress.OpenStages(map, difficult).Reverse().ToList();
        int stars = CampaignProgress.Stars(map, difficult), all = CampaignProgress.Stages(map, difficult).Length * CampaignProgress.StarsPerStage;
        return new Page(LocalizeUtils.GetNameMap(map), Scenery.Land(CampaignProgress.LandOf(map)))
        {
            new Row
            {
                new Tabs((int)difficult - 1, index => Switch((DifficultType)(index + 1)))
                {
                    { "map/difficult_normal", "campaign" },
                    { "map/difficult_hard", "hard-map", null, null, FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign, false) ? null : "" },
                }.Grow(),
                new Button("map/world_map", icon: "globe", small: true).Click(() => Navigator.Main.LoadModalAsync(ScreenIds.world_map_modal).Forget()),
            },
            new Column(Frame.Well, gap: 10)
            {
                new Row(gap: 8) { new Icon("star", 48), new Label($"{stars}", Style.Value), new Label($"/ {all}") },
                new Milestones(stars, [.. Chests(all).Select((chest, i) => (chest.Need, i == 2 ? "bundle-chest" : "chest", chest.IsTaken))]).Click(() => Claim(stars, all)),
            },
            new Scroll(gap: 18) { stages.Select((stage, i) => Stage(stage, isNext: i == 0 && !Player.StageClear(map, stage.StageId, difficult))) },
            new Row
            {
                map > 1 ? new Button(LocalizeUtils.GetNameMap(map - 1), icon: "back", small: true).Click(() => Go(map - 1)) : null,
                new Space(),
                map < CampaignProgress.Maps ? new Button(LocalizeUtils.GetNameMap(map + 1), icon: "next", small: true).Locked(CampaignProgress.IsOpen(map + 1, difficult) ? null : "").Click(() => Go(map + 1)) : null,
            },
        };
    }

    protected override void Pushed()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.ChangeMapWorldSelected, (_, _) => Go(Player.MapId), Lifetime);
        if (Player.GetSweepTimeRemain() > 0 || Player.NumbSweep > 0) Navigator.Main.LoadModalAsync(ScreenIds.sweep_modal_campaign).Forget();
    }

    protected override void ShownAgain(object[] results) => Refresh();

    protected override void Closing() => this.PostEvent(EventDispatcherIDs.ClosePopupMapInfo);

    /// <summary>Chests wait along the way: after a third, two thirds and all of the stars.</summary>
    private IEnumerable<(double Need, bool IsTaken, ResourceDataExtra[] Rewards)> Chests(int all)
    {
        var levels = DataManager.ConfigData.GetChestMapReward(map, difficult).ChestMapLevels;
        var taken = Player.GetMapData(map, difficult).ChestClaimed;
        return levels.Select((level, i) => ((double)(i == levels.Length - 1 ? all : all / levels.Length * (i + 1)), taken.Contains(i), level.Rewards));
    }

    /// <summary>A tap takes all chests that are reached, or shows what the next one holds.</summary>
    private void Claim(int stars, int all)
    {
        var chests = Chests(all).ToList();
        List<ResourceDataExtra> rewards = [];
        var record = Player.GetMapData(map, difficult);
        for (int i = 0; i < chests.Count; i++)
        {
            if (chests[i].IsTaken || stars < chests[i].Need) continue;
            record.ClaimChest(i);
            rewards.AddRange(chests[i].Rewards);
        }
        if (rewards.Count == 0)
        {
            var next = chests.Find(chest => !chest.IsTaken);
            if (next.Rewards != null) Navigator.Main.LoadModalAsync(ScreenIds.reward_preview, (object)next.Rewards).Forget();
            return;
        }
        Player.SetMapData(map, difficult, record);
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(RewardUtils.CompactGift(rewards), "campaign_chest"));
        Refresh();
    }

    private void Switch(DifficultType to)
    {
        (difficult, Player.Difficult) = (to, to);
        int highest = CampaignProgress.HighestMap(to);
        Go(CampaignProgress.IsMapFinished(highest, to) && CampaignProgress.IsOpen(highest + 1, to) ? highest + 1 : highest);
        this.PostEvent(EventDispatcherIDs.ChangeCampaignDifficult);
    }

    private void Go(int to)
    {
        if (to > map && to > CampaignProgress.MapLimit)
        {
            PopupUtils.ShowToastMessage(LocalizeUtils.GetText("toast_message/limit_map_notice"));
            return;
        }
        (map, Player.MapId) = (to, to);
        this.PostEvent(EventDispatcherIDs.ChangeMapSelected);
        Refresh();
    }

    private Row Stage(StageInfoConfigItem stage, bool isNext)
    {
        int stars = Player.GetNumberStarClear(map, stage.StageId, difficult);
        void Open() => Navigator.Main.LoadModalAsync(ScreenIds.stage_info_modal, map, stage.StageId, difficult).Forget();
        return new Row(isNext ? Frame.Ready : Frame.Card, gap: 22)
        {
            new UnitCell($"{CampaignProgress.LeaderOf(stage)}", size: 130),
            new Column(gap: 4)
            {
                new Label($"{map} - {CampaignProgress.IndexOf(stage.StageId)}", Style.Value, Tint.Gold),
                new Label(CampaignProgress.NameOf(stage), Style.Value),
            }.Grow(),
            new Column(gap: 6, centred: true)
            {
                isNext ? new Button("button/btn_fight", small: true).Click(Open) : new Stars(stars, of: CampaignProgress.StarsPerStage),
                Player.StageClearPerfect(map, stage.StageId, difficult) ? new Label("map/perfect_clear", Style.Count, Tint.Good) : null,
            },
        }.Tag(isNext ? "common/new" : "").Named($"stage {stage.StageId}").Click(Open);
    }
}
