namespace Emberhold.Units.Behaviors;

/// <summary>Walks a unit at the speed of its MoveSpeed stat. Every order ends with exactly one report, unless it is stopped.</summary>
public sealed class PathNavAgentMove : PathWalker
{
    private const float Upright = 0.25f,
        SameWay = 0.95f;

    private CharacterModel model = null!;
    private Action finished = null!;

    /// <summary>Whom it walks, once for each build of the unit.</summary>
    /// <param name="finished">Told when a walk is over: it got there, or as near as it could.</param>
    public void Serve(CharacterModel model, Action finished) => (this.model, this.finished) = (model, finished);

    public override float Speed => model.WalkSpeed;

    protected override void Turned(Vector2 direction)
    {
        // Whoever is pushed a little on his way up or down doesn't look left and right for that.
        if (MathF.Abs(direction.X) > Upright || Vector2.Dot(direction, model.MoveDirection) < SameWay)
            model.SetMovePathNavDirection(direction);
    }

    protected override void Moved(Vector2 place) => model.PosCache = place;

    protected override void Ended(WalkEnd end)
    {
        if (end != WalkEnd.Stopped)
            finished();
    }
}
