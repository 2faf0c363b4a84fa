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
    private const int Steps = 5;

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
            if (asks == 0)
            {
                Endure(team, battle);
                continue;
            }
            float low = 0.5f, high = 2, seconds = 0, health = 0;
            for (int step = 0; step < Steps; step++)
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

    /// <summary>Where no power is asked, since the boss always gets up again: how far teams of the tenth, twentieth and fortieth day or so wake it.</summary>
    private void Endure(int[] team, string battle)
    {
        foreach (int power in new[] { 50_000, 100_000, 200_000 })
        {
            RaiseTo(team, power);
            int level = 0;
            Lifetime listening = new();
            MessageManager.Instance.SubscriberGlobal<WorldBossDeathMessage>(message => level = message.CurrentLevel, listening);
            var (_, seconds, health) = fights.Play(battle);
            listening.End();
            Console.WriteLine($"{battle,-16} with {power,7}: level {level,2} in {seconds:0}s, {health:P0} left");
        }
    }

    /// <summary>The level of the foes that each hero just beats beside two friends who are always the same. After a win they grow, after a defeat they shrink.</summary>
    public void Heroes(int which)
    {
        const int grown = 100, warmUp = 6, counted = 18;
        const float step = 1.06f;
        (int Map, int Stage)[] places = [(3, 3), (13, 6), (23, 9)];
        foreach (var hero in Tables.GetData<HeroBaseStatConfig>()!.HeroBaseStats.Where(row => which < 0 || (which < 4 ? (int)row.Rarity : row.Id) == which).OrderBy(row => (row.Rarity, row.ClassHero)))
        {
            int[] team = [hero.Id, .. new[] { 2, 1003, 1009 }.Where(id => id != hero.Id).Take(2)];
            TestBattles.MakeTeams(team, 1, []);
            Raise(team, grown, hasTown: false);
            float level = 140, sum = 0;
            for (int fight = 0; fight < warmUp + counted; fight++)
            {
                level *= IsWon(places[fight % places.Length], level) ? step : 1 / step;
                if (fight >= warmUp) sum += level;
            }
            Console.WriteLine($"{hero.Id,5} {LocalizeUtils.GetNameHero(hero.Id),-10} {hero.Rarity,-10} {hero.ClassHero,-10} {sum / counted,5:0}   {Deeds(hero.Id)}");
        }
    }

    /// <summary>The hero's part in what its team did in the last fight.</summary>
    private static string Deeds(int hero)
    {
        var team = GameplayDataManager.Instance.MyTeamTracking;
        return $"dealt {team.GetTrackingAtk(hero) / Math.Max(team.TotalAtk, 1),4:P0}, took {team.GetTrackingDef(hero) / Math.Max(team.TotalDef, 1),4:P0}, healed {team.GetTrackingHeal(hero) / Math.Max(team.TotalHeal, 1),4:P0} of {team.TotalHeal / Math.Max(team.TotalDef, 1):P0}";
    }

    private bool IsWon((int Map, int Stage) place, float level)
    {
        var waves = Tables.GetStageInfo(place.Map, place.Stage, DifficultType.Normal)!.Waves;
        var before = waves.ToArray();
        float usual = before.Min(row => row.EnemyLevel);
        for (int i = 0; i < waves.Length; i++) waves[i] = before[i] with { EnemyLevel = (int)MathF.Round(before[i].EnemyLevel * level / usual) };
        bool isWon = fights.Play($"campaign-{place.Map}-{place.Stage}").IsWon;
        before.CopyTo(waves, 0);
        return isWon;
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
    private static void Raise(int[] team, int level, bool hasTown = true)
    {
        float more = hasTown ? 1.6f * Math.Max(0, level - 30) : 0;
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
            // Rifts ask for nothing, but each stage is built like every fourth floor.
            "xmas" or "lunar" => Tables.GetData<TowerStageConfigData>()!.GetMainTowerFloorData(4 * at[0])!.RecCp,
            "rune" => Tables.GetData<DungeonStageInfoConfig>()!.GetRuneStageInfo(at[0], at[1])!.RecCp,
            _ => 0,
        };
    }

    public void Dispose() => fights.Dispose();
}
