using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Town;

/// <summary>The town itself: its buildings with their keepers, people on their rounds, and the leader, whom the player steers.</summary>
public sealed class TownScene : Component
{
    private const float Reach = 2.6f, Near = 5;

    /// <summary>Which drawing and which keeper belong to a building.</summary>
    private static readonly (TypeBuilding Building, string Part, string Keeper)[] Places =
    [
        (TypeBuilding.TownHall, "hall", "townhall"), (TypeBuilding.Blacksmith, "blacksmith", "blacksmith"), (TypeBuilding.Tavern, "tavern", "tavern"), (TypeBuilding.Bakery, "bakery", "bakery"),
        (TypeBuilding.Goldmine, "mine", "goldmine"), (TypeBuilding.BlackMarket, "market", "blackmarket"), (TypeBuilding.Academy, "academy", "academy"), (TypeBuilding.PetTree, "pet-tree", "pettree"),
        (TypeBuilding.Altar, "altar", "altar"), (TypeBuilding.Airship, "airship", "airship"), (TypeBuilding.GoddessStatue, "statue", "goddess"), (TypeBuilding.BerryFarm, "farm", "berryfarm"),
    ];

    private static readonly string[] Folk = ["2", "3", "4", "1010", "9822", "9827"];

    private readonly GameMap map;
    private readonly Leader leader;
    private readonly Lifetime lifetime = new();

    private TownScene(GameMap map, SceneObject place)
    {
        this.map = map;
        foreach (var (look, at, facesLeft) in map.Units) Stand(place, look, at).FacesLeft = facesLeft;
        for (int i = 0; i < Folk.Length && map.Walks.Count > 0; i++) Stand(place, Folk[i], map.Walks[i % map.Walks.Count][0]).Owner.Add(new Stroller(map.Walks[i % map.Walks.Count]));
        foreach (var (building, at) in Signs) new SceneObject("sign", place) { Position = at }.Add(new SignBoard(building));
        LeaderLook = $"{Math.Max(ConfigStatic.FIRST_HERO_ID, BaseUserData.Instance.FormationUserData.GetFormationData(FormationType.Campaign).GetLeaderId())}";
        leader = Stand(place, LeaderLook, map['B']).Owner.Add(new Leader());
    }

    public Vector2 Size => map.Size;
    public string LeaderLook { get; }
    public Vector2 LeaderAt => leader.Owner.Position;

    /// <summary>Where the name of each building stands: at its foot.</summary>
    public IEnumerable<(TypeBuilding Building, Vector2 At)> Signs =>
        from row in Places from spot in map.Buildings where spot.Part == "building/" + row.Part select (row.Building, spot.At);

    /// <summary>Where each building is entered.</summary>
    private IEnumerable<(TypeBuilding Building, Vector2 At)> Doors => Places.Select(row => (row.Building, At: DoorOf(row.Building))).Where(row => !row.At.IsNoPoint());

    /// <summary>Opens it with its pictures painted: to be awaited under a cover.</summary>
    public static async Task<TownScene> Open()
    {
        var map = await GameMap.Load("town");
        var place = new SceneObject("town", Engine.Scene.Root);
        var scene = await map.Open(place);
        var town = place.Add(new TownScene(map, place));
        town.ShowStages(scene);
        MessageManager.Instance.SubscriberGlobal<BuildingUpgradeMessage>(_ => town.ShowStages(scene), town.lifetime);
        MessageManager.Instance.SubscriberGlobal<BuildingUpgradeCompleteMessage>(_ => town.ShowStages(scene), town.lifetime);
        return town;
    }

    /// <summary>The drawing of a building and the look of its keeper.</summary>
    public static (string Part, string Keeper) LookOf(TypeBuilding building) => Array.Find(Places, row => row.Building == building) is { Part: not null } row ? (row.Part, row.Keeper) : ("hall", "townhall");

    /// <summary>Houses grow with their levels; a new one begins as a building site.</summary>
    private void ShowStages(MapScene scene)
    {
        foreach (var (building, part, _) in Places)
        {
            if (BaseUserData.Instance.GetBuildingUpgradeDataByType(building) is not { } record) continue;
            int most = BuildingManager.RowsOf(building)?.UpgradeMaxLevel ?? 1;
            scene.SetStage(part, record is { BuildingLevel: 0, EndUpgradeTime: > 0 } ? "site" : record.BuildingLevel * 3 > most * 2 ? "grand" : record.BuildingLevel * 3 > most ? "" : "small");
        }
    }

    /// <summary>Where the stick points.</summary>
    public void Steer(Vector2 way) => leader.Way = way;

    /// <summary>Walks to a place, or answers the building that was meant.</summary>
    public TypeBuilding? Touch(Vector2 at)
    {
        var point = Camera.Instance.ToWorld(at);
        var near = Doors.MinBy(row => (row.At - point).LengthSquared());
        if ((near.At - point).Length() < Reach) return near.Building;
        leader.Go(point);
        return null;
    }

    /// <summary>Stands at its door at once. Who is near already stays.</summary>
    public void GoTo(TypeBuilding building)
    {
        var door = DoorOf(building);
        if (door.IsNoPoint() || (door - LeaderAt).Length() <= Near) return;
        Audio.Play("TeleIn");
        leader.Appear(PathMap.Current?.Nearest(door + new Vector2(-1, -1)) ?? door);
        Engine.Effects.Play("appear", LeaderAt);
    }

    protected override void Destroyed() => lifetime.End();

    protected override void LateFrame()
    {
        var camera = Camera.Instance;
        camera.Position = map.Confine(Vector2.Lerp(camera.Position, leader.Owner.Position, Math.Min(1, 6 * Time.Delta)));
    }

    protected override void OnEnabled() => Camera.Instance.Position = map.Confine(leader.Owner.Position);

    /// <summary>Its keeper stands before the door.</summary>
    private Vector2 DoorOf(TypeBuilding building) =>
        Array.Find(Places, row => row.Building == building).Keeper is { } keeper && map.Units.FirstOrDefault(unit => unit.Look == "keeper-" + keeper) is { } unit ? unit.At : Points.NoPoint;

    private static FigurePlayer Stand(SceneObject place, string look, Vector2 at)
    {
        var person = new SceneObject(look, place) { Position = at, Scale = new(0.75f) };
        person.Add<FigureVisual>();
        var figure = person.Get<FigurePlayer>()!;
        figure.Look = look;
        figure.Play("idle", loop: true);
        return figure;
    }

    private sealed class Leader : PathWalker
    {
        private SolidBody body = null!;

        public Vector2 Way { get; set; }

        private FigurePlayer Figure => Owner.Get<FigurePlayer>()!;

        protected override void Created()
        {
            Speed = 3.4f;
            body = Owner.Add<SolidBody>();
        }

        public void Appear(Vector2 place)
        {
            Stop();
            Owner.Position = place;
        }

        protected override void LateFrame()
        {
            body.Velocity = Way * Speed;
            if (Way != Vector2.Zero)
            {
                if (IsWalking) Stop();
                Turned(Way);
            }
            base.LateFrame();
            if (!IsWalking && Way == Vector2.Zero) Figure.Play("idle", loop: true);
        }

        protected override void Turned(Vector2 direction)
        {
            if (MathF.Abs(direction.X) > 0.1f) Figure.FacesLeft = direction.X < 0;
            Figure.Play("run", loop: true);
        }
    }

    private sealed class SignBoard(TypeBuilding building) : Visual
    {
        private const float Again = 1;

        private readonly BuildingSign sign = new(building);

        protected override void Created()
        {
            (Order, SeenOn) = (100, SeenOn.World);
            FastInvoke.Instance.InvokeRepeat(sign.Refresh, Again, Again, unTimeScale: true, Lifetime);
        }

        protected override void Draw(Pen pen) => sign.Draw(pen, new(-sign.Width / 2, 14, sign.Width / 2, 62));
    }
}
