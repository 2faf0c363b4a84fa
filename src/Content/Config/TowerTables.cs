using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>The Long Candle, the Quill and the Doorstop. Heroes stand on every floor, mostly Legendary ones.</summary>
public static class TowerTables
{
    private const int Floors = 100,
        SideFloors = 50,
        IdleLevels = 10,
        SideTowersFrom = 20;

    /// <summary>Every tenth floor has an eidolon beside its heroes, and asks for more.</summary>
    private const float WithEidolon = 1.12f;

    /// <summary>Only half of the damage counts in the side towers: more is asked of those who deal the other half.</summary>
    private const float InSideTower = 1.15f;

    /// <summary>
    /// Sixteen teams of five come by turns. Those who stand in front and those who heal are harder to beat together than
    /// others: with this share of their level each is as hard as its floor asks, as tools/Career measures it.
    /// </summary>
    private static readonly float[] TeamShares =
    [
        1.08f,
        0.85f,
        0.97f,
        0.69f,
        1.06f,
        0.79f,
        0.7f,
        1.01f,
        0.76f,
        0.95f,
        0.85f,
        0.79f,
        0.96f,
        0.93f,
        0.99f,
        0.82f,
    ];

    private static float More(TowerModeType tower, int floor) =>
        (floor % 10 == 0 ? WithEidolon : 1) * (tower == TowerModeType.MainTower ? 1 : InSideTower);

    public static TowerConfigData Settings() =>
        new()
        {
            TowerConfigItems =
            [
                new()
                {
                    MinTimeClaim = 3600,
                    MaxTimeClaim = 43_200,
                    RatioBonus = 120,
                    IntervalNextLevelIdle = 10,
                    RatioReduceAtk = 60,
                    ConditionUnlockSubTower = SideTowersFrom,
                    DayUnlockArcane = "0_1_3_5",
                    DayUnlockBulwark = "0_2_4_6",
                },
            ],
            TowerIdleConfigs =
            [
                .. Enumerable
                    .Range(1, IdleLevels)
                    .Select(level => new TowerIdleLevel(
                        level,
                        [
                            Reward.Gold(Curves.GoldHours(60 * level, 0.125f)),
                            Reward.Of(HeroExp, Curves.ExpHours(60 * level, 0.125f)),
                            Reward.Of(Amber, 3 + level / 5),
                        ]
                    )),
            ],
        };

    public static TowerStageConfigData Stages() =>
        new()
        {
            TowerStageInfos = [.. Enumerable.Range(1, Floors).Select(floor => Stage(TowerModeType.MainTower, floor, floor))],
            TowerArcaneStageInfos =
            [
                .. Enumerable.Range(1, SideFloors).Select(floor => Stage(TowerModeType.Agony, floor, BesideFloor(floor))),
            ],
            TowerBulwarkStageInfos =
            [
                .. Enumerable.Range(1, SideFloors).Select(floor => Stage(TowerModeType.Misery, floor, BesideFloor(floor))),
            ],
        };

    /// <summary>The side towers open beside this floor of the main one: there they begin, and they end as high as it does.</summary>
    private static int BesideFloor(int floor) => SideTowersFrom + (Floors - SideTowersFrom) * floor / SideFloors;

    /// <summary>
    /// What a floor asks. Below, three heroes stand against five. The higher
    /// one climbs, the more of their skills they know, until they know them all.
    /// </summary>
    /// <param name="more">When there are others beside the heroes.</param>
    public static int PowerOf(int floor, float more = 1) =>
        Curves.RecommendedPower(6 * floor, (0.74f + 0.0088f * Math.Min(floor, 60)) * more);

    /// <summary>A team of three to five heroes as strong as a floor of the main tower asks for, another one on every floor.</summary>
    /// <param name="from">The floor whose heroes they are, if not their own.</param>
    public static TowerOpponentInfo[] Opponents(int floor, int? from = null)
    {
        int home = from ?? floor,
            team = Math.Clamp(3 + floor / 15, 3, 5);
        float share = team < 5 ? 1 : TeamShares[home % TeamShares.Length];
        int level = (int)(Curves.TowerLevel(floor) * share);
        int[] heroes =
            home <= 3
                ? [1009, 1, 2]
                : [.. UnitTables.Heroes.Where(hero => hero.Rarity == RarityType.Legendary).Select(hero => hero.Id)];
        // Steps of seven visit every hero before one comes back, and mix the classes.
        return
        [
            .. Enumerable
                .Range(0, Math.Min(team, heroes.Length))
                .Select(i => new TowerOpponentInfo(
                    i,
                    heroes[(7 * (home + i) + 3 * home) % heroes.Length],
                    level,
                    Math.Min(20, level / 10),
                    Math.Clamp((level - 50) / 4, 0, 50)
                )),
        ];
    }

    private static TowerStageInfo Stage(TowerModeType tower, int floor, int strength) =>
        new()
        {
            MapId = (int)tower,
            StageId = floor,
            RecCp = PowerOf(strength, More(tower, strength)),
            Time = 120,
            OpponentInfos = Opponents(strength),
            GodId = strength % 10 == 0 ? UnitTables.Eidolons[strength / 10 % UnitTables.Eidolons.Length] : 0,
            GodLevel = Math.Min(200, Curves.TowerLevel(strength)),
            GodPromote = Math.Min(20, strength / 10),
            Rewards = [Reward.Gem(10), .. floor % 10 == 0 ? [Reward.Of(HeroGachaTicket, 1)] : Array.Empty<ResourceDataExtra>()],
        };
}
