/*
 * Runs one arena fight, from the enemy's line-up to the reported result. The controller unpacks
 * the nearest enemy's defence team when it is constructed, opens the map only if both players are
 * known, then builds the enemy heroes, pets and eidolons from that team. When the fight ends,
 * Settle pays the player, reports to the server and hands back what opens the victory or defeat
 * window. The scene creates the controller and keeps a health bar for each side, which its Tick
 * brings up to date. Both take the two players from ArenaService, so these must be set before the
 * scene is created.
 */
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town.Training;
using Emberhold.UserData;

namespace Emberhold.Modes.Arena;

/// <summary>The player's attack team against another player's defence. The server keeps the score; what a fight pays follows its answer.</summary>
public sealed class ArenaBattleController : VersusBattleController
{
    private static ArenaService Arena => ArenaService.Instance;
    private static ArenaModeConfig Rules => Tables.GetData<ArenaModeConfig>();

    /// <summary>Read once: every reading unpacks it.</summary>
    private readonly TeamData opponents = Arena.NearestEnemy?.GetTeamDefenseData() ?? new();

    public override string Title => LocalizeUtils.GetNameFeature(FeatureType.Arena);
    public override string EndWarning => "arena/exit_battle_warning";

    /// <summary>
    /// The check for a missing player stands here because the field above falls back to an empty
    /// team, so that constructing the controller doesn't fail without an enemy.
    /// </summary>
    protected override Task ReadDataMap() =>
        Arena.YourData == null || Arena.NearestEnemy == null
            ? throw new InvalidOperationException("Nobody has been challenged.")
            : OpenMap(new() { Time = Rules.ArenaConfig.TimeBattleArena });

    protected override IReadOnlyDictionary<UnitClass, AcademyClassMasteryUserData> OpponentAcademy => opponents.DictAcademy;

    /// <summary>All of the festival ground, before the fight.</summary>
    protected override float CameraSize => 11;

    /// <summary>
    /// Heroes come first, then pets, then the eidolons' controller; all of them read the one
    /// unpacked team.
    /// </summary>
    protected override async Task GenTeamOpponent()
    {
        // The cut to the team's size comes before duplicates are dropped, so a repeated hero
        // leaves a gap instead of drawing in a later one. Without DistinctBy a repeated id would
        // make ToDictionary throw.
        var heroes = opponents
            .FormationData.Take(ConfigStatic.MAX_HERO_TEAM)
            .DistinctBy(hero => hero.HeroId)
            .ToDictionary(hero => hero.HeroId);
        var order = BattleTeam.SortingFormation(heroes.Keys);
        // Heroes take places by their index in the sorted order, so the map needs at least as many
        // enemy places as there are heroes.
        var places = Map.PlacesOf(TeamType.Enemy);
        for (int i = 0; i < order.Count; i++)
        {
            BattleTeam.Join(
                TeamType.Enemy,
                UnitsManager.Instance.CreateHeroPvp(heroes[order[i]], opponents.LevelCodex, opponents, places[i])
            );
            // One hero is created per frame, which spreads the work out. The token lets the loop
            // stop when the battle's lifetime ends.
            await Wait.NextFrame(Lifetime.Token);
        }
        // An id of 0 or less is passed over. Each pet that is added gets the last enemy place.
        foreach (var pet in opponents.ListPets.Where(pet => pet.PetId > 0))
            BattleTeam.AddPet(TeamType.Enemy, pet, places[^1]);
        _ = new EidolonUiController(TeamType.Enemy, Eidolons(), Map.BossPoint, Lifetime);
    }

    /// <summary>
    /// Yields a call for each eidolon that is unlocked and has stats. The team's bonuses shorten
    /// the wait and lengthen the stay: a respawn of 20 with a reduction of 3 becomes 17, and a stay
    /// of 8 with a buff of 2 becomes 10. The unit itself is created only when the callback receives
    /// a position.
    /// </summary>
    private IEnumerable<EidolonCall> Eidolons()
    {
        foreach (var item in opponents.ListEidolons)
            if (item.Unlock && EidolonUiController.StatsOf(item.ID) is { } stats)
                yield return new(
                    item.ID,
                    stats.TimeRespawn - opponents.TimeSummonSummonReducePvp,
                    stats.TimeExist + opponents.TimeExistBuff,
                    at => UnitsManager.Instance.CreateEidolonOpponent(item, opponents.DictMastery, at)
                );
    }

    /// <summary>
    /// Returns null when the player is sent away without a result window, otherwise the way to open
    /// that window. The checks for a break and a ban come before the payment, so neither of those
    /// exits pays or reports anything.
    /// </summary>
    protected override async Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(isVictory);
        // A season that isn't loaded gives null here, which doesn't count as a break, and the
        // fight is settled as usual.
        if (Arena.ConfigData?.IsMaintained(TimeManager.NowInSeconds) == true)
        {
            Arena.EndBattle();
            LeaveWith("toast_message/end_season_notice");
            return null;
        }
        if (Arena.YourData?.IsLocked == true)
        {
            Arena.EndBattle();
            LeaveWith("toast_message/acc_has_been_ban");
            return null;
        }

        // Noted and paid before the server is asked: a result that it doesn't hear now is told later.
        Player.ArenaUserData.HasWonNearest = isVictory;
        var given = RewardUtils.AddRewards(Rewards(isVictory), "arena");
        if (isVictory)
            this.PostEvent(EventDispatcherIDs.ArenaWin);
        // ReadDataMap has refused to start without an enemy, and the null-forgiving mark relies on
        // that.
        ArenaBattleHistory fight = new(Arena.NearestEnemy!)
        {
            Report = Player.ArenaUserData.NearestReport,
            IsWin = isVictory,
            Time = TimeManager.NowInSeconds,
        };
        // The stats go in before the report is sent, because the same object serves the server
        // call and the result window.
        fight.SetStats(Stats(Battle.MyTeamTracking), Stats(Battle.OpponentTeamTracking));
        // EndBattle is called only after a successful answer. Otherwise the result noted above
        // stays, and the arena window calls CheckUpdateScore the next time it loads.
        if (HttpConstants.IsSuccess(await Online.Tell(async () => (await Arena.UpdateScore(fight, showLoading: true)).Code)))
            Arena.EndBattle();
        else
            PopupUtils.ShowToastMessage("toast_message/result_told_later");
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        return new(() => isVictory ? VictoryArenaModal.Open(fight, given) : DefeatArenaModal.Open(fight, given), 1);
    }

    /// <summary>
    /// Only ids that pass as heroes are listed, so other units in the tracking get no row of their
    /// own.
    /// </summary>
    private static List<ArenaHistoryStat> Stats(TeamTrackingData side) =>
        [
            .. side
                .TeamUnit.Where(Utils.IsIdHero)
                .Select(id => new ArenaHistoryStat(
                    id,
                    side.GetTrackingAtk(id),
                    side.GetTrackingHeal(id),
                    side.GetTrackingDef(id)
                )),
        ];

    /// <summary>Something out of the pool, and what the result pays.</summary>
    private static List<ResourceDataExtra> Rewards(bool isVictory)
    {
        // The draw returns an index weighted by Rate, which then picks the row. An empty pool
        // skips the draw, as there would be nothing to index.
        List<ResourceDataExtra> rewards =
            Rules.PoolRewards.Length == 0
                ? []
                :
                [
                    Rules
                        .PoolRewards[
                            RandomUtils.RandomChoiceFollowingDistribution([.. Rules.PoolRewards.Select(row => row.Rate)])
                        ]
                        .Reward,
                ];
        // Only the first entry of the win or lose list is paid, so a fight gives two rewards at
        // most: one drawn and one for the result.
        return [.. rewards, .. (isVictory ? Rules.ArenaConfig.WinRewards : Rules.ArenaConfig.LoseRewards).Take(1)];
    }
}

[View(ScreenIds.battle_arena_scene)]
public sealed class BattleArenaScene() : VersusScene(new ArenaBattleController())
{
    /// <summary>
    /// Either record may be null; the bar then leaves out the face and shows the Iron rank.
    /// </summary>
    private readonly BattleArenaBarPlayer mine = new(TeamType.Ally, ArenaService.Instance.YourData),
        theirs = new(TeamType.Enemy, ArenaService.Instance.NearestEnemy);

    protected override Widget Goals =>
        new Row(gap: 24) { mine.Build().Grow(), theirs.Build().Grow() }
            .Size(BarWidth)
            .At(Place.Top);

    protected override void Tick()
    {
        mine.Tick();
        theirs.Tick();
    }
}

/// <summary>One player of the arena: who it is, and how much of the whole team is left.</summary>
public sealed class BattleArenaBarPlayer(TeamType side, ArenaServerData? player)
{
    /// <summary>
    /// Set by Build through the out parameter, so it is null until the bar has been built once.
    /// </summary>
    private Bar? bar;
    private float shown;

    /// <summary>
    /// The fallen still count in the total but add nothing to what is left. Two heroes of 1000 with
    /// 500 and -20 health give 500 / 2000 = 0.25. A side without heroes gives 0 and avoids the
    /// division by zero.
    /// </summary>
    private float Share
    {
        get
        {
            float most = 0,
                now = 0;
            foreach (var hero in Team.GetAllHero(side))
                (most, now) = (most + hero.MaxHp, now + Math.Max(hero.CurrentHp, 0));
            return most > 0 ? now / most : 0;
        }
    }

    /// <summary>Also in the middle of the fight, when the scene has something else to show.</summary>
    public Widget Build()
    {
        // Measured anew, so that a bar rebuilt in mid-fight starts at the present health.
        shown = Share;
        return new Column(Frame.Plate, gap: 6)
        {
            new Row(gap: 10)
            {
                player == null ? null : Standing.Face(player, 84),
                new Column(gap: 2)
                {
                    Label.Typed(player?.Name, Style.Count),
                    new Label(LocalizeUtils.GetNameRankingArena(player == null ? ArenaRankType.Iron : ArenaModal.RankOf(player))),
                }.Grow(),
            },
            new Bar(shown, 1, side == TeamType.Ally ? Tint.Green : Tint.Red, 40, Say(shown)).As(out bar),
        };
    }

    public void Tick()
    {
        float share = Share;
        // An unchanged share costs no redraw.
        if (share == shown || !bar.Exists())
            return;
        shown = share;
        bar.Set(share, 1, Say(share));
    }

    private static string Say(float share) => Texts.Show($"{share * 100:0.0}%");
}
