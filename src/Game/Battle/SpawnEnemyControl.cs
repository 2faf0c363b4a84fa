/*
 * Runs one spawn area: it brings its waves in order, tracks who is alive and reports when the area
 * is clear. SpawnEnemyInWave creates a wave's foes and Join registers them. Each death message
 * then leads to a successor, the next wave or the closing events. The wave index, the list of the
 * living and the count of unfinished spawns together decide IsClear.
 */
using Emberhold.Config;
using Emberhold.Units;

namespace Emberhold.Battle;

/// <summary>A place of a map where foes come, wave after wave: the next one when nobody of the last is left.</summary>
public sealed class SpawnEnemyControl
{
    private const float Radius = 2.2f;

    private readonly List<IGrouping<int, WaveConfigItem>> waves;
    /// <summary>
    /// Ids stay here after death, because DeathEvent may already have taken the model off the
    /// living list when the message arrives.
    /// </summary>
    private readonly HashSet<int> unitUIds = [];
    private readonly Lifetime lifetime;
    private int currWave;
    /// <summary>
    /// Spawns still under way. While it is above 0, an empty list doesn't count as a beaten wave.
    /// </summary>
    private int coming;

    public SpawnEnemyControl(int areaId, Vector2 position, IEnumerable<WaveConfigItem> rows, Lifetime lifetime)
    {
        (AreaId, Position, this.lifetime) = (areaId, position, lifetime);
        // Wave ids give just the order and may have gaps: 1, 3 and 7 become indexes 0, 1 and 2.
        waves = [.. rows.GroupBy(row => row.WaveId).OrderBy(wave => wave.Key)];
        // Only a boss row that isn't left to chance counts; with a RatioSpawn above 0 the boss
        // might not come.
        IsHasBoss = waves.SelectMany(wave => wave).Any(row => row is { IsBoss: true, RatioSpawn: <= 0 });
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(message => HandleCharacterDied(message).Forget(), lifetime);
    }

    public int AreaId { get; }
    public Vector2 Position { get; }
    public bool IsHasBoss { get; }
    public List<CharacterModel> ListCharacterAlive { get; } = [];

    /// <summary>Everybody has come, and nobody is left.</summary>
    public bool IsClear => currWave >= waves.Count && coming == 0 && ListCharacterAlive.Count == 0;

    /// <summary>Brings the next wave onto the field.</summary>
    public async Task SpawnEnemyInWave()
    {
        if (currWave >= waves.Count) return;
        // Taken before the first await, so a second call meanwhile gets the following wave and not
        // this one again.
        int wave = currWave++;
        coming++;
        try
        {
            foreach (var row in waves[wave])
                for (int i = 0; i < row.EnemyNumber; i++)
                {
                    // A ratio of 0 or less means certain. Otherwise each foe of the row is rolled
                    // for separately.
                    if (row.RatioSpawn > 0 && !RandomUtils.GetBool(row.RatioSpawn)) continue;
                    var place = CalculatePositionSpawn();
                    if (wave > 0) Engine.Effects.Play("appear", place);
                    Join(await CreateEnemy(row, place));
                    await Wait.NextFrame(lifetime.Token);
                }
        }
        finally
        {
            coming--;
        }
    }

    /// <summary>Nobody else comes, and those who are here leave.</summary>
    public void SendAway()
    {
        currWave = waves.Count;
        foreach (var foe in ListCharacterAlive)
        {
            Engine.Effects.Play("appear", foe.PosWorld);
            UnitPools.Return(foe);
        }
        ListCharacterAlive.Clear();
    }

    private static Task<SceneObject?> CreateEnemy(WaveConfigItem row, Vector2 place)
    {
        if (row.IsBoss && GameplayDataManager.Instance.ModeType == ModeType.HeroTrial) return UnitsManager.Instance.CreateEnemyBossTrialModeAsync(row.EnemyId, row.EnemyLevel, place, row.IsScale);
        // Two rolls per foe: DropRate decides whether it carries anything, then ResourceRate
        // decides on each reward. Trial bosses return above and get no drops.
        List<ResourceData> drops = RandomUtils.GetBool(row.DropRate) ? [.. row.Rewards.Where(drop => RandomUtils.GetBool(drop.ResourceRate)).Select(drop => drop.Reward)] : [];
        return UnitsManager.Instance.CreateEnemyAsync(row.EnemyId, row.EnemyLevel, place, drops, row.IsBoss, row.IsScale, row.EnemyPromote);
    }

    private void Join(SceneObject? unit)
    {
        // Whoever is missing or already dead is not registered, since the area would wait for a
        // death that doesn't come.
        if (unit?.Get<Character>()?.CharacterModel is not { IsDead: false } model) return;
        unitUIds.Add(model.UnitUId);
        ListCharacterAlive.Add(model);
        model.DeathEvent += _ => ListCharacterAlive.Remove(model);
    }

    private async Task HandleCharacterDied(CharacterDiedMessage message)
    {
        // The message is global, so foes of other areas arrive here too.
        if (!unitUIds.Contains(message.CharacterModel.UnitUId)) return;
        ListCharacterAlive.Remove(message.CharacterModel);
        // Some leave somebody behind.
        if (message.DeathDataIdentity is { DeathDataType: DeathDataType.SpawnUnit } left)
        {
            // Raised before the await, or another death meanwhile could find the list empty and
            // start the next wave too early.
            coming++;
            try { Join(await UnitsManager.Instance.CreateEnemyAsync(left.DeathDataId, message.CharacterModel.Level, message.SpawnPos, [], left.DeathDataIsBoss)); }
            finally { coming--; }
        }
        // With two waves, the last death of the first brings the second, and IsClear stays false
        // while its foes live. After their last death there is no wave left to bring, and the
        // events below are posted.
        if (ListCharacterAlive.Count == 0 && coming == 0) await SpawnEnemyInWave();
        if (!IsClear) return;
        this.PostEvent(EventDispatcherIDs.CheckEndGame);
        this.PostEvent(EventDispatcherIDs.AreaClear, AreaId);
    }

    private Vector2 CalculatePositionSpawn() => GamePlayHelper.GetValidPointInRange(Position, Radius);
}
