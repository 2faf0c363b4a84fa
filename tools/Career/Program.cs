using System.Globalization;
using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Engine;
using Emberhold.Heroes;
using Emberhold.Qa;
using Emberhold.Teams;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.UserData;

// Plays without a window, and tells how close each fight was.
//   dotnet run -c Release --project tools/Career -- 20 1,1009,1010 9903 9807 before.txt
// is the campaign as a new player goes through it. The first number is how many stages to play; then come the team, its eidolons and its pet, "-" for none.
// All that is won goes into levels. The last word names a file: a first run writes down how it went, later ones tell which fights have become easier or harder since.
//   -- asked 1,1003,2003,3005,3017 campaign-5-20 tower-0-30 ...    how strong that team must be to win there, beside the power that is asked
//   -- heroes 3                                                    how much each hero brings to the same two friends; the last number picks a rarity, or one hero
if (args is ["asked" or "heroes", ..])
{
    using Measures measures = new();
    if (args[0] == "asked") measures.Asked([.. args[1].Split(',').Select(int.Parse)], args[2..]);
    else measures.Heroes(args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : -1);
    return;
}
int stages = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 20;
int[] Ids(int at, params int[] otherwise) => args.Length > at ? [.. args[at].Split(',', '-').Where(id => id != "").Select(id => int.Parse(id, CultureInfo.InvariantCulture))] : otherwise;
int[] team = Ids(1, 1, 1009);
string file = args.ElementAtOrDefault(4) ?? "";
Dictionary<string, (float Seconds, float Health)> went = [];

using Fights fights = new();
var player = BaseUserData.Instance;
TestBattles.MakeTeams(team, 1, Ids(2), Ids(3));

Console.WriteLine("stage   asks    team  levels        seconds  health  stars");
foreach (var stage in Enumerable.Range(1, 30).SelectMany(map => DataManager.ConfigData.GetAllStageInMap(map, DifficultType.Normal)).Take(stages))
{
    for (int attempt = 1; ; attempt++)
    {
        Train();
        player.CurrencyRoamingData.Bread = 1000;
        int power = TeamPower.Of(player.FormationUserData.GetFormationData(FormationType.Campaign));
        var (isWon, seconds, health) = fights.Play($"campaign-{stage.MapId}-{stage.StageId}");
        string levels = string.Join(' ', team.Select(id => player.InventoryUserData.GetHero(id)?.Level));
        Console.WriteLine($"{stage.MapId}-{stage.StageId,-3} {stage.RecCp,7} {power,7}  {levels,-12} {seconds,7:0}s {health,7:P0}  {player.CampaignUserData.GetStarClear(stage.MapId, stage.StageId, DifficultType.Normal).Count(star => star > 0)}{(isWon ? "" : " lost")}");
        // Each lost attempt counts as one without any health left.
        went[$"{stage.MapId}-{stage.StageId}"] = (seconds, health - attempt + 1);
        if (isWon) break;
        if (attempt == 4) goto end;
        // What a few hours away bring.
        RewardUtils.EarnData(MoneyType.HeroExp, stage.RecCp / 4, "career");
        RewardUtils.EarnData(MoneyType.Gold, stage.RecCp / 2, "career");
    }
}

end:
if (file != "") Compare();

void Compare()
{
    if (!File.Exists(file))
    {
        File.WriteAllLines(file, went.Select(fight => string.Create(CultureInfo.InvariantCulture, $"{fight.Key} {fight.Value.Seconds:0} {fight.Value.Health:0.00}")));
        return;
    }
    Console.WriteLine("\nWhat has changed much:");
    foreach (string[] before in File.ReadLines(file).Select(line => line.Split(' ')))
    {
        if (!went.TryGetValue(before[0], out var now)) continue;
        float seconds = float.Parse(before[1], CultureInfo.InvariantCulture), health = float.Parse(before[2], CultureInfo.InvariantCulture), easier = now.Health - health;
        if (MathF.Abs(easier) > 0.25f || now.Seconds < seconds / 1.5f || now.Seconds > seconds * 1.5f)
            Console.WriteLine($"{before[0],-6} {(easier > 0 || easier == 0 && now.Seconds < seconds ? "easier" : "harder")}: health {health:P0} -> {now.Health:P0}, {seconds:0}s -> {now.Seconds:0}s");
    }
}

// Always the one who is behind, as far as the purse reaches.
void Train()
{
    var costs = DataManager.ConfigData.GetData<HeroUpgradeCostConfig>()!;
    while (team.Select(player.InventoryUserData.GetHero).OfType<HeroItem>().MinBy(hero => hero.Level) is { } hero && hero.Level < hero.LevelCap && hero.CanUpgrade()
        && costs.GetUpgradeCost(hero.Level + 1) is { } cost)
    {
        (player.CurrencyRoamingData.HeroExp, player.CurrencyRoamingData.Gold) = (player.CurrencyRoamingData.HeroExp - cost.ExpRequire, player.CurrencyRoamingData.Gold - cost.GoldRequire);
        hero.Level++;
    }
}
