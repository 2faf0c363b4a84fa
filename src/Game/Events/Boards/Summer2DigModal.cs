using Emberhold.Config;
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Events.Boards;

/// <summary>A beach to dig in. Somewhere under it lies a prize, and the sea tidies up behind whoever finds it.</summary>
[View(ScreenIds.summer_2_seashell_secrets_modal)]
public sealed class Summer2DigModal : BoardView
{
    public const int Holes = 9;

    private readonly Digging digging = new();
    private Beach beach = Beach.Now;

    private static Summer2EventUserData Record => Player.EventUserData.EventSummer2UserData;

    protected override bool IsStill => digging.IsOver;

    public override Widget Build() =>
        new Stack
        {
            new Page(
                Title,
                Scenery.Living("beach"),
                money: [Items.Held(MoneyType.Summer2Exchange), Items.Held(MoneyType.Summer2Ticket)]
            )
            {
                Clock(),
                new Row(Frame.Paper, gap: 24)
                {
                    new Column(gap: 4)
                    {
                        new Label(LocalizeUtils.GetFormattedText("game_event/shel_matrix", beach.Number + 1), Style.Title),
                        new Label("game_event/one_of_these"),
                    }.Grow(),
                    beach.Prizes.Select(prize => Items.Cell(prize, 150).Glow()),
                }.Named("prize"),
                // He lives here.
                new Figure("5001", digging.IsOver ? "idle" : "victory")
                    .Size(230, 170)
                    .At(Place.Bottom, -40, 66)
                    .Grow()
                    .Aside(),
                new Grid(3, gap: 4)
                {
                    Enumerable
                        .Range(0, Holes)
                        .Select(hole =>
                            new SandHeap(hole, beach, digging).Named($"hole {hole}").Silent().Click(() => Choose(hole))
                        ),
                }.Aside(),
                new Space().Aside(),
                new Row
                {
                    Door("quest", ScreenIds.summer_2_list_quest_modal),
                    Door("seashell", ScreenIds.summer_2_exchange_modal),
                    Door("info", ScreenIds.summer_2_reward_preview),
                    new Button(
                        IsAuto ? "button/pause" : "common/auto",
                        IsAuto ? ButtonKind.Go : ButtonKind.Act,
                        IsAuto ? "pause" : "toy-spade"
                    )
                        .Named("auto")
                        .Grow()
                        .Click(() => Auto(!IsAuto)),
                },
            },
            new Drawing(digging.PaintSea).At(Place.Fill),
            Cover,
        };

    /// <summary>Digs where it was decided, and shows what lay there.</summary>
    public void Play(Dug dug)
    {
        digging.Start(dug);
        Refresh();
    }

    protected override void Hurry() => digging.Skip();

    protected override void Tick()
    {
        if (!digging.Step())
            return;
        var found = digging.Found!;
        if (!digging.IsOver)
        {
            // The sea covers all: below it the next beach lies ready.
            beach = Beach.Now;
            Refresh();
            return;
        }
        if (found.IsPrize)
            IsAuto = false;
        beach = Beach.Now;
        Refresh();
        PopupUtils.ShowPopupReward(found.Given, GoOn);
        CloseRewards().Forget();
    }

    private void Choose(int hole)
    {
        if (!IsAuto && digging.IsOver && !beach.IsOpen(hole))
            Dig(hole);
    }

    private void Auto(bool yes)
    {
        IsAuto = yes;
        Refresh();
        if (yes && digging.IsOver)
            GoOn();
    }

    private void GoOn()
    {
        int[] closed = [.. Enumerable.Range(0, Holes).Where(hole => !beach.IsOpen(hole))];
        if (!IsAuto || !IsOpen)
            return;
        if (closed.Length > 0)
            Dig(GameRandom.Looks.Pick(closed));
        if (!digging.IsOver)
            return;
        IsAuto = false;
        Refresh();
    }

    private void Dig(int hole)
    {
        if (Summer2Dig.Dig(hole, out var why) is { } dug)
            Play(dug);
        else
            PopupUtils.Explain(why);
    }

    /// <summary>A beach as it is shown, which may be the one before.</summary>
    internal sealed record Beach(int Number, ResourceDataExtra[] Prizes, IReadOnlyDictionary<int, ResourceDataExtra> Finds)
    {
        public static SeashellDataConfig Table =>
            Tables.GetData<EventSummer2SeasonConfig>().GetSeasonConfig(Record.SeasonId).Seashell;

        public static Beach Now =>
            new(
                Record.ShellMatrixId,
                Table.GetSpecialReward(Record.ShellMatrixId)?.Rewards ?? [],
                Record
                    .ListSeashellSecretsOpened.Zip(Record.ListRewardNormalClaimed)
                    .ToDictionary(find => find.First, find => Table.RewardNormal[find.Second])
            );

        public bool IsOpen(int hole) => Finds.ContainsKey(hole);
    }
}

/// <summary>
/// What one dig looks like: two scoops, the find, and after a prize the
/// sea. The window keeps it, so it goes on while the window is built anew.
/// </summary>
internal sealed class Digging
{
    public const float Scoop = 0.42f,
        Dig = 2 * Scoop,
        Shows = 0.75f;
    private const float Joy = 1.1f,
        Comes = 0.55f,
        Stays = 0.15f,
        Goes = 0.8f,
        SurfWide = 1080,
        SurfTall = 2200;

    private double since;
    private int scoops;
    private bool isCovered;

    public Dug? Found { get; private set; }
    public bool IsOver { get; private set; } = true;

    /// <summary>Seconds since the spade came.</summary>
    public float Now => (float)(Time.RealNow - since);

    private float Shore => Dig + Joy;
    private float End => Found is { IsPrize: true } ? Shore + Comes + Stays + Goes : Dig + Shows;

    public void Start(Dug dug)
    {
        Found = dug;
        since = Time.RealNow;
        scoops = 0;
        isCovered = false;
        IsOver = false;
    }

    public void Skip() => since = Math.Min(since, Time.RealNow - (Now < Dig ? Dig : End));

    /// <summary>Goes on; true when the beach has to be laid anew: under the sea, and at the end.</summary>
    public bool Step()
    {
        if (IsOver)
            return false;
        if (scoops < 2 && Now >= scoops * Scoop + 0.12f)
        {
            scoops++;
            Audio.Play("step-sand");
            Audio.Play("swing-light");
        }
        else if (scoops == 2 && Now >= Dig)
        {
            scoops++;
            Audio.Play(Found!.IsPrize ? "ChestUnlock" : "pop");
        }
        if (Now >= End)
            return IsOver = true;
        if (isCovered || !Found!.IsPrize || Now < Shore + Comes)
            return false;
        return isCovered = true;
    }

    /// <summary>A long wave runs up the sand and back.</summary>
    public void PaintSea(Pen pen, SKRect box)
    {
        if (IsOver || Found is not { IsPrize: true } || Now < Shore)
            return;
        float at = Now - Shore,
            way = at < Comes ? Ease.OutQuad.At(at / Comes)
            : at < Comes + Stays ? 1
            : 1 - Ease.InOutQuad.At(Math.Min(1, (at - Comes - Stays) / Goes));
        for (float x = 0; x < box.Width; x += SurfWide)
            pen.Whole(
                "event/surf",
                SKRect.Create(box.Left + x, box.Top - SurfTall + way * (box.Height + 160), SurfWide, SurfTall)
            );
    }
}

/// <summary>A heap of sand, the spade in it, or the hole with what lay there.</summary>
internal sealed class SandHeap(int hole, Summer2DigModal.Beach beach, Digging digging) : Widget
{
    private const int Grains = 26;

    private static readonly string[] Hints =
    [
        "prop/dunes-starfish",
        "",
        "glyph/seashell",
        "",
        "prop/sea-snail",
        "glyph/sand-bucket",
        "",
        "glyph/beach-ball",
        "",
    ];

    private static readonly SKColor[] Sand = [Tint.Find("#F9DFA2"), Tint.Find("#E4BC72"), Tint.Find("#C99B55")];

    protected override bool IsWide => true;

    protected override SKSize Wish(float room) => new(room, 318);

    protected override void Paint(Pen pen)
    {
        bool isHere = !digging.IsOver && digging.Found!.Hole == hole && (!beach.IsOpen(hole) || digging.Now < Digging.Dig);
        SKPoint foot = new(Box.MidX, Box.Bottom - 50);
        if (!isHere)
        {
            if (beach.Finds.TryGetValue(hole, out var find))
                Open(find, 1);
            else
                Heap(1);
            return;
        }
        float now = digging.Now,
            dug = Math.Clamp(now / Digging.Dig, 0, 1);
        if (dug < 1)
            Heap(1 - 0.75f * dug);
        else
            Open(digging.Found!.Given[0], Math.Min(1, (now - Digging.Dig) / 0.45f));
        for (int scoop = 0; scoop < 2; scoop++)
            Spray(now - scoop * Digging.Scoop - 0.16f, scoop);
        if (dug < 1)
            Spade(now % Digging.Scoop / Digging.Scoop);

        void Heap(float height)
        {
            var state = pen.State;
            pen.Transform(Matrix3x2.CreateScale(1, height, new(foot.X, foot.Y)));
            pen.Whole("event/sand-mound", SKRect.Create(foot.X - 166, foot.Y - 196, 332, 239));
            string hint = Hints[(hole + 4 * beach.Number) % Hints.Length];
            if (hint != "" && height == 1)
                pen.Whole(hint, SKRect.Create(foot.X - 50 + hole % 3 * 30, foot.Y - 206 + hole % 3 * 10, 76, 76));
            pen.State = state;
        }

        void Open(ResourceDataExtra find, float share)
        {
            pen.Whole("event/sand-hole", SKRect.Create(foot.X - 160, foot.Y - 110, 320, 160));
            bool isPrize = isHere && digging.Found!.IsPrize;
            float size = (isPrize ? 190 : 130) * Ease.OutBack.At(share),
                rise = 74 + (isPrize ? 70 : 44) * MathF.Sin(share * MathF.PI) + (isPrize ? 40 * share : 0);
            if (isPrize)
                Shine(pen, new(foot.X, foot.Y - rise), share);
            pen.Glyph(PathUtils.GetIcon(find), SKRect.Create(foot.X - size / 2, foot.Y - rise - size / 2, size, size));
            if (share == 1 && find.ResourceNumber > 1)
                pen.Write(
                    $"x{Texts.Number(find.ResourceNumber)}",
                    Style.Value,
                    SKRect.Create(foot.X - 100, foot.Y - 30, 200, 50),
                    Place.Centre
                );
        }

        void Spade(float share)
        {
            // In, and up with a load.
            float dip = MathF.Sin(Math.Min(1, share * 1.6f) * MathF.PI),
                turn = -18 + 52 * share;
            SKPoint at = new(foot.X + 60, foot.Y - 190 + 60 * dip);
            var state = pen.State;
            pen.Transform(Matrix3x2.CreateRotation(turn * MathF.PI / 180, new(at.X, at.Y)));
            pen.Whole("glyph/toy-spade", SKRect.Create(at.X - 100, at.Y - 100, 200, 200));
            pen.State = state;
        }

        void Spray(float since, int scoop)
        {
            if (since is < 0 or > 0.75f)
                return;
            for (int i = 0; i < Grains; i++)
            {
                float far = Chance(i, scoop),
                    high = Chance(i + Grains, scoop),
                    side = (i % 3 == 0 ? -1 : 1) * (30 + 260 * far);
                float x = foot.X + side * since,
                    y = foot.Y - 70 - (380 + 340 * high) * since + 1300 * since * since,
                    size = 10 + 20 * Chance(i, 7);
                if (y < foot.Y + 30)
                    pen.Round(SKRect.Create(x - size / 2, y - size / 2, size, size), size / 2, Sand[i % Sand.Length]);
            }
        }
    }

    /// <summary>From 0 to 1, and the same in every frame.</summary>
    private static float Chance(int grain, int scoop) => MathF.Abs(MathF.Sin(grain * 12.9898f + scoop * 78.233f) * 437.585f) % 1;

    private static void Shine(Pen pen, SKPoint middle, float share)
    {
        var state = pen.State;
        pen.Transform(Matrix3x2.CreateRotation((float)(Time.RealNow % 12 / 12 * MathF.Tau), new(middle.X, middle.Y)));
        float size = 460 * share;
        pen.Whole("event/shine", SKRect.Create(middle.X - size / 2, middle.Y - size / 2, size, size));
        pen.State = state;
    }
}

/// <summary>What can lie under the sand: small finds, and the prizes of the beaches.</summary>
[View(ScreenIds.summer_2_reward_preview)]
public sealed class DigPreviewModal : View
{
    private const int Last = 900;

    public override Widget Build() =>
        new Window("popup/title_summer_2_reward_preview")
        {
            new Column(Frame.Well, centred: true)
            {
                Items.Cells(Summer2DigModal.Beach.Table.RewardNormal.DistinctBy(find => (find.ResourceId, find.ResourceNumber))),
            },
            Summer2DigModal.Beach.Table.RewardSpecial.Select(prize => new Row(Frame.Card)
            {
                new Label(
                    prize.FieldEnd > Last
                        ? LocalizeUtils.GetFormattedText("game_event/tracking_reward_last", prize.FieldStart + 1)
                        : LocalizeUtils.GetFormattedText("game_event/tracking_reward", prize.FieldStart + 1, prize.FieldEnd + 1),
                    Style.Value
                ).Grow(),
                prize.Rewards.Select(reward => Items.Cell(reward, 116)),
            }),
        };
}
