using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>
/// The campaign: 30 maps of 20 stages, and the same again as Hard. Foes
/// wait at the places 1 to 3 of a map, the boss and its company at place 4;
/// a stage leaves out one of the first three, so that a map is walked in more than one way.
/// </summary>
public static class StageTables
{
    public const int BossPlace = 4;

    private const int Time = 180;

    /// <summary>The first fights cost as much as those of the third map, so that Bread counts from the first evening on.</summary>
    private const int LeastBread = 5;

    /// <summary>
    /// From this map on a leader may let others fight first, and come when they
    /// are beaten. Now and then a chest that isn't one stands by the road.
    /// </summary>
    private const int GuestsFrom = 3,
        Guest = 10001;

    /// <summary>Runs away before long, unless he leads.</summary>
    private const int Runaway = 10014;

    /// <summary>Beside the road: so many stages share a chest, and so many lie between two gems.</summary>
    private const int StagesPerChest = 10,
        StagesPerGem = 5;

    /// <summary>All bread of a day brings as much as the road does by itself in that day.</summary>
    private const float HoursPerBread = 0.025f;

    /// <summary>Income of a stage doesn't rise any more beyond the last normal one.</summary>
    private const int LastIncome = Curves.Maps * Curves.StagesPerMap;

    /// <summary>The order in which kinds of foes take turns, and the stage of the first map that brings each in.</summary>
    private static readonly (EnemyRole Role, int From)[] Mix =
    [
        (EnemyRole.Grunt, 1),
        (EnemyRole.Shooter, 2),
        (EnemyRole.Runner, 4),
        (EnemyRole.Caster, 6),
        (EnemyRole.Brute, 9),
        (EnemyRole.Caster, 12),
    ];

    /// <summary>
    /// How far above the curve each land's folk stand. Those of the later ones know
    /// more tricks: with fewer levels they are as hard to beat as the others.
    /// </summary>
    private static readonly float[] Levels = [1.08f, 1.08f, 0.9f, 0.88f, 0.98f, 0.91f];

    /// <summary>Twice the health and twice the blow of a brute would stop whoever wins all other stages.</summary>
    private const float BrutishLeader = 0.7f;

    /// <summary>For each land who may take a part there.</summary>
    private static readonly ILookup<EnemyRole, int>[] Casts =
    [
        .. Enumerable.Range(1, Levels.Length).Select(land => CastOf((LandType)land)),
    ];

    /// <summary>Whoever lives there, and travellers for the parts that nobody plays. The guest only stands by the road.</summary>
    private static ILookup<EnemyRole, int> CastOf(LandType land)
    {
        Foe[] folk = [.. EnemyTables.All.Where(foe => foe.Land == land && foe.Role != EnemyRole.Boss && foe.Id != Guest)];
        var travellers = EnemyTables.All.Where(foe => foe.Travels && !folk.Any(own => own.Role == foe.Role));
        return folk.Concat(travellers).ToLookup(foe => foe.Role, foe => foe.Id);
    }

    /// <summary>For each map who waits at its tenth stage and at its last. Baron Clinker turns up at the end of every land.</summary>
    private static readonly (int Middle, int End)[] Bosses =
    [
        (4007, 4006),
        (4006, 4007),
        (4007, 4006),
        (4007, 4006),
        (4007, 6009),
        (5007, 5008),
        (5008, 5007),
        (5007, 5008),
        (5008, 5007),
        (5008, 6009),
        (7010, 7009),
        (7009, 7010),
        (7010, 7009),
        (7009, 7010),
        (7010, 6009),
        (10009, 10010),
        (10010, 10009),
        (10009, 10010),
        (10010, 10009),
        (10010, 6009),
        (6007, 6008),
        (6008, 6007),
        (6007, 10011),
        (10011, 10012),
        (6008, 6009),
        (10013, 10019),
        (10019, 10013),
        (10013, 10019),
        (10024, 10019),
        (6009, 10024),
    ];

    /// <summary>Those of all lands meet in the pantry. They play every part, and have no boss: whoever is largest today.</summary>
    public static readonly ILookup<EnemyRole, int> Goblins = new[]
    {
        (EnemyRole.Grunt, 4002),
        (EnemyRole.Grunt, 7002),
        (EnemyRole.Runner, 7002),
        (EnemyRole.Runner, 4002),
        (EnemyRole.Brute, 10018),
        (EnemyRole.Shooter, 4005),
        (EnemyRole.Shooter, 10018),
        (EnemyRole.Caster, 7004),
    }.ToLookup(part => part.Item1, part => part.Item2);

    public static int BossOf(int map, int stage) => stage <= 10 ? Bosses[map - 1].Middle : Bosses[map - 1].End;

    /// <summary>
    /// Twice the first map pushes back. Whoever has only gone on until then loses, and wins after a minute with the heroes:
    /// the boss stands so high, and this is what wins half of the fights. The stages around them are won on the way.
    /// </summary>
    private static readonly Dictionary<int, (int Boss, int Asks)> Walls = new() { [10] = (29, 17_000), [20] = (34, 21_500) };

    /// <summary>Table n holds five maps.</summary>
    public static StageInfoConfig Stages(DifficultType difficult, int table) =>
        new()
        {
            Stages =
            [
                .. from map in Enumerable.Range((table - 1) * CampaignLookups.MapsPerTable + 1, CampaignLookups.MapsPerTable)
                from stage in Enumerable.Range(1, Curves.StagesPerMap)
                let strength = Strength(map, stage, difficult)
                select Fitted(
                    Fight(map, stage, strength, asks: BeginnersShare(strength)) with
                    {
                        StaminaSpend = Math.Max(LeastBread, Bread(map)),
                        StagePrefId = (stage - 1) / StagesPerChest + 1,
                        MineId = stage % StagesPerGem == 0 ? FieldTables.Gem : 0,
                    },
                    strength
                ),
            ],
        };

    private static StageInfoConfigItem Fitted(StageInfoConfigItem fight, int strength)
    {
        if (Walls.TryGetValue(strength, out var wall))
            return fight with
            {
                RecCp = wall.Asks,
                Waves = [.. fight.Waves.Select(foe => foe.IsBoss ? foe with { EnemyLevel = wall.Boss } : foe)],
            };
        return FairLevels.With($"campaign-{fight.MapId}", fight.StageId, fight);
    }

    /// <summary>
    /// Foes of the first maps leave more room than power tells, those of the first
    /// ten stages most of all: with less than this a fight is likely to be lost.
    /// </summary>
    private static float BeginnersShare(int strength) =>
        strength <= Curves.StagesPerMap
            ? Math.Clamp(0.5f + 0.05f * (strength - 11), 0.5f, 0.75f)
            : Math.Min(0.81f + 0.01f * (strength - Curves.StagesPerMap), 1);

    /// <summary>A fight in a land at any strength; dungeons and the maze have them too.</summary>
    /// <param name="folk">Who fights there, if not those who live in the land.</param>
    /// <param name="asks">The share of the usual power that wins half of these fights.</param>
    public static StageInfoConfigItem Fight(
        int map,
        int stage,
        int strength,
        ILookup<EnemyRole, int>? folk = null,
        float asks = 1
    ) =>
        new()
        {
            MapId = map,
            StageId = stage,
            StagePrefId = 1,
            Time = Time,
            RecCp = Curves.RecommendedPower(strength, asks),
            Waves = Waves(map, stage, strength, folk),
        };

    public static StageRewardConfig Rewards(DifficultType difficult) =>
        new() { StageRewardItems = [.. Each((map, stage) => RewardsOf(map, stage, difficult))] };

    private static StageRewardItem RewardsOf(int map, int stage, DifficultType difficult)
    {
        int income = Math.Min(Strength(map, stage, difficult), LastIncome);
        ResourceData exp = Reward.Of(MoneyType.HeroExp, Curves.ExpHours(income, 1));
        ResourceData[] first =
            stage % 5 == 0
                ? [exp, Reward.Of(MoneyType.HeroGachaTicket, 1), Reward.Gem(50)]
                : [exp, Reward.Gold(Curves.GoldHours(income, 1)), Reward.Gem(10)];
        ResourceData[] again =
        [
            Reward.Gold(Curves.GoldHours(income, HoursPerBread * Bread(map))),
            Reward.Of(MoneyType.HeroExp, Curves.ExpHours(income, HoursPerBread * Bread(map))),
            Reward.Of(MoneyType.Wood, 4),
            Reward.Of(MoneyType.AccountExp, Bread(map)),
        ];
        return new(map, stage, first, again);
    }

    public static StageObjectiveConfig Objectives() => new() { ConditionStarCampaignItems = [.. Each(ObjectivesOf)] };

    /// <summary>The boss, and two of six further tasks by turns.</summary>
    private static ConditionStarCampaignItem ObjectivesOf(int map, int stage)
    {
        int index = Curves.StageIndex(map, stage),
            // Nobody is asked for who may not come, or not stay.
            foes = Waves(map, stage, index, folk: null)
                .Count(foe => foe.IsBoss || foe is { WaveId: 0, RatioSpawn: 0, EnemyId: not Runaway });
        ConditionStar[] tasks =
        [
            new(ConditionStarCampaign.CompletedInTime, 75),
            new(ConditionStarCampaign.CompletedWithHp, 50),
            new(ConditionStarCampaign.KillAtLeastEnemy, foes),
            new(ConditionStarCampaign.CompletedWithNumberHero, map == 1 ? 3 : 4),
            new(ConditionStarCampaign.CutTree, 2),
            // The first map is played with whoever has come so far.
            new(ConditionStarCampaign.CompletedWithoutClassHero, map == 1 ? (int)UnitClass.Tanker : index / 6 % 4),
        ];
        ConditionStar boss = new(ConditionStarCampaign.KilledStageBoss, 1);
        return new(map, stage, [boss, tasks[2 * index % tasks.Length], tasks[(2 * index + 1) % tasks.Length]]);
    }

    /// <summary>What 20, 40 and all 60 stars of a map bring.</summary>
    public static ChestRewardConfig StarChests()
    {
        var (calls, stones) = (Reward.Of(MoneyType.GearGachaTicket, 4), Reward.Of(MoneyType.GearStone, 80));
        ChestMapLevel[] chests = [new([calls]), new([stones]), new([calls, stones])];
        return new() { ChestMapRewards = [.. Enumerable.Range(1, Curves.Maps).Select(map => new ChestMapReward(map, chests))] };
    }

    /// <summary>Every map can be played as Hard once it is reached.</summary>
    public static CampaignHardLockMapsConfig HardLocks() =>
        new() { LockMapConfigs = [.. Enumerable.Range(1, Curves.Maps).Select(map => new LockMapConfig(map, false))] };

    /// <summary>The few that the team meets in each land while nobody watches.</summary>
    public static IdleStageInfoConfig IdleStages(DifficultType difficult)
    {
        return new()
        {
            IdleStageConfigItems =
            [
                .. from land in Enumerable.Range(1, Casts.Length)
                select new IdleStageConfigItem(land, 1, [.. Enumerable.Range(1, 3).Select(place => Pair(land, place))]),
            ],
        };

        WaveConfigItem Pair(int land, int place)
        {
            int foe = FoeOf(Casts[land - 1], Mix[place % 3].Role, place);
            return Foes(land, place, foe, Strength(land, 1, difficult)) with { EnemyNumber = 2 };
        }
    }

    private static int Strength(int map, int stage, DifficultType difficult) =>
        Curves.StageIndex(map, stage) + (difficult == DifficultType.Hard ? Curves.HardOffset : 0);

    private static int Bread(int map) => Math.Min(2 + map, 12);

    private static IEnumerable<T> Each<T>(Func<int, int, T> row) =>
        Enumerable
            .Range(1, Curves.Maps)
            .SelectMany(map => Enumerable.Range(1, Curves.StagesPerMap).Select(stage => row(map, stage)));

    private static WaveConfigItem[] Waves(int map, int stage, int strength, ILookup<EnemyRole, int>? folk)
    {
        int land = (map - 1) / 5 + 1;
        var cast = folk ?? Casts[land - 1];
        int index = Curves.StageIndex(map, stage),
            next = index,
            size = Crowd(map, strength);
        EnemyRole[] known = [.. Mix.Where(turn => strength >= turn.From).Select(turn => turn.Role)];
        // With each round through the parts somebody else plays them.
        WaveConfigItem Next(int place) =>
            Foes(land, place, FoeOf(cast, known[next % known.Length], next++ / known.Length), strength);

        float level = LevelIn(land, strength);
        bool isLandsBoss = stage % 10 == 0 && folk == null;
        var boss = Foes(
            land,
            BossPlace,
            isLandsBoss ? BossOf(map, stage) : FoeOf(cast, known[stage % known.Length], index / known.Length),
            strength
        );
        var leader = EnemyTables.Find(boss.EnemyId);
        float share = leader.Leads ?? (leader.Role == EnemyRole.Brute ? BrutishLeader : 1),
            leads = (isLandsBoss ? level : Curves.EliteLevel(level)) * share;
        // Who leads has others around: three of a kind would play the same trick at once.
        WaveConfigItem Company() => Next(BossPlace) is var foe && foe.EnemyId == boss.EnemyId ? Next(BossPlace) : foe;
        bool hasGuests = map >= GuestsFrom,
            isLate = hasGuests && (isLandsBoss ? leader.IsLate : stage % 2 == 0);
        return
        [
            .. Places(index).SelectMany(place => Enumerable.Range(0, size).Select(_ => Next(place))),
            .. Enumerable.Range(0, size - 1).Select(_ => Company()),
            boss with
            {
                IsBoss = true,
                IsScale = !isLandsBoss,
                WaveId = isLate ? 1 : 0,
                EnemyLevel = (int)MathF.Round(leads),
            },
            .. Enumerable.Range(0, isLate && !isLandsBoss ? 2 : 0).Select(_ => Company() with { WaveId = 1 }),
            .. hasGuests
                ?
                [
                    Foes(land, Places(index)[^1], Guest, strength) with
                    {
                        RatioSpawn = 0.05f,
                        DropRate = 1,
                        Rewards = [new(1, Reward.Gem(5))],
                    },
                ]
                : Array.Empty<WaveConfigItem>(),
        ];
    }

    /// <summary>How many wait at each place; the boss is one of them. Only whoever has just begun meets fewer.</summary>
    private static int Crowd(int map, int strength) =>
        map > 10 ? 5
        : strength <= 3 ? 2
        : strength <= 10 ? 3
        : 4;

    private static int[] Places(int index) =>
        index == 1
            ? [1]
            : (index % 3) switch
            {
                0 => [2, 3],
                1 => [1, 3],
                _ => [1, 2],
            };

    private static float LevelIn(int land, int strength) => Math.Max(1, Levels[land - 1] * Curves.EnemyLevel(strength));

    private static WaveConfigItem Foes(int land, int place, int enemyId, int strength) =>
        new()
        {
            Id = place,
            EnemyId = enemyId,
            EnemyLevel = (int)MathF.Round(LevelIn(land, strength)),
            DropRate = 0.2f,
            Rewards = [new(1, Reward.Gold(Math.Max(1, Curves.Gold(Math.Min(strength, LastIncome)) / 2)))],
        };

    private static int FoeOf(ILookup<EnemyRole, int> cast, EnemyRole role, int round)
    {
        var those = cast[role];
        return those.ElementAt(round % those.Count());
    }
}
