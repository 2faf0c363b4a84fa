using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Heroes;

namespace Emberhold.Campaign;

/// <summary>
/// The campaign's team on a small map at home: it walks from place to place, beats whoever waits there, and begins again, for as
/// long as somebody watches. Nobody is hurt for good, and nothing is won: what the team earns meanwhile is counted by the clock.
/// </summary>
public sealed class IdleCampaignControl
{
    private const float Rest = 0.5f,
        Patience = 6;

    private static IdleCampaignControl? shown;

    private readonly BaseMapControl map;
    private readonly IGrouping<int, WaveConfigItem>[] areas;
    private Lifetime run = new(),
        visit = new();

    private IdleCampaignControl(BaseMapControl map, IEnumerable<WaveConfigItem> waves)
    {
        this.map = map;
        areas = [.. waves.GroupBy(row => row.Id).OrderBy(area => area.Key)];
        run.End();
    }

    /// <summary>How far the player has come, in the difficulty that he plays.</summary>
    public static int MapId =>
        Player.CampaignUserData is { Difficult: DifficultType.Hard } campaign
            ? campaign.HardMapIdIdle
            : Player.CampaignUserData.MapIdIdle;

    /// <summary>Loads the map; nobody is on it before <see cref="Show"/>. It goes with its lifetime.</summary>
    public static async Task<IdleCampaignControl> Open(Lifetime lifetime)
    {
        int id = MapId;
        var waves = Tables.GetStageIdleInfo(id, 1, Player.CampaignUserData.Difficult)?.Waves ?? [];
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        await BattleArt.Prepare([.. waves.Select(row => row.EnemyId), .. team.TeamHeroes, .. team.PetIds]);
        IdleCampaignControl idle = new(
            await BaseMapControl.Open(PathUtils.MapIdle(id), [], lifetime, CameraController.WholeField, isActive: false),
            waves
        );
        lifetime.OnEnd(idle.Hide);
        return idle;
    }

    /// <summary>The team comes and fights.</summary>
    public void Show()
    {
        if (!run.IsOver)
            return;
        shown?.Hide();
        (shown, run) = (this, new());
        map.SetActive(true);
        Fight(run).Forget();
    }

    /// <summary>Everybody leaves the field.</summary>
    public void Hide()
    {
        if (run.IsOver)
            return;
        run.End();
        visit.End();
        if (shown == this)
            shown = null;
        Battle.IsInMapIdle = false;
        UnitPools.Clear();
        MessageManager.Instance.PublisherGlobal(new RemoveAllHeroMessage());
        map.SetActive(false);
    }

    private async Task Fight(Lifetime lifetime)
    {
        Battle.IsInMapIdle = true;
        Battle.IsAutoBattle = false;
        await Wait.Until(() => PathMap.Current != null, lifetime.Token);
        Team.ClearTeamAlly();
        Team.CalculatePositionsAtTarget(map.StartPoint);
        var formation = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        string[] seen = Looks();
        Team.GenPreparePosMember(formation.TeamHeroes);
        await BattleTeam.AddHeroes(formation.TeamHeroes, (id, _) => Team.PlaceOf(id), lifetime.Token);
        BattleTeam.AddPets(formation.PetIds, Team.GenPosPet);
        for (int next = 0; areas.Length > 0; next = (next + 1) % areas.Length)
        {
            await Beat(areas[next], lifetime);
            if (seen.SequenceEqual(Looks()))
                continue;
            // The player has sent others, or dressed them anew.
            Hide();
            Show();
            return;
        }
    }

    private static string[] Looks()
    {
        var formation = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        return [.. formation.TeamHeroes.Concat(formation.PetIds).Select(HeroCards.LookOf)];
    }

    private async Task Beat(IGrouping<int, WaveConfigItem> area, Lifetime lifetime)
    {
        visit.End();
        visit = new();
        SpawnEnemyControl foes = new(area.Key, map.PlaceOf(area.Key), area, visit);
        await foes.Open();
        await Wait.Seconds(Rest, lifetime.Token);
        while (!foes.IsOver)
        {
            // Again after a while: somebody may have been held up on the way.
            Team.CalculatePositionsAtTarget(foes.Position);
            MessageManager.Instance.PublisherGlobal(new AutoInputMessage(foes.Position, TeamFocus.All));
            double until = Time.Now + Patience;
            await Wait.Until(() => foes.IsOver || Time.Now > until, lifetime.Token);
        }
    }
}
