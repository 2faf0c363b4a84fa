using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Lets people shine through the trees, houses and giants who stand before them: they are drawn once
/// more over these, sheer. So the rest of a thing stays as it is, and whoever walks behind it just goes on.
/// </summary>
/// <param name="people">Who is to be seen.</param>
/// <param name="giants">Who is so large that others disappear behind him.</param>
public sealed class SeeThrough(Func<IEnumerable<Visual>> people, Func<IEnumerable<Visual>>? giants = null) : Component
{
    private const float LookSeconds = 0.1f;

    /// <summary>What is lower hides nobody.</summary>
    private const float Tall = 1;

    private readonly List<Visual> all = [];
    private Prop[] things = [];
    private float lookIn;

    protected internal override void Started()
    {
        if (Ui.Paper != null)
            things = [.. Owner.Children.Select(thing => thing.Get<Prop>()).OfType<Prop>().Where(prop => prop.Size.Y > Tall)];
    }

    protected internal override void Frame()
    {
        if (Ui.Paper == null || (lookIn -= Time.Delta) > 0)
            return;
        lookIn = LookSeconds;
        all.Clear();
        all.AddRange(people());
        all.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        foreach (var thing in things)
            Look(thing);
        foreach (var giant in giants?.Invoke() ?? [])
            Look(giant);
    }

    /// <summary>Only what has somebody near it is looked at in every frame.</summary>
    private void Look(Visual thing)
    {
        if (!thing.Exists())
            return;
        var glass = thing.Owner.Get<Glass>();
        var place = PlaceOf(thing);
        foreach (var person in all)
            if (PlaceOf(person).IntersectsWith(place))
            {
                (glass ?? thing.Owner.Add(new Glass(thing))).People = all;
                return;
            }
        glass?.Destroy();
    }

    /// <summary>What it covers of the world, in pixels, y down.</summary>
    private static SKRect PlaceOf(Visual thing)
    {
        var (box, at) = (thing.Body, thing.Owner.WorldPosition * Stage.Pixels);
        box.Offset(at.X, -at.Y);
        return box;
    }

    /// <summary>Shows on a thing who is behind it.</summary>
    private sealed class Glass(Visual thing) : Visual
    {
        /// <summary>So much of them is seen: the thing is still before them.</summary>
        private const float Clearness = 0.6f;

        public List<Visual> People { get; set; } = [];

        protected internal override float Reach => thing.Reach;

        protected internal override void LateFrame() => DepthShift = thing.DepthShift + 0.01f;

        protected internal override void Draw(Pen pen)
        {
            SKRect room = default;
            foreach (var person in People)
                if (IsHidden(person))
                    room = room.IsEmpty ? PlaceOf(person) : SKRect.Union(room, PlaceOf(person));
            if (room.IsEmpty)
                return;
            room.Intersect(PlaceOf(thing));
            room.Offset(-Owner.WorldPosition.X * Stage.Pixels, Owner.WorldPosition.Y * Stage.Pixels);
            pen.Within(room);
            pen.AsOne(room, Clearness, DrawPeople);
        }

        private bool IsHidden(Visual person) =>
            person.IsLive && person.Depth > thing.Depth && PlaceOf(person).IntersectsWith(PlaceOf(thing));

        private void DrawPeople(Pen pen)
        {
            var state = pen.State;
            foreach (var person in People)
            {
                if (!IsHidden(person))
                    continue;
                var way = (person.Owner.WorldPosition - Owner.WorldPosition) * Stage.Pixels;
                pen.Transform(Matrix3x2.CreateTranslation(way.X, -way.Y));
                Stage.Put(pen, person);
                pen.State = state;
            }
        }
    }
}
