/*
 * Offers the tools of the battle page, which act on the running fight and the units in the field.
 * Ending the fight, clearing the map and spawning go through Fight, which refuses when no battle
 * runs. The health tools go through Standing instead, which picks the living units of one side.
 * The speed switch only changes Time.Scale.
 */
using Emberhold.Battles;
using Emberhold.Units;
using Emberhold.Units.Field;
using Emberhold.Units.Targeting;

namespace Emberhold.Qa;

/// <summary>What can be done to the battle that runs.</summary>
public sealed class BattleTools : ITools
{
    /// <summary>
    /// Fast is both the speed set and the mark by which ToggleSpeed knows which way to switch:
    /// below 20 it goes to 20, otherwise back to 1.
    /// </summary>
    private const float Fast = 20,
        Plenty = 1_000_000;

    /// <summary>
    /// Two separate fields with the same label, so heroes and foes keep their own amounts.
    /// </summary>
    private static readonly Field HeroHealth = new("Health", "5000"),
        EnemyHealth = new("Health", "5000"),
        Enemy = new("Foe", options: () => Known.Enemies),
        EnemyLevel = new("Level");

    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Battle,
                "The Fight",
                [],
                new("Win", () => End(true)),
                new("Perfect Win", WinPerfectly),
                new("Lose", () => End(false)),
                new("Clear Map", ClearMap),
                new("Speed x20", ToggleSpeed)
            ),
            new(
                ToolPage.Battle,
                "Heroes",
                [HeroHealth],
                new("More Health", () => Strengthen(TeamType.Ally, HeroHealth.Number)),
                new("1 Health", () => Weaken(TeamType.Ally)),
                new("Plenty", () => Strengthen(TeamType.Ally, Plenty))
            ),
            new(
                ToolPage.Battle,
                "Foes",
                [EnemyHealth],
                new("More Health", () => Strengthen(TeamType.Enemy, EnemyHealth.Number)),
                new("1 Health", () => Weaken(TeamType.Enemy)),
                new("Plenty", () => Strengthen(TeamType.Enemy, Plenty))
            ),
            new(ToolPage.Battle, "A Foe More", [Enemy, EnemyLevel], new Tool("Spawn", Spawn)),
        ];

    /// <summary>
    /// Looked up at each use, so it follows the current scene. The throw stops the calling tool
    /// before it changes anything in the fight.
    /// </summary>
    private static BaseBattleController Fight =>
        BattleScene.Current?.BattleController ?? throw new ToolRefusal("There is no battle.");

    /// <summary>Those of a side who still stand; of the own one only heroes.</summary>
    public static List<CharacterModel> Standing(TeamType team) =>
        [
            .. FieldUnits
                .Instance.All.Select(unit => unit.CharacterModel)
                .Where(unit => !unit.IsDead && unit.TeamType == team && (team != TeamType.Ally || unit is HeroModel)),
        ];

    /// <summary>Twenty times as fast, and back. Whoever goes home goes at the usual pace.</summary>
    public static void ToggleSpeed() => Time.Scale = Time.Scale < Fast ? Fast : 1;

    private static void End(bool isVictory) => Fight.EndGame(isVictory);

    /// <summary>With all stars, and with all that lies around. Only the campaign keeps such things.</summary>
    private static void WinPerfectly()
    {
        // Comes before the end of the fight, while objects and chests are still to be worked on.
        // It also refuses first if there is no battle.
        ClearMap();
        End(true);
        if (Battle.ModeType != ModeType.Campaign)
            return;
        // Written after EndGame, and for the map, stage and difficulty that Battle names at that
        // moment.
        Player.CampaignUserData.SetStarCampaign(Battle.MapId, Battle.StageId, Battle.DifficultType, TestGrants.ThreeStars);
        Player.CampaignUserData.SetStageClearPerfect(Battle.MapId, Battle.StageId, Battle.DifficultType);
    }

    private static void ClearMap()
    {
        // Read only for its refusal: without a battle the method ends here and touches no object.
        _ = Fight;
        // Loops over a copy, so spending a thing may take it out of the collection without
        // breaking the loop.
        foreach (var thing in FieldObjects.Instance.Workable.ToList())
            thing.Spend();
        foreach (var chest in Scene.FindAll<ChestObject>().ToList())
            chest.Open();
    }

    /// <summary>
    /// Adds to the maximum as a base bonus, so repeated presses add up. For allies, Standing leaves
    /// only heroes.
    /// </summary>
    private static void Strengthen(TeamType team, float health) =>
        Standing(team).ForEach(unit => unit.BuffMaxHp(health, StatModifyType.BaseBonus));

    private static void Weaken(TeamType team) => Standing(team).ForEach(unit => unit.SetCurrentHp(1, DamageSource.FromCheat));

    /// <summary>
    /// The foe appears at the start point of the map; a negative level is raised to 0.
    /// </summary>
    private static void Spawn() =>
        UnitsManager.Instance.CreateEnemy(Enemy.Number, Math.Max(0, EnemyLevel.Number), Fight.Map.StartPoint, []);
}
