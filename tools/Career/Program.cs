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

// Plays the campaign as a new player would, without a window, and tells how each stage went: is it long, is it close?
//   dotnet run -c Release --project tools/Career -- 20 1,1009,1010 9903 9807 before.txt
// The first number is how many stages to play; then come the team, its eidolons and its pet, "-" for none. All that is won goes into levels.
// The last word names a file: a first run writes down how it went, later ones tell which fights have become easier or harder since.
int stages = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 20;
int[] Ids(int at, params int[] otherwise) => args.Length > at ? [.. args[at].Split(',', '-').Where(id => id != "").Select(id => int.Parse(id, CultureInfo.InvariantCulture))] : otherwise;
int[] team = Ids(1, 1, 1009);
string file = args.ElementAtOrDefault(4) ?? "";
Dictionary<string, (float Seconds, float Health)> went = [];

using var host = new HeadlessHost();
DefaultTables.Open();
LocalizeUtils.Open();
UnitTemplates.Register();
new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
var player = BaseUserData.Instance;
player.Complete();
TestBattles.MakeTeams(team, 1, Ids(2), Ids(3));
host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));

Console.WriteLine("stage   asks    team  levels        seconds  health  stars");
foreach (var stage in Enumerable.Range(1, 30).SelectMany(map => DataManager.ConfigData.GetAllStageInMap(map, DifficultType.Normal)).Take(stages))
{
    for (int attempt = 1; ; attempt++)
    {
        Train();
        player.CurrencyRoamingData.Bread = 1000;
        int power = TeamPower.Of(player.FormationUserData.GetFormationData(FormationType.Campaign));
        bool isWon = Fight(stage, out float seconds);
        var battle = GameplayDataManager.Instance;
        string levels = string.Join(' ', team.Select(id => player.InventoryUserData.GetHero(id)?.Level));
        Console.WriteLine($"{stage.MapId}-{stage.StageId,-3} {stage.RecCp,7} {power,7}  {levels,-12} {seconds,7:0}s {(isWon ? battle.GetHpPercentRemain() : 0),7:P0}  {player.CampaignUserData.GetStarClear(stage.MapId, stage.StageId, DifficultType.Normal).Count(star => star > 0)}{(isWon ? "" : " lost")}");
        // Each lost attempt counts as one without any health left.
        went[$"{stage.MapId}-{stage.StageId}"] = (seconds, (isWon ? battle.GetHpPercentRemain() : 0) - attempt + 1);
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
    while (team.Select(player.InventoryUserData.GetHero).OfType<HeroItem>().MinBy(hero => hero.Level) is { } hero && hero.Level < hero.LevelCap && hero.CanUpgrade() && costs.GetUpgradeCost(hero.Level + 1) is { } cost)
    {
        (player.CurrencyRoamingData.HeroExp, player.CurrencyRoamingData.Gold) = (player.CurrencyRoamingData.HeroExp - cost.ExpRequire, player.CurrencyRoamingData.Gold - cost.GoldRequire);
        hero.Level++;
    }
}

bool Fight(StageInfoConfigItem stage, out float seconds)
{
    var (screen, with) = TestBattles.Prepare($"campaign-{stage.MapId}-{stage.StageId}");
    var opening = Navigator.Main.LoadScreenAsync(new ScreenOptions(screen, Animate: false), with);
    while (!opening.IsCompleted)
    {
        host.Step(0.002f);
        Thread.Sleep(1);
    }
    opening.GetAwaiter().GetResult();
    GameplayDataManager.Instance.IsAutoBattle = true;
    // Others may come first: a new level, something new that opens.
    for (float time = 0; time < 400 && !Navigator.Main.Modals.Any(modal => modal.Key is ScreenIds.victory_modal or ScreenIds.defeat_modal); time++) host.Run(1, 1 / 30f);
    bool isWon = Navigator.Main.Modals.Any(modal => modal.Key == ScreenIds.victory_modal);
    seconds = GameplayDataManager.Instance.TimeInBattle;
    host.Run(async () =>
    {
        await Navigator.Main.PopAllModalAsync(animate: false);
        await Navigator.Main.PopToRootAsync(animate: false);
    });
    UnitPools.Clear();
    GameplayDataManager.Instance.ModeType = ModeType.None;
    return isWon;
}
