using Emberhold.Units.Behaviors;
using Emberhold.Units.Bosses;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Enemies;

/// <summary>
/// What a foe does while it fights nobody: it strolls about the place where
/// it was put, and walks after whoever comes near until it can fight him.
/// </summary>
[Serves(CharacterBehaviorType.Patrol, For = typeof(Enemy))]
[Serves(CharacterBehaviorType.Patrol, For = typeof(Boss))]
public class EnemyPatrolBehavior : CharacterBehavior, IUpdateManually
{
    private const float LookSeconds = 0.2f,
        FollowSeconds = 1,
        LeastWay = 0.5f,
        Beside = 5;
    private const int Draws = 30;

    private RangeUnit range = null!;
    private CharacterModel? follows;
    private Vector2 origin;
    private float lookLeft,
        followLeft,
        pauseLeft;

    /// <summary>How far it sees; 0 for who follows nobody.</summary>
    protected virtual float Sight => 6.5f;

    /// <summary>What it strolls around, how far, and how long it stands about in between.</summary>
    protected virtual Vector2 Centre => origin;
    protected virtual float MostWay => 3;
    protected virtual (float Least, float Most) Pause => (1, 5);

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        origin = OwnerModel.PosWorld;
        range = new(OwnerModel, Sight);
        // Charmed, it goes after its own side.
        OwnerModel.OnTargetToAlly += isCharmed => range.FindsAllies = isCharmed;
        return true;
    }

    public virtual void Update()
    {
        if (OwnerModel.IsDead || OwnerModel.IsPlayingSkill || OwnerModel.Aim.HasTarget)
            return;
        if (Sight > 0 && (lookLeft -= Time.Delta) <= 0)
            Look();
        if (follows != null)
            Follow(follows);
        else if ((pauseLeft -= Time.Delta) <= 0 && OwnerModel.IsMoveable && !OwnerModel.IsInEnchant)
            Stroll();
    }

    private void Look()
    {
        lookLeft = LookSeconds;
        var seen = range.Targets;
        if (follows != null && seen.Contains(follows))
            return;
        var before = follows;
        follows = range.SelectTarget() ?? FoeOfFriend();
        if (follows != before)
            followLeft = 0;
        if (before == null || follows != null)
            return;
        OwnerModel.IsReadyToAttack = true;
        OwnerModel.StopMovePathNav();
    }

    /// <summary>Nobody stands and watches while friends beside him fight.</summary>
    private CharacterModel? FoeOfFriend() =>
        FieldUnits
            .Instance.All.Find(friend =>
                friend.CharacterModel is { IsDead: false, CurrentTargetedTarget: { IsDead: false } foe } model
                && model != OwnerModel
                && model.TeamType == OwnerModel.TeamType
                && (foe == follows || Vector2.Distance(model.PosWorld, OwnerModel.PosWorld) < Beside)
            )
            ?.CharacterModel.CurrentTargetedTarget;

    private void Follow(CharacterModel foe)
    {
        if ((followLeft -= Time.Delta) > 0)
            return;
        followLeft = FollowSeconds;
        OwnerModel.StartMovePathNav(foe.PosWorld);
    }

    protected void Stroll()
    {
        pauseLeft = RandomUtils.Range(Pause.Least, Pause.Most);
        for (int i = 0; i < Draws; i++)
        {
            float angle = RandomUtils.Range(0, 72) * 5 * MathF.PI / 180,
                way = RandomUtils.Range(LeastWay, MostWay);
            var point = Centre + way * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            if (!GamePlayHelper.ValidatePointInAreaSafe(point))
                continue;
            OwnerModel.StartMovePathNav(point);
            return;
        }
    }
}
