using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;
using static Emberhold.Core.RarityType;
using static Emberhold.Core.UnitClass;

namespace Emberhold.Content.Config;

/// <summary>Who there is, and what each is at level one.</summary>
public static class UnitTables
{
    private const float Melee = 4;

    /// <summary>Who a hero is. Much else is the same for all of a class.</summary>
    /// <param name="Shoots">How far a Fighter shoots: those who don't strike. Mages and supporters always shoot.</param>
    /// <param name="Strikes">How near a foe must come before somebody who shoots draws steel. Sarnai looks farther, for when she has fallen off.</param>
    /// <param name="Practice">
    /// What fights have shown: some skills bring more than a share of attacks tells, because
    /// they meet many foes or save friends, and others less. tools/Career measures it.
    /// </param>
    private sealed record HeroRow(int Id, UnitClass Class, Voice Voice, float Shoots = 0, float Strikes = 0, float Practice = 1);

    private static readonly HeroRow[] HeroRows =
    [
        new(1, Mage, Voice.Child), // Tally
        new(2, Tanker, Voice.Man), // Dobb
        new(3, Mage, Voice.Elder), // Purl
        new(4, Supporter, Voice.Child), // Rusk
        new(5, Fighter, Voice.Child, Practice: 1.5f), // Nettle
        new(6, Supporter, Voice.Man, Practice: 0.7f), // Humble
        new(7, Tanker, Voice.Lady), // Stave
        new(8, Fighter, Voice.Goblin, Shoots: 5, Practice: 1.4f), // Corker
        new(1001, Mage, Voice.Man), // Mizzle
        new(1002, Tanker, Voice.Lady), // Urchin
        new(1003, Fighter, Voice.Man, Shoots: 5), // Brine
        new(1004, Supporter, Voice.Elder), // Oolan
        new(1005, Fighter, Voice.Man), // Zaffi
        new(1006, Tanker, Voice.Lady), // Brunna
        new(1007, Mage, Voice.Man), // Petunio
        new(1008, Supporter, Voice.Lady), // Savonna
        new(1009, Fighter, Voice.Child), // Joss
        new(1010, Supporter, Voice.Lady, Practice: 0.55f), // Linnet
        new(2001, Fighter, Voice.Lady, Shoots: 5), // Brekka
        new(2002, Tanker, Voice.Man), // Tumbo
        new(2003, Mage, Voice.Child, Practice: 1.6f), // Zizz
        new(2004, Supporter, Voice.Lady, Practice: 0.75f), // Levra
        new(2005, Fighter, Voice.Man, Shoots: 5), // Arpell
        new(2006, Tanker, Voice.Lady, Practice: 2), // Castella
        new(2007, Mage, Voice.Elder), // Gavella
        new(2008, Supporter, Voice.Man), // Sorbie
        new(2009, Fighter, Voice.Lady), // Maren
        new(2010, Fighter, Voice.Lady, Shoots: 5, Strikes: 2), // Postilla
        new(2011, Mage, Voice.Child), // Origo
        new(2012, Supporter, Voice.Man), // Tamba
        new(2013, Tanker, Voice.Man, Practice: 0.7f), // Tarry
        new(3001, Fighter, Voice.Lady, Shoots: 5, Strikes: 2, Practice: 1.3f), // Imara
        new(3002, Mage, Voice.Lady, Practice: 1.4f), // Vitralda
        new(3003, Fighter, Voice.Lady, Shoots: 5, Practice: 2.1f), // Tern
        new(3004, Tanker, Voice.Lady), // Rhona
        new(3005, Mage, Voice.Lady, Practice: 0.65f), // Calenda
        new(3006, Tanker, Voice.Giant), // Chuffer
        new(3007, Mage, Voice.Man, Practice: 2), // Flambert
        new(3008, Fighter, Voice.Man, Practice: 1.8f), // Libello
        new(3009, Mage, Voice.Lady, Practice: 1.6f), // Matroya
        new(3010, Fighter, Voice.Spirit, Practice: 3.2f), // Morrow
        new(3011, Tanker, Voice.Giant), // Geoda
        new(3012, Fighter, Voice.Lady, Shoots: 5, Practice: 0.65f), // Arroya
        new(3013, Supporter, Voice.Lady), // Henna
        new(3014, Tanker, Voice.Man, Practice: 2.1f), // Hue
        new(3015, Mage, Voice.Man, Practice: 0.8f), // Sporrel
        new(3016, Tanker, Voice.Man, Practice: 0.8f), // Wallop
        new(3017, Tanker, Voice.Man), // Rambert
        new(3018, Supporter, Voice.Elder, Practice: 0.75f), // Ora
        new(3019, Supporter, Voice.Man, Practice: 1.2f), // Serico
        new(3020, Fighter, Voice.Man, Practice: 1.05f), // Daw
        new(3021, Mage, Voice.Man, Practice: 1.15f), // Hartwin
        new(3022, Fighter, Voice.Child, Practice: 1.2f), // Ulvo
        new(3023, Tanker, Voice.Child, Practice: 0.6f), // Tuska
        new(3024, Supporter, Voice.Elder), // Lotta
        new(3025, Fighter, Voice.Lady, Shoots: 5, Strikes: 4, Practice: 0.8f), // Sarnai
        new(3026, Tanker, Voice.Man), // Pillar
        new(3027, Fighter, Voice.Lady, Practice: 1.5f), // Mildred
        new(3028, Supporter, Voice.Lady, Practice: 0.65f), // Pomelle
        new(3029, Mage, Voice.Lady, Practice: 1.4f), // Odora
        new(3030, Tanker, Voice.Man, Practice: 0.65f), // Shiwu
        new(3031, Fighter, Voice.Elder, Shoots: 5, Practice: 0.8f), // Fanal
        new(3032, Supporter, Voice.Lady, Practice: 1.25f), // Meiru
    ];

    /// <param name="Sturdy">Its share of health and armour. What it has more there, its blows lack.</param>
    private sealed record EidolonRow(int Id, UnitClass Class, float Sturdy = 1);

    private static readonly EidolonRow[] EidolonRows =
    [
        new(9901, Fighter), // Tolmar
        new(9902, Mage), // Orrum
        new(9903, Mage), // Nivara
        new(9904, Mage), // Selumo
        new(9905, Mage, Sturdy: 0.8f), // Stellor
        new(9906, Supporter), // Pluviel
        new(9907, Fighter), // Cindrak
        new(9908, Tanker, Sturdy: 1.2f), // Anvara
        new(9909, Mage), // Lucerin
        new(9910, Fighter, Sturdy: 0.8f), // Umbrik
        new(9911, Mage, Sturdy: 0.8f), // Vesprax
        new(9912, Supporter, Sturdy: 1.2f), // Aurelin
        new(9913, Supporter), // Rosamar
        new(9914, Tanker, Sturdy: 1.2f), // Thorrick
    ];

    private sealed record PetRow(int Id, RarityType Rarity, UnitClass Class);

    private static readonly PetRow[] PetRows =
    [
        new(9801, Rare, Fighter), // Tuft
        new(9802, Rare, Supporter), // Jitter
        new(9803, Rare, Tanker), // Button
        new(9804, Rare, Mage), // Woolsey
        new(9805, Rare, Supporter), // Porridge
        new(9806, Rare, Supporter), // Plum
        new(9807, Rare, Supporter), // Thrum
        new(9808, Rare, Fighter), // Truffle
        new(9809, Epic, Supporter), // Dabble
        new(9810, Epic, Supporter), // Freckle
        new(9811, Epic, Fighter), // Tappet
        new(9812, Epic, Tanker), // Gable
        new(9813, Epic, Supporter), // Rinse
        new(9814, Epic, Supporter), // Bloop
        new(9815, Epic, Mage), // Sleet
        new(9816, Epic, Mage), // Toast
        new(9817, Unique, Supporter), // Hoolet
        new(9818, Unique, Supporter), // Doze
        new(9819, Unique, Fighter), // Menace
        new(9820, Unique, Tanker), // Thunk
        new(9821, Unique, Supporter), // Nibble
        new(9822, Unique, Mage), // Swank
        new(9823, Unique, Supporter), // Zip
        new(9824, Unique, Supporter), // Penny
        new(9825, Legendary, Supporter), // Halfpast
        new(9826, Legendary, Mage), // Blot
        new(9827, Legendary, Fighter), // Huzzah
        new(9828, Legendary, Tanker), // Quilt
        new(9829, Legendary, Mage), // Glint
        new(9830, Legendary, Supporter), // Saffron
        new(9831, Legendary, Fighter), // Jab
        new(9832, Legendary, Tanker), // Coil
    ];

    public static IReadOnlyList<HeroBaseStats> Heroes { get; } = [.. HeroRows.Select(Hero)];
    public static readonly int[] Eidolons = [.. EidolonRows.Select(row => row.Id)];
    public static readonly int[] Pets = [.. PetRows.Select(row => row.Id)];

    public static HeroBaseStatConfig HeroBaseStats() => new() { HeroBaseStats = [.. Heroes] };

    public static HeroBaseStats HeroOf(int id) => Heroes.First(row => row.Id == id);

    public static float PracticeOf(int hero) => Array.Find(HeroRows, row => row.Id == hero)!.Practice;

    public static RarityType PetRarity(int id) => Array.Find(PetRows, row => row.Id == id)!.Rarity;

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
    private static HeroBaseStats Hero(HeroRow hero)
    {
        int id = hero.Id;
        var build = hero.Class switch
        {
            Fighter => new Build(1500, Damage: 150, Armor: 14, Resistance: 10, Speed: 1, Crit: 10, Move: 3.2f, hero.Shoots),
            Tanker => new Build(2500, Damage: 85, Armor: 24, Resistance: 18, Speed: 0.8f, Crit: 5, Move: 3, Range: 0),
            Mage => new Build(1150, Damage: 145, Armor: 8, Resistance: 16, Speed: 0.85f, Crit: 5, Move: 3, Range: 5),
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
            ClassHero = hero.Class,
            Voice = hero.Voice,
            DamageType = hero.Class is Mage or Supporter ? DamageType.MAGIC : DamageType.PHYSICS,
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
            AttackMeleeRange = build.Range == 0 ? Melee : hero.Strikes,
        };
    }

    public static EidolonBaseStatConfig EidolonBaseStats() => new() { EidolonBaseStats = [.. Eidolons.Select(Eidolon)] };

    /// <summary>Fighters and tankers use their hands.</summary>
    public static EidolonBaseStats Eidolon(int id)
    {
        var eidolon = Array.Find(EidolonRows, row => row.Id == id)!;
        float sturdy = eidolon.Sturdy;
        bool strikes = eidolon.Class is Fighter or Tanker;
        return new()
        {
            Id = id,
            Rarity = Legendary,
            ClassEidolon = eidolon.Class,
            DamageType = strikes ? DamageType.PHYSICS : DamageType.MAGIC,
            Hp = 900 * sturdy,
            Damage = 250 * (2 - sturdy),
            Armor = 20 * sturdy,
            Resistance = 20 * sturdy,
            AttackSpeed = 1,
            MoveSpeed = 3.2f,
            CritChance = 5,
            CritDamage = 50,
            AttackRange = strikes ? 0 : 5,
            AttackMeleeRange = strikes ? Melee : 0,
            DistanceAttack = 1.6f,
            TimeRespawn = 60,
            TimeExist = 20,
        };
    }

    public static PetBaseStatConfig PetBaseStats() => new() { PetBaseStats = [.. Pets.Select(Pet)] };

    /// <summary>Pets help rather than hit: 60 % of the Damage of a hero of their class.</summary>
    public static PetBaseStats Pet(int id)
    {
        var pet = Array.Find(PetRows, row => row.Id == id)!;
        float damage = pet.Class switch
        {
            Fighter => 150,
            Tanker => 85,
            Mage => 145,
            _ => 105,
        };
        return new()
        {
            Id = id,
            Rarity = pet.Rarity,
            ClassPet = pet.Class,
            DamageType = DamageType.PHYSICS,
            Hp = 1000,
            Damage = MathF.Round(0.6f * damage * (1 + 0.06f * (int)pet.Rarity)),
            AttackSpeed = 0.8f,
            MoveSpeed = 3.5f,
            CritChance = 5,
            CritDamage = 50,
            // It stays behind its leader, and sees as far as those who shoot from there.
            AttackRange = 8,
            DistanceAttack = 1.5f,
        };
    }
}
