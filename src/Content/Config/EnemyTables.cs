using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;

namespace Emberhold.Content.Config;

public enum EnemyRole
{
    Grunt,
    Runner,
    Brute,
    Shooter,
    Caster,
    Boss,
}

/// <summary>The foes of the six lands by the part they play in a wave.</summary>
public static class EnemyTables
{
    private static readonly Dictionary<EnemyRole, int[]> Roles = new()
    {
        [EnemyRole.Grunt] = [4001, 5004, 6001, 6003, 7001, 10002, 10006, 10007, 10015, 10016, 10020],
        [EnemyRole.Runner] = [4002, 5006, 7002, 7008, 10003, 10005, 10008, 10014],
        [EnemyRole.Brute] = [5001, 7003, 7007, 10001, 10004, 10017, 10021, 10023],
        [EnemyRole.Shooter] = [4005, 5003, 5005, 6005, 6006, 7005, 10018],
        [EnemyRole.Caster] = [4003, 4004, 5002, 6002, 6004, 7004, 7006, 10022],
        [EnemyRole.Boss] = ConfigStatic.ListBossIds,
    };

    private static readonly int[] FarBosses = [4006, 5008, 6007, 7010, 10010, 10012, 10024],
        MagicBosses = [4006, 5008, 6007, 6009, 7010, 10010, 10012, 10024];

    /// <summary>His arrow now and then goes to the heart of the matter.</summary>
    private const int Showman = 10019;

    /// <summary>Each of his blows hits everybody on one side.</summary>
    public const int Baron = 6009;

    /// <summary>
    /// Who steps out of whom: the slime of its boot, the next tenant
    /// of the nursery. There are two to beat, so the first is easier.
    /// </summary>
    private static readonly Dictionary<int, int> Inside = new() { [10002] = 4001, [10004] = 10005 };

    private const float ShareWithInside = 0.45f;

    /// <summary>Armour and resistance hold off an eighth of each blow, so that whoever pierces them is worth it from the first map on.</summary>
    private const float Hide = 150;

    /// <summary>His globes are as heavy as he is resistant. With the hide of the others one of them fells a whole team.</summary>
    private const int Globlin = 7004;

    private const float GloblinsHide = 8;

    private static readonly Dictionary<int, EnemyRole> RolesById = Roles
        .SelectMany(role => role.Value.Select(id => (id, role.Key)))
        .ToDictionary();

    /// <summary>All foes, by id.</summary>
    public static readonly int[] All = [.. RolesById.Keys.Order()];

    public static EnemyRole RoleOf(int id) => RolesById[id];

    /// <summary>Coffrey and Sproing turn up everywhere; the codex keeps them where they were seen first.</summary>
    public static LandType LandOf(int id) =>
        id switch
        {
            < 5000 => LandType.SlimeGround,
            < 6000 => LandType.GoblinLair,
            < 7000 or 10011 or 10012 => LandType.OrcStronghold,
            < 8000 => LandType.LizardDent,
            <= 10010 or 10023 => LandType.DarkForest,
            _ => LandType.FieldEnemies,
        };

    public static EnemyBaseStatConfig BaseStats() =>
        new() { EnemyBaseStats = [.. All.Select(Enemy), .. UnitTables.Eidolons.Select(Eidolon)] };

    /// <summary>What a level adds: a tenth of the health, 13 % of the damage.</summary>
    public static EnemyLevelConfig Levels() =>
        new()
        {
            EnemyScaleStatConfigs =
            [
                .. BaseStats()
                    .EnemyBaseStats.Select(row => new CharacterStatsUpgrade(
                        row.Id,
                        row.Hp * 0.1f,
                        0.2f,
                        0.2f,
                        row.Damage * 0.13f
                    )),
            ],
        };

    /// <summary>What all foes of a role have in common.</summary>
    private readonly record struct Build(int Hp, int Damage, float Speed, float Move);

    private static EnemyBaseStats Enemy(int id)
    {
        var role = RoleOf(id);
        var build = role switch
        {
            EnemyRole.Grunt => new Build(Hp: 1000, Damage: 34, Speed: 0.8f, Move: 3),
            EnemyRole.Runner => new Build(Hp: 650, Damage: 28, Speed: 1.2f, Move: 4.5f),
            EnemyRole.Brute => new Build(Hp: 2100, Damage: 56, Speed: 0.55f, Move: 2.2f),
            EnemyRole.Shooter => new Build(Hp: 700, Damage: 36, Speed: 0.8f, Move: 3),
            EnemyRole.Caster => new Build(Hp: 750, Damage: 44, Speed: 0.65f, Move: 3),
            _ => new Build(Hp: 5400, Damage: 50, Speed: 0.7f, Move: 2.6f),
        };
        int hp = build.Hp;
        if (Inside.ContainsKey(id))
            hp = (int)(hp * ShareWithInside);
        hp -= hp / 8;
        var far = role is EnemyRole.Shooter or EnemyRole.Caster || FarBosses.Contains(id);
        return new()
        {
            Id = id,
            LandType = LandOf(id),
            Hp = hp,
            Damage = id == Baron ? build.Damage * 0.7f : build.Damage,
            AttackSpeed = build.Speed,
            MoveSpeed = build.Move,
            Armor = Hide,
            Resistance = id == Globlin ? GloblinsHide : Hide,
            CritChance = id == Showman ? 25 : 0,
            CritDamage = id == Showman ? 50 : 0,
            DamageType = role == EnemyRole.Caster || MagicBosses.Contains(id) ? DamageType.MAGIC : DamageType.PHYSICS,
            AttackRange = far ? 5 : 0,
            AttackMeleeRange = far ? 0 : 4,
            DistanceAttack = role == EnemyRole.Boss ? 2.2f : 1.5f,
            DeathType = Inside.TryGetValue(id, out int inside)
                ? new(inside, DeathDataType.SpawnUnit, false)
                : DeathDataIdentity.None,
        };
    }

    /// <summary>An eidolon on the other side is half as strong again as a boss.</summary>
    private static EnemyBaseStats Eidolon(int id)
    {
        var own = UnitTables.Eidolon(id);
        return new()
        {
            Id = id,
            Rarity = own.Rarity,
            DamageType = own.DamageType,
            Hp = 7100,
            Damage = 75,
            AttackSpeed = 0.7f,
            MoveSpeed = 2.6f,
            Armor = Hide,
            Resistance = Hide,
            AttackRange = own.AttackRange,
            AttackMeleeRange = own.AttackMeleeRange,
            DistanceAttack = 2.2f,
        };
    }
}
