namespace Emberhold.Units.Behaviors;

/// <summary>
/// Walks a unit along a path at the speed of its MoveSpeed stat, after everything else of a frame has moved.
/// Every order ends with exactly one <see cref="Finished"/>, also where no way leads or the unit stands there already.
/// </summary>
public sealed class PathNavAgentMove : Component
{
    private const float ArrivalDistance = 0.1f;

    /// <summary>Off its way by so much, it makes sure that it still sees the next point.</summary>
    private const float MostPush = 0.3f;

    private readonly List<Vector2> path = [];
    private int next;
    private Vector2 leftAt;
    private float pushed;

    public CharacterModel Model { get; set; } = null!;

    /// <summary>The walk is over: it got there, or as near as it could.</summary>
    public Action? Finished { get; set; }

    public bool HasPath => next < path.Count;

    public void SetDestination(Vector2 goal)
    {
        Stop();
        if (PathMap.Current is { } map)
        {
            if (!map.Contains(goal)) goal = map.Nearest(goal);
            if (!IsAt(goal)) map.FindPath(Owner.WorldPosition, goal, path);
        }
        // An open field needs no map.
        else if (!IsAt(goal)) path.Add(goal);
        leftAt = Owner.WorldPosition;
        if (!HasPath) Finished?.Invoke();
    }

    /// <summary>Forgets the way and tells nobody.</summary>
    public void Stop()
    {
        path.Clear();
        next = 0;
    }

    protected override void LateFrame()
    {
        if (!HasPath) return;
        var place = Owner.WorldPosition;
        pushed += Vector2.Distance(place, leftAt);
        if (pushed > MostPush)
        {
            pushed = 0;
            if (PathMap.Current?.CanSee(place, path[next]) == false)
            {
                SetDestination(path[^1]);
                return;
            }
        }
        float left = Model.GetTotalStatValue(StatType.MoveSpeed) * Time.Delta;
        if (left <= 0) return;
        Model.SetMovePathNavDirection((path[next] - place).Direction());
        for (; left > 0 && HasPath; next++)
        {
            var way = path[next] - place;
            float length = way.Length();
            if (length > left)
            {
                place += way * (left / length);
                break;
            }
            place = path[next];
            left -= length;
        }
        Owner.WorldPosition = Model.PosCache = leftAt = place;
        if (HasPath && !(next == path.Count - 1 && IsAt(path[next]))) return;
        Stop();
        Finished?.Invoke();
    }

    private bool IsAt(Vector2 point) => Vector2.Distance(Owner.WorldPosition, point) < ArrivalDistance;
}
