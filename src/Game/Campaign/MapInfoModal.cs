using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>One map: its stars and their chests, and its stages. The next one to play is green.</summary>
[View(ScreenIds.map_info_modal)]
public sealed class MapInfoModal : View
{
    private DifficultType difficult = CampaignProgress.Difficult;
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
                    { "map/difficult_hard", "hard-map", null, null, FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign) ? null : "", () => FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign, true) },
                }.Grow(),
                new Button("map/world_map", icon: "globe", small: true).Click(() => Navigator.Main.LoadModalAsync(ScreenIds.world_map_modal).Forget()),
            },
            new Column(Frame.Well, gap: 10)
            {
                new Row(gap: 8) { new Icon("star", 48), new Label($"{stars}", Style.Value), new Label($"/ {all}") },
                new Milestones(stars, [.. Chests(all).Select((chest, i) => (chest.Need, i == 2 ? "bundle-chest" : "chest", chest.IsTaken))]).Click(chest => Claim(stars, all, chest)),
            },
            new Scroll(gap: 18) { stages.Select((stage, i) => Stage(stage, isNext: i == 0 && !Player.StageClear(map, stage.StageId, difficult))) },
            new Row
            {
                map > 1 ? new Button(LocalizeUtils.GetNameMap(map - 1), icon: "back", small: true).Click(() => Go(map - 1)) : null,
                new Space(),
                map < CampaignProgress.Maps ? new Button(LocalizeUtils.GetNameMap(map + 1), icon: "next", small: true).Named("next map").Locked(CampaignProgress.IsOpen(map + 1, difficult) ? null : "")
                    .Refused(() => PopupUtils.ShowToastMessage(CampaignProgress.WhatOpens(map + 1, difficult))).Click(Next) : null,
            },
        };
    }

    protected override void Pushed()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.ChangeMapWorldSelected, (_, _) => Go(Player.MapId), Lifetime);
        FollowSweep().Forget();
    }

    /// <summary>A sweep that runs is shown at first; what it has brought, as soon as nothing else is looked at.</summary>
    private async Task FollowSweep()
    {
        for (bool isFirst = true; ; isFirst = false)
        {
            await Wait.Until(() => Player.NumbSweep > 0 && (isFirst || Player.GetSweepTimeRemain() < 1) && Navigator.Main.TopModal == this, Lifetime.Token);
            await Navigator.Main.LoadModalAsync(ScreenIds.sweep_modal_campaign);
        }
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

    /// <summary>A tap on a chest that is reached takes all of those; on another one it shows what that one holds.</summary>
    private void Claim(int stars, int all, int tapped)
    {
        var chests = Chests(all).ToList();
        if (chests[tapped].IsTaken || stars < chests[tapped].Need)
        {
            Navigator.Main.LoadModalAsync(ScreenIds.reward_preview, (object)chests[tapped].Rewards).Forget();
            return;
        }
        List<ResourceDataExtra> rewards = [];
        var record = Player.GetMapData(map, difficult);
        for (int i = 0; i < chests.Count; i++)
        {
            if (chests[i].IsTaken || stars < chests[i].Need) continue;
            record.ClaimChest(i);
            rewards.AddRange(chests[i].Rewards);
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

    private void Next()
    {
        if (map + 1 > CampaignProgress.MapLimit) PopupUtils.ShowToastMessage("toast_message/limit_map_notice");
        else Go(map + 1);
    }

    private void Go(int to)
    {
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
