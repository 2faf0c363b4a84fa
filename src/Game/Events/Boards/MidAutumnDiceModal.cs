using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Events.Boards;

/// <summary>The Moon Supper: a table laid in a ring, two dice, and a guest who eats what she lands on.</summary>
[View(ScreenIds.mid_autumn_festival_dice_modal)]
public sealed class MidAutumnDiceModal : BoardView
{
    private const string Guest = "2004",
        Moon = "9904";
    private const float Between = 0.5f,
        Dances = 7;

    private readonly Walk walk = new(MidAutumnDice.Place, MidAutumnDice.Tiles.Length);
    private Figure? token;
    private DiceBoardTile[] tiles = MidAutumnDice.Tiles;
    private int rounds = MidAutumnDice.Rounds;
    private (string, double, double) lanterns = Items.Held(MoneyType.Lantern);

    protected override bool IsStill => walk.IsOver;

    public override Widget Build()
    {
        // They are counted when the guest has come to them.
        if (walk.IsOver)
            lanterns = Items.Held(MoneyType.Lantern);
        // She stays where she is until she walks on.
        var (at, looks) = token is { } stood ? (stood.Position, stood.Scale) : (default, Vector2.One);
        token = new Figure(Guest, scale: 0.8f).Size(150, 200).At(Place.Centre);
        (token.Position, token.Scale) = (at, looks);
        return new Stack
        {
            new Page(Title, Square, money: [lanterns, Items.Held(MoneyType.Dice)])
            {
                Clock(),
                new SupperTable(tiles, walk) { new Figure(Moon, scale: 1.15f).Size(300, 300).At(Place.Centre, 0, -190), token }
                    .Grow()
                    .Aside(),
                Items.Way("full-moon", MidAutumnDice.Presents, Refresh, rounds),
                new Row
                {
                    Dish("quest", tab: 0, Waiting.Quests),
                    Dish("lantern", tab: 1, Waiting.Goods),
                    Dish("bundle-gift", tab: 2, Waiting.Presents),
                    new Column(gap: 16, centred: true)
                    {
                        new Label(IsAuto ? "game_event/maf_auto_roll_message" : "common/hold_to_repeat", Style.Text, Tint.White),
                        RollButton(),
                    }.Grow(),
                },
            },
            Cover,
        };
    }

    /// <summary>A tab of the side dishes.</summary>
    private RoundButton Dish(string icon, int tab, Func<Festival, bool> waits) =>
        Door(icon, () => SmallEvent.Open(ScreenIds.mid_autumn_festival_features_modal, tab), waits);

    private Button RollButton()
    {
        var (name, kind) = IsAuto ? ("button/stop", ButtonKind.Leave) : ("button/roll", ButtonKind.Act);
        return new Button(name, kind, "die", costs: Items.Price(MoneyType.Dice, 1))
            .Size(560)
            .Named("roll")
            .Silent()
            .Click(() => Choose(hold: false))
            .Hold(() => Choose(hold: true));
    }

    /// <summary>The dice fall as it was decided, and she walks.</summary>
    public void Play(Rolled rolled)
    {
        walk.Start(rolled);
        Refresh();
    }

    protected override void Hurry() => walk.Hurry();

    protected override void Tick()
    {
        bool ended = walk.Step();
        if (token is { } guest && guest.Exists())
        {
            guest.Position = walk.At(SupperTable.Spots(tiles.Length)) * SupperTable.ScaleOf(guest.Parent as Widget);
            guest.Scale = new(walk.LooksLeft ? -1 : 1, 1);
            string clip =
                walk.IsWalking ? "run"
                : walk.IsOver && walk.Rest % (2 * Dances) > Dances && walk.Rest % (2 * Dances) < Dances + 2 ? "victory"
                : "idle";
            if (guest.Player.Current != clip)
                guest.Player.Play(clip, loop: true);
        }
        if (!ended)
            return;
        // Until now the table was as it was laid for this walk.
        (tiles, rounds) = (MidAutumnDice.Tiles, MidAutumnDice.Rounds);
        Refresh();
        if (walk.Rolled!.Round.Count > 0)
            PopupUtils.ShowPopupReward(walk.Rolled.Round);
        PopupUtils.ShowPopupReward(walk.Rolled.Given, () => GoOn().Forget());
        CloseRewards(walk.Rolled.Round.Count > 0 ? 2 : 1).Forget();
    }

    /// <summary>A tap rolls once, a hold rolls on and on; either stops what rolls by itself.</summary>
    private void Choose(bool hold)
    {
        bool stops = IsAuto;
        IsAuto = hold && !stops;
        Refresh();
        if (!stops && walk.IsOver)
            TryRoll();
    }

    private void TryRoll()
    {
        if (MidAutumnDice.Roll() is { } rolled)
            Play(rolled);
        else
            PopupUtils.ShowToastMessage("game_event/maf_no_dice_to_roll");
        if (!walk.IsOver)
            return;
        IsAuto = false;
        Refresh();
    }

    private async Task GoOn()
    {
        await Wait.RealSeconds(Between, Lifetime.Token);
        if (IsAuto && walk.IsOver)
            TryRoll();
    }
}

/// <summary>The dice tumble, then she hops from plate to plate. The window keeps it, so it goes on while the window is built anew.</summary>
internal sealed class Walk(int place, int tiles)
{
    private const float Tumble = 1.25f,
        Hop = 0.24f,
        Quick = 0.09f,
        Eats = 0.5f,
        Jump = 64;

    private double since,
        rested = Time.RealNow;
    private float way,
        pace = Hop;

    public Rolled? Rolled { get; private set; }
    public bool IsOver { get; private set; } = true;
    public bool LooksLeft { get; private set; }
    public bool IsWalking => !IsOver && way > 0 && way < Rolled!.Steps;

    /// <summary>Seconds since the dice were thrown.</summary>
    public float Thrown => (float)(Time.RealNow - since);

    /// <summary>Seconds since she came to stand.</summary>
    public float Rest => (float)(Time.RealNow - rested);

    /// <summary>The plate that she stands on, or that she left last.</summary>
    public int Place => (place + (int)way) % tiles;

    public void Start(Rolled rolled)
    {
        Rolled = rolled;
        place = rolled.From;
        way = 0;
        pace = Hop;
        since = Time.RealNow;
        IsOver = false;
        Audio.Play("dice");
    }

    public void Hurry()
    {
        pace = Quick;
        since = Math.Min(since, Time.RealNow - Tumble);
    }

    /// <summary>Goes on; true when she has eaten.</summary>
    public bool Step()
    {
        if (IsOver || Thrown < Tumble)
            return false;
        int before = (int)way,
            steps = Rolled!.Steps;
        if (way < steps)
        {
            way = Math.Min(steps, way + Time.RealDelta / pace);
            if ((int)way == before)
                return false;
            Audio.Play(Place == 0 ? "Gem" : "step-stone");
            rested = Time.RealNow;
            return false;
        }
        if (Rest < Eats)
            return false;
        place = Place;
        way = 0;
        rested = Time.RealNow;
        IsOver = true;
        return true;
    }

    /// <summary>Where she is, from the middle of the table; in the air between two plates.</summary>
    public Vector2 At(IReadOnlyList<Vector2> spots)
    {
        Vector2 from = spots[Place % spots.Count],
            to = spots[(Place + 1) % spots.Count];
        float share = way % 1;
        if (to.X != from.X && share > 0)
            LooksLeft = to.X < from.X;
        return Vector2.Lerp(from, to, share) - new Vector2(0, Jump * MathF.Sin(share * MathF.PI) + 84);
    }
}

/// <summary>The table from above, with a plate for each place round it, and the dice in its middle.</summary>
internal sealed class SupperTable(DiceBoardTile[] tiles, Walk walk) : Stack
{
    private const float Wide = 1024,
        Tall = 1240,
        Across = 411,
        Down = 517,
        Corner = 186;

    private static Vector2[] spots = [];

    /// <summary>The plates stand equally far apart, clockwise from the middle of the near edge.</summary>
    public static IReadOnlyList<Vector2> Spots(int count)
    {
        if (spots.Length == count)
            return spots;
        float side = 2 * (Down - Corner),
            top = 2 * (Across - Corner),
            bend = MathF.PI / 2 * Corner,
            all = 2 * (side + top) + 4 * bend;
        return spots = [.. Enumerable.Range(0, count).Select(i => Along(all * i / count))];

        Vector2 Along(float way)
        {
            // Half the near edge, a corner, a side, a corner, the far edge, and back on the other side.
            if (way < top / 2)
                return new(-way, Down);
            if ((way -= top / 2) < bend)
                return Bend(-1, 1, way / Corner + MathF.PI / 2);
            if ((way -= bend) < side)
                return new(-Across, Down - Corner - way);
            if ((way -= side) < bend)
                return Bend(-1, -1, way / Corner + MathF.PI);
            if ((way -= bend) < top)
                return new(way - top / 2, -Down);
            if ((way -= top) < bend)
                return Bend(1, -1, way / Corner - MathF.PI / 2);
            if ((way -= bend) < side)
                return new(Across, Corner - Down + way);
            if ((way -= side) < bend)
                return Bend(1, 1, way / Corner);
            return new(top / 2 - (way - bend), Down);
        }

        static Vector2 Bend(int x, int y, float angle) =>
            new(x * (Across - Corner) + MathF.Cos(angle) * Corner, y * (Down - Corner) + MathF.Sin(angle) * Corner);
    }

    public static float ScaleOf(Widget? table) => table == null ? 1 : Math.Min(table.Box.Width / Wide, table.Box.Height / Tall);

    protected override void PaintChildren(Pen pen)
    {
        float scale = ScaleOf(this);
        SKPoint middle = new(Box.MidX, Box.MidY);
        pen.Whole(
            "event/supper-table",
            SKRect.Create(middle.X - Wide / 2 * scale, middle.Y - Tall / 2 * scale, Wide * scale, Tall * scale)
        );
        var places = Spots(tiles.Length);
        // From the far edge to the near one.
        foreach (int i in Enumerable.Range(0, tiles.Length).OrderBy(i => places[i].Y))
            Plate(i, new(middle.X + places[i].X * scale, middle.Y + places[i].Y * scale));
        base.PaintChildren(pen);
        Dice.Paint(pen, new(middle.X - 105 * scale, middle.Y + 190 * scale), 118 * scale, walk.Rolled?.One ?? 6, walk.Thrown, 0);
        Dice.Paint(
            pen,
            new(middle.X + 105 * scale, middle.Y + 240 * scale),
            118 * scale,
            walk.Rolled?.Other ?? 1,
            walk.Thrown,
            1
        );

        void Plate(int i, SKPoint at)
        {
            bool isHere = walk.Place == i;
            float size = 174 * scale * (isHere && walk.IsWalking ? 0.93f : 1);
            if (isHere)
                pen.Round(
                    SKRect.Create(at.X - size * 0.52f, at.Y - size * 0.42f, size * 1.04f, size * 0.84f),
                    size * 0.42f,
                    Tint.Cream.WithAlpha(190),
                    12
                );
            var dish = tiles[i].Rewards[0];
            // Where a round begins and ends, the moon has lent its plate.
            pen.Whole(
                i == 0 ? "event/moon-gate" : "event/plate",
                SKRect.Create(at.X - size / 2, at.Y - size * 0.41f, size, size * 0.82f),
                i == 0 ? null : RimOf(dish)
            );
            float icon = 96 * scale;
            pen.Glyph(PathUtils.GetIcon(dish), SKRect.Create(at.X - icon / 2, at.Y - icon * 0.68f, icon, icon));
            if (dish.ResourceNumber > 1)
                pen.Note(
                    Texts.Number(dish.ResourceNumber),
                    SKRect.Create(at.X - size / 2, at.Y + 14 * scale, size, 52 * scale),
                    Place.Centre
                );
        }
    }

    /// <summary>More dice, many shards, and everything else.</summary>
    private static SKColor RimOf(ResourceDataExtra dish) =>
        dish switch
        {
            { ResourceType: ResourceType.Money, MoneyType: MoneyType.Dice } => Tint.Red,
            { ResourceType: ResourceType.Money, MoneyType: MoneyType.Gem }
            or { ResourceType: ResourceType.Fragment, ResourceNumber: > 4 } => Tint.Violet,
            { ResourceType: ResourceType.Money, MoneyType: MoneyType.Lantern } => Tint.Amber,
            _ => Tint.Blue,
        };
}

/// <summary>A die that tumbles over a table and comes to lie with its number on top.</summary>
internal static class Dice
{
    private const float Falls = 1.05f,
        Tilt = 0.96f;

    /// <summary>Where each side looks, and the way its drawing runs: to the right and down.</summary>
    private static readonly (Vector3 Out, Vector3 Right, Vector3 Down)[] Sides =
    [
        (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        (Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitY),
        (Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitY),
        (-Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY),
        (-Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY),
        (-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
    ];

    /// <summary>Turns each number to the top.</summary>
    private static readonly Quaternion[] Lies =
    [
        Quaternion.Identity,
        Around(Vector3.UnitX, -1),
        Around(Vector3.UnitZ, 1),
        Around(Vector3.UnitZ, -1),
        Around(Vector3.UnitX, 1),
        Around(Vector3.UnitX, 2),
    ];

    private static readonly string[] Faces = [.. Enumerable.Range(1, 6).Select(face => $"event/die-{face}")];

    /// <param name="since">Seconds since it was thrown.</param>
    /// <param name="which">The second die comes from the other side.</param>
    public static void Paint(Pen pen, SKPoint at, float size, int number, float since, int which)
    {
        float share = Math.Clamp(since / Falls, 0, 1),
            left = 1 - Ease.OutCubic.At(share),
            from = which == 0 ? -1 : 1;
        float height = MathF.Abs(MathF.Cos(share * MathF.PI * 2.5f)) * (1 - share) * (1 - share) * 3.2f * size;
        SKPoint ground = new(at.X + from * left * 3.4f * size, at.Y + left * 2.6f * size);
        pen.Round(
            SKRect.Create(ground.X - size * 0.72f, ground.Y + size * 0.05f, size * 1.44f, size * 0.8f),
            size * 0.4f,
            Tint.Night.WithAlpha((byte)(120 / (1 + height / size))),
            size * 0.11f
        );
        var turn = Lies[number - 1];
        turn = Quaternion.Concatenate(turn, Quaternion.CreateFromAxisAngle(Vector3.UnitY, from * 0.42f + left * 5));
        turn = Quaternion.Concatenate(
            turn,
            Quaternion.CreateFromAxisAngle(Vector3.Normalize(new(1, 0.2f, from)), -left * 11 * from)
        );
        turn = Quaternion.Concatenate(turn, Quaternion.CreateFromAxisAngle(Vector3.UnitX, Tilt));
        var state = pen.State;
        float half = size / 2;
        // All ink first, so that it only shows around the whole die.
        for (int face = 0; face < 2 * Sides.Length; face++)
        {
            var side = Sides[face % Sides.Length];
            var (ahead, right, down) = (
                Vector3.Transform(side.Out, turn),
                Vector3.Transform(side.Right, turn),
                Vector3.Transform(side.Down, turn)
            );
            if (ahead.Z <= 0.01f)
                continue;
            pen.State = state;
            pen.Transform(
                new Matrix3x2(right.X, -right.Y, down.X, -down.Y, ground.X + ahead.X * half, ground.Y - height - ahead.Y * half)
            );
            var box = SKRect.Create(-half, -half, size, size);
            if (face < Sides.Length)
            {
                pen.Round(SKRect.Inflate(box, size * 0.05f, size * 0.05f), size * 0.12f, Tint.Night);
                continue;
            }
            pen.Whole(Faces[face - Sides.Length], box);
            // Lit from above and from the left.
            float light = Math.Clamp(0.55f * ahead.Y + 0.35f * ahead.Z - 0.25f * ahead.X + 0.32f, 0, 1);
            pen.Round(box, size * 0.09f, Tint.Find("#4A3A8C").WithAlpha((byte)(135 * (1 - light))));
        }
        pen.State = state;
    }

    private static Quaternion Around(Vector3 axis, int quarters) => Quaternion.CreateFromAxisAngle(axis, quarters * MathF.PI / 2);
}
