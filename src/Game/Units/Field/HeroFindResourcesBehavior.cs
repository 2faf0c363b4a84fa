using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;
using Emberhold.Units.Views;

namespace Emberhold.Units.Field;

/// <summary>
/// Lets an idle hero fell trees and break stones. Steered by hand, each works on what is near, or helps a
/// teammate who does; in automatic battles the leader chooses for all. Whatever else there is to do comes first.
/// </summary>
[Serves(CharacterBehaviorType.DetectResources, For = typeof(Hero))]
public class HeroFindResourcesBehavior : CharacterBehavior, IUpdateManually
{
    private const float Sight = 3,
        WideSight = 6,
        LookSeconds = 0.25f,
        Slack = 0.5f,
        BlowSeconds = 0.8f;
    private const int MostWalks = 3;

    /// <summary>Whoever is sent somewhere has set off by then, and a tap so near to a tree may mean the tree.</summary>
    private const float SetOffSeconds = 0.5f,
        Meant = 2.5f;

    /// <summary>So much longer than a bird's way may theirs be: nobody turns back on a bridge for a tree on the shore.</summary>
    private const float Detour = 1.4f;

    private HeroModel hero = null!;
    private readonly HashSet<ObjectInteractable> outOfReach = [];
    private float lookIn,
        blowLeft;
    private bool isBlowDue;
    private int walks;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        if (model is not HeroModel own)
            return false;
        hero = own;
        foreach (string name in new[] { "earn_wood", "earn_stone" })
            Owner.Animation?.SubscribeAnimationEvent(Hit, name);
        MessageManager.Instance.SubscriberGlobal<AutoInputMessage>(message => GoElsewhere(message.Direction), Lifetime);
        return true;
    }

    /// <summary>Heroes with several forms have several of these.</summary>
    protected string GetNameAnimEarn(TeamType team) =>
        Owner.Animation?.GetAnimationName(team == TeamType.Mine ? AnimationType.EarnMine : AnimationType.EarnWood) ?? "";

    public void Update()
    {
        if (hero.TargetResources is { } old && (old.IsSpent || !old.Exists()))
            Leave();
        if (!hero.CanDetectResources || !hero.IsControllable)
        {
            if (hero.TargetResources != null)
                Leave();
            // From elsewhere there may be a way.
            if (hero.IsMoving)
                outOfReach.Clear();
            return;
        }
        if (blowLeft > 0)
        {
            // An animation without a blow must not leave the hero standing there for ever.
            if ((blowLeft -= Time.Delta) <= 0)
                Hit();
            return;
        }
        if ((hero.TargetResources ??= Look()) is { } thing)
            Work(thing);
    }

    /// <summary>Sent away by hand he leaves his tree for good: else he would turn back as soon as he is there.</summary>
    private void GoElsewhere(Vector2 place)
    {
        if (Battle.IsAutoBattle)
            return;
        outOfReach.Clear();
        lookIn = SetOffSeconds;
        if (hero.TargetResources is not { } thing || Vector2.Distance(place, thing.Model.PosWorld) < Meant)
            return;
        outOfReach.Add(thing);
        (hero.TargetResources, blowLeft, isBlowDue) = (null, 0, false);
    }

    // --- choosing ---

    private ObjectInteractable? Look()
    {
        bool isAuto = Battle.IsAutoBattle;
        if ((lookIn -= Time.Delta) > 0 || !isAuto && hero.IsPathNavMoving)
            return null;
        (lookIn, walks) = (LookSeconds, 0);
        if (isAuto && !hero.IsLeader)
            return (Team.Leader as HeroModel)?.TargetResources is { IsSpent: false } chosen && !outOfReach.Contains(chosen)
                ? chosen
                : null;
        return Nearest() ?? (isAuto ? null : TeammatesWork());
    }

    /// <summary>A star waits for felled trees, and nobody steers the team to them.</summary>
    private static bool IsAskedFor =>
        Battle is { IsAutoBattle: true } battle
        && battle.ConditionStars.Exists(star =>
            star.ConditionType == ConditionStarCampaign.CutTree && battle.NumberTreeCut < star.ValueCondition
        );

    private ObjectInteractable? Nearest()
    {
        ObjectInteractable? nearest = null;
        float sight = IsAskedFor ? WideSight : Sight,
            least = sight * sight;
        foreach (var thing in FieldObjects.Instance.Workable)
        {
            float distance = Vector2.DistanceSquared(thing.Model.PosWorld, hero.PosWorld);
            if (distance < least && !outOfReach.Contains(thing) && IsNear(thing, sight))
                (nearest, least) = (thing, distance);
        }
        return nearest;
    }

    private bool IsNear(ObjectInteractable thing, float sight) => WayTo(SideOf(thing)) < sight * Detour;

    private float WayTo(Vector2 place) =>
        PathMap.Current is { } map ? map.WayLength(hero.PosWorld, map.Nearest(place)) : Vector2.Distance(hero.PosWorld, place);

    /// <summary>Left or right of it, as chance will have it, but not where only a long way round leads.</summary>
    private Vector2 SideOf(ObjectInteractable thing)
    {
        Vector2 one = thing.Model.GetCombatPoint(hero),
            other = one with { X = 2 * thing.Model.PosWorld.X - one.X };
        return WayTo(one) < WayTo(other) + 3 * thing.Model.DistanceAttack ? one : other;
    }

    private ObjectInteractable? TeammatesWork()
    {
        var mate = Team.FindInTeam(hero.TeamType, unit =>
            unit != hero && unit is HeroModel { TargetResources: { IsSpent: false } thing } && !outOfReach.Contains(thing)
        );
        return (mate as HeroModel)?.TargetResources;
    }

    // --- working ---

    private void Work(ObjectInteractable thing)
    {
        if (walks > 0 && hero.IsPathNavMoving)
            return;
        var way = thing.Model.PosWorld - hero.PosWorld;
        float reach = thing.Model.DistanceAttack;
        // Blows are seen from the side; who couldn't get there strikes from where he is.
        bool isBeside = walks > 0 || MathF.Abs(way.Y) < Slack && MathF.Abs(way.X) > reach - Slack;
        if (isBeside && way.Length() <= reach + Slack)
        {
            walks = 1;
            hero.StopMovePathNav();
            Strike(thing, way);
        }
        else if (++walks > MostWalks)
        {
            outOfReach.Add(thing);
            Leave();
        }
        else
            hero.StartMovePathNav(SideOf(thing));
    }

    private void Strike(ObjectInteractable thing, Vector2 way)
    {
        hero.Face(way.Direction());
        string name = GetNameAnimEarn(thing.Model.TeamType);
        Owner.Animation?.SetAnimation(name, loop: false, Owner.Animation.GetAnimationName(AnimationType.Idle), loopAnimEnd: true);
        isBlowDue = true;
        blowLeft = Owner.Animation?.GetAnimationLength(name) is > 0 and var seconds ? seconds : BlowSeconds;
    }

    private void Hit()
    {
        if (!isBlowDue)
            return;
        isBlowDue = false;
        hero.TargetResources?.GetHit();
    }

    private void Leave()
    {
        bool isBusyElsewhere = hero.HasTarget || hero.IsMoving;
        (hero.TargetResources, blowLeft, isBlowDue) = (null, 0, false);
        if (!isBusyElsewhere && walks > 0)
            hero.StopMovePathNav();
        walks = 0;
    }
}
