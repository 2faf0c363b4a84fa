using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Modes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Modes.WorldBoss;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>
/// Opens the battles of all modes directly, by names like "campaign-1-1",
/// "dungeon-2-3", "tower-0-7", "trial-3005-1" or "rush-9909".
/// </summary>
public static class TestBattles
{
    /// <summary>One of the numbers behind a battle's name; the first is 1.</summary>
    private delegate int Given(int at, int otherwise = 1);

    /// <summary>
    /// What may follow each name, and the order that it makes of it,
    /// once all is there that the mode's own windows would have brought.
    /// </summary>
    private static readonly Dictionary<string, (string Numbers, Func<Given, BattleOrder> Order)> Names = new()
    {
        ["campaign"] = ("map, stage and, for the hard one, 2", number => new StageOrder(
            number(1),
            number(2),
            (DifficultType)number(3)
        )),
        ["dungeon"] = ("dungeon and stage", number => new DungeonOrder((DungeonMode)number(1), number(2))),
        ["rune"] = ("vault and difficulty", number => new RuneDungeonOrder(number(1), number(2))),
        ["trial"] = ("hero and outfit", number => new TrialOrder(number(1), number(2, 0), ScreenIds.hero_info_main_modal)),
        ["tower"] = ("tower and floor", number => new TowerOrder((TowerModeType)number(1), number(2))),
        ["xmas"] = ("stage", number => new RiftOrder(ModeType.XmasRift, number(1))),
        ["lunar"] = ("stage", number => new RiftOrder(ModeType.LunarRift, number(1))),
        ["rush"] = ("boss", number => new RushOrder(ModeType.SpringBossRush, number(1, 9909))),
        ["arena"] = ("power and number of a rival who sent no team", number => Challenge(number(1, 0), number(2, 2))),
        ["boss"] = ("boss", number => Wake(number(1, 20001))),
        ["labyrinth"] = ("level, room and fork", number =>
            EnterLabyrinth(number(1), number(2, 0), number(3, Math.Min(number(2, 0), 1)))
        ),
    };

    public static IEnumerable<string> Usage => Names.Select(name => $"Battle/{name.Key} {name.Value.Numbers}");

    /// <summary>The same team for every mode, as strong as wished.</summary>
    public static void MakeTeams(IReadOnlyList<int> heroes, int level, IReadOnlyList<int> eidolons, params int[] pets)
    {
        Player.FormationUserData.SetMaxHero(heroes.Count);
        Player.FormationUserData.SetMaxEidolon(eidolons.Count);
        Player.FormationUserData.SetMaxPet(pets.Length);
        foreach (int id in heroes)
        {
            var hero = Player.InventoryUserData.GetHero(id) ?? Player.InventoryUserData.AddHero(id);
            Player.InventoryUserData.UnlockHero(id);
            if (level >= ConfigStatic.HERO_LEVEL_MAX)
                TestGrants.AddSingleHeroMax(id);
            else
                hero.Level = level;
        }
        foreach (int id in eidolons)
            RewardUtils.AddReward(new(ResourceType.Eidolon, id, 1), TestGrants.Source);
        foreach (int id in pets)
        {
            RewardUtils.AddReward(new(ResourceType.Pet, id, 1), TestGrants.Source);
            // Promoted once, so that it knows its skill.
            if (Player.PetUserData.GetPet(id) is { Promote: 0 } pet)
                (pet.Promote, pet.Skills[0].Level) = (1, 1);
        }
        foreach (var type in Enum.GetValues<FormationType>())
        {
            FormationData team = new();
            for (int i = 0; i < heroes.Count; i++)
                team.SetTeamHero(i, heroes[i]);
            for (int i = 0; i < eidolons.Count; i++)
                team.SetTeamEidolon(i, eidolons[i]);
            for (int i = 0; i < pets.Length; i++)
                team.SetTeamPet(i, pets[i]);
            Player.FormationUserData.UpdateFormationData(type, team);
        }
    }

    /// <summary>Gives the battle its order, prepares what a mode's own screen would, and answers the screen to open.</summary>
    public static string Prepare(string name)
    {
        string[] words = name.Split('-');
        if (!Names.TryGetValue(words[0], out var battle))
            throw new ArgumentException($"There is no battle '{name}'. There are:\n{string.Join('\n', Usage)}");
        Battle.Take(battle.Order(Number));
        return Battle.Mode.Screen;

        int Number(int at, int otherwise = 1) =>
            words.Length > at ? int.Parse(words[at], System.Globalization.CultureInfo.InvariantCulture) : otherwise;
    }

    /// <summary>Somebody in the arena who is as strong as the player, or as wished.</summary>
    private static BattleOrder Challenge(int power, int who)
    {
        ArenaServerData Somebody(long id, string who) =>
            new()
            {
                PlayerId = id,
                Name = who,
                IconIndex = 3005,
                Level = 12,
                Score = 1200,
            };
        var rival = Somebody(who, "Nettle");
        if (power > 0)
            rival.PowerDefense = power;
        else
            rival.SetTeamDefenseData(TeamData.Of(FormationType.ArenaDefense));
        ArenaService.Instance.YourData = Somebody(1, "You");
        ArenaService.Instance.YourData.SetTeamAttackData(TeamData.Of(FormationType.ArenaAttack));
        ArenaService.Instance.SetNearestEnemy(rival);
        return new(ModeType.Arena);
    }

    /// <summary>A season of the world boss that has just begun, unless there is one.</summary>
    private static BattleOrder Wake(int boss)
    {
        WorldBossService.Instance.ConfigData ??= new()
        {
            BossId = boss,
            StartTime = TimeManager.NowInSeconds,
            SeasonTime = 86_400,
            SeasonCurrent = 1,
        };
        return new(ModeType.WorldBoss);
    }

    private static RoomOrder EnterLabyrinth(int level, int room, int fork)
    {
        Player.LabyrinthUserData.ChallengeNewLevel(level);
        Player.LabyrinthUserData.CheatRoom(room, fork);
        return new(level, room, fork);
    }
}
