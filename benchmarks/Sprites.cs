/*
 * Draws the same turning sprites in two ways within each frame and compares their times.
 * LoadContent builds the engine's scene and an equal texture for SpriteBatch. Draw runs Whole and
 * Bare in changing order, notes for each when the call returned and when a pixel could be read
 * back, and after the last round prints the medians and exits. The round counter ties it together:
 * it decides the order, what is recorded and when to stop.
 */
using System.Diagnostics;
using System.Numerics;
using Emberhold.Engine.Desktop;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;
using Pixels = Emberhold.Art.Pixels;
using Vector4 = System.Numerics.Vector4;

namespace Emberhold.Benchmarks;

/// <summary>
/// 3,000 turning sprites from shared textures: through the whole engine, and through a bare
/// SpriteBatch, by turns. It counts what the processor does until the frame is handed over,
/// and all of it until the last pixel is there. Needs a window, so it runs by itself.
/// </summary>
internal sealed class Sprites : Microsoft.Xna.Framework.Game
{
    private const int Count = 3000,
        Pictures = 40,
        Side = 40,
        Rounds = 400,
        Warm = 100;

    private readonly Sheet sheet = new();
    private readonly List<Turning> sprites = [];
    /// <summary>
    /// The first index is who drew, 0 for the engine and 1 for SpriteBatch; the second is the
    /// round.
    /// </summary>
    private readonly double[][] handed = [new double[Rounds], new double[Rounds]],
        shown = [new double[Rounds], new double[Rounds]];
    private readonly byte[] pixel = new byte[4];
    private SheetPrinter printer = null!;
    private SpriteBatch batch = null!;
    private Texture2D texture = null!;
    /// <summary>
    /// Starts at -100, so the first hundred frames only warm up, and from 0 on it is a valid index
    /// into the times.
    /// </summary>
    private int round = -Warm;
    private long allocated;

    private Sprites()
    {
        // The manager registers itself with the game, so nothing here needs to hold it.
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = 540,
            PreferredBackBufferHeight = 960,
            SynchronizeWithVerticalRetrace = false,
            GraphicsProfile = GraphicsProfile.HiDef,
        };
        // Together with the vertical sync turned off, this lets frames follow each other without
        // waiting for the display.
        IsFixedTimeStep = false;
    }

    public static void Measure()
    {
        using Sprites all = new();
        all.Run();
    }

    protected override void LoadContent()
    {
        Host.Begin();
        Emberhold.Engine.Ui.Resize(540, 960);
        Emberhold.Engine.Ui.Paper = sheet;
        (printer, batch) = (new(GraphicsDevice), new(GraphicsDevice));
        // A grey ramp from left to right, fully opaque: each column is 6 brighter, and the last,
        // 39 * 6 = 234, still fits a byte.
        byte[] soft = [.. Enumerable.Range(0, Side * Side * 4).Select(i => (byte)(i % 4 == 3 ? 255 : i / 4 % Side * 6))];
        Baked[] pictures = [.. Enumerable.Range(0, Pictures).Select(_ => new Baked(new Pixels(Side, Side, soft)))];
        var random = new Random(3);
        for (int i = 0; i < Count; i++)
        {
            var sprite = new Turning(pictures[i % Pictures]) { Angle = random.NextSingle() * 6 };
            new SceneObject("sprite", Scene.Root)
            {
                Position = new(random.NextSingle() * 9 - 4.5f, random.NextSingle() * 17 - 8.5f),
            }.Add(sprite);
            sprites.Add(sprite);
        }
        // Eight columns and five rows hold just the 40 pictures. More Pictures need a larger
        // texture here.
        texture = new(GraphicsDevice, Side * 8, Side * 5);
        for (int i = 0; i < Pictures; i++)
            texture.SetData(0, Place(i), soft, 0, soft.Length);
    }

    /// <summary>
    /// Picture 11 lies in column 3, row 1, at (120, 40).
    /// </summary>
    private static Rectangle Place(int picture) => new(picture % 8 * Side, picture / 8 * Side, Side, Side);

    protected override void Draw(GameTime gameTime)
    {
        // Turned once before both ways draw, so both get the same angles.
        foreach (var sprite in sprites)
            sprite.Angle += 0.01f;
        // The order changes, so neither always gets the warmer processor.
        for (int i = 0; i < 2; i++)
        {
            // In even rounds the engine goes first, in odd ones SpriteBatch. The & also gives 0 or
            // 1 for the negative warm-up rounds, where % could give -1.
            int who = (i + round) & 1;
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            if (who == 0)
                Whole();
            else
                Bare();
            double done = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (who == 0 && round >= 0)
                allocated += GC.GetAllocatedBytesForCurrentThread() - before;
            // Reading a pixel waits for all others.
            GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, 0, 4);
            if (round >= 0)
                (handed[who][round], shown[who][round]) = (done, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        if (++round < Rounds)
            return;
        // Of 400 sorted times this takes the one at index 200, so a few slow frames hardly move
        // the result.
        double Median(double[] times) => times.Order().ElementAt(Rounds / 2);
        Console.WriteLine($"{Count} turning sprites      engine   SpriteBatch   ratio");
        foreach (var (name, times) in new[] { ("handed over", handed), ("shown", shown) })
            Console.WriteLine(
                $"{name, -22}{Median(times[0]), 7:0.00} ms{Median(times[1]), 11:0.00} ms{Median(times[0]) / Median(times[1]), 8:0.00}"
            );
        Console.WriteLine($"the engine allocates {allocated / Rounds} bytes a frame, in {sheet.Picture.Runs.Count} runs");
        Exit();
    }

    private void Whole()
    {
        // The sheet is emptied first, so that it holds the runs of this frame alone when they are
        // printed and counted.
        sheet.Clear();
        Emberhold.Engine.Ui.Draw();
        printer.Print(sheet);
    }

    private void Bare()
    {
        GraphicsDevice.Clear(Color.Black);
        batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
        for (int i = 0; i < sprites.Count; i++)
        {
            // A unit is 50 pixels, the middle of the window is (270, 480), and y is flipped: (2,
            // 3) lands on (370, 330). The random places, within 4.5 and 8.5 units, thus have their
            // centres inside the window.
            var at = sprites[i].Owner.Position;
            batch.Draw(
                texture,
                new Microsoft.Xna.Framework.Vector2(270 + at.X * 50, 480 - at.Y * 50),
                Place(i % Pictures),
                Color.White,
                sprites[i].Angle,
                new(Side / 2, Side / 2),
                0.5f,
                SpriteEffects.None,
                0
            );
        }
        batch.End();
    }

    private sealed class Turning(Baked picture) : Visual
    {
        public float Angle;

        protected override float Reach => Side;

        /// <summary>
        /// The picture's middle is moved to the origin before the rotation, so it turns around its
        /// centre and not its corner, as Bare does with its origin of half a side.
        /// </summary>
        protected override void Draw(Pen pen) =>
            pen.Show(picture, Matrix3x2.CreateTranslation(-Side / 2, -Side / 2) * Matrix3x2.CreateRotation(Angle), Vector4.One);
    }
}
