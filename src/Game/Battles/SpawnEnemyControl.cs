using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Enemies;

namespace Emberhold.Battles;

/// <summary>
/// A place of a map where foes come, wave after wave: the next one when nobody of the last is left. Only who really
/// stands there counts, so nobody who can't come, or is gone without having died, keeps a battle from its end.
/// </summary>
public sealed class SpawnEnemyControl
{
    private const float Radius = 2.2f,
        BossSeconds = 1,
        LookSeconds = 1;

    /// <summary>Under the cover several come in a frame.</summary>
    private const int AtOnce = 4;

    private readonly WaveConfigItem[][] waves;
    private readonly HashSet<int> unitUIds = [];
    private readonly Lifetime lifetime = new();
    private readonly float triggerRadius;
    private int currWave;
    private bool isComing;
    private float sinceLook;

    /// <param name="map">Ends with the field.</param>
    /// <param name="triggerRadius">Above 0 they hide until the team is so near.</param>
    public SpawnEnemyControl(
        int areaId,
        Vector2 position,
        IEnumerable<WaveConfigItem> rows,
        Lifetime map,
        float triggerRadius = 0
    )
    {
        AreaId = areaId;
        Position = position;
        map.Add(lifetime);
        this.triggerRadius = triggerRadius;
        waves = [.. rows.GroupBy(row => row.WaveId).OrderBy(wave => wave.Key).Select(wave => wave.ToArray())];
        IsHasBoss = waves.Any(wave => wave.Any(IsBoss));
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(LeaveBehind, lifetime);
        MainLoop.Modules.Add(Tick, lifetime);
    }

    public int AreaId { get; }
    public Vector2 Position { get; }

    /// <summary>One of its waves is led by somebody who must be beaten.</summary>
    public bool IsHasBoss { get; }

    /// <summary>The battle isn't won before it is clear.</summary>
    public bool Counts { get; set; } = true;

    /// <summary>Who leads a wave that is still to come.</summary>
    public int? ComingBoss
    {
        get
        {
            for (int wave = currWave; IsHasBoss && wave < waves.Length; wave++)
                if (Array.Find(waves[wave], IsBoss) is { } boss)
                    return boss.EnemyId;
            return null;
        }
    }

    public List<CharacterModel> ListCharacterAlive { get; } = [];

    /// <summary>Somebody who stands there, or comes next; null when nobody will.</summary>
    public int? Face =>
        ListCharacterAlive.Find(static unit => !unit.IsDead)?.UnitId
        ?? waves.ElementAtOrDefault(currWave)?.FirstOrDefault()?.EnemyId;

    /// <summary>Nobody is to be seen there, but somebody will come.</summary>
    public bool IsHidden => !isComing && currWave < waves.Length && ListCharacterAlive.TrueForAll(static unit => unit.IsDead);

    /// <summary>Everybody has come, and nobody is left.</summary>
    public bool IsClear => IsBeaten && !ListCharacterAlive.Exists(IsThere);

    /// <summary>Everybody has come and is beaten, though some may still say goodbye.</summary>
    public bool IsBeaten =>
        currWave >= waves.Length && !isComing && !ListCharacterAlive.Exists(unit => !unit.IsDead && IsThere(unit));

    /// <summary>It is clear, and everybody was told.</summary>
    public bool IsOver { get; private set; }

    private bool IsHiding => currWave == 0 && triggerRadius > 0;

    /// <summary>Brings the first wave onto the field, unless it hides. Await it under the cover.</summary>
    public Task Open() => IsHiding || currWave > 0 ? Task.CompletedTask : SpawnEnemyInWave();

    /// <summary>Bosses that come by chance needn't be beaten.</summary>
    private static bool IsBoss(WaveConfigItem row) => row is { IsBoss: true, RatioSpawn: <= 0 };

    private static bool IsThere(CharacterModel unit) => (!unit.IsDead || unit.IsTakingLeave) && unit.IsOnField;

    private void Tick()
    {
        if (isComing || IsOver || !Battle.UnitsAct)
            return;
        ListCharacterAlive.RemoveAll(static unit => !IsThere(unit));
        if (ListCharacterAlive.Count > 0)
        {
            if ((sinceLook += Time.Delta) < LookSeconds)
                return;
            sinceLook = 0;
            BringBack();
            WakeTheLast();
        }
        else if (currWave < waves.Length)
        {
            if (!IsHiding || Vector2.Distance(Team.Leader?.PosWorld ?? Team.Anchor, Position) < triggerRadius)
                SpawnEnemyInWave().Forget();
        }
        else
        {
            IsOver = true;
            this.PostEvent(EventDispatcherIDs.CheckEndGame);
            this.PostEvent(EventDispatcherIDs.AreaClear, AreaId);
        }
    }

    /// <summary>Whoever was thrown to where nobody can follow returns to this place.</summary>
    private void BringBack()
    {
        foreach (var unit in ListCharacterAlive)
            if (
                !unit.IsPlayingSkill
                && !unit.IsInHardCcStatus
                && !GamePlayHelper.ValidatePointInAreaSafe(unit.PosWorld)
                && PathMap.Current is { } paths
            )
                unit.Character!.SetPositionUnit(
                    Vector2.Distance(paths.Nearest(unit.PosWorld), unit.PosWorld) < 1
                        ? paths.Nearest(unit.PosWorld)
                        : CalculatePositionSpawn()
                );
    }

    /// <summary>Whoever plays a chest or a hill comes out once the others here are beaten: nobody would look for the last foe in there.</summary>
    private void WakeTheLast()
    {
        if (!Counts || !ListCharacterAlive.TrueForAll(static unit => unit.Character is Sleeper { IsAwake: false }))
            return;
        foreach (var unit in ListCharacterAlive)
            ((Sleeper)unit.Character!).WakeUp();
    }

    /// <summary>Brings the next wave onto the field.</summary>
    private async Task SpawnEnemyInWave()
    {
        bool isSeen = Battle.GameState == GameState.Playing;
        int came = 0;
        isComing = true;
        try
        {
            foreach (var row in waves[currWave++])
                for (int i = 0; i < row.EnemyNumber; i++)
                {
                    if (row.RatioSpawn > 0 && !RandomUtils.GetBool(row.RatioSpawn))
                        continue;
                    var place = CalculatePositionSpawn();
                    if (isSeen)
                        Effects.Play("appear", place);
                    if (isSeen && IsBoss(row))
                        await Wait.Seconds(BossSeconds, lifetime.Token);
                    if (Join(() => CreateEnemy(row, place)) is { } foe && isSeen)
                        foe.DropIn();
                    if (isSeen || ++came % AtOnce == 0)
                        await Wait.NextFrame(lifetime.Token);
                }
        }
        finally
        {
            isComing = false;
        }
    }

    /// <summary>Nobody else comes, also of a wave that has begun to.</summary>
    public void Close()
    {
        lifetime.End();
        currWave = waves.Length;
        ListCharacterAlive.Clear();
    }

    private static SceneObject? CreateEnemy(WaveConfigItem row, Vector2 place)
    {
        if (row.IsBoss && Battle.Mode.IsHarmless)
            return UnitsManager.Instance.CreateImmortalBoss(row.EnemyId, row.EnemyLevel, place, row.IsScale);
        List<ResourceData> drops = RandomUtils.GetBool(row.DropRate)
            ? [.. row.Rewards.Where(drop => RandomUtils.GetBool(drop.ResourceRate)).Select(drop => drop.Reward)]
            : [];
        return UnitsManager.Instance.CreateEnemy(
            row.EnemyId,
            row.EnemyLevel,
            place,
            drops,
            row.IsBoss,
            row.IsScale,
            row.EnemyPromote
        );
    }

    /// <summary>Whoever can't be made is missed by nobody but the log.</summary>
    private Character? Join(Func<SceneObject?> create)
    {
        try
        {
            if (create()?.Get<Character>() is not { } unit)
                return null;
            unitUIds.Add(unit.CharacterModel.UnitUId);
            ListCharacterAlive.Add(unit.CharacterModel);
            return unit;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, this);
            return null;
        }
    }

    /// <summary>Some leave somebody behind when they die.</summary>
    private void LeaveBehind(CharacterDiedMessage message)
    {
        var (dead, left) = (message.CharacterModel, message.DeathDataIdentity);
        if (Battle.IsInMapIdle || left is not { DeathDataType: DeathDataType.SpawnUnit } || !unitUIds.Contains(dead.UnitUId))
            return;
        Join(() => UnitsManager.Instance.CreateEnemy(left.DeathDataId, dead.Level, message.SpawnPos, [], left.DeathDataIsBoss));
    }

    private Vector2 CalculatePositionSpawn() => GamePlayHelper.GetValidPointInRange(Position, Radius);
}
