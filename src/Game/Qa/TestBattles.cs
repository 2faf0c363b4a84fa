using Emberhold.Battles;
using Emberhold.Modes.Arena;
using Emberhold.Modes.WorldBoss;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>Opens the battles of all modes directly, by names like "campaign-1-1", "dungeon-2-3", "tower-0-7", "trial-3005-1" or "rush-9909".</summary>
public static class TestBattles
{
    private static readonly Dictionary<string, (ModeType Mode, string Numbers)> Names = new()
    {
        ["campaign"] = (ModeType.Campaign, "map, stage and, for the hard one, 2"),
        ["dungeon"] = (ModeType.DailyDungeon, "dungeon and stage"),
        ["rune"] = (ModeType.DailyDungeon, "vault and difficulty"),
        ["trial"] = (ModeType.HeroTrial, "hero and outfit"),
        ["tower"] = (ModeType.Tower, "tower and floor"),
        ["xmas"] = (ModeType.XmasRift, "stage"),
        ["lunar"] = (ModeType.LunarRift, "stage"),
        ["arena"] = (ModeType.Arena, ""),
        ["boss"] = (ModeType.WorldBoss, "boss"),
        ["rush"] = (ModeType.SpringBossRush, "boss"),
        ["labyrinth"] = (ModeType.Labyrinth, "level"),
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
            FormationData team = new(Player.FormationUserData);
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
        int Number(int at, int otherwise = 1) =>
            words.Length > at ? int.Parse(words[at], System.Globalization.CultureInfo.InvariantCulture) : otherwise;
        if (!Names.TryGetValue(words[0], out var entry))
            throw new ArgumentException($"There is no battle '{name}'. There are:\n{string.Join('\n', Usage)}");
        BattleOrder order = words[0] switch
        {
            "campaign" => new StageOrder(Number(1), Number(2), (DifficultType)Number(3)),
            "dungeon" => new DungeonOrder((DungeonMode)Number(1), Number(2)),
            "rune" => new VaultOrder(Number(1), Number(2)),
            "trial" => new TrialOrder(Number(1), Number(2, 0), ""),
            "tower" => new TowerOrder((TowerModeType)Number(1), Number(2)),
            "xmas" or "lunar" => new RiftOrder(entry.Mode, Number(1)),
            "rush" => new RushOrder(entry.Mode, Number(1, 9909)),
            "labyrinth" => new RoomOrder(Number(1), 0, 0),
            _ => new(entry.Mode),
        };
        switch (order.Mode)
        {
            case ModeType.Arena:
                Challenge();
                break;
            case ModeType.WorldBoss:
                WorldBossService.Instance.ConfigData ??= new()
                {
                    BossId = Number(1, 20001),
                    StartTime = TimeManager.NowInSeconds,
                    SeasonTime = 86_400,
                    SeasonCurrent = 1,
                };
                break;
            case ModeType.Labyrinth:
                long nextSeason = TimeManager.NowInSeconds + 1_000_000;
                Player.LabyrinthUserData.SetData(1, nextSeason, nextSeason);
                Player.LabyrinthUserData.ChallengeNewLevel(order.MapId);
                break;
        }
        Battle.Take(order);
        return Battle.Mode.Screen;
    }

    /// <summary>Somebody in the arena who is as strong as the player.</summary>
    private static void Challenge()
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
        var rival = Somebody(2, "Nettle");
        rival.SetTeamDefenseData(TeamData.Of(FormationType.ArenaDefense));
        ArenaService.Instance.YourData = Somebody(1, "You");
        ArenaService.Instance.YourData.SetTeamAttackData(TeamData.Of(FormationType.ArenaAttack));
        ArenaService.Instance.SetNearestEnemy(rival);
    }
}
