namespace Emberhold.Units.Behaviors;

/// <summary>Walks a unit at the speed of its MoveSpeed stat. Every order ends with exactly one <see cref="Finished"/>, unless it is stopped.</summary>
public sealed class PathNavAgentMove : PathWalker
{
    public CharacterModel Model { get; set; } = null!;

    /// <summary>The walk is over: it got there, or as near as it could.</summary>
    public Action? Finished { get; set; }

    public override float Speed => Model.GetTotalStatValue(StatType.MoveSpeed);

    protected override void Turned(Vector2 direction) => Model.SetMovePathNavDirection(direction);

    protected override void Moved(Vector2 place) => Model.PosCache = place;

    protected override void Ended(WalkEnd end)
    {
        if (end != WalkEnd.Stopped)
            Finished?.Invoke();
    }
}
