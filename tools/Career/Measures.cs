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
    private const int Steps = 6;

    private readonly Fights fights = new();

    private static BaseUserData Player => BaseUserData.Instance;
    private static ConfigDataManager Tables => DataManager.ConfigData;

    /// <summary>The least power with which a team wins two of three times, where it lies between half and twice of what is asked.</summary>
    public void Asked(int[] team, string[] battles)
    {
        TestBattles.MakeTeams(team, 1, []);
        Console.WriteLine("battle               asks    needs  seconds  health   needs/asks");
        foreach (string battle in battles)
        {
            int asks = AskedBy(battle);
            float low = 0.5f, high = 2, seconds = 0, health = 0;
            for (int step = 0; step < Steps - 1; step++)
            {
                float share = MathF.Sqrt(low * high);
                RaiseTo(team, (int)(share * asks));
                var won = Enumerable.Range(0, 2).Select(_ => fights.Play(battle)).Where(fight => fight.IsWon).ToList();
                if (won.Count == 1 && fights.Play(battle) is { IsWon: true } third) won.Add(third);
                if (won.Count > 1) (high, seconds, health) = (share, won.Average(fight => fight.Seconds), won.Average(fight => fight.Health));
                else low = share;
            }
            Console.WriteLine($"{battle,-16} {asks,8} {high * asks,8:0} {seconds,7:0}s {health,7:P0}   {high:0.00}{(high == 2 ? " or more" : "")}");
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
            Console.WriteLine($"{hero.Id,5} {LocalizeUtils.GetNameHero(hero.Id),-10} {hero.Rarity,-10} {hero.ClassHero,-10} {levels.Average(),5:0}   {string.Join(' ', levels.Select(level => $"{level,5:0}"))}   {Deeds(hero.Id)}");
        }
    }

    /// <summary>The hero's part in what its team did in the last fight.</summary>
    private static string Deeds(int hero)
    {
        var team = GameplayDataManager.Instance.MyTeamTracking;
        return $"dealt {team.GetTrackingAtk(hero) / Math.Max(team.TotalAtk, 1),4:P0}, took {team.GetTrackingDef(hero) / Math.Max(team.TotalDef, 1),4:P0}, healed {team.GetTrackingHeal(hero) / Math.Max(team.TotalHeal, 1),4:P0} of {team.TotalHeal / Math.Max(team.TotalDef, 1):P0}";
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

    private static void RaiseTo(int[] team, int power)
    {
        int low = 1, high = 1000;
        while (low < high)
        {
            int level = (low + high) / 2;
            Raise(team, level);
            if (TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign)) < power) low = level + 1;
            else high = level;
        }
        Raise(team, low);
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
