using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Field;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Battles;

/// <summary>Something to do on a map: where, and its picture, either a unit or an icon.</summary>
/// <param name="NeedsSign">Nobody would know it by looking there.</param>
public readonly record struct Errand(Vector2 Place, int Unit = 0, string Icon = "", bool NeedsSign = false);

/// <summary>
/// The ground that a battle is fought on, with the places where foes come.
/// Their numbers are those of the stage's waves: 1 to 3, and 4 for the boss.
/// All of it goes with its lifetime.
/// </summary>
public sealed class BaseMapControl
{
    private const int BossArea = 4;

    /// <summary>The last ones on the way to a boss hide until the team is near.</summary>
    private const int Ambush = 3;
    private const float Near = 5;

    /// <summary>Heroes disappear behind whoever is taller.</summary>
    private const float Large = 2.3f;

    private static readonly Vector2[] Ranks =
    [
        new(0.9f, 0.9f),
        new(0.9f, -0.9f),
        new(-0.3f, 0),
        new(-1.6f, 1.1f),
        new(-1.6f, -1.1f),
    ];

    private readonly GameMap map;
    private readonly MapScene scene;

    private BaseMapControl(GameMap map, MapScene scene, IReadOnlyList<WaveConfigItem> waves, Lifetime lifetime)
    {
        (this.map, this.scene) = (map, scene);
        bool hasBoss = waves.Any(row => row.Id >= BossArea);
        SpawnEnemyControls =
        [
            .. waves
                .GroupBy(row => row.Id)
                .OrderBy(area => area.Key)
                .Select(area => new SpawnEnemyControl(
                    area.Key,
                    PlaceOf(area.Key),
                    area,
                    lifetime,
                    hasBoss && area.Key == Ambush ? Near : 0
                )),
        ];
        // Where bosses are, only those around them must be beaten.
        if (SpawnEnemyControls.Any(area => area.IsHasBoss))
            foreach (var area in SpawnEnemyControls)
                area.Counts = area.IsHasBoss;
    }

    public SkiaSharp.SKColor Colour => map.Colour;

    public Vector2 StartPoint => map.Start;

    /// <summary>Where a single large foe waits.</summary>
    public Vector2 BossPoint =>
        !map.Boss.IsNoPoint() ? map.Boss
        : map.Foes.Count > 0 ? map.Foes[^1]
        : map.Size / 2;

    /// <summary>Those who must be beaten.</summary>
    public IReadOnlyList<SpawnEnemyControl> SpawnEnemyControls { get; }

    public IEnumerable<CharacterModel> Foes => SpawnEnemyControls.SelectMany(area => area.ListCharacterAlive);

    /// <summary>What can be gathered here, by number.</summary>
    public IReadOnlyList<int> Trees => NumbersOf(map.Trees);
    public IReadOnlyList<int> Mines => Battle.StageDataConfig.MineId > 0 ? NumbersOf(map.Mines) : [];
    public IReadOnlyList<int> Chests => NumbersOf(map.Chests);

    /// <summary>
    /// Five places for a team that fights on its own, the first ones in front. The teams look at each other, and one
    /// stands as the other does when the field is turned round: also on a slant nobody has a shorter way than his like.
    /// </summary>
    public Vector2[] PlacesOf(TeamType side)
    {
        var (own, other) = side == TeamType.Ally ? (StartPoint, BossPoint) : (BossPoint, StartPoint);
        float way = other.X < own.X ? -1 : 1;
        return Array.ConvertAll(Ranks, rank => own + rank * way);
    }

    /// <summary>Opens a map and brings the first waves onto it.</summary>
    /// <param name="cameraSize">0 for as near as the player likes it.</param>
    /// <param name="isActive">Else it waits for <see cref="SetActive"/>, out of everybody's way.</param>
    public static async Task<BaseMapControl> Open(
        string name,
        IReadOnlyList<WaveConfigItem> waves,
        Lifetime lifetime,
        float cameraSize = 0,
        bool isActive = true
    )
    {
        var art = BattleArt.Prepare(waves.Select(row => row.EnemyId));
        var map = await GameMap.Load(name);
        await art;
        SceneObject ground = new("Battlefield", Scene.Root);
        ground.SetActive(isActive);
        lifetime.OnEnd(ground.Destroy);
        var scene = await map.Open(ground);
        // Whoever has left meanwhile would meet these foes where he is now. On a field out of sight nobody stands yet.
        if (isActive)
            lifetime.Token.ThrowIfCancellationRequested();
        BaseMapControl control = new(map, scene, waves, lifetime);
        FieldObjects.Instance.Open(control.scene);
        foreach (var (look, at, facesLeft) in map.Units)
            Onlooker.Stand(control.Ground, look, at, facesLeft);
        control.scene.Owner.Add(
            new SeeThrough(
                () =>
                    FiguresOf(unit =>
                        unit is { IsDead: false, Stature: <= Large } && (unit.TeamType == TeamType.Ally || unit.IsBoss)
                    ),
                () => FiguresOf(unit => unit.Stature > Large)
            )
        );
        ground.Add(new CameraController(map, cameraSize));
        ground.Add(new Footsteps(map, () => Team.Leader?.PosWorld ?? map.Start));
        ground.Add<DamageFloatingTextController>();
        ground.Add(new BossPointer(control));
        foreach (var area in control.SpawnEnemyControls)
            await area.Open();
        return control;
    }

    private static IEnumerable<Visual> FiguresOf(Predicate<CharacterModel> which) =>
        FieldUnits.Instance.All.Where(unit => which(unit.CharacterModel)).Select(unit => unit.Figure).OfType<Visual>();

    /// <summary>Everybody who counts is beaten.</summary>
    public bool CheckClearMap() => WhoCount.All(area => area.IsClear);

    /// <summary>The same, but somebody still says goodbye.</summary>
    public bool IsFarewell => !CheckClearMap() && WhoCount.All(area => area.IsBeaten);

    private IEnumerable<SpawnEnemyControl> WhoCount => SpawnEnemyControls.Where(area => area.Counts);

    public bool IsSwept => SpawnEnemyControls.All(area => area.IsClear);

    /// <summary>It is decided: whoever is still about makes off, also whom others have called and who belongs to no place.</summary>
    public void SendAway()
    {
        foreach (var area in SpawnEnemyControls)
            area.Close();
        foreach (var unit in FieldUnits.Instance.All.ToArray())
            if (
                unit.CharacterModel is { TeamType: TeamType.Enemy } and (EnemyModel or HeroPetModel or PetModel) and var foe
                && (!foe.IsDead || foe.IsTakingLeave)
            )
            {
                Effects.Play("appear", foe.PosWorld);
                UnitPools.Return(foe);
            }
    }

    /// <summary>The next place with somebody to beat; null when nobody is left.</summary>
    /// <param name="bossesFirst">Whoever needn't clear the way goes straight to the boss.</param>
    public Vector2? NextGoal(bool bossesFirst = false) =>
        SpawnEnemyControls
            .Where(area => !area.IsClear)
            .OrderBy(area => area.IsHasBoss != bossesFirst)
            .ThenBy(area => bossesFirst ? -area.AreaId : area.AreaId)
            .FirstOrDefault()
            ?.Position;

    /// <summary>What is worth doing before the bosses, whose fall ends the battle. The pointer leads there, and the team by itself.</summary>
    public Func<Errand?> FirstErrand { get; set; } = static () => null;

    /// <summary>The next foes on the way to the bosses; null when the way is clear.</summary>
    public Errand? NextOnTheWay =>
        SpawnEnemyControls.Where(area => area is { IsClear: false, IsHasBoss: false }).MinBy(area => area.AreaId) is { } area
            ? new(area.Position, area.Face ?? 0, NeedsSign: area.IsHidden)
            : null;

    /// <summary>Whatever is put here goes with the map.</summary>
    public SceneObject Ground => scene.Owner;

    /// <summary>Whether it is seen, and stands in anybody's way.</summary>
    public void SetActive(bool isActive)
    {
        if (scene.Owner.Parent is { } field && field.Exists())
            field.SetActive(isActive);
    }

    /// <summary>A sign of the map's drawing, such as the maze's gate and chest; the boss's place without one.</summary>
    public Vector2 PlaceOf(char sign) => map.Has(sign) ? map[sign] : BossPoint;

    private static int[] NumbersOf(IEnumerable<MapSpot> spots) => [.. spots.Select(spot => spot.Number)];

    /// <summary>Where an area's foes come.</summary>
    public Vector2 PlaceOf(int area) =>
        area >= BossArea || map.Foes.Count == 0 ? BossPoint : map.Foes[Math.Min(area, map.Foes.Count) - 1];
}
