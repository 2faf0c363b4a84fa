namespace Emberhold.Units.Views;

/// <summary>The leader's steps. Those of everybody would be a drum roll.</summary>
/// <param name="feet">Where they are; whoever jumps further than a stride was carried there.</param>
public sealed class Footsteps(GameMap map, Func<Vector2> feet) : Component
{
    private const float Stride = 1.1f;

    private Vector2 last;
    private float walked;

    protected override void OnEnabled() => last = feet();

    protected override void Frame()
    {
        var now = feet();
        float way = Vector2.Distance(last, now);
        last = now;
        if (way > Stride || Battle.IsInMapIdle)
            return;
        walked += way;
        if (walked < Stride)
            return;
        walked = 0;
        Audio.Play(map.Steps);
    }
}
