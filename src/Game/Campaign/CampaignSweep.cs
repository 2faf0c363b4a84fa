using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>Running a stage again without fighting: paid at once, and handed over after a short wait.</summary>
public static class CampaignSweep
{
    private const string Source = "campaign_camp";

    private static CampaignUserData Record => Player.CampaignUserData;

    /// <summary>What the runs that were begun bring, also when another difficulty is open by now.</summary>
    public static List<ResourceDataExtra> Running
    {
        get
        {
            var (map, stage, difficult) = MathUtils.DecompressBattleIdCampaign(Record.StageIdSweep);
            return Rewards(map, stage, difficult, Record.NumbSweep);
        }
    }

    /// <summary>What so many runs of a stage bring.</summary>
    public static List<ResourceDataExtra> Rewards(int map, int stage, DifficultType difficult, int runs) =>
        [
            .. Tables
                .GetRewardStageInfo(map, stage, difficult)
                .ReplayRewards.Select(reward => ResourceDataExtra.From(reward).Times(runs)),
        ];

    /// <summary>One at a time, and only through stages that have all their stars.</summary>
    public static Refusal? Start(StageInfoConfigItem stage, DifficultType difficult, int runs)
    {
        if (Record.NumbSweep > 0)
            return "";
        if (Record.GetNumberStarClear(stage.MapId, stage.StageId, difficult) < CampaignProgress.StarsPerStage)
            return "toast_message/sweep_require_notice";
        if (RewardUtils.Pay(Source, new ResourceData(MoneyType.Bread, stage.StaminaSpend).Times(runs)) is { } isShort)
            return isShort;
        Record.StageIdSweep = MathUtils.CalculateStageId(stage.MapId, stage.StageId, difficult);
        Record.NumbSweep = runs;
        Record.SweepTimeEnd = TimeManager.NowInSeconds + runs * CampaignUserData.SecondsPerSweep;
        return null;
    }

    /// <summary>Gives what the runs have brought. Empty while they go on.</summary>
    public static List<ResourceDataExtra> Claim()
    {
        int runs = Record.NumbSweep;
        if (runs == 0 || Record.GetSweepTimeRemain() > 0)
            return [];
        var rewards = Running;
        GameAnalytics.LevelSweep(runs, Record.StageIdSweep);
        Record.ClaimSweepCampaign();
        var given = RewardUtils.AddRewards(rewards, Source);
        for (int i = 0; i < runs; i++)
            Record.PostEvent(EventDispatcherIDs.CampaignComplete);
        return given;
    }
}
