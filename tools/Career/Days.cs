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
    private readonly Earning earning;
    private readonly Spending spending;
    private readonly List<string> log = ["day,kind,stage,asks,power,won,seconds,health"];
    private int day;

    /// <param name="idleHours">How much of a day the road earns by itself: less for whoever looks in seldom.</param>
    public Days(float idleHours)
    {
        earning = new(books, fights, idleHours);
        spending = new(books);
    }

    private static int Power => TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign));

    /// <summary>How many stages of this difficulty are won.</summary>
    public static int Reached(DifficultType difficulty) =>
        Player.CampaignUserData.GetDifficultyHighestKey(difficulty) is > 0 and var key
            ? Curves.StageIndex(key / 100 % 100, key % 100)
            : 0;

    /// <param name="file">Takes a line for each fight.</param>
    public void Play(int days, string? file)
    {
        QuestManager.Instance.Initialized();
        Player.CurrencyRoamingData.Bread = 60;
        Console.WriteLine(
            "day  power  next (asks)  hard  tower | keeper hall | hero:level/stars | dungeons maze | heroes eidolons pets | earned | left"
        );
        for (day = 1; day <= days && (Reached(DifficultType.Normal) < Stages || Reached(DifficultType.Hard) < Stages); day++)
        {
            books.BeginDay();
            earning.Morning(day);
            for (int look = 0; look < 2; look++)
            {
                spending.All(day);
                earning.Quests();
                Climb(DifficultType.Normal);
                if (FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign))
                    Climb(DifficultType.Hard);
                if (look == 0)
                    earning.Modes(day, Power, Note);
            }
            earning.Sweep();
            spending.All(day);
            Tell();
            if (file != null)
                File.WriteAllLines(file, log);
        }
    }

    /// <summary>The first hours of somebody who opens all that is free: does anything push back?</summary>
    public void Evening(int stages)
    {
        QuestManager.Instance.Initialized();
        Player.CurrencyRoamingData.Bread = 60;
        day = 1;
        for (int lost = 0; lost < 6 && Reached(DifficultType.Normal) < stages; lost++)
        {
            earning.Quests();
            spending.All(day);
            Climb(DifficultType.Normal, stages);
            // Who has lost twice puts his bread into what he can win.
            earning.Sweep();
        }
        Console.WriteLine(string.Join('\n', log));
        foreach (var money in Books.Monies)
            Console.WriteLine($"{money} came from {books.Sources(money)}");
    }

    /// <summary>Whoever wins goes on, and grows in between.</summary>
    private void Climb(DifficultType difficulty, int goal = Stages)
    {
        for (
            int tries = 0;
            tries < 2
                && Reached(difficulty) < goal
                && CampaignProgress.Next(difficulty) is { } stage
                && !Player.CampaignUserData.StageClear(stage.MapId, stage.StageId, difficulty);

        )
        {
            if (Player.CurrencyRoamingData.Bread < stage.StaminaSpend || Power < Dares * stage.RecCp)
                return;
            var fight = books.Watch("stages", fights, $"campaign-{stage.MapId}-{stage.StageId}-{(int)difficulty}");
            Note($"{difficulty}", (stage.MapId - 1) * 20 + stage.StageId, stage.RecCp, fight);
            tries = fight.IsWon ? 0 : tries + 1;
            if (!fight.IsWon)
                continue;
            earning.Quests();
            spending.All(day);
        }
    }

    private void Note(string kind, int stage, int asks, Fight fight) =>
        log.Add($"{day},{kind},{stage},{asks},{Power},{(fight.IsWon ? 1 : 0)},{fight.Seconds:0},{fight.Health:0.00}");

    private void Tell()
    {
        int normal = Reached(DifficultType.Normal),
            hard = Reached(DifficultType.Hard),
            tower = Player.TowerUserData.CurrentStage,
            hall = Player.BuildingUserData.TownHallUserData.BuildingData.BuildingLevel;
        int? asks = CampaignProgress.Next(DifficultType.Normal)?.RecCp;
        var (purse, bag) = (Player.CurrencyRoamingData, Player.InventoryUserData);
        string team = string.Join(' ', Spending.Team.Select(hero => $"{hero.HeroId}:{hero.Level}/{hero.LevelPromote}"));
        string Each(Func<MoneyType, double> count) => string.Join(' ', Books.Monies.Select(money => Books.Short(count(money))));
        string Stage(int won) => $"{won / 20 + 1, 2}-{won % 20 + 1, -2}";
        string[] columns =
        [
            $"{day, 3} {Power, 7} {Stage(normal)} ({asks}) {Stage(hard)} {tower, 3}",
            $"{Player.InfoUserData.PlayerLevel} {hall}",
            team,
            $"{earning.Dungeons} {earning.Labyrinth}",
            $"{bag.GetListHeroUnlocked().Count} {bag.GetAllEidolonUnlocked().Count()} {UnitTables.Pets.Count(Player.PetUserData.IsUnlockedPet)}",
            Each(books.Today),
            Each(money => purse.GetMoney(money)),
        ];
        Console.WriteLine(string.Join(" | ", columns));
        if (day is not (1 or 3 or 7 or 14) && day % 30 != 0)
            return;
        foreach (var money in Books.Monies)
            Console.WriteLine($"      {money} came from {books.Sources(money)}");
        Console.WriteLine($"      Gold went for {books.Uses(MoneyType.Gold)}");
        Worths();
    }

    /// <summary>What the team would be without each source: strength is the root of blows times endurance.</summary>
    private void Worths()
    {
        var team = Spending.Team;
        double all = Strength();
        Without(
            "levels",
            "the last ten levels",
            hero => hero.Level,
            (hero, level) => hero.Level = level,
            level => Math.Max(1, level - 10)
        );
        Without("stars", "stars", hero => hero.LevelPromote, (hero, stars) => hero.LevelPromote = stars, _ => 0);
        Without(
            "transcendence",
            "transcendence",
            hero => hero.LevelTranscend,
            (hero, level) => hero.LevelTranscend = level,
            _ => 0
        );
        Without(
            "GearStone",
            "gear",
            hero => hero.Gears.ToArray(),
            (hero, gears) => gears.CopyTo(hero.Gears, 0),
            gears => new int[gears.Length]
        );
        Without(
            "RuneStone",
            "runes",
            hero => hero.Runes.ToArray(),
            (hero, runes) => runes.CopyTo(hero.Runes, 0),
            runes => new int[runes.Length]
        );
        Without("SoulboundStone", "keepsakes", hero => hero.MythicId, (hero, id) => hero.MythicId = id, _ => 0);

        void Without<T>(string purpose, string what, Func<HeroItem, T> read, Action<HeroItem, T> write, Func<T, T> less)
        {
            T[] before = [.. team.Select(read)];
            for (int i = 0; i < team.Length; i++)
                write(team[i], less(before[i]));
            double without = Strength();
            for (int i = 0; i < team.Length; i++)
                write(team[i], before[i]);
            Console.WriteLine($"      {what} add {all / without - 1:P0}, for {books.SpentOn(purpose)}");
        }

        double Strength() =>
            team.Sum(hero =>
            {
                HeroDataModel sheet = new(hero);
                double Of(StatType stat) => sheet.GetTotalStatValue(stat);
                double blows =
                    Of(StatType.Damage)
                    * Of(StatType.AttackSpeed)
                    * (1 + Of(StatType.CritChance) / 100 * Of(StatType.CritDamage) / 100);
                return Math.Sqrt(blows * Of(StatType.Health) * (1 + (Of(StatType.Armor) + Of(StatType.Resistance)) / 2000));
            });
    }

    public void Dispose() => fights.Dispose();
}
