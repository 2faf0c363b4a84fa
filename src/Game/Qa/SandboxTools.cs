using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;
using Emberhold.Units.Targeting;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>Brings units onto the sandbox's field and does things to them.</summary>
internal sealed class SandboxTools
{
    private const int Champion = 3001,
        ChampionLevel = 200;
    private const float Spread = 2,
        Ahead = 3;

    private static readonly Field Hero = new("Hero", options: () => Known.Heroes),
        HeroLevel = new("Level", "100"),
        Skin = new("Outfit", "0"),
        HeroDummy = Field.Ask("Dummy"),
        Soulbound = new("Keepsake"),
        Rune0 = new("Rune 1"),
        Rune1 = new("Rune 2"),
        Rune2 = new("Rune 3"),
        Rune3 = new("Rune 4"),
        Foe = new("Foe", options: () => Known.Enemies.Concat(Known.Bosses)),
        FoeLevel = new("Level", "100"),
        FoeDummy = Field.Ask("Dummy"),
        FoeBoss = Field.Ask("Boss"),
        FoeLarge = Field.Ask("Large"),
        Eidolon = new("Eidolon", options: () => Known.Eidolons),
        EidolonLevel = new("Level", "100"),
        Pet = new("Pet", options: () => Known.Pets),
        PetLevel = new("Level", "100"),
        PetPromotion = new("Promotion", "0"),
        Health = new("Health", "500000");

    private readonly BaseMapControl map;

    public SandboxTools(BaseMapControl map, Lifetime lifetime)
    {
        this.map = map;
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(LeaveBehind, lifetime);
    }

    public IEnumerable<(string Name, string Icon, ToolGroup[] Groups)> Pages =>
        [
            (
                "Units",
                "heroes",
                [
                    new(
                        ToolPage.Battle,
                        "Heroes",
                        [Hero, HeroLevel, HeroDummy, Skin, Soulbound, Rune0, Rune1, Rune2, Rune3],
                        new("For Us", () => AddHero(TeamType.Ally)),
                        new("Against Us", () => AddHero(TeamType.Enemy)),
                        new("Remove All", RemoveHeroes)
                    ),
                    new(
                        ToolPage.Battle,
                        "Foes",
                        [Foe, FoeLevel, FoeDummy, FoeBoss, FoeLarge],
                        new("Add", AddFoe),
                        new("Remove All", () => Remove(unit => unit.TeamType != TeamType.Ally && unit is not HeroModel))
                    ),
                    new(
                        ToolPage.Battle,
                        "Eidolons",
                        [Eidolon, EidolonLevel],
                        new("Add", AddEidolon),
                        new("Remove All", RemoveEidolons)
                    ),
                    new(ToolPage.Battle, "Pets", [Pet, PetLevel, PetPromotion], new Tool("Add", AddPet)),
                ]
            ),
            (
                "Field",
                "sword",
                [
                    new(
                        ToolPage.Battle,
                        "All",
                        [],
                        new("March", March),
                        new("Halt", Halt),
                        new("Speed x20", BattleTools.ToggleSpeed),
                        new("Remove All", RemoveAll)
                    ),
                    new(ToolPage.Battle, "Ours", [Health], [.. Deeds(unit => unit.TeamType == TeamType.Ally)]),
                    new(ToolPage.Battle, "Theirs", [Health], [.. Deeds(unit => unit.TeamType != TeamType.Ally)]),
                ]
            ),
            ("States", "dizzy-stars", SandboxEffects.Groups),
        ];

    /// <summary>Everybody who stands on the field.</summary>
    public static IEnumerable<CharacterModel> Standing =>
        FieldUnits.Instance.All.Select(unit => unit.CharacterModel).Where(unit => !unit.IsDead).ToList();

    /// <summary>Foes come before the team, each somewhere else.</summary>
    private Vector2 Somewhere =>
        Team.GenPosSafe(
            map.StartPoint
                + new Vector2(0, Ahead)
                + new Vector2(RandomUtils.Range(-Spread, Spread), RandomUtils.Range(-Spread, Spread))
        );

    private static IEnumerable<Tool> Deeds(Func<CharacterModel, bool> isMeant)
    {
        void All(Action<CharacterModel> change)
        {
            foreach (var unit in Standing.Where(isMeant))
                change(unit);
        }
        yield return new("More Health", () => All(unit => unit.BuffMaxHp(Health.Number, StatModifyType.BaseBonus)));
        yield return new("1 Health", () => All(unit => unit.SetCurrentHp(1, DamageSource.FromCheat)));
        yield return new("Immortal", () => All(unit => unit.IsImmortal = true));
        yield return new("Mortal", () => All(unit => unit.IsImmortal = false));
    }

    private void AddHero(TeamType side)
    {
        if (side == TeamType.Ally && Team.IsMaxMember)
            throw new ToolRefusal("The team is full.");
        var hero = UnitsManager.GenHeroItem(Hero.Number, Math.Max(1, HeroLevel.Number), 0);
        hero.SkinId = Math.Max(0, Skin.Number);
        foreach (var skill in hero.Skills)
            skill.Level = 1;
        if (Soulbound.Number > 0)
            hero.SoulboundEquipData = RewardUtils.GenSoulboundItem(new(ResourceType.Soulbound, Soulbound.Number, 1));
        hero.RuneEquipData =
        [
            .. new[] { Rune0, Rune1, Rune2, Rune3 }
                .Where(rune => rune.Number > 0)
                .Select(rune => RewardUtils.GenRuneItem(new(ResourceType.Rune, rune.Number, 1))),
        ];
        Join(side, hero, HeroDummy.IsYes);
    }

    private void Join(TeamType side, HeroItem hero, bool isDummy)
    {
        var place = side == TeamType.Ally ? Team.GenPosMember(hero.HeroId) : Somewhere;
        BattleTeam.Join(side, UnitsManager.Instance.CreateHeroTest(hero, side, place, isDummy));
    }

    private void AddFoe()
    {
        if (Utils.IsIdBoss(Foe.Number))
            // They have fewer levels than others.
            UnitsManager.Instance.CreateBoss(
                Foe.Number,
                Math.Min(FoeLevel.Number, Tables.GetBossStats(Foe.Number)?.GetLevelMax() ?? 0),
                Somewhere
            );
        else
            UnitsManager.Instance.CreateEnemy(
                Foe.Number,
                Math.Max(0, FoeLevel.Number),
                Somewhere,
                [],
                FoeBoss.IsYes,
                FoeLarge.IsYes,
                isDummy: FoeDummy.IsYes
            );
    }

    /// <summary>Some leave somebody behind when they die.</summary>
    private static void LeaveBehind(CharacterDiedMessage message)
    {
        if (message.DeathDataIdentity is { DeathDataType: DeathDataType.SpawnUnit } left)
            UnitsManager.Instance.CreateEnemy(left.DeathDataId, message.CharacterModel.Level, message.SpawnPos, []);
    }

    private static void AddEidolon()
    {
        foreach (var skill in Player.InventoryUserData.GetEidolon(Eidolon.Number)?.Skills ?? [])
            skill.Level = 1;
        if (
            UnitsManager
                .Instance.CreateEidolon(Eidolon.Number, Math.Max(1, EidolonLevel.Number), Team.GenPosEidolon())
                ?.Get<Character>() is
            { } unit
        )
            Team.AddEidolon(TeamType.Ally, unit.CharacterModel);
    }

    private static void AddPet() =>
        UnitsManager.Instance.CreatePet(
            Pet.Number,
            TeamType.Ally,
            Math.Max(1, PetLevel.Number),
            Math.Max(0, PetPromotion.Number),
            [new(0, 1)],
            [],
            Team.GenPosPet()
        );

    private static void RemoveHeroes()
    {
        Remove(unit => unit is HeroModel or PetModel);
        Team.ClearTeamAlly();
        Team.ClearTeamOpponent();
        Team.ClearData();
    }

    private static void RemoveEidolons()
    {
        Remove(unit => unit is EidolonModel);
        Team.ClearEidolonAlly();
    }

    private static void RemoveAll()
    {
        RemoveEidolons();
        RemoveHeroes();
        Remove(_ => true);
    }

    private static void Remove(Func<CharacterModel, bool> isMeant)
    {
        foreach (var unit in FieldUnits.Instance.All.Select(unit => unit.CharacterModel).Where(isMeant).ToList())
            UnitPools.Return(unit);
    }

    /// <summary>The team goes to the far end and fights whoever stands in its way. Without a team a champion goes.</summary>
    private void March()
    {
        if (Team.Leader == null)
        {
            Join(TeamType.Ally, UnitsManager.GenHeroItem(Champion, ChampionLevel, 0), isDummy: false);
            foreach (var hero in Standing.Where(unit => unit.TeamType == TeamType.Ally))
                hero.IsImmortal = true;
        }
        Battle.IsAutoBattle = true;
        GoTo(map.BossPoint);
    }

    private static void Halt()
    {
        Battle.IsAutoBattle = false;
        if (Team.Leader is { } leader)
            GoTo(Team.GenPosSafe(leader.PosWorld));
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.StopAutoPlay);
    }

    private static void GoTo(Vector2 place)
    {
        Team.CalculatePositionsAtTarget(place);
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(place, TeamFocus.All));
    }
}
