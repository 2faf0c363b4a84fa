/*
 * Plays the campaign's stages in order with one chosen team, training it before each attempt and
 * printing a line per fight. Play prepares the team and walks the stages, IsWon repeats one stage
 * until it is won or the tries run out, and the first stage that stays lost ends the run. Results
 * gather in went, which Compare then saves or sets against a saved run.
 */
using System.Globalization;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Qa;
using Emberhold.Teams;
using Emberhold.UserData;

/// <summary>
/// The campaign as a new player goes through it, who puts all that is won into levels. A first
/// run writes down how it went; later ones tell which fights have become easier or harder.
/// </summary>
internal sealed class Newcomer(int[] team, int[] eidolons, int[] pets)
{
    /// <summary>
    /// Attempts at one stage before the whole run stops.
    /// </summary>
    private const int Tries = 4;

    /// <summary>
    /// Keyed by map and stage, as "3-7". A later attempt overwrites the earlier one, so only the
    /// last counts.
    /// </summary>
    private readonly Dictionary<string, (float Seconds, float Health)> went = [];

    public void Play(int stages, string? file)
    {
        using Fights fights = new();
        TestBattles.MakeTeams(team, 1, eidolons, pets);
        Console.WriteLine("stage   asks    team  levels        seconds  health  stars");
        foreach (
            var stage in Enumerable
                .Range(1, 30)
                .SelectMany(map => Tables.GetAllStageInMap(map, DifficultType.Normal))
                .Take(stages)
        )
            if (!IsWon(fights, stage))
                break;
        // Also reached after a run that ended early, so the stage that was never won is compared
        // too.
        if (file != null)
            Compare(file);
    }

    private bool IsWon(Fights fights, StageInfoConfigItem stage)
    {
        for (int lost = 0; lost < Tries; lost++)
        {
            Train();
            // Refilled for each attempt, so that Bread does not run down over a long run.
            Player.CurrencyRoamingData.Bread = 1000;
            int power = TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign));
            var fight = fights.Play($"campaign-{stage.MapId}-{stage.StageId}");
            string levels = string.Join(' ', team.Select(id => Player.InventoryUserData.GetHero(id)?.Level));
            int stars = Player
                .CampaignUserData.GetStarClear(stage.MapId, stage.StageId, DifficultType.Normal)
                .Count(star => star > 0);
            string start = $"{stage.MapId}-{stage.StageId, -3} {stage.RecCp, 7} {power, 7}  {levels, -12}",
                end = fight.IsWon ? "" : " lost";
            Console.WriteLine($"{start} {fight.Seconds, 7:0}s {fight.Health, 7:P0}  {stars}{end}");
            // Each lost attempt counts as one without any health left.
            went[$"{stage.MapId}-{stage.StageId}"] = (fight.Seconds, fight.Health - lost);
            if (fight.IsWon)
                return true;
            // What a few hours away bring.
            RewardUtils.EarnData(MoneyType.HeroExp, stage.RecCp / 4, "career");
            // Whole-number division: a stage that asks 1001 brings 250 HeroExp and 500 Gold, which
            // the next Train spends.
            RewardUtils.EarnData(MoneyType.Gold, stage.RecCp / 2, "career");
        }
        return false;
    }

    /// <summary>Always the one who is behind, as far as the purse reaches.</summary>
    private void Train()
    {
        HeroGrowth[] heroes = [.. team.Select(id => new HeroGrowth(id))];
        // LevelUp gives null on success. The loop ends when nobody can pay, since MinBy then finds
        // null, or when a level is refused.
        while (heroes.Where(hero => hero.CanPayLevel).MinBy(hero => hero.Level) is { } next && next.LevelUp() == null) { }
    }

    private void Compare(string file)
    {
        if (!File.Exists(file))
        {
            // A stage won at the second try with 80% health left is stored as -0.20.
            File.WriteAllLines(file, went.Select(fight => $"{fight.Key} {fight.Value.Seconds:0} {fight.Value.Health:0.00}"));
            return;
        }
        Console.WriteLine("\nWhat has changed much:");
        foreach (string[] before in File.ReadLines(file).Select(line => line.Split(' ')))
        {
            // Stages that this run did not reach are passed over.
            if (!went.TryGetValue(before[0], out var now))
                continue;
            float seconds = float.Parse(before[1], CultureInfo.InvariantCulture),
                health = float.Parse(before[2], CultureInfo.InvariantCulture);
            float easier = now.Health - health;
            // Small changes stay silent: after 60 seconds before, anything from 40 to 90 passes if
            // health moved by at most 0.25.
            if (MathF.Abs(easier) <= 0.25f && now.Seconds >= seconds / 1.5f && now.Seconds <= seconds * 1.5f)
                continue;
            // Health decides first, and time only where health is equal.
            string how = easier > 0 || easier == 0 && now.Seconds < seconds ? "easier" : "harder";
            Console.WriteLine($"{before[0], -6} {how}: health {health:P0} -> {now.Health:P0}, {seconds:0}s -> {now.Seconds:0}s");
        }
    }
}
