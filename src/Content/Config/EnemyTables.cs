using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;
using static Emberhold.Content.Config.EnemyRole;
using static Emberhold.Core.LandType;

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

/// <summary>
/// Who a foe is: the part that it plays in a wave, and the land where it lives. Much else is the same for all of a part.
/// Who turns up in several lands is kept by the codex where it was seen first.
/// </summary>
/// <param name="Shoots">A boss that keeps away.</param>
/// <param name="IsMagic">A boss whose blows are magic.</param>
/// <param name="Damage">The share of the usual blow. Some hit everybody on one side.</param>
/// <param name="Resistance">What holds off magic. Globlin's globes are as heavy as he is resistant: with the usual hide one of them fells a whole team.</param>
/// <param name="Crit">How many percent of its blows go to the heart of the matter.</param>
/// <param name="Inside">
/// Who steps out when it is beaten: the slime of its boot, the next tenant
/// of the nursery. There are two to beat, so the first is easier.
/// </param>
/// <param name="Leads">
/// Some lead better than others of their part. Players stopped for days wherever they
/// wait, as tools/Career tells: with this share of a leader's level they are as hard to beat.
/// </param>
/// <param name="IsLate">A boss that lets others fight first, and comes when they are beaten.</param>
/// <param name="Travels">Fills in where another land has nobody for its part.</param>
public sealed record Foe(
    int Id,
    EnemyRole Role,
    LandType Land,
    bool Shoots = false,
    bool IsMagic = false,
    float Damage = 1,
    float Resistance = EnemyTables.Hide,
    float Crit = 0,
    int Inside = 0,
    float? Leads = null,
    bool IsLate = false,
    bool Travels = false
);

/// <summary>The foes of the six lands.</summary>
public static class EnemyTables
{
    /// <summary>Armour and resistance hold off an eighth of each blow, so that whoever pierces them is worth it from the first map on.</summary>
    public const float Hide = 150;

    private const float ShareWithInside = 0.45f;

    /// <summary>By id.</summary>
    public static readonly Foe[] All =
    [
        new(4001, Grunt, SlimeGround, Travels: true), // Dollop
        new(4002, Runner, SlimeGround), // Scrumper
        new(4003, Caster, SlimeGround, Travels: true), // Weatherhen
        new(4004, Caster, SlimeGround), // Poultice
        new(4005, Shooter, SlimeGround, Travels: true), // Pelter
        new(4006, Boss, SlimeGround, Shoots: true, IsMagic: true, Leads: 0.9f), // Quivera
        new(4007, Boss, SlimeGround, Leads: 0.8f), // Haymaker
        new(5001, Brute, GoblinLair), // Pinchpurse
        new(5002, Caster, GoblinLair), // Aloette
        new(5003, Shooter, GoblinLair), // Ptooey
        new(5004, Grunt, GoblinLair), // Tithe
        new(5005, Shooter, GoblinLair), // Bucketeer
        new(5006, Runner, GoblinLair), // Scimmer
        new(5007, Boss, GoblinLair, Leads: 0.92f), // Napkhet
        new(5008, Boss, GoblinLair, Shoots: true, IsMagic: true, Leads: 0.8f), // Hissandra
        new(6001, Grunt, OrcStronghold), // Prodkin
        new(6002, Caster, OrcStronghold), // Huffkin
        new(6003, Grunt, OrcStronghold), // Pepperkin
        new(6004, Caster, OrcStronghold), // Sootkin
        new(6005, Shooter, OrcStronghold, Leads: 0.85f), // Roastkin
        new(6006, Shooter, OrcStronghold), // Matchkin
        new(6007, Boss, OrcStronghold, Shoots: true, IsMagic: true, Leads: 0.72f), // Trivetta
        new(6008, Boss, OrcStronghold, Leads: 0.75f), // Simmer
        new(6009, Boss, OrcStronghold, IsMagic: true, Damage: 0.7f, IsLate: true), // Baron Clinker
        new(7001, Grunt, LizardDent), // Shushet
        new(7002, Runner, LizardDent), // Lutz
        new(7003, Brute, LizardDent, Leads: 0.6f), // Iglet
        new(7004, Caster, LizardDent, Resistance: 8, Leads: 0.9f), // Globlin
        new(7005, Shooter, LizardDent), // Parsnip
        new(7006, Caster, LizardDent), // Downpour
        new(7007, Brute, LizardDent), // Codger
        new(7008, Runner, LizardDent), // Avalamb
        new(7009, Boss, LizardDent, Leads: 0.85f), // Nanna Muffle
        new(7010, Boss, LizardDent, Shoots: true, IsMagic: true, Leads: 0.85f), // Count Ajar
        new(10001, Brute, DarkForest, Travels: true), // Coffrey
        new(10002, Grunt, DarkForest, Inside: 4001), // Squelch
        new(10003, Runner, DarkForest), // Cattail
        new(10004, Brute, DarkForest, Inside: 10005, Leads: 0.65f), // Spindlenook
        new(10005, Runner, DarkForest), // Toddlegs
        new(10006, Grunt, DarkForest), // Slinglegs
        new(10007, Grunt, DarkForest), // Postlegs
        new(10008, Runner, DarkForest, Leads: 0.85f), // Stiltlegs
        new(10009, Boss, DarkForest), // Mossop
        new(10010, Boss, DarkForest, Shoots: true, IsMagic: true, Leads: 0.92f), // Auntie Blup
        new(10011, Boss, OrcStronghold, Leads: 0.78f), // Crackling
        new(10012, Boss, OrcStronghold, Shoots: true, IsMagic: true, Leads: 0.9f), // Duchess Squib
        new(10013, Boss, FieldEnemies, Leads: 0.8f), // Clatterby
        new(10014, Runner, FieldEnemies, Travels: true), // Sproing
        new(10015, Grunt, FieldEnemies), // Rattlet
        new(10016, Grunt, FieldEnemies, Leads: 0.88f), // Mopstone
        new(10017, Brute, FieldEnemies), // Hingeworth
        new(10018, Shooter, FieldEnemies), // Squint
        new(10019, Boss, FieldEnemies, Crit: 25, Leads: 0.85f), // Encorio
        new(10020, Grunt, FieldEnemies), // Chimelet
        new(10021, Brute, FieldEnemies), // Tollard
        new(10022, Caster, FieldEnemies), // Parasolo
        new(10023, Brute, DarkForest, Leads: 0.55f), // Huggleroot
        new(10024, Boss, FieldEnemies, Shoots: true, IsMagic: true, Leads: 0.9f), // Director Noctule
    ];

    public static Foe Find(int id) => Array.Find(All, foe => foe.Id == id)!;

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

    private static EnemyBaseStats Enemy(Foe foe)
    {
        var build = foe.Role switch
        {
            Grunt => new Build(Hp: 1000, Damage: 34, Speed: 0.8f, Move: 3),
            Runner => new Build(Hp: 650, Damage: 28, Speed: 1.2f, Move: 4.5f),
            Brute => new Build(Hp: 2100, Damage: 56, Speed: 0.55f, Move: 2.2f),
            Shooter => new Build(Hp: 700, Damage: 36, Speed: 0.8f, Move: 3),
            Caster => new Build(Hp: 750, Damage: 44, Speed: 0.65f, Move: 3),
            _ => new Build(Hp: 5400, Damage: 50, Speed: 0.7f, Move: 2.6f),
        };
        int hp = foe.Inside == 0 ? build.Hp : (int)(build.Hp * ShareWithInside);
        hp -= hp / 8;
        bool shoots = foe.Shoots || foe.Role is Shooter or Caster;
        return new()
        {
            Id = foe.Id,
            LandType = foe.Land,
            IsBoss = foe.Role == Boss,
            Hp = hp,
            Damage = build.Damage * foe.Damage,
            AttackSpeed = build.Speed,
            MoveSpeed = build.Move,
            Armor = Hide,
            Resistance = foe.Resistance,
            CritChance = foe.Crit,
            CritDamage = foe.Crit > 0 ? 50 : 0,
            DamageType = foe.IsMagic || foe.Role == Caster ? DamageType.MAGIC : DamageType.PHYSICS,
            AttackRange = shoots ? 5 : 0,
            AttackMeleeRange = shoots ? 0 : 4,
            DistanceAttack = foe.Role == Boss ? 2.2f : 1.5f,
            DeathType = foe.Inside == 0 ? DeathDataIdentity.None : new(foe.Inside, DeathDataType.SpawnUnit, false),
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
