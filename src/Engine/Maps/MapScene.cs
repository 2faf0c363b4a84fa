using System.Numerics;
using Emberhold.Art;

namespace Emberhold.Engine;

/// <summary>A map that is played on: its ground, what stands there, light and weather, obstacles and paths.</summary>
public sealed class MapScene : Component
{
    private readonly GameMap map;
    private readonly Dictionary<MapSpot, Prop> props = [];

    /// <summary>What stands so far beyond the edge that only wide windows show it.</summary>
    private readonly List<SceneObject> beyond = [];
    private int search;
    private PathMap? paths;
    private bool isGrowing;

    internal MapScene(GameMap map) => this.map = map;

    public GameMap Map => map;

    /// <summary>Trees, mines, chests and buildings by their spots.</summary>
    public IReadOnlyDictionary<MapSpot, Prop> Props => props;

    /// <summary>The town's building of a kind, "hall".</summary>
    public Prop? Building(string kind) => props.FirstOrDefault(pair => pair.Key.Part == "building/" + kind).Value;

    /// <summary>Shows a building as it is at a stage: "small", "", "grand", "site" while it is being built, or "plot" before.</summary>
    public void SetStage(string kind, string stage)
    {
        if (Building(kind) is not { } building)
            return;
        building.Part = stage switch
        {
            "site" or "plot" => "building/" + stage,
            "" => "building/" + kind,
            _ => $"building/{kind}-{stage}",
        };
        building.Owner.Get<Obstacle>()!.Outlines = FootOf(building.Part, building.Owner.Scale.X);
    }

    protected internal override void Created()
    {
        Owner.Add(new Obstacle { Outlines = map.Terrain });
        if (Ui.Paper != null)
        {
            Owner.Add(new Ground(map));
            Owner.Add(new Daylight(this));
            Owner.Add(new Sky(map));
        }
        // In their order from back to front, so that the stage has nothing to sort.
        foreach (var thing in map.Ground.Standing)
        {
            if (thing.Changes)
                Put(thing);
            else if (Ui.Paper != null || !IsInside(thing))
            {
                var place = Stand(thing);
                if (map.Ground.IsBeyond(thing))
                    beyond.Add(place);
            }
        }
    }

    protected internal override void LateFrame()
    {
        if (!isGrowing && Ui.Paper != null && map.IsTooSmall)
            Grow().Forget();
    }

    /// <summary>The window was made larger: the land goes on to its new edges.</summary>
    private async Task Grow()
    {
        isGrowing = true;
        await map.Widen();
        isGrowing = false;
        if (!Owner.Exists())
        {
            map.Pictures.Drop();
            return;
        }
        foreach (var thing in beyond)
            thing.Destroy();
        beyond.Clear();
        beyond.AddRange(map.Ground.Standing.Where(map.Ground.IsBeyond).Select(Stand));
    }

    protected internal override void OnEnabled()
    {
        Physics.WallsChanged += Follow;
        PropPictures.Current = map.Pictures.Props;
    }

    protected internal override void OnDisabled()
    {
        Physics.WallsChanged -= Follow;
        // The next map may be there already.
        if (PathMap.Current == paths)
            PathMap.Current = null;
        if (PropPictures.Current == map.Pictures.Props)
            PropPictures.Current = null;
    }

    protected internal override void Destroyed() => map.Pictures.Drop();

    /// <summary>Makes the paths anew, on a worker.</summary>
    internal async Task FindPaths()
    {
        int own = ++search;
        var walls = Physics.Walls;
        var found = await Task.Run(() => new PathMap(walls, default, map.Size) { Roomy = new(walls, default, map.Size, 1.1f) });
        if (own == search && IsLive)
            PathMap.Current = paths = found;
    }

    private void Follow() => FindPaths().Forget();

    private SceneObject Stand(Thing thing)
    {
        var place = new SceneObject(thing.Part, Owner) { Position = map.ToWorld(thing.At), Scale = new(thing.Scale) };
        if (Ui.Paper != null)
            place.Add(new Prop(map.Pictures.Props, thing.Part, thing.Tint, thing.Deep));
        if (!IsInside(thing) && FootOf(thing.Part, thing.Scale) is { Length: > 0 } foot)
            place.Add(new Obstacle { Outlines = foot });
        return place;
    }

    private void Put(Thing thing)
    {
        var place = new SceneObject(thing.Part, Owner) { Position = map.ToWorld(thing.At), Scale = new(thing.Scale) };
        var prop = place.Add(new Prop(map.Pictures.Props, thing.Part));
        place.Add(new Prop.Shadow(prop));
        place.Add(new Obstacle { Outlines = FootOf(thing.Part, thing.Scale) });
        props[map.Spots.First(spot => spot.Part == thing.Part && spot.At == place.Position)] = prop;
    }

    private bool IsInside(Thing thing) => map.Ground.Blocked(thing.At);

    /// <summary>Where it meets the ground, in its own measure.</summary>
    private Vector2[][] FootOf(string part, float scale)
    {
        var foot = map.Ground.Footprint(new(part, default));
        if (foot.IsEmpty || foot.Width * scale < 24)
            return [];
        var middle = new Vector2(foot.MidX, -foot.MidY) / Stage.Pixels;
        return [Obstacle.Circle(middle, foot.Width / 2 / Stage.Pixels, Math.Min(1, foot.Height / foot.Width))];
    }

    private sealed class Ground : Visual
    {
        private readonly GameMap map;
        private bool isThere;

        public Ground(GameMap map) => (this.map, Order) = (map, -100);

        protected internal override float Reach => float.PositiveInfinity;

        protected internal override void Draw(Pen pen)
        {
            if (pen.Paper is { } paper && !isThere)
            {
                // All of it goes to the graphics card now: while somebody walks, it would be felt.
                isThere = true;
                Corner nowhere = new(new(-9), default, default);
                foreach (var (_, picture) in map.Pictures.Tiles)
                    paper.Put(picture, nowhere, nowhere, nowhere, nowhere);
            }
            map.Pictures.Show(pen, new(0, -map.Size.Y * Stage.Pixels), Vector4.One);
        }
    }
}
