using System.Numerics;

namespace Emberhold.Engine;

public enum WalkEnd
{
    Arrived,
    NoWay,
    Stopped,
}

/// <summary>
/// Walks its object along paths, after everything else of a frame has moved. Every walk ends with exactly
/// one report, also where it stands already, where no way leads, and when another walk takes its place.
/// </summary>
public class PathWalker : Component
{
    private const float ArrivalDistance = 0.1f;

    private readonly List<Vector2> path = [];
    private int next;
    private Vector2 leftAt;
    private bool isUnderWay;
    private TaskCompletionSource<WalkEnd>? report;

    /// <summary>Units of the world a second.</summary>
    public virtual float Speed { get; set; } = 1;

    public bool IsWalking => next < path.Count;

    /// <summary>The task ends with the walk. A blocked goal stands for the nearest free point.</summary>
    public Task<WalkEnd> Walk(Vector2 goal)
    {
        Stop();
        TaskCompletionSource<WalkEnd> own = report = new();
        Go(goal);
        return own.Task;
    }

    /// <summary>The same for who hears of the end by <see cref="Ended"/>. It leaves nothing to collect.</summary>
    public void Go(Vector2 goal)
    {
        if (isUnderWay)
            Stop();
        isUnderWay = true;
        var map = PathMap.Current;
        if (map != null)
            goal = map.Nearest(goal);
        if (IsAt(goal))
        {
            Finish(WalkEnd.Arrived);
            return;
        }
        if (map != null)
            map.FindPath(Owner.WorldPosition, goal, path);
        // An open field needs no map.
        else if (!goal.IsNoPoint())
            path.Add(goal);
        leftAt = Owner.WorldPosition;
        if (!IsWalking)
            Finish(WalkEnd.NoWay);
    }

    public void Stop() => Finish(WalkEnd.Stopped);

    protected internal override void OnDisabled() => Stop();

    protected internal override void LateFrame()
    {
        if (!IsWalking)
            return;
        var place = Owner.WorldPosition;
        if (place != leftAt && PathMap.Current is { } map && !map.CanSee(place, path[next]) && !FindAgain(map, place))
            return;
        float left = Speed * Time.Delta;
        if (left <= 0)
            return;
        if (path[next] != place)
            Turned(Vector2.Normalize(path[next] - place));
        for (; left > 0 && IsWalking; next++)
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
        Owner.WorldPosition = leftAt = place;
        if (!IsWalking || next == path.Count - 1 && IsAt(path[next]))
            Finish(WalkEnd.Arrived);
    }

    protected virtual void Turned(Vector2 direction) { }

    /// <summary>The one report of a walk, before its task ends.</summary>
    protected virtual void Ended(WalkEnd end) { }

    /// <summary>Something pushed it off its way.</summary>
    private bool FindAgain(PathMap map, Vector2 place)
    {
        var goal = path[^1];
        path.Clear();
        next = 0;
        map.FindPath(place, goal, path);
        if (!IsWalking)
            Finish(WalkEnd.NoWay);
        return IsWalking;
    }

    private void Finish(WalkEnd end)
    {
        path.Clear();
        next = 0;
        if (!isUnderWay)
            return;
        isUnderWay = false;
        var ended = report;
        report = null;
        Ended(end);
        ended?.SetResult(end);
    }

    private bool IsAt(Vector2 point) => Vector2.Distance(Owner.WorldPosition, point) < ArrivalDistance;
}
