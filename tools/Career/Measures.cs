using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Modes.Arena;
using Emberhold.Qa;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.UserData;

/// <summary>
/// Looks for the point where a fight tips over: after a win it becomes harder,
/// after a defeat easier, and the middle of that to and fro is the answer.
/// </summary>
internal sealed class Measures : IDisposable
{
    private const int Grown = 100,
        WarmUp = 6;

    /// <summary>Two who fight and one who shoots: the same friends for everybody who is measured.</summary>
    private static readonly int[] Friends = [2, 1003, 1009];

    private static readonly (int Map, int Stage)[] Places = [(3, 3), (13, 6), (23, 9)];

    /// <summary>Each mode, and lands and mazes with much and with little room.</summary>
    private static readonly string[] Everywhere =
    [
        .. "1-3 2-7 4-12 6-20 9-5 12-16 15-9 18-14 21-3 24-18 27-11 29-7".Split(' ').Select(stage => "campaign-" + stage),
        .. "dungeon-1-4 dungeon-2-6 dungeon-3-8 dungeon-4-5 rune-1-3 tower-0-12 tower-0-40 tower-1-10 tower-2-10".Split(' '),
        .. "arena arena boss-20001 boss-20002 labyrinth-2 xmas-5 lunar-5 rush-9909 rush-3003001".Split(' '),
    ];

    private readonly Fights fights = new();
    private static int Power => TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign));

    /// <summary>The power that wins half the fights, beside the one that is asked.</summary>
    public void Asked(int[] team, string[] battles)
    {
        TestBattles.MakeTeams(team, 1, []);
        Console.WriteLine("battle               asks    needs  seconds   needs/asks");
        foreach (string battle in battles)
        {
            int asks = AskedBy(battle);
            var (share, seconds) = Needs(team, battle, 20);
            Console.WriteLine($"{battle, -16} {asks, 8} {share * asks, 8:0} {seconds, 7:0}s   {share:0.00}");
        }
    }

    /// <summary>
    /// A new row for <see cref="FairLevels"/>: with these levels the teams, taken together, win half of each fight with what it asks.
    /// </summary>
    public void Fair(string fights, int[][] teams)
    {
        const int counted = 10;
        double[] needs = new double[FairLevels.Percent[fights].Length];
        foreach (int[] team in teams)
        {
            TestBattles.MakeTeams(team, 1, []);
            for (int i = 0; i < needs.Length; i++)
                needs[i] += Math.Log(Needs(team, $"{fights}-{i + 1}", counted).Share) / teams.Length;
        }
        PrintRow(fights, needs);
        Console.WriteLine(
            $"before, they needed {string.Join(' ', needs.Select(log => $"{Math.Exp(log):0.00}"))} of what is asked"
        );
    }

    /// <summary>As <see cref="FairLevels"/> has it.</summary>
    /// <param name="harder">How much each fight should be eased, in logarithms of power.</param>
    public static void PrintRow(string fights, IEnumerable<double> harder)
    {
        // What is asked grows a little slower than the level of the foes.
        const double levelOfPower = 1 / 0.85;
        var fair = FairLevels.Percent[fights].Zip(harder, (percent, log) => Math.Round(percent * Math.Exp(-log * levelOfPower)));
        Console.WriteLine($"[\"{fights}\"] = [{string.Join(", ", fair)}],");
    }

    /// <summary>The share of the asked power that wins half the fights.</summary>
    private (double Share, double Seconds) Needs(int[] team, string battle, int counted)
    {
        const float step = 1.05f;
        int asks = AskedBy(battle);
        double sum = 0,
            seconds = 0;
        float share = 1;
        for (int fight = 0; fight < WarmUp + counted; fight++)
        {
            RaiseTo(team, (int)(share * asks));
            bool counts = fight >= WarmUp;
            if (counts)
                sum += Math.Log(share);
            var went = PlayFirst(battle);
            if (counts)
                seconds += went.Seconds;
            // The first steps are twice as large: they only look for the place.
            float by = fight < 4 ? step * step : step;
            share *= went.IsWon ? 1 / by : by;
        }
        return (Math.Exp(sum / counted), seconds / counted);
    }

    /// <summary>Stage after stage with exactly the power that it asks.</summary>
    public void Road(int[] team, int from, int to, int every, DifficultType difficulty)
    {
        const int times = 3;
        TestBattles.MakeTeams(team, 1, []);
        Console.WriteLine("stage   asks   won  health  seconds  led by");
        for (int index = from; index <= to; index += every)
        {
            var (map, stage) = ((index - 1) / 20 + 1, (index - 1) % 20 + 1);
            var row = Tables.GetStageInfo(map, stage, difficulty)!;
            RaiseTo(team, row.RecCp);
            var went = Enumerable.Range(0, times).Select(_ => PlayFirst($"campaign-{map}-{stage}-{(int)difficulty}")).ToList();
            int boss = row.Waves.First(wave => wave.IsBoss).EnemyId;
            int won = went.Count(fight => fight.IsWon);
            double health = went.Average(fight => fight.Health),
                seconds = went.Average(fight => fight.Seconds);
            string name = LocalizeUtils.GetNameEnemy(boss);
            Console.WriteLine($"{map}-{stage, -4} {row.RecCp, 7}  {won}/{times} {health, 7:P0} {seconds, 7:0}s  {name}");
        }
    }

    /// <summary>The level of the foes that each hero just beats beside two friends who are always the same.</summary>
    public void Heroes(IEnumerable<int> heroes)
    {
        Console.WriteLine("Without a third hero: " + Worth(Friends[..2]).ToString("0"));
        foreach (int hero in heroes)
        {
            float level = Worth([hero, .. Friends.Where(id => id != hero).Take(2)]);
            var row = Tables.GetData<HeroBaseStatConfig>().HeroBaseStats.First(row => row.Id == hero);
            Console.WriteLine(
                $"{hero, 5} {LocalizeUtils.GetNameHero(hero), -10} {row.Rarity, -10} {row.ClassHero, -10} {level, 5:0}   {PartOf(hero)}"
            );
        }

        float Worth(int[] team)
        {
            TestBattles.MakeTeams(team, 1, []);
            Raise(team, Grown, hasTown: false);
            return Beaten(18, 140);
        }
    }

    /// <summary>What each skill of a hero adds to a team of four.</summary>
    public void Skills(IEnumerable<int> heroes)
    {
        const int counted = 24;
        foreach (int id in heroes)
        {
            int[] team = [id, .. Friends.Where(friend => friend != id)];
            TestBattles.MakeTeams(team, 1, []);
            Raise(team, Grown, hasTown: false);
            var skills = Player.InventoryUserData.GetHero(id)!.Skills;
            float start = 160;
            float With(Func<int, bool> knows)
            {
                for (int skill = 0; skill < skills.Count; skill++)
                    skills[skill].Level = knows(skill) ? 5 : 0;
                return start = Beaten(counted, start);
            }
            float all = (With(_ => true) + With(_ => true)) / 2,
                none = With(_ => false);
            var each = Enumerable.Range(0, skills.Count).Select(skill => $"{all / With(other => other != skill) - 1:P0}");
            Console.WriteLine(
                $"{id, 5} {LocalizeUtils.GetNameHero(id), -10} all skills add {all / none - 1:P0}, each alone: {string.Join(", ", each)}"
            );
        }
    }

    /// <summary>
    /// What each skill does in a fight, when a number is too small to be told from luck. Passive
    /// ones aren't cast, and what strengthens friends or calls somebody hits nobody itself.
    /// </summary>
    public void Deeds(IEnumerable<int> heroes)
    {
        const int counted = 9;
        foreach (int id in heroes)
        {
            int[] team = [id, .. Friends.Where(friend => friend != id)];
            TestBattles.MakeTeams(team, 1, []);
            Raise(team, Grown, hasTown: false);
            var skills = Player.InventoryUserData.GetHero(id)!.Skills;
            var (casts, hits, harm) = (new float[skills.Count], new float[skills.Count], new float[skills.Count]);
            float all = 0;
            Lifetime listening = new();
            MessageManager.Instance.SubscriberGlobal<HeroSpawnedMessage>(
                message =>
                {
                    if (message.HeroModel is not { } hero || hero.UnitId != id)
                        return;
                    hero.OnExecuteSkill += skill => casts[skill]++;
                    hero.OnDealDamage += blow =>
                    {
                        all += blow.Damage;
                        int skill = Enumerable
                            .Range(0, skills.Count)
                            .FirstOrDefault(skill => ((int)blow.Source & ((int)DamageSource.FromSkill_1 << skill)) != 0, -1);
                        if (skill < 0)
                            return;
                        hits[skill]++;
                        harm[skill] += blow.Damage;
                    };
                },
                listening
            );
            for (int fight = 0; fight < counted; fight++)
                PlayAgainst(Places[fight % Places.Length], 145);
            listening.End();
            Console.WriteLine($"{id, 5} {LocalizeUtils.GetNameHero(id)}");
            for (int skill = 0; skill < skills.Count; skill++)
                Console.WriteLine(
                    $"      {skill + 1}: cast {casts[skill] / counted:0.0} times a fight, {hits[skill] / counted:0.0} hits, {harm[skill] / Math.Max(all, 1):P0} of the damage"
                );
        }
    }

    /// <summary>What each eidolon or pet adds to the same three heroes, in fights and in the number that is shown.</summary>
    public void Helpers(IEnumerable<int> helpers)
    {
        float alone = 0;
        int powerAlone = 0;
        foreach (int id in helpers.Prepend(0))
        {
            bool isEidolon = UnitTables.Eidolons.Contains(id);
            TestBattles.MakeTeams(Friends, 1, isEidolon ? [id] : [], id > 0 && !isEidolon ? [id] : []);
            Raise(Friends, Grown, hasTown: false);
            if (isEidolon)
            {
                var eidolon = Player.InventoryUserData.GetEidolon(id)!;
                (eidolon.Level, eidolon.LevelPromote) = (Grown, 10);
                UnitsManager.Learn(
                    eidolon.Skills,
                    Tables.GetData<EidolonPromoteConfig>().GetEidolonPromoteData(id)!.PromoteConfigs.Take(10)
                );
            }
            else if (id > 0)
            {
                var pet = Player.PetUserData.GetPet(id)!;
                (pet.Level, pet.Promote, pet.Skills[0].Level) = (Grown, 5, 3);
            }
            float level = Beaten(id == 0 ? 48 : 24, 140);
            if (id == 0)
            {
                (alone, powerAlone) = (level, Power);
                continue;
            }
            string name = isEidolon ? LocalizeUtils.GetNameEidolon(id) : LocalizeUtils.GetNamePet(id);
            float more = level / alone - 1,
                counted = (float)Power / powerAlone - 1;
            Console.WriteLine($"{id, 5} {name, -10} beats {level, 4:0}, {more, 4:P0} more; counted {counted:P0}");
        }
    }

    /// <summary>The maze with shares of the power that it asks: what is left at its end.</summary>
    public void Labyrinth(int[] team, int[] levels)
    {
        TestBattles.MakeTeams(team, 1, []);
        foreach (int level in levels)
        foreach (float share in new[] { 0.8f, 1, 1.25f })
        {
            RaiseTo(team, (int)(share * AskedBy($"labyrinth-{level}")));
            var left = Enumerable
                .Range(0, 3)
                .Select(_ =>
                {
                    Player.LabyrinthUserData.GiveUpChallenge();
                    return fights.Play($"labyrinth-{level}");
                })
                .Select(fight => fight.IsWon ? $"{fight.Health:P0}" : "lost");
            Console.WriteLine($"maze {level, 2} with {share:P0} of what it asks: {string.Join(", ", left)}");
        }
    }

    /// <summary>
    /// Bosses ask for nothing, since they always get up again: how often
    /// teams of the first evening, week, month and later wake them.
    /// </summary>
    public void Bosses(int[] team, string[] battles)
    {
        TestBattles.MakeTeams(team, 1, []);
        foreach (string battle in battles)
        foreach (int power in new[] { 5_000, 10_000, 20_000, 40_000, 100_000, 250_000, 600_000 })
        {
            RaiseTo(team, power);
            var went = Enumerable.Range(0, 3).Select(_ => fights.Play(battle)).ToList();
            Console.WriteLine(
                $"{battle, -12} with {power, 7}: level {went.Average(fight => fight.Woken):0.0} in {went.Average(fight => fight.Seconds):0}s"
            );
        }
    }

    /// <summary>
    /// The same team on both sides of the ring: how often the attacker wins,
    /// and with how many levels of a hundred it would be half the fights.
    /// </summary>
    public void Mirror(int[] team)
    {
        const int times = 30;
        TestBattles.MakeTeams(team, 1, []);
        Raise(team, Grown, hasTown: false);
        int won = Enumerable.Range(0, times).Count(_ => fights.Play("arena").IsWon);
        float level = Grown,
            sum = 0;
        for (int fight = 0; fight < times + WarmUp; fight++)
        {
            Raise(team, Grown, hasTown: false);
            if (fight >= WarmUp)
                sum += level;
            bool isWon = fights
                .Play("arena", () =>
                {
                    Raise(team, (int)MathF.Round(level), hasTown: false);
                    ArenaService.Instance.YourData!.SetTeamAttackData(TeamData.Of(FormationType.ArenaAttack));
                })
                .IsWon;
            level *= isWon ? 1 / 1.03f : 1.03f;
        }
        Console.WriteLine(
            $"arena {string.Join('+', team)}: won {won} of {times} against itself; level {sum / times:0} wins half against level {Grown}"
        );
    }

    /// <summary>
    /// Teams in which each hero, eidolon and pet has its turn go through all modes, on their own and steered
    /// in turn: how does everybody behave? The file gets all single faults, to film them.
    /// </summary>
    public void Manners(int rounds, string? file)
    {
        const int bossesAsk = 60_000;
        using StreamWriter? list = file == null ? null : new(file);
        Manners manners = new(fault => list?.WriteLine(fault));
        Queue<int> heroes = new(),
            eidolons = new(),
            pets = new();
        for (int round = 0; round < 2 * rounds; round++)
            foreach (string battle in Everywhere)
            {
                int[] team = Next(heroes, UnitTables.Heroes.Select(row => row.Id), 5);
                TestBattles.MakeTeams(team, 1, Next(eidolons, UnitTables.Eidolons, 2), Next(pets, UnitTables.Pets, 2));
                RaiseTo(team, battle.Split('-')[0] is "boss" or "rush" or "arena" ? bossesAsk : AskedBy(battle));
                // Trees that were felled before would be missing.
                Player.CampaignUserData.ClearCampaignData();
                manners.Begin(battle, isSteered: round % 2 == 1);
                fights.Play(battle, watch: manners.Look, isSteered: round % 2 == 1);
                manners.End();
            }
        manners.Print();

        static int[] Next(Queue<int> waiting, IEnumerable<int> all, int count)
        {
            if (waiting.Count < count)
                foreach (int id in all.Except(waiting).Shuffle())
                    waiting.Enqueue(id);
            return [.. Enumerable.Range(0, count).Select(_ => waiting.Dequeue())];
        }
    }

    /// <summary>As if for the first time: who comes again leaves out the trees that he has felled, and the foes for whom he has a star.</summary>
    private Fight PlayFirst(string battle)
    {
        Player.CampaignUserData.ClearCampaignData();
        return fights.Play(battle);
    }

    /// <summary>The level of the foes against whom the present team wins half of its fights.</summary>
    private float Beaten(int counted, float level)
    {
        const float step = 1.06f;
        float sum = 0;
        for (int fight = 0; fight < WarmUp + counted; fight++)
        {
            level *= PlayAgainst(Places[fight % Places.Length], level).IsWon ? step : 1 / step;
            if (fight >= WarmUp)
                sum += level;
        }
        return sum / counted;
    }

    private Fight PlayAgainst((int Map, int Stage) place, float level)
    {
        var waves = Tables.GetStageInfo(place.Map, place.Stage, DifficultType.Normal)!.Waves;
        var before = waves.ToArray();
        float usual = before.Min(row => row.EnemyLevel);
        for (int i = 0; i < waves.Length; i++)
            waves[i] = before[i] with { EnemyLevel = (int)MathF.Round(before[i].EnemyLevel * level / usual) };
        var fight = fights.Play($"campaign-{place.Map}-{place.Stage}");
        before.CopyTo(waves, 0);
        return fight;
    }

    /// <summary>The hero's part in what its team did in the last fight.</summary>
    private static string PartOf(int hero)
    {
        var team = Battle.MyTeamTracking;
        float Part(float own, float all) => own / Math.Max(all, 1);
        float dealt = Part(team.GetTrackingAtk(hero), team.TotalAtk),
            took = Part(team.GetTrackingDef(hero), team.TotalDef),
            healed = Part(team.GetTrackingHeal(hero), team.TotalHeal);
        return $"dealt {dealt, 4:P0}, took {took, 4:P0}, healed {healed, 4:P0} of {Part(team.TotalHeal, team.TotalDef):P0}";
    }

    private static void RaiseTo(int[] team, int power)
    {
        int low = 1,
            high = 1000;
        while (low < high)
        {
            int level = (low + high) / 2;
            Raise(team, level);
            if (Power < power)
                low = level + 1;
            else
                high = level;
        }
        Raise(team, low);
    }

    /// <summary>Promoted as players are who have come so far, and strengthened by what town and gear have added by then.</summary>
    private static void Raise(int[] team, int level, bool hasTown = true)
    {
        float more = hasTown ? 1.6f * Math.Max(0, level - 30) : 0;
        (StatType, float)[] buffs =
        [
            (StatType.Health, more),
            (StatType.Damage, more),
            (StatType.Armor, more / 2),
            (StatType.Resistance, more / 2),
        ];
        Tables.Set(
            new HallEnhanceConfig
            {
                HallLevels =
                [
                    new(1, 0, [.. buffs.Select(buff => new BuffStatConfig(buff.Item1, buff.Item2, StatModifyType.BaseMultiply))]),
                ],
            }
        );
        Player.BuildingUserData.TownHallUserData.HallLevel = 1;
        level = Math.Min(level, ConfigStatic.HERO_LEVEL_MAX);
        foreach (int id in team)
        {
            var hero = Player.InventoryUserData.GetHero(id)!;
            (hero.Level, hero.LevelPromote) = (level, Math.Clamp((level - 20) / 8, 0, 20));
            UnitsManager.Learn(
                hero.Skills,
                Tables.GetData<HeroPromoteConfig>().GetPromoteHeroLevelReached(hero.RarityType, hero.LevelPromote)
            );
        }
    }

    public static int AskedBy(string battle)
    {
        int[] at = [.. battle.Split('-').Skip(1).Select(int.Parse)];
        return battle.Split('-')[0] switch
        {
            "campaign" => Tables.GetStageInfo(at[0], at[1], at.Length > 2 ? (DifficultType)at[2] : DifficultType.Normal)!.RecCp,
            "dungeon" => Tables.GetData<DungeonStageInfoConfig>().GetDungeonStageInfo((DungeonMode)at[0], at[1])!.RecCp,
            "tower" when at[0] > 0 => (
                at[0] == 1
                    ? Tables.GetData<TowerStageConfigData>().GetArcaneTowerFloorData(at[1])
                    : Tables.GetData<TowerStageConfigData>().GetBulwarkTowerFloorData(at[1])
            )!.RecCp,
            "tower" => Tables.GetData<TowerStageConfigData>().GetMainTowerFloorData(at[1])!.RecCp,
            "arena" when at.Length > 0 => at[0],
            "xmas" => Tables.GetData<EventXmasSeasonConfig>().Seasons[0].GetInfoStage(at[0])!.RecCp,
            "lunar" => Tables.GetData<EventLunarNYSeasonConfig>().Seasons[0].GetInfoStage(at[0])!.RecCp,
            "rune" => Tables.GetData<DungeonStageInfoConfig>().GetRuneStageInfo(at[0], at[1])!.RecCp,
            "labyrinth" => Tables
                .GetData<LabyrinthDataConfig>()
                .GetLevelConfig(at[0])!
                .RoomConfig[^1]
                .GetRoomVariantConfig(1)
                .StageInfo.RecCp,
            _ => throw new ArgumentException($"'{battle}' asks for no power."),
        };
    }

    public void Dispose() => fights.Dispose();
}
