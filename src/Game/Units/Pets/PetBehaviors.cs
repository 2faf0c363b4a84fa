using Emberhold.Units.Behaviors;
using Emberhold.Units.Enemies;
using Emberhold.Units.Views;

namespace Emberhold.Units.Pets;

/// <summary>A called pet goes after foes. When there are none, or its team has walked on, it stays with the team.</summary>
[Serves(CharacterBehaviorType.Patrol, For = typeof(HeroPet))]
public class PetPatrolBehavior : EnemyPatrolBehavior
{
    private const float Leash = 2.5f,
        HurrySeconds = 0.4f,
        LostAt = 8;

    private float hurryLeft;

    protected override Vector2 Centre => Master is { } leader ? leader.PosWorld : base.Centre;
    protected override float MostWay => 1.5f;
    protected override (float Least, float Most) Pause => (3, 10);

    private CharacterModel? Master =>
        OwnerModel.TeamType == TeamType.Ally ? Team.Leader : Team.FindInTeam(OwnerModel.TeamType, unit => unit is HeroModel);

    /// <summary>Whoever fights may stay behind for that.</summary>
    protected virtual bool MayStayBehind => OwnerModel.HasTarget;

    public override void Update()
    {
        if (
            !OwnerModel.IsDead
            && !OwnerModel.IsPlayingSkill
            && !MayStayBehind
            && Vector2.Distance(Centre, OwnerModel.PosWorld) is > Leash and var behind
        )
            CatchUp(behind);
        else
            base.Update();
    }

    private void CatchUp(float behind)
    {
        if ((hurryLeft -= Time.Delta) > 0)
            return;
        hurryLeft = HurrySeconds;
        if (behind > LostAt)
            Team.Flash(OwnerModel, Centre).Forget();
        else
            Stroll();
    }
}

/// <summary>A player's pet leaves the fighting to others and never strays.</summary>
[Serves(CharacterBehaviorType.Patrol, For = typeof(Pet))]
public sealed class OwnPetPatrolBehavior : PetPatrolBehavior
{
    protected override float Sight => 0;
    protected override bool MayStayBehind => false;

    public override void Update()
    {
        // Fighters find their next foe as they attack. It doesn't, and would stand there with its skill ready.
        if (!OwnerModel.HasTarget)
            Owner.GetBehavior<CharacterDetectTargetBehavior>()?.ValidateTarget();
        base.Update();
    }
}

/// <summary>Nobody counts a called pet among the fallen.</summary>
[Serves(CharacterBehaviorType.Die, For = typeof(HeroPet))]
public sealed class PetDieBehavior : CharacterDieBehavior
{
    protected override AnimationType Exit => AnimationType.End;

    protected override void FireMessageCharacterDie() { }
}

/// <summary>A called pet doesn't come along into the next room.</summary>
[Serves(CharacterBehaviorType.Labyrinth, For = typeof(HeroPet))]
public sealed class HeroPetLabyrinthBehavior : CharacterLabyrinthBehavior
{
    protected override void ActionOnClearRoom() => ((HeroPet)Owner).KillPet();
}

/// <summary>Nothing happens to a player's pet, so there is nothing to mend between rooms.</summary>
[Serves(CharacterBehaviorType.Labyrinth, For = typeof(Pet))]
public sealed class PetLabyrinthBehavior : CharacterLabyrinthBehavior
{
    protected override void ActionOnClearRoom() { }
}
