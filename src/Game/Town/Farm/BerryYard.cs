/*
 * Puts the beds, each with soil, plant and clock, and the bees onto the town's map, and tells
 * others at which bed somebody stands. A Bed copies nothing from BerryBeds: it reads the state
 * again on a timer and at each BerryActionMessage. Meet takes a position and publishes Exit and
 * Enter as such messages. SoilOf and LookOf also serve the page of beds, so a change to them shows
 * in both places.
 */
using SkiaSharp;

namespace Emberhold.Town.Farm;

/// <summary>The eight beds beside the farm as the town shows them, and the bees that look after them.</summary>
public sealed class BerryYard : Component
{
    /// <summary>The letters of the beds and of the hive on the town's map.</summary>
    private const string Signs = "()[]{}<>";
    private const char Hive = '@';

    /// <summary>
    /// Two seed types in a row share a berry: LookOf halves the number of the type for the index,
    /// and an odd one is golden. Type 5 gives index 2, a golden blackberry. The order here is thus
    /// tied to the numbers of SeedBerryType.
    /// </summary>
    private static readonly string[] Berries = ["strawberry", "blueberry", "blackberry", "flameberry"];

    private const int Bees = 3;
    /// <summary>
    /// How close to a bed counts as standing there, and the size at which the growth of a bush sets
    /// out towards 1.
    /// </summary>
    private const float Near = 0.8f,
        Youngest = 0.45f;

    /// <summary>Beside a bed, so that what grows there stays in sight.</summary>
    private static readonly Vector2 Beside = new(0.5f, -0.5f);

    private readonly List<Bed> beds = [];
    /// <summary>
    /// The bed that was last entered, or -1 for none.
    /// </summary>
    private int met = -1;

    public BerryYard(GameMap map, SceneObject place)
    {
        // The place of a letter in Signs is the number of the bed in BerryBeds, so another order
        // would show saved plants elsewhere.
        for (int i = 0; i < Signs.Length; i++)
            beds.Add(new SceneObject($"bed {i}", place) { Position = map[Signs[i]] }.Add(new Bed(i)));
        for (int i = 0; i < Bees; i++)
            new SceneObject("bee", place) { Position = map[Hive] }.Add(
                new Bee(map[Hive], [.. beds.Select(bed => bed.Owner.Position)])
            );
    }

    public static string SoilOf(BedState state) => state == BedState.Closed ? "prop/berry-bed-closed" : "prop/berry-bed";

    /// <summary>A sprout first, then a bush that gets larger, at last with berries.</summary>
    public static (string Part, float Size) LookOf(SpotBerryUserData plant)
    {
        // With 450 of 600 seconds left the share is 0.25, which is no longer a sprout but a bush
        // of size 0.45 + 0.55 * 0.25, about 0.59. Max keeps a GrowTime of 0 from dividing by zero.
        float share = 1 - Math.Clamp(plant.RemainTime / (float)Math.Max(1, plant.GrowTime), 0, 1);
        string bush = $"prop/bush-{((int)plant.SeedType % 2 == 1 ? "golden-" : "")}{Berries[(int)plant.SeedType / 2]}";
        return plant.IsReadyToGather ? (bush + "-ripe", 1)
            : share < 0.25f ? ("prop/berry-sprout", 1)
            : (bush, Youngest + (1 - Youngest) * share);
    }

    /// <summary>Where to stand for what was touched.</summary>
    public Vector2 Before(Vector2 point) =>
        beds.Find(bed => MathF.Abs(bed.Owner.Position.X - point.X) < 0.6f && point.Y - bed.Owner.Position.Y is > -0.2f and < 0.9f)
            is { } bed
            ? bed.Owner.Position + Beside
            : point;

    /// <summary>Tells at which bed somebody stands now.</summary>
    public void Meet(Vector2 who)
    {
        // The nearest bed within Near, or -1. Of two equally near beds both pass the test, and
        // FindIndex takes the one with the lower number.
        int next = beds.FindIndex(bed =>
            Vector2.Distance(bed.Owner.Position, who) < Near
            && beds.TrueForAll(other => Vector2.Distance(bed.Owner.Position, who) <= Vector2.Distance(other.Owner.Position, who))
        );
        // Meet may be called at every step; only a change of bed is told.
        if (next == met)
            return;
        // Tell sends met, so Exit has to go out before met changes. From bed 2 to bed 3 it is Exit
        // 2, then Enter 3.
        if (met >= 0)
            Tell(BerrySpotAction.Exit);
        met = next;
        if (met >= 0)
            Tell(BerrySpotAction.Enter);
    }

    private void Tell(BerrySpotAction action) => MessageManager.Instance.PublisherGlobal(new BerryActionMessage(met, action));

    private sealed class Bed(int index) : Component
    {
        private const float Again = 1;

        private Prop soil = null!,
            plant = null!;

        protected override void Created()
        {
            soil = new SceneObject("soil", Owner) { Scale = new(0.9f) }.Add(new Prop("prop/berry-bed") { Order = -40 });
            plant = new SceneObject("plant", Owner) { Position = new(0, 0.12f) }.Add(new Prop("prop/berry-sprout"));
            new SceneObject("clock", Owner).Add(new Clock(index));
            // Growing sends no message of its own, so the look is also renewed by the timer.
            Lifetime.Every(Again, Show);
            MessageManager.Instance.SubscriberGlobal<BerryActionMessage>(_ => Show(), Lifetime);
            Show();
        }

        private void Show()
        {
            var (state, grown) = (BerryBeds.StateOf(index), BerryBeds.PlantIn(index));
            soil.Part = SoilOf(state);
            // Hides only the plant; the soil stays in sight under an empty or closed bed.
            plant.Owner.SetActive(state is BedState.Growing or BedState.Ripe);
            if (grown == null || !plant.Owner.ActiveSelf)
                return;
            (plant.Part, float size) = LookOf(grown);
            plant.Owner.Scale = new(size);
        }
    }

    /// <summary>How far a bush has grown, and how long it still takes.</summary>
    private sealed class Clock(int index) : Visual
    {
        protected override void Created() => (Order, SeenOn) = (90, SeenOn.World);

        protected override void Draw(Pen pen)
        {
            if (BerryBeds.StateOf(index) != BedState.Growing || BerryBeds.PlantIn(index) is not { } grown)
                return;
            var bar = SKRect.Create(-48, 18, 96, 20);
            pen.Draw("ui/bar", bar, 15, scale: 0.66f);
            // The filled part follows the time gone by, 48 of 96 at half time, but is at least 20
            // wide, so that a fresh plant shows some of it.
            pen.Fill(
                "ui/bar-fill",
                bar,
                Math.Max(20, bar.Width * (1 - grown.RemainTime / (float)Math.Max(1, grown.GrowTime))),
                15,
                Tint.Green,
                0.66f
            );
            pen.Note(Texts.Time(grown.RemainTime), new(-70, 34, 70, 70), Place.Centre);
        }
    }

    /// <summary>From bush to bush, and now and then home.</summary>
    private sealed class Bee(Vector2 hive, Vector2[] flowers) : Component
    {
        private const float Speed = 1.5f,
            Height = 0.95f;

        /// <summary>
        /// A random start for the swaying, so that the bees do not move in step.
        /// </summary>
        private readonly float phase = GameRandom.Looks.Float(0, 6);
        private SceneObject body = null!;

        protected override void Created()
        {
            body = new SceneObject("body", Owner);
            body.Add(new Prop("prop/bee"));
            Fly().Forget();
        }

        /// <summary>
        /// Moves the body within Owner, while To moves Owner itself; the swaying thus adds to the
        /// flight without disturbing it.
        /// </summary>
        protected override void Frame() =>
            body.Position = new(
                0.08f * (float)Math.Sin(3.1 * Time.Now + phase),
                Height + 0.1f * (float)Math.Sin(7 * Time.Now + phase)
            );

        /// <summary>
        /// The loop has no end of its own; the waits take Lifetime.Token so that it can stop with
        /// the bee.
        /// </summary>
        private async Task Fly()
        {
            while (true)
            {
                for (int visits = GameRandom.Looks.Int(4, 8); visits > 0; visits--)
                {
                    await To(GameRandom.Looks.Pick(flowers) + new Vector2(GameRandom.Looks.Float(-0.3f, 0.3f), -0.05f));
                    await Wait.Seconds(GameRandom.Looks.Float(1.5f, 3), Lifetime.Token);
                }
                await To(hive);
                Owner.TweenFade(0, 0.2f);
                await Wait.Seconds(GameRandom.Looks.Float(4, 9), Lifetime.Token);
                Owner.TweenFade(1, 0.2f);
            }
        }

        private Task To(Vector2 goal)
        {
            // Mirrors the bee when the goal lies to its left.
            body.Scale = new(goal.X < Owner.Position.X ? -1 : 1, 1);
            // Three units take two seconds. The same flower may be picked twice in a row, and the
            // lower limit of 0.2 keeps so short a hop from being a jerk.
            return Owner
                .TweenMove(goal, Math.Max(0.2f, Vector2.Distance(goal, Owner.Position) / Speed))
                .Ease(Ease.InOutSine)
                .Done;
        }
    }
}
