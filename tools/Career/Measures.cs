using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Engine;
using Emberhold.Heroes;
using Emberhold.Qa;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.UserData;

/// <summary>Looks for the point where a fight tips over, by halves.</summary>
internal sealed class Measures : IDisposable
{
    private const int Steps = 6, Tries = 3;

    private readonly Fights fights = new();

    private static BaseUserData Player => BaseUserData.Instance;
    private static ConfigDataManager Tables => DataManager.ConfigData;

    /// <summary>The least power with which a team wins two of three times.</summary>
    public void Asked(int[] team, string[] battles)
    {
        TestBattles.MakeTeams(team, 1, []);
        Console.WriteLine("battle               asks    needs  level  seconds  health   needs/asks");
        foreach (string battle in battles)
        {
            float low = 1, high = 400, seconds = 0, health = 0;
            for (int step = 0; step < Steps + 2; step++)
            {
                float level = MathF.Sqrt(low * high);
                Raise(team, (int)level);
                var won = Enumerable.Range(0, Tries).Select(_ => fights.Play(battle)).Where(fight => fight.IsWon).ToArray();
                if (won.Length > Tries / 2) (high, seconds, health) = (level, won.Average(fight => fight.Seconds), won.Average(fight => fight.Health));
                else low = level;
            }
            Raise(team, (int)high);
            int needs = TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign)), asks = AskedBy(battle);
            Console.WriteLine($"{battle,-16} {asks,8} {needs,8} {(int)high,6} {seconds,7:0}s {health,7:P0}   {(asks > 0 ? (float)needs / asks : 0):0.00}");
        }
    }

    /// <summary>The level of the foes that each hero still beats beside two friends who are always the same.</summary>
    public void Heroes(int which)
    {
        const int grown = 100;
        foreach (var hero in Tables.GetData<HeroBaseStatConfig>()!.HeroBaseStats.Where(row => which < 0 || (which < 4 ? (int)row.Rarity : row.Id) == which).OrderBy(row => (row.Rarity, row.ClassHero)))
        {
            int[] team = [hero.Id, .. new[] { 2, 1003, 1009 }.Where(id => id != hero.Id).Take(2)];
            TestBattles.MakeTeams(team, 1, []);
            Raise(team, grown);
            var levels = new[] { (3, 3), (13, 6), (23, 9) }.Select(stage => Tips(stage.Item1, stage.Item2)).ToArray();
            Console.WriteLine($"{hero.Id,5} {LocalizeUtils.GetNameHero(hero.Id),-10} {hero.Rarity,-10} {hero.ClassHero,-10} {levels.Average(),5:0}   {string.Join(' ', levels.Select(level => $"{level,5:0}"))}");
        }
    }

    /// <summary>The level of its foes up to which a stage is won.</summary>
    private float Tips(int map, int stage)
    {
        var waves = Tables.GetStageInfo(map, stage, DifficultType.Normal)!.Waves;
        var before = waves.ToArray();
        float usual = before.Min(row => row.EnemyLevel), low = 15, high = 400;
        for (int step = 0; step < Steps; step++)
        {
            float level = MathF.Sqrt(low * high);
            for (int i = 0; i < waves.Length; i++) waves[i] = before[i] with { EnemyLevel = (int)MathF.Round(before[i].EnemyLevel * level / usual) };
            if (fights.Play($"campaign-{map}-{stage}").IsWon) low = level;
            else high = level;
        }
        before.CopyTo(waves, 0);
        return MathF.Sqrt(low * high);
    }

    /// <summary>Promoted as players are who have come so far, and strengthened by what town and gear have added by then.</summary>
    private static void Raise(int[] team, int level)
    {
        float more = 1.6f * Math.Max(0, level - 30);
        DataManager.ConfigData.Set(new HallEnhanceConfig
        {
            HallLevels = [new(1, 0, [.. new[] { (StatType.Health, more), (StatType.Damage, more), (StatType.Armor, more / 2), (StatType.Resistance, more / 2) }.Select(buff => new BuffStatConfig(buff.Item1, buff.Item2, StatModifyType.BaseMultiply))])],
        });
        Player.BuildingUserData.TownHallUserData.HallLevel = 1;
        level = Math.Min(level, ConfigStatic.HERO_LEVEL_MAX);
        foreach (int id in team)
        {
            var hero = Player.InventoryUserData.GetHero(id)!;
            (hero.Level, hero.LevelPromote) = (level, Math.Clamp((level - 20) / 8, 0, 20));
            UnitsManager.Learn(hero.Skills, Tables.GetData<HeroPromoteConfig>()!.GetPromoteHeroLevelReached(hero.RarityType, hero.LevelPromote));
        }
    }

    private static int AskedBy(string battle)
    {
        int[] at = [.. battle.Split('-').Skip(1).Select(int.Parse)];
        return battle.Split('-')[0] switch
        {
            "campaign" => Tables.GetStageInfo(at[0], at[1], at.Length > 2 ? (DifficultType)at[2] : DifficultType.Normal)!.RecCp,
            "dungeon" => Tables.GetData<DungeonStageInfoConfig>()!.GetDungeonStageInfo((DungeonMode)at[0], at[1])!.RecCp,
            "tower" => Tables.GetData<TowerStageConfigData>()!.GetMainTowerFloorData(at[1])!.RecCp,
            "rune" => Tables.GetData<DungeonStageInfoConfig>()!.GetRuneStageInfo(at[0], at[1])!.RecCp,
            _ => 0,
        };
    }

    public void Dispose() => fights.Dispose();
}
