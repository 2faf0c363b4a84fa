namespace Emberhold.Units.Skills;

/// <summary>Dashes and leaps, and where the unit looks meanwhile.</summary>
public abstract partial class CharacterSkillBehavior
{
    /// <summary>A smaller step is no reason to turn.</summary>
    private const float Aside = 0.25f;

    private CharacterModel? quarry;
    private bool runsPast;

    /// <summary>
    /// Moves the unit in a straight line, as far as no wall is in the way, or in a leap through the
    /// air, where nobody reaches it. What breaks off the cast leaves the unit where it is, on its feet.
    /// </summary>
    /// <param name="to">Where to.</param>
    /// <param name="seconds">How long it takes. Keep the cast at least as long.</param>
    /// <param name="height">Of the leap; 0 for a dash on the ground.</param>
    /// <param name="step">Every frame on the way.</param>
    /// <param name="landed">Only when it got there.</param>
    protected void Dash(Vector2 to, float seconds, float height = 0, Action? step = null, Action? landed = null)
    {
        to = FreeWayTo(to);
        // Whoever runs looks ahead, also past those whom he runs through.
        runsPast = height == 0;
        if (runsPast)
            OwnerModel.Face(to - OwnerModel.PosWorld);
        Dash(
            () => to,
            seconds,
            height,
            step,
            () =>
            {
                runsPast = false;
                landed?.Invoke();
            }
        );
    }

    /// <summary>The same to a place that may change on the way.</summary>
    protected void Dash(Func<Vector2> goal, float seconds, float height = 0, Action? step = null, Action? landed = null)
    {
        Lifetime air = new();
        CastLifetime.OnEnd(air.End);
        if (height > 0)
        {
            OwnerModel.KeepOutOfReach(air);
            air.OnEnd(() =>
            {
                Unit.Lift(0);
                // Nobody comes down on a roof.
                if (PathMap.Current is { } map)
                    Unit.SetPositionUnit(map.Nearest(OwnerModel.PosWorld));
            });
        }
        var from = OwnerModel.PosWorld;
        Tweens
            .Value(
                0,
                1,
                seconds,
                t =>
                {
                    Unit.SetPositionUnit(Vector2.Lerp(from, goal(), t));
                    if (height > 0)
                        Unit.Lift(height * 4 * t * (1 - t));
                    step?.Invoke();
                },
                air
            )
            .OnDone(() =>
            {
                air.End();
                // Foes look where they have warned of it until they are there.
                if (height > 0)
                    OwnerModel.FaceTarget();
                landed?.Invoke();
            });
    }

    /// <summary>
    /// The same after somebody, wherever he goes meanwhile. It ends beside him, and the
    /// cast is about him. A leap also gets over what stands between them.
    /// </summary>
    protected void DashAfter(CharacterModel target, float seconds, float height = 0, Action? step = null, Action? landed = null)
    {
        quarry = target;
        var place = OwnerModel.PosWorld;
        Dash(() => target.IsDead ? place : place = Beside(), seconds, height, step, landed);

        Vector2 Beside() => height > 0 ? OwnerModel.PointToStrike(target) : FreeWayTo(OwnerModel.PointToStrike(target));
    }

    /// <summary>As far as no wall is in the way.</summary>
    protected Vector2 FreeWayTo(Vector2 place) =>
        GamePlayHelper.GetValidPointInSafeArea(OwnerModel.PosWorld, place, Unit.BodyRadius);

    /// <summary>Whether a dash gets so near to somebody: not when a tree stands between them.</summary>
    protected bool HasFreeWayTo(CharacterModel target, float near) =>
        Vector2.Distance(FreeWayTo(target.PosWorld), target.PosWorld) <= near;

    /// <summary>Turns to whoever the cast is about when he has come to the unit's other side.</summary>
    private protected void KeepEyesOnTarget()
    {
        if (runsPast || (quarry is { IsDead: false } ? quarry : LiveTarget) is not { } target)
            return;
        var way = target.PosWorld - OwnerModel.PosWorld;
        if (MathF.Abs(way.X) > Aside && way.X > 0 != OwnerModel.FaceRight)
            OwnerModel.Face(way);
    }
}
