/*
 * Steers the team's leader by publishing the messages that a stick would send. The constructor
 * hooks Steer into the physics loop for the given lifetime; each tick it asks Choose for a
 * direction, and Choose leaves the walking to Lead. The last answer stays in held, which both
 * return again while their countdowns run.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Core;
using Emberhold.Units;
using Emberhold.Units.Targeting;

/// <summary>
/// A player's thumb on the stick: towards the next foes, off
/// it while the team fights, and now and then a step aside.
/// </summary>
internal sealed class Hand
{
    private const float Near = 3,
        Ahead = 4,
        StuckAt = 0.5f,
        RestSeconds = 1.5f,
        LookSeconds = 0.4f,
        StepSeconds = 0.6f;

    private readonly List<Vector2> way = [];
    private Vector2 held,
        at;
    private float rest,
        look,
        step,
        untilStep = 8;

    public Hand(Lifetime lifetime) => MainLoop.Physics.Add(Steer, lifetime);

    private void Steer()
    {
        if (Battle.GameState != GameState.Playing || Team.Leader is not { IsDead: false } leader)
            return;
        var wanted = Choose(leader);
        // A zero direction is a released stick; the stop goes out once, when the last direction
        // wasn't zero.
        if (wanted != default)
            MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(wanted));
        else if (held != default)
            MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        held = wanted;
    }

    private Vector2 Choose(CharacterModel leader)
    {
        float seconds = Time.FixedDelta;
        if ((step -= seconds) > 0)
            return held;
        var foe = FieldUnits
            .Instance.All.Select(unit => unit.CharacterModel)
            .Where(unit => unit is { IsDead: false, Untargetable: false, TeamType: TeamType.Enemy or TeamType.Boss })
            .MinBy(unit => Vector2.Distance(unit.PosWorld, leader.PosWorld));
        bool fights = leader.HasTarget || foe != null && Vector2.Distance(foe.PosWorld, leader.PosWorld) < Near;
        // Only ticks spent fighting count down, so the first step aside comes after about 8
        // seconds of fighting.
        if (fights && (untilStep -= seconds) < 0)
        {
            (step, untilStep) = (StepSeconds, GameRandom.Looks.Float(5, 12));
            float turn = GameRandom.Looks.Float(0, MathF.Tau);
            return new(MathF.Cos(turn), MathF.Sin(turn));
        }
        if (fights)
            rest = RestSeconds;
        // Fighting refills this in each tick, so the leader sets off only 1.5 seconds after the
        // last of it.
        if ((rest -= seconds) > 0)
            return default;
        var goal = BattleScene.Current?.BattleController.Map.NextGoal(bossesFirst: true) ?? foe?.PosWorld ?? leader.PosWorld;
        // Without goal or foe, the leader's own place gives distance 0, and he stands.
        return Vector2.Distance(goal, leader.PosWorld) < 1 ? default : Lead(leader.PosWorld, goal, seconds);
    }

    /// <summary>He looks some steps ahead along the way, and pushes straight there: across corners, and against what lies between.</summary>
    private Vector2 Lead(Vector2 place, Vector2 goal, float seconds)
    {
        if ((look -= seconds) > 0)
            return held;
        look = LookSeconds;
        // Compares with the place of the last look, not of the last tick; whoever is stuck aims
        // close by instead of cutting the corner.
        bool isStuck = Vector2.Distance(place, at) < StuckAt;
        at = place;
        way.Clear();
        if (PathMap.Current is { } map)
            map.FindPath(place, map.Nearest(goal), way);
        float left = isStuck ? StuckAt : Ahead;
        var from = place;
        foreach (var corner in way)
        {
            float length = Vector2.Distance(from, corner);
            // With 4 to go and legs of 3 and 5, the aim lies 1/5 along the second.
            if (length >= left)
                return (Vector2.Lerp(from, corner, left / length) - place).Direction();
            (from, left) = (corner, left - length);
        }
        return (from - place).Direction();
    }
}
