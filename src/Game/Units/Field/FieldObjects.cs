using Emberhold.Config;

namespace Emberhold.Units.Field;

/// <summary>The trees, mines and chests of the map that is played. Each is a thing of the map that got something to do.</summary>
public sealed class FieldObjects : Singleton<FieldObjects>
{
    private static readonly string[] ChestSizes = ["tiny", "small", "big"];

    private int uid;

    /// <summary>Trees and mines that still hold something.</summary>
    internal List<ObjectInteractable> Workable { get; } = [];

    /// <summary>Chests that are still closed.</summary>
    internal List<ChestObject> Closed { get; } = [];

    /// <summary>
    /// Brings all of a map to life; what the player took for good at this stage lies spent already. Where
    /// nothing of it would be paid, trees only stand there, ore is plain rock, and there are no chests. Those
    /// of the labyrinth appear when a room is cleared: <see cref="PutChest(Prop, int, ChestConfig?, Func{Vector2}?)"/>.
    /// </summary>
    /// <param name="scene">Numbers its spots: these are the numbers under which claims are saved.</param>
    /// <param name="visitor">Who opens chests by staying beside them; the team's leader, when nothing is said.</param>
    public void Open(MapScene scene, Func<Vector2>? visitor = null)
    {
        var (battle, campaign) = (Battle, Player.CampaignUserData);
        if (battle.Mode.KeepsClaims)
            campaign.RenumberClaims(
                campaign.GetListObjInteractableClear(battle.MapId, battle.StageId, battle.DifficultType),
                scene.Map.Spots
            );
        foreach (var spot in scene.Map.Spots)
        {
            var prop = scene.Props[spot];
            if (spot.IsTree)
                Put(prop, spot.Number, TeamType.Wood, Tables.GetData<WoodConfig>().GetTreeInfo(0));
            else if (spot.IsMine)
                Put(prop, spot.Number, TeamType.Mine, Tables.GetData<MineConfig>().GetMineInfo(battle.StageDataConfig.MineId));
            else if (spot.IsChest)
                PutChest(prop, spot.Number, Tables.GetData<ChestConfig>(), visitor);
        }
    }

    /// <summary>A chest that wasn't there before, for those who stay beside it.</summary>
    /// <param name="opened">Hears which of the rewards were in it.</param>
    public ChestObject PutChest(SceneObject parent, Vector2 place, ObjectRewardConfigItem[] rewards, Action<List<int>>? opened)
    {
        SceneObject chest = new("chest", parent) { Position = place };
        chest.Add(new Prop("prop/chest-small"));
        chest.TweenPunchScale(new(0.2f), 0.4f);
        ChestConfigItem row = new()
        {
            TimeClaimTrigger = 2,
            RangeDetect = 2,
            Rewards = rewards,
        };
        return chest.Add(new ChestObject(new(++uid, 0, 0, TeamType.Chest, row, opened)));
    }

    private void Put(Prop prop, int id, TeamType team, ObjectLevelConfigItem? row)
    {
        if (row == null || !Battle.Mode.HasLoot)
        {
            // Gold that nobody can have would only keep players waiting beside it.
            if (team == TeamType.Mine)
                prop.Part = "prop/rock";
            return;
        }
        bool isClaimed =
            Battle.Mode.KeepsClaims
            && Player.CampaignUserData.CheckResourceObjectClaimed(Battle.MapId, Battle.StageId, Battle.DifficultType, id);
        if (isClaimed)
            prop.Part += team == TeamType.Wood ? "-stump" : "-broken";
        else
            prop.Owner.Add(new ObjectInteractable(new(++uid, id, row.Id, team, row)));
    }

    private void PutChest(Prop prop, int id, ChestConfig? table, Func<Vector2>? visitor)
    {
        var campaign = Player.CampaignUserData;
        bool isClaimed =
            Battle.ModeType == ModeType.None
                ? campaign.ChestInTownClaimed.Contains(id)
                : Battle.Mode.KeepsClaims && campaign.CheckChestClaimed(Battle.MapId, Battle.StagePrefId, Battle.DifficultType);
        int type = Math.Max(Array.FindIndex(ChestSizes, prop.Part.EndsWith), 0);
        if (isClaimed || !Battle.Mode.HasLoot || table == null)
            prop.Owner.Destroy();
        else
            prop.Owner.Add(new ChestObject(new(++uid, id, 0, TeamType.Chest, table.GetChestInfo(0, type), null), visitor));
    }
}
