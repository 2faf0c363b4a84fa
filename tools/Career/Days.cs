/*
 * Simulates an account day by day and prints how far it gets. Play moves the game's clock to each
 * visit, and LookIn makes the visit: collect, spend, climb the campaign, play the other modes,
 * spend again, and sweep with the bread that is left. Fights go through Wins, which plays and logs
 * them and tells the caller whether to go on. Nearly everything happens to the one static Player,
 * so each step finds what the steps before it left, and their order shapes the result.
 */
using Emberhold.Campaign;
using Emberhold.Content.Config;
using Emberhold.Heroes;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;

/// <summary>A player who comes every day: earns what the tables pay, spends it as most would, and goes as far as the team wins.</summary>
internal sealed class Days : IDisposable
{
    private const int Stages = 600;

    /// <summary>Nobody runs into a fight that its window calls hopeless.</summary>
    private const float Dares = 0.55f;

    private readonly Books books = new();
    private readonly Fights fights = new();
    private readonly Earning earning = new();
    private readonly Spending spending = new();
    /// <summary>
    /// The heading has to match the order of the values that Wins writes.
    /// </summary>
    private readonly List<string> log = ["day,kind,stage,asks,power,won,seconds,health"];
    /// <summary>
    /// Midnight of the first day, from which the time of each visit is reckoned.
    /// </summary>
    private readonly DateTime begin = TimeManager.Now.Date;
    private int day = 1;

    private static int Power => TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign));

    /// <summary>How many stages of this difficulty are won.</summary>
    private static int Reached(DifficultType difficulty) =>
        Player.CampaignUserData.GetDifficultyHighestKey(difficulty) is > 0 and var key
            ? Curves.StageIndex(key / 100 % 100, key % 100)
            : 0;

    /// <param name="file">Takes a line for each fight.</param>
    /// <param name="hours">When the player looks in. The first day begins with the last of them.</param>
    public void Play(int days, string? file, int[] hours)
    {
        Console.WriteLine(
            "day  power  next (asks)  hard  tower | keeper hall | hero:level/stars | dungeons maze | heroes eidolons pets | earned | left"
        );
        // Runs until the days are over or both difficulties are won to the end.
        for (; day <= days && (Reached(DifficultType.Normal) < Stages || Reached(DifficultType.Hard) < Stages); day++)
        {
            books.BeginDay();
            // With hours 8 and 20, the first day has only the visit at 20. There must be at least
            // one hour.
            foreach (int hour in day == 1 ? hours[^1..] : hours)
            {
                // Aims at a fixed moment instead of adding a span, so time that has already passed
                // is not counted twice. Day 3 at 8 is the beginning plus two days and eight hours.
                Wait(begin.AddDays(day - 1).AddHours(hour) - TimeManager.Now);
                LookIn();
            }
            // Comes before Tell, so the estimates appear among the day's earnings; they are spent
            // from the next visit on.
            earning.Estimates(day, Power);
            Tell();
            // Written whole after each day, so a run that is broken off leaves all finished days
            // behind.
            if (file != null)
                File.WriteAllLines(file, log);
        }
    }

    /// <summary>The first hours of somebody who opens all that is free: does anything push back?</summary>
    public void Evening(int stages)
    {
        // Ends after six looks even if the goal isn't reached.
        for (int looks = 0; looks < 6 && Reached(DifficultType.Normal) < stages; looks++)
        {
            LookIn(stages);
            // Whoever has lost twice puts his bread into what he can win.
            Wait(TimeSpan.FromSeconds(Player.CampaignUserData.GetSweepTimeRemain()));
        }
        Console.WriteLine(string.Join('\n', log));
        foreach (var money in Books.Monies)
            Console.WriteLine($"{money} came from {books.Sources(money)}");
    }

    private static void Wait(TimeSpan time)
    {
        // The clock only goes forward: a moment already past adds nothing, but the check for a new
        // day still runs.
        if (time > TimeSpan.Zero)
            TimeManager.AddTimeServer((long)time.TotalSeconds);
        Player.CheckNewDay();
    }

    private void LookIn(int goal = Stages)
    {
        // Gains come before spending and spending before fights, so the team climbs at its
        // strongest. Sweeping is last, since it would otherwise use up the bread the climb needs.
        Earning.Collect();
        Grow();
        Climb(DifficultType.Normal, goal);
        if (FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign))
            Climb(DifficultType.Hard, goal);
        // Power goes in as a function, so it is measured again before each floor.
        Earning.Modes(() => Power, Wins);
        Grow();
        Sweep();
    }

    /// <summary>Takes, spends, and does the errands of the main road. What isn't a fight is done on the way.</summary>
    private void Grow()
    {
        Earning.Unwrap();
        spending.All();
        Earning.Quests();
        var road = QuestManager.Instance.GetQuest<MainQuestContainer>()!;
        // Errands that are ready are claimed, and others are marked as done. Only an unfinished
        // one that asks for a cleared stage or for heroes ends the loop, as those must be earned.
        while (
            road.Current is { } errand
            && (errand.IsCanReceive || errand.TargetType is not (TargetQuestType.ClearStage or TargetQuestType.AnyHero))
        )
        {
            if (!errand.IsCanReceive)
                errand.SetCompleteProgress();
            // A claim that yields nothing might leave the same errand in place, and the loop would
            // never end.
            if (road.ClaimCurrent().Count == 0)
                return;
            spending.All();
        }
    }

    /// <summary>Whoever wins goes on, and grows in between.</summary>
    private void Climb(DifficultType difficulty, int goal)
    {
        // Two losses in a row end the climb, and a win sets the count back to zero. The next stage
        // is asked for each round, so after a loss the same one is tried again.
        for (
            int tries = 0;
            tries < 2
                && Reached(difficulty) < goal
                && CampaignProgress.Next(difficulty) is { } stage
                && !Player.CampaignUserData.StageClear(stage.MapId, stage.StageId, difficulty);

        )
        {
            // A stage that asks for 10000 is tried from a power of 5500.
            if (Player.CurrencyRoamingData.Bread < stage.StaminaSpend || Power < Dares * stage.RecCp)
                return;
            int index = Curves.StageIndex(stage.MapId, CampaignProgress.IndexOf(stage.StageId));
            tries = Wins($"{difficulty}", index, $"campaign-{stage.MapId}-{stage.StageId}-{(int)difficulty}") ? 0 : tries + 1;
            // Zero here can only mean a win, since a loss makes it at least one.
            if (tries == 0)
                Grow();
        }
    }

    /// <summary>Bread that is left.</summary>
    private static void Sweep()
    {
        // With 100 bread and a price of 6, 60 may be spent, which makes 10 sweeps. With less than
        // 40 the count is zero.
        const int keeps = 40;
        if (CampaignProgress.Swept is { } stage)
            CampaignSweep.Start(
                stage,
                DifficultType.Normal,
                Math.Max(0, Player.CurrencyRoamingData.Bread - keeps) / stage.StaminaSpend
            );
    }

    private bool Wins(string kind, int stage, string battle)
    {
        // Taken before the fight, so the log shows the strength that went into it.
        int power = Power;
        var fight = fights.Play(battle);
        log.Add(
            $"{day},{kind},{stage},{Measures.AskedBy(battle)},{power},{(fight.IsWon ? 1 : 0)},{fight.Seconds:0},{fight.Health:0.00}"
        );
        return fight.IsWon;
    }

    private void Tell()
    {
        int normal = Reached(DifficultType.Normal),
            hard = Reached(DifficultType.Hard),
            tower = Player.TowerUserData.CurrentStage,
            hall = Player.BuildingUserData.TownHallUserData.BuildingData.BuildingLevel;
        // Null when there is no next stage; the brackets in the table then stay empty.
        int? asks = CampaignProgress.Next(DifficultType.Normal)?.RecCp;
        var (purse, bag) = (Player.CurrencyRoamingData, Player.InventoryUserData);
        string team = string.Join(' ', Spending.Team.Select(hero => $"{hero.HeroId}:{hero.Level}/{hero.LevelPromote}"));
        string Each(Func<MoneyType, double> count) => string.Join(' ', Books.Monies.Select(money => Books.Short(count(money))));
        // Shows the stage that comes next, at 20 to a map: with 25 won, 25 / 20 + 1 is map 2 and
        // 25 % 20 + 1 is stage 6.
        string Stage(int won) => $"{won / 20 + 1, 2}-{won % 20 + 1, -2}";
        string[] columns =
        [
            $"{day, 3} {Power, 7} {Stage(normal)} ({asks}) {Stage(hard)} {tower, 3}",
            $"{Player.InfoUserData.PlayerLevel} {hall}",
            team,
            $"{Earning.Dungeons} {earning.Labyrinth}",
            $"{bag.GetListHeroUnlocked().Count} {bag.GetAllEidolonUnlocked().Count()} {UnitTables.Pets.Count(Player.PetUserData.IsUnlockedPet)}",
            Each(books.Today),
            Each(money => purse.GetMoney(money)),
        ];
        Console.WriteLine(string.Join(" | ", columns));
        if (day is not (1 or 3 or 7 or 14) && day % 30 != 0)
            return;
        foreach (var money in Books.Monies)
            Console.WriteLine($"      {money} came from {books.Sources(money)}");
        // Unlike the sources above, which are today's, this covers the whole run.
        Console.WriteLine($"      Gold went for {books.Uses(MoneyType.Gold)}");
        Worths();
    }

    /// <summary>What the team would be without each source: strength is the root of blows times endurance.</summary>
    private void Worths()
    {
        // These are the player's own heroes, not copies: each source is taken away, measured and
        // given back, as the account plays on with them afterwards.
        var team = Spending.Team;
        double all = Strength();
        Without(
            "upgrade_hero",
            "the last ten levels",
            hero => hero.Level,
            (hero, level) => hero.Level = level,
            level => Math.Max(1, level - 10)
        );
        Without("hero_promote", "stars", hero => hero.LevelPromote, (hero, stars) => hero.LevelPromote = stars, _ => 0);
        Without(
            "hero_transcendence",
            "transcendence",
            hero => hero.LevelTranscend,
            (hero, level) => hero.LevelTranscend = level,
            _ => 0
        );
        // Gears are overwritten in place, so the old values need an array of their own; otherwise
        // they would be lost with the change.
        Without(
            "gear_enhance",
            "gear",
            hero => hero.Gears.ToArray(),
            (hero, gears) => gears.CopyTo(hero.Gears, 0),
            gears => new int[gears.Length]
        );
        Without(
            "rune_enhance",
            "runes",
            hero => hero.Runes.ToArray(),
            (hero, runes) => runes.CopyTo(hero.Runes, 0),
            runes => new int[runes.Length]
        );
        Without("soulbound_enhance", "keepsakes", hero => hero.MythicId, (hero, id) => hero.MythicId = id, _ => 0);

        void Without<T>(string purpose, string what, Func<HeroItem, T> read, Action<HeroItem, T> write, Func<T, T> less)
        {
            T[] before = [.. team.Select(read)];
            for (int i = 0; i < team.Length; i++)
                write(team[i], less(before[i]));
            double without = Strength();
            for (int i = 0; i < team.Length; i++)
                write(team[i], before[i]);
            // If the team has 150 with the source and 100 without, it adds 50 %. The price is all
            // that was spent on that purpose so far.
            Console.WriteLine($"      {what} add {all / without - 1:P0}, for {books.SpentOn(purpose)}");
        }

        double Strength() =>
            team.Sum(hero =>
            {
                // Made anew on each call, so that it is worked out from the hero's values of the
                // moment.
                HeroDataModel sheet = new(hero);
                double Of(StatType stat) => sheet.GetTotalStatValue(stat);
                // A chance of 20 and a critical damage of 150 give a factor of 1 + 0.2 * 1.5 =
                // 1.3.
                double blows =
                    Of(StatType.Damage)
                    * Of(StatType.AttackSpeed)
                    * (1 + Of(StatType.CritChance) / 100 * Of(StatType.CritDamage) / 100);
                // Armor and resistance of 400 together make health count 1.2 times.
                return Math.Sqrt(blows * Of(StatType.Health) * (1 + (Of(StatType.Armor) + Of(StatType.Resistance)) / 2000));
            });
    }

    public void Dispose() => fights.Dispose();
}
