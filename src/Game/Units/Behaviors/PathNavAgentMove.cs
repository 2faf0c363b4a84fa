namespace Emberhold.Units.Behaviors;

/// <summary>Walks a unit at the speed of its MoveSpeed stat. Every order ends with exactly one report, unless it is stopped.</summary>
public sealed class PathNavAgentMove : PathWalker
{
    private CharacterModel model = null!;
    private Action finished = null!;

    /// <summary>Whom it walks, once for each build of the unit.</summary>
    /// <param name="finished">Told when a walk is over: it got there, or as near as it could.</param>
    public void Serve(CharacterModel model, Action finished) => (this.model, this.finished) = (model, finished);

    public override float Speed => model.WalkSpeed;

    protected override void Turned(Vector2 direction)
    {
        model.SetMovePathNavDirection(direction);
        model.Step(direction, Time.Delta);
    }

    protected override void Ended(WalkEnd end)
    {
        if (end != WalkEnd.Stopped)
            finished();
    }
}
