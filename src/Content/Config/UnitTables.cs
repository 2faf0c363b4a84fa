using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;

namespace Emberhold.Content.Config;

/// <summary>Who there is, and what each is at level one.</summary>
public static class UnitTables
{
    private const float Melee = 4;

    public static readonly int[] Eidolons = [.. Enumerable.Range(9901, 14)];
    public static readonly int[] Pets = [.. Enumerable.Range(9801, 32)];

    /// <summary>Eidolons and heroes in other clothes that fight as bosses of events.</summary>
    public static readonly int[] EventBosses = [9909, 9911, 9913, 9914, 3003001, 3010001, 3015001, 3029001];

    /// <summary>One letter for each class, one string for each rarity.</summary>
    private static readonly string[] HeroClasses =
    [
        "MTMSFSTF",
        "MTFSFTMSFS",
        "FTMSFTMSFFMST",
        "FMFTMTMFMFTFSTMTTSSFMFTSFTFSMTFS",
    ];

    /// <summary>Fighters that shoot; those who draw steel when a foe comes close stand in the second list.</summary>
    private static readonly int[] Shooters = [8, 1003, 2001, 2005, 3003, 3012, 3031],
        ShootersAndMelee = [2010, 3001, 3025];

    /// <summary>She shoots from the saddle. On foot she looks as far for foes as all who only strike.</summary>
    private const int Rider = 3025;

    private static readonly HeroBaseStats[] HeroRows =
    [
        .. HeroClasses.SelectMany(
            (classes, rarity) => classes.Select((letter, i) => Hero(rarity * 1000 + i + 1, ClassOf(letter)))
        ),
    ];

    public static IReadOnlyList<HeroBaseStats> Heroes => HeroRows;

    public static HeroBaseStatConfig HeroBaseStats() => new() { HeroBaseStats = HeroRows };

    public static HeroBaseStats HeroOf(int id) => Array.Find(HeroRows, row => row.Id == id)!;

    public static RarityType PetRarity(int id) => (RarityType)((id - 9801) / 8);

    /// <summary>What all heroes of a class have in common.</summary>
    private readonly record struct Build(
        float Hp,
        float Damage,
        float Armor,
        float Resistance,
        float Speed,
        float Crit,
        float Move,
        float Range
    );

    /// <summary>The row of the class, a little higher for rarer heroes, and bent by the id so that no two feel alike.</summary>
    private static HeroBaseStats Hero(int id, UnitClass unitClass)
    {
        float reach = Shooters.Contains(id) || ShootersAndMelee.Contains(id) ? 5 : 0;
        var build = unitClass switch
        {
            UnitClass.Fighter => new Build(1500, Damage: 150, Armor: 14, Resistance: 10, Speed: 1, Crit: 10, Move: 3.2f, reach),
            UnitClass.Tanker => new Build(2500, Damage: 85, Armor: 24, Resistance: 18, Speed: 0.8f, Crit: 5, Move: 3, Range: 0),
            UnitClass.Mage => new Build(1150, Damage: 145, Armor: 8, Resistance: 16, Speed: 0.85f, Crit: 5, Move: 3, Range: 5),
            _ => new Build(1300, Damage: 105, Armor: 10, Resistance: 14, Speed: 0.9f, Crit: 5, Move: 3, Range: 4.5f),
        };
        bool isTurned = id / 4 % 2 == 1;
        var (sturdy, fierce, quick) = (id % 4 == 1, id % 4 == 2, id % 4 == 3);
        var rarity = (RarityType)(id / 1000);
        var rare = 1 + 0.06f * (int)rarity;
        return new()
        {
            Id = id,
            Rarity = rarity,
            ClassHero = unitClass,
            DamageType = unitClass is UnitClass.Mage or UnitClass.Supporter ? DamageType.MAGIC : DamageType.PHYSICS,
            Hp = MathF.Round(
                build.Hp
                    * rare
                    * (
                        sturdy ? 1.1f
                        : fierce ? 0.9f
                        : 1
                    )
            ),
            Damage = MathF.Round(
                build.Damage
                    * rare
                    * (
                        sturdy ? 0.92f
                        : fierce ? 1.08f
                        : quick ? 0.93f
                        : 1
                    )
            ),
            Armor = MathF.Round((isTurned ? build.Resistance : build.Armor) * rare, 1),
            Resistance = MathF.Round((isTurned ? build.Armor : build.Resistance) * rare, 1),
            AttackSpeed = MathF.Round(build.Speed * (quick ? 1.1f : 1), 2),
            MoveSpeed = quick ? build.Move + 0.3f : build.Move,
            CritChance = build.Crit,
            CritDamage = 50,
            DistanceAttack = 1.5f,
            AttackRange = build.Range,
            AttackMeleeRange =
                build.Range == 0 || id == Rider ? Melee
                : ShootersAndMelee.Contains(id) ? 2
                : 0,
        };
    }

    public static EidolonBaseStatConfig EidolonBaseStats() => new() { EidolonBaseStats = [.. Eidolons.Select(Eidolon)] };

    /// <summary>Hammer, Coal, Anvil, Shadow and Thorn fight with their hands; stone and thorns are sturdy, stars and shadows fierce.</summary>
    public static EidolonBaseStats Eidolon(int id)
    {
        var bend = id switch
        {
            9908 or 9912 or 9914 => 1.2f,
            9905 or 9910 or 9911 => 0.8f,
            _ => 1,
        };
        var melee = id is 9901 or 9907 or 9908 or 9910 or 9914;
        return new()
        {
            Id = id,
            Rarity = RarityType.Legendary,
            ClassEidolon = id switch
            {
                9906 or 9912 or 9913 => UnitClass.Supporter,
                9908 or 9914 => UnitClass.Tanker,
                9901 or 9907 or 9910 => UnitClass.Fighter,
                _ => UnitClass.Mage,
            },
            DamageType = melee ? DamageType.PHYSICS : DamageType.MAGIC,
            Hp = 900 * bend,
            Damage = 250 * (2 - bend),
            Armor = 20 * bend,
            Resistance = 20 * bend,
            AttackSpeed = 1,
            MoveSpeed = 3.2f,
            CritChance = 5,
            CritDamage = 50,
            AttackRange = melee ? 0 : 5,
            AttackMeleeRange = melee ? Melee : 0,
            DistanceAttack = 1.6f,
            TimeRespawn = 60,
            TimeExist = 20,
        };
    }

    public static IEnumerable<PetBaseStats> PetRows => Pets.Select(Pet);

    public static PetBaseStatConfig PetBaseStats() => new() { PetBaseStats = [.. PetRows] };

    /// <summary>Pets help rather than hit: 60 % of the Damage of a hero of their class.</summary>
    private static PetBaseStats Pet(int id)
    {
        var rarity = PetRarity(id);
        var unitClass = id switch
        {
            9801 or 9808 or 9811 or 9819 or 9827 or 9831 => UnitClass.Fighter,
            9803 or 9812 or 9820 or 9828 or 9832 => UnitClass.Tanker,
            9804 or 9815 or 9816 or 9822 or 9826 or 9829 => UnitClass.Mage,
            _ => UnitClass.Supporter,
        };
        var damage = unitClass switch
        {
            UnitClass.Fighter => 150f,
            UnitClass.Tanker => 85,
            UnitClass.Mage => 145,
            _ => 105,
        };
        return new()
        {
            Id = id,
            Rarity = rarity,
            ClassPet = unitClass,
            DamageType = DamageType.PHYSICS,
            Hp = 1000,
            Damage = MathF.Round(0.6f * damage * (1 + 0.06f * (int)rarity)),
            AttackSpeed = 0.8f,
            MoveSpeed = 3.5f,
            CritChance = 5,
            CritDamage = 50,
            AttackRange = 5,
            DistanceAttack = 1.5f,
        };
    }

    private static UnitClass ClassOf(char letter) =>
        letter switch
        {
            'F' => UnitClass.Fighter,
            'T' => UnitClass.Tanker,
            'M' => UnitClass.Mage,
            _ => UnitClass.Supporter,
        };
}
