using Emberhold.Events.Festivals;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Town.Farm;
using Emberhold.Units.Field;
using Emberhold.Units.Views;
using SkiaSharp;

namespace Emberhold.Town;

/// <summary>The town itself: its buildings with their keepers, people on their rounds, and the leader, whom the player steers.</summary>
public sealed class TownScene : Component
{
    /// <summary>How far the leader walks to a door, and from where a keeper is spoken to.</summary>
    private const float Near = 5,
        Hail = 1.9f;

    /// <summary>The screen hides more above than below, so the camera looks ahead of the leader.</summary>
    private const float Ahead = 2.7f;

    private const float People = 0.66f,
        Glide = 0.8f,
        Errand = 5;

    /// <summary>How far the corners of a bubble are from the feet of whoever speaks.</summary>
    private static readonly Vector2[] Bubble = [new(-1.9f, 2.6f), new(1.9f, 2.6f), new(-1.9f, 3.6f), new(1.9f, 3.6f)];

    private static readonly string[] Folk = ["2", "3", "4", "1010", "9822", "9827"];

    private readonly MapScene scene;
    private readonly GameMap map;
    private readonly Leader leader;
    private readonly Dictionary<TypeBuilding, FigurePlayer> keepers = [];
    private readonly List<SceneObject> folk = [];
    private readonly SpokenLine line;
    private readonly BerryYard garden;
    private TypeBuilding? met,
        sought;
    private Task landing = Task.CompletedTask;
    private PlayingEffect? ring;
    private double quietUntil;

    /// <summary>Where the camera's way to the leader began, and how much of it is done.</summary>
    private (Vector2 From, float Done) glide = (default, 1);

    private readonly (string? Feast, string? Night) dress;

    private TownScene(MapScene scene, SceneObject place, (string? Feast, string? Night) dress, Vector2? start)
    {
        (this.scene, map, this.dress) = (scene, scene.Map, dress);
        Signs =
        [
            .. from house in House.All
            from spot in map.Buildings
            where spot.Part == "building/" + house.Part
            select (house.Type, spot.At),
        ];
        foreach (var (look, at, facesLeft) in map.Units)
        {
            var keeper = Stand(place, look, at);
            keeper.FacesLeft = facesLeft;
            keeper.Owner.Add(new Obstacle { Outlines = [Obstacle.Circle(default, 0.5f, 0.6f)] });
            if (Array.Find(House.All, house => house.Keeper == look) is { } house)
                keepers[house.Type] = keeper;
        }
        for (int i = 0; i < Folk.Length && map.Walks.Count > 0; i++)
        {
            folk.Add(Stand(place, Folk[i], default).Owner);
            folk[i].Add(new Stroller(map.Walks[i % map.Walks.Count]));
        }
        foreach (var (building, at) in Signs)
            new SceneObject("sign", place) { Position = at }.Add(new SignBoard(building, this));
        line = new SceneObject("line", place).Add(new SpokenLine());
        garden = new SceneObject("garden", place).Add(new BerryYard(map, place));
        leader = Stand(place, HeroCards.LookOfLeader(FormationType.Campaign), start ?? map['s']).Owner.Add(new Leader());
        leader.Owner.Add(new Footsteps(map, () => leader.Owner.Position));
        scene.Owner.Add(new SeeThrough(() => [leader.Owner.Get<FigureVisual>()!]));
        // Whoever has turned to something else isn't given what is in a chest.
        FieldObjects.Instance.Open(scene, () =>
            Navigator.Main is { TopModal: null, IsLoading: false } ? LeaderAt : Points.NoPoint
        );
    }

    public Vector2 Size => map.Size;

    /// <summary>Lamps are lit, and the map is dark.</summary>
    public bool IsNight => dress.Night != null;

    /// <summary>Since it was opened, night has fallen or lifted, or a festival has begun or ended.</summary>
    public bool IsOutdated => TimeManager.IsSyncedTime && dress != DressOfToday;

    public string LeaderLook => leader.Figure.Look;
    public Vector2 LeaderAt => leader.Owner.Position;

    /// <summary>Where the name of each building stands: at its foot.</summary>
    public IReadOnlyList<(TypeBuilding Building, Vector2 At)> Signs { get; }

    private static (string? Feast, string? Night) DressOfToday =>
        (Festival.InTown?.Scene, Time.WallClock().LocalDateTime.Hour is >= 20 or < 6 ? "town-night" : null);

    private bool IsTravelling => glide.Done < 1;

    /// <summary>
    /// Opens it with its pictures painted: to be awaited under a cover, or while the town
    /// before still stands, whose place it takes when all its houses and people are there.
    /// </summary>
    /// <param name="isActive">Otherwise nobody sees it before it is made active: somebody looks at another place of the world.</param>
    public static async Task<TownScene> Open(TownScene? before = null, bool isActive = true)
    {
        var dress = DressOfToday;
        var (feast, night) = dress;
        var map = await GameMap.Load("town", feast ?? night, feast == null ? null : night);
        // Not under a window that shows the one before.
        if (before != null)
            await Wait.Until(() => before.IsLive || !before.Owner.Exists());
        var place = new SceneObject("town", Scene.Root);
        // Under a cover its paths are awaited, too. Two towns at once would stand in each other's way.
        place.SetActive(isActive && before == null);
        var scene = await map.Open(place);
        var town = place.Add(new TownScene(scene, place, dress, before?.LeaderAt));
        town.ShowStages();
        before?.Owner.Destroy();
        place.SetActive(isActive);
        Scenery.Season = feast ?? night;
        MessageManager.Instance.SubscriberGlobal<BuildingUpgradeMessage>(_ => town.ShowStages(), town.Lifetime);
        MessageManager.Instance.SubscriberGlobal<CancelBuildingUpgradeMessage>(_ => town.ShowStages(), town.Lifetime);
        MessageManager.Instance.SubscriberGlobal<BuildingUpgradeCompleteMessage>(_ => town.ShowStages(), town.Lifetime);
        return town;
    }

    /// <summary>Houses grow with their levels; a new one begins as a plot and a building site. Whoever builds is seen at work.</summary>
    private void ShowStages()
    {
        foreach (var house in House.All)
        {
            if (house.Record(Player.BuildingUserData) is not { } record || scene.Building(house.Part) is not { } prop)
                continue;
            bool isAtWork = record.EndUpgradeTime > 0;
            string stage =
                record.BuildingLevel > 0 ? HousePicture.StageOf(house.Type, record.BuildingLevel)
                : isAtWork ? HousePicture.Site
                : HousePicture.Plot;
            // Small houses are drawn small beside grand ones, but a street of them is still a street.
            prop.Owner.Scale = new(
                map.Buildings.First(spot => spot.Part == "building/" + house.Part).Scale
                    * stage switch
                    {
                        "small" => 1.45f,
                        "grand" => 0.88f,
                        _ => 1,
                    }
            );
            scene.SetStage(house.Part, stage);
            if (keepers.TryGetValue(house.Type, out var keeper))
                keeper.Play(isAtWork ? "earn_wood" : "idle", loop: true);
        }
    }

    /// <summary>Somebody else may lead by now, or have changed.</summary>
    public void Dress() => leader.Figure.Look = HeroCards.LookOfLeader(FormationType.Campaign);

    /// <summary>Where the stick points.</summary>
    public void Steer(Vector2 way) => leader.Way = way;

    /// <summary>Walks to a place, or answers the building that was meant: its keeper, or the house itself.</summary>
    public TypeBuilding? Touch(Vector2 at)
    {
        if (IsTravelling)
            return null;
        var point = Camera.Instance.ToWorld(at);
        foreach (var (building, keeper) in keepers)
            if (IsOn(point, keeper.Owner.Position, 1.1f, 1.7f))
                return building;
        foreach (var (building, foot) in Signs.OrderBy(sign => sign.At.Y))
            if (
                scene.Building(House.Of(building).Part) is { Size: var size }
                && IsOn(point, foot, size.X * 0.85f, size.Y * 0.85f)
            )
                return building;
        leader.Go(garden.Before(point));
        return null;
    }

    /// <summary>The keeper whom the leader stands with, or is on the way to.</summary>
    public TypeBuilding? With => sought ?? met;

    /// <summary>The leader goes to somebody.</summary>
    public bool IsOnTheWay => sought != null;

    /// <summary>
    /// Goes to its keeper: on foot when it is near, else in a flash. Who is asked for last counts, also while
    /// the leader is in the air. Answers whether he came there, and isn't wanted elsewhere by then.
    /// </summary>
    public async Task<bool> GoTo(TypeBuilding building)
    {
        if (!keepers.TryGetValue(building, out var keeper))
            return false;
        sought = building;
        try
        {
            while (!landing.IsCompleted)
                await landing;
            if (sought != building)
                return false;
            var goal = keeper.Owner.Position + new Vector2(keeper.FacesLeft ? -1.1f : 1.1f, -0.15f);
            if (Vector2.Distance(goal, LeaderAt) <= Near)
                return await leader.Hurry(goal);
            await (landing = Travel(goal));
            return sought == building;
        }
        finally
        {
            if (sought == building)
                sought = null;
        }
    }

    protected override void LateFrame()
    {
        Look();
        Follow();
        if (!IsTravelling)
            Meet();
        garden.Meet(LeaderAt);
        Chat();
    }

    protected override void OnEnabled()
    {
        Camera.Instance.Position = Eye;
        Look();
    }

    protected override void OnDisabled()
    {
        Camera.Instance.Size = Battles.CameraController.WholeField;
        Leave();
    }

    /// <summary>The edges are full of buttons: they get a lane of their own.</summary>
    private static void Look() => Camera.Instance.Size = 10.85f;

    private Vector2 Eye => map.Confine(LeaderAt + new Vector2(0, Ahead));

    private static bool IsOn(Vector2 point, Vector2 foot, float width, float height) =>
        MathF.Abs(point.X - foot.X) < width / 2 && point.Y > foot.Y - 0.2f && point.Y < foot.Y + height;

    private async Task Travel(Vector2 goal)
    {
        var token = Lifetime.Token;
        glide = (Camera.Instance.Position, 0);
        leader.Stop();
        Leave();
        SoundManager.PlaySound(SoundType.TeleIn);
        Effects.Play("leave", LeaderAt);
        leader.Owner.TweenFade(0, 0.3f);
        await Wait.Seconds(0.4f, token);
        // The paths of a town that has just opened are known only now.
        leader.Owner.Position = goal = PathMap.Current?.Nearest(goal) ?? goal;
        await Wait.Until(() => !IsTravelling, token);
        SoundManager.PlaySound(SoundType.TeleOut);
        Effects.Play("arrive", goal);
        leader.Owner.TweenFade(1, 0.2f);
    }

    private void Follow()
    {
        var camera = Camera.Instance;
        if (!IsTravelling)
            camera.Position = Vector2.Lerp(camera.Position, Eye, Math.Min(1, 6 * Time.Delta));
        else if (leader.Owner.Alpha <= 0)
        {
            glide.Done = Math.Min(1, glide.Done + Time.Delta / Glide);
            camera.Position = Vector2.Lerp(glide.From, Eye, Ease.InOutSine.At(glide.Done));
        }
    }

    /// <summary>Who comes close to a keeper is greeted, and may go in.</summary>
    private void Meet()
    {
        var (building, keeper) = keepers.MinBy(pair => Vector2.DistanceSquared(pair.Value.Owner.Position, LeaderAt));
        if (Vector2.Distance(keeper.Owner.Position, LeaderAt) > Hail)
        {
            Leave();
            return;
        }
        if (met == building)
            return;
        Leave();
        met = building;
        keeper.FacesLeft = LeaderAt.X < keeper.Owner.Position.X;
        ring = Effects.Play("keeper", keeper.Owner);
        Say(keeper.Owner, House.Of(building).Greet());
        MessageManager.Instance.PublisherGlobal(new NPCDetectPlayerMessage(keeper.Owner.Position, building, true));
    }

    private void Leave()
    {
        if (met is not { } building)
            return;
        met = null;
        ring?.Stop();
        MessageManager.Instance.PublisherGlobal(new NPCDetectPlayerMessage(keepers[building].Owner.Position, building, false));
    }

    /// <summary>Now and then somebody in sight has something to say.</summary>
    private void Chat()
    {
        if (!line.IsOver || Time.Now < quietUntil || Navigator.Main.IsOpeningAModal)
            return;
        quietUntil = Time.Now + 1;
        var seen = Camera.Instance.View;
        // Neither under the edges of the screen and its buttons, nor with words in the leader's face.
        SKRect clear = new(seen.Left + 2.2f, seen.Top + 4.5f, seen.Right - 2.2f, seen.Bottom - 6.3f);
        bool Hears(SceneObject who) =>
            clear.Contains(who.Position.X, who.Position.Y)
            && (
                who.Position.Y > LeaderAt.Y || who.Position.Y < LeaderAt.Y - 3.5f || MathF.Abs(who.Position.X - LeaderAt.X) > 2.6f
            )
            && !Array.Exists(Bubble, corner => Ui.IsCovered(Camera.Instance.ToScreen(who.Position + corner)));
        var speakers = keepers
            .Where(pair => Hears(pair.Value.Owner))
            .Select(pair => (Who: pair.Value.Owner, Building: (TypeBuilding?)pair.Key))
            .Concat(folk.Where(Hears).Select(who => (Who: who, Building: (TypeBuilding?)null)))
            .ToArray();
        if (speakers.Length == 0)
            return;
        var (speaker, building) = speakers[GameRandom.Looks.Int(0, speakers.Length)];
        Say(speaker, building is { } own ? House.Of(own).Greet() : LocalizeUtils.GetRandomNpcChat());
    }

    private void Say(SceneObject who, string text)
    {
        line.Say(who, text);
        quietUntil = Time.Now + GameRandom.Looks.Float(6, 9);
    }

    private static FigurePlayer Stand(SceneObject place, string look, Vector2 at)
    {
        var person = new SceneObject(look, place) { Position = at, Scale = new(People) };
        person.Add<FigureVisual>();
        var figure = person.Get<FigurePlayer>()!;
        figure.Look = look;
        figure.Play("idle", loop: true);
        return figure;
    }

    private sealed class Leader : PathWalker
    {
        private const float Pace = 3.4f,
            Aslant = 0.3f,
            Still = 0.3f;

        private SolidBody body = null!;

        public Vector2 Way { get; set; }

        public FigurePlayer Figure => Owner.Get<FigurePlayer>()!;

        /// <summary>Runs there, because something is to be done there. Answers whether nothing came between.</summary>
        public async Task<bool> Hurry(Vector2 goal)
        {
            var walk = Walk(goal);
            Speed = Errand;
            return await walk == WalkEnd.Arrived;
        }

        protected override void Created()
        {
            Speed = Pace;
            body = Owner.Add<SolidBody>();
        }

        protected override void Ended(WalkEnd end) => Speed = Pace;

        protected override void LateFrame()
        {
            // Nobody is steered while he is on his way through the air.
            var way = Owner.Alpha < 1 ? default : Way;
            body.Velocity = way * Pace;
            if (way != Vector2.Zero && IsWalking)
                Stop();
            base.LateFrame();
            // Round a house he looks where he really goes, and before a wall he stands.
            if (!IsWalking && body.Heading.Length() > Still)
                Turned(body.Heading);
            else if (!IsWalking)
                Figure.Play("idle", loop: true);
        }

        protected override void Turned(Vector2 direction)
        {
            if (MathF.Abs(direction.X) > Aslant)
                Figure.FacesLeft = direction.X < 0;
            Figure.Play("run", loop: true);
        }
    }

    /// <summary>Stays on the screen as long as half of it would. It makes way for buttons, for whoever speaks and for the leader.</summary>
    private sealed class SignBoard(TypeBuilding building, TownScene town) : Visual
    {
        private const float Again = 1,
            Top = 18,
            High = 50,
            Fades = 5,
            Faint = 0.3f,
            Person = 1.3f,
            Strip = 160;

        private readonly BuildingSign sign = new(building);
        private float middle,
            strength = 1;

        protected override void Created()
        {
            (Order, SeenOn) = (100, SeenOn.World);
            Lifetime.Every(Again, sign.Refresh);
        }

        protected override void LateFrame()
        {
            var (at, seen) = (Owner.Position, Camera.Instance.View);
            float half = sign.Width / 2 / Stage.Pixels;
            middle = Math.Clamp(seen.Left + half - at.X, 0, half) - Math.Clamp(at.X + half - seen.Right, 0, half);
            var box = SKRect.Create(at.X + middle - half, at.Y - (Top + High) / Stage.Pixels, 2 * half, High / Stage.Pixels);
            // Under a window it stays as it was.
            if (Navigator.Main.TopModal != null || !seen.IntersectsWith(box))
                return;
            float wanted =
                IsUnder(box) || town.line.Covers(box) ? 0
                : town.LeaderAt.X > box.Left
                && town.LeaderAt.X < box.Right
                && town.LeaderAt.Y < box.Bottom
                && town.LeaderAt.Y + Person > box.Top
                    ? Faint
                : 1;
            strength += Math.Clamp(wanted - strength, -Fades * Time.Delta, Fades * Time.Delta);
        }

        private static bool IsUnder(SKRect box)
        {
            bool Covers(float x) =>
                Camera.Instance.ToScreen(new(x, box.MidY)) is var point && (point.Y < Strip || Ui.IsCovered(point));
            return Covers(box.Left) || Covers(box.MidX) || Covers(box.Right);
        }

        protected override void Draw(Pen pen)
        {
            if (strength <= 0)
                return;
            pen.Fade(strength);
            pen.Transform(Matrix3x2.CreateTranslation(middle * Stage.Pixels, 0));
            sign.Draw(pen, new(-sign.Width / 2, Top, sign.Width / 2, Top + High));
        }
    }
}
