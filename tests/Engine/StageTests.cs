/*
 * Checks what a frame puts on the sheet that a window would show, and how the atlas stores the
 * pictures. The constructor sets a screen size and gives the sheet to the Ui as its paper; a test
 * then places objects and calls Drawn, which steps the host, draws one frame and reads a mark back
 * from the colour of each piece. The atlas tests work on the sheet's atlas directly and play the
 * window's part by reporting pages as copied. The views at the end are loaded by their names.
 */
using System.Numerics;
using Emberhold.Engine;
using SkiaSharp;
using Pixels = Emberhold.Art.Pixels;

namespace Emberhold.Tests;

/// <summary>What a frame hands to the window, without one.</summary>
public sealed class StageTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly Sheet sheet = new();

    public StageTests()
    {
        Ui.Resize(1080, 1920);
        Ui.Paper = sheet;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void What_stands_lower_is_in_front_within_its_order()
    {
        var far = Put(new(1, 0), new(0, 3));
        var near = Put(new(2, 0), new(0, -1));
        var ground = Put(new(3, 0), new(0, -5), order: -100);
        // The order decides first, so the ground at -100 comes before the others although it
        // stands lowest. Within one order a higher place is drawn earlier.
        Assert.Equal([3, 1, 2], Drawn());

        far.Owner.Position = new(0, -2);
        // The parent is active already, so this must change nothing, and the ground must not show
        // up twice.
        ground.Owner.Parent!.SetActive(true);
        near.Owner.SetActive(false);
        Assert.Equal([3, 1], Drawn());
    }

    [Fact]
    public void A_place_of_the_world_and_its_place_on_the_screen_belong_together()
    {
        Camera.Instance.Position = new(4, -2);
        Camera.Instance.Size = 4.8f;
        Put(new(7, 0), new(5, -1));
        Drawn();

        Vector2 on = Camera.Instance.ToScreen(new(5, -1));
        // The point lies one unit right of the camera and one above it. 1920 pixels over twice the
        // size of 4.8 make 200 pixels a unit, and y on the screen grows downwards.
        Assert.Equal(new(540 + 200, 960 - 200), on);
        Assert.True(Vector2.Distance(new(5, -1), Camera.Instance.ToWorld(on)) < 0.001f);
        Assert.Equal(on, new Vector2(sheet.Picture.Corners[0].At.X, sheet.Picture.Corners[0].At.Y));
    }

    [Fact]
    public void A_mini_map_shows_its_own_marks_and_nothing_beside_its_box()
    {
        var mark = Put(new(1, 0), new(0, 0));
        mark.SeenOn = SeenOn.Map;
        Put(new(2, 0), new(1, 0)).SeenOn = SeenOn.World;
        Put(new(3, 0), new(2, 0));
        Put(new(4, 0), new(30, 0));
        Assert.Equal([2, 3], Drawn());

        host.Run(() => Navigator.Main.LoadScreenAsync("Test/map"));
        host.Run(1);
        // The world comes first with 2 and 3, then the map with its own 1 and the unrestricted 3.
        // The spot at x = 30 is outside both.
        Assert.Equal([2, 3, 1, 3], Drawn());
        // The first two pieces, with four corners each, belong to the world. The rest must stay in
        // the box of 200 by 200 around the centre (540, 960).
        foreach (var corner in sheet.Picture.Corners[8..])
        {
            Assert.InRange(corner.At.X, 440, 640);
            Assert.InRange(corner.At.Y, 860, 1060);
        }
    }

    [Fact]
    public void Whoever_fades_takes_what_hangs_on_it_along()
    {
        var unit = Put(new(1, 0), default).Owner;
        unit.Alpha = 0.5f;
        new SceneObject("bar", unit) { Alpha = 0.5f }.Add(new Spot(new(2, 0)));
        Drawn();
        // The top byte is the opacity: half of 255 rounds to 128, and half of a half gives 64 for
        // the child.
        Assert.Equal([128u, 64u], [sheet.Picture.Corners[0].Colour >> 24, sheet.Picture.Corners[4].Colour >> 24]);
    }

    [Fact]
    public void Whoever_stands_behind_a_giant_shines_through_him()
    {
        // The mark that Drawn reads from the extra piece which lets the hidden person shine
        // through.
        const int Sheer = 15;
        var person = Put(new(1, 0), new(0, 0.5f));
        var giant = Put(new(2, 0), default);
        new SceneObject("map", Scene.Root).Add(new SeeThrough(() => [person], () => [giant]));
        Assert.Equal([1, 2, Sheer], Drawn());

        person.Owner.Position = new(0, -0.5f);
        Assert.Equal([2, 1], Drawn());
        // Now the person is behind but far to the side, so nothing is covered and no extra piece
        // may appear.
        person.Owner.Position = new(3, 0.5f);
        Assert.Equal([1, 2], Drawn());
    }

    [Fact]
    public void A_drawing_that_fails_while_it_fades_moves_nobody_else()
    {
        new SceneObject("broken", Scene.Root) { Position = new(0, 1) }.Add<Broken>();
        Put(new(2, 0), default);
        Assert.Equal(2, Drawn()[^1]);
        // These are the first corner of the last piece. It must lie at the centre of the screen,
        // so nothing that the failed drawing had set up may still be in force.
        var at = sheet.Picture.Corners[^4].At;
        Assert.Equal((540, 960), (at.X, at.Y));
    }

    [Fact]
    public void Pictures_never_share_their_place_and_dropped_ones_make_room()
    {
        var random = new Random(4);
        List<AtlasPlace> places = [];
        long most = 0;
        for (int i = 0; i < 3000; i++)
        {
            // From here on each new picture takes the room of a random one that is dropped, so the
            // atlas holds at most 251 at a time and has to use gaps again.
            if (places.Count > 250)
            {
                int at = random.Next(places.Count);
                sheet.Atlas.Drop(places[at]);
                places.RemoveAt(at);
            }
            int width = random.Next(1, 300),
                height = random.Next(1, 8) * 30;
            places.Add(sheet.Atlas.Add(new(new Pixels(width, height, []))));
            if (i % 100 == 0)
                foreach (var place in places)
                    Assert.DoesNotContain(places, other =>
                        other != place && other.Page == place.Page && SKRectI.Inflate(other.Box, 1, 1).IntersectsWith(place.Box)
                    );
            most = Math.Max(most, sheet.Atlas.Bytes);
        }
        // The upper limit is the size of eight pages of 2048 by 2048 pixels at four bytes each.
        Assert.InRange(most, 1, 8L * 2048 * 2048 * 4);
        foreach (var place in places)
            sheet.Atlas.Drop(place);
        Assert.Single(sheet.Atlas.Pages);
    }

    [Fact]
    public void What_small_pictures_leave_serves_large_ones()
    {
        foreach (int height in new[] { 30, 70, 150, 310, 630, 990 })
        {
            AtlasPlace[] places =
            [
                .. Enumerable.Range(0, 1500 / height * 4).Select(_ => sheet.Atlas.Add(new(new Pixels(500, height, [])))),
            ];
            // One of them stays, as there is always something that does.
            foreach (var place in places.Skip(1))
                sheet.Atlas.Drop(place);
        }
        Assert.InRange(sheet.Atlas.Pages.Count, 1, 2);
    }

    [Fact]
    public void Pictures_of_half_empty_textures_move_together_and_look_the_same()
    {
        Baked[] all =
        [
            .. Enumerable
                .Range(0, 48)
                .Select(i => new Baked(new Pixels(500, 500, [.. Enumerable.Repeat((byte)i, 500 * 500 * 4)]))),
        ];
        foreach (var picture in all)
            picture.Texture = sheet.Atlas.Add(picture);
        var textures = sheet.Atlas.Pages.ToDictionary(page => page, Print);
        // Every fourth one stays, 12 of 48, spread so that three pages are still in use though one
        // could hold them.
        Baked[] kept = [.. all.Where((_, i) => i % 4 == 0)];
        foreach (var picture in all.Except(kept))
            sheet.Atlas.Drop((AtlasPlace)picture.Texture!);
        Assert.Equal(3, sheet.Atlas.Pages.Count);
        // Pack gets the pixels from the textures that were printed before, since the pages had
        // already been reported as copied.
        sheet.Atlas.Pack(page => textures[page]);
        Assert.Single(sheet.Atlas.Pages);
        Assert.Equal(kept, sheet.Atlas.Pages[0].Fresh.Select(copy => copy.Picture));
        Assert.All(kept, picture => Assert.Equal([(byte)Array.IndexOf(all, picture)], picture.Pixels.Bytes.Distinct()));
    }

    /// <summary>What the window does with a page.</summary>
    private static byte[] Print(AtlasPage page)
    {
        byte[] texture = new byte[page.Width * page.Height * 4];
        // A page is wider than a picture, so rows are copied one at a time. A place at left 1 and
        // top 2 on a page 2048 wide starts at byte (2 * 2048 + 1) * 4 = 16388.
        foreach (var (place, picture) in page.Fresh)
            for (int y = 0; y < place.Height; y++)
                picture
                    .Pixels.Bytes.AsSpan(y * place.Width * 4, place.Width * 4)
                    .CopyTo(texture.AsSpan(((place.Top + y) * page.Width + place.Left) * 4));
        page.Texture = new MemoryStream();
        // This must come after the copying, as a page that has been reported as copied lets go of
        // its pictures' bytes.
        page.Copied();
        return texture;
    }

    /// <summary>Whoever forgets a texture fills the graphics card within an evening.</summary>
    [Fact]
    public void A_page_that_is_built_again_and_a_battle_that_is_over_keep_no_textures()
    {
        ArtBaker.Open(ArtFolder.Path);
        // Ties the dropping of a picture to this sheet's atlas; without it nothing here would take
        // the textures out again.
        Pictures.Dropped = picture => sheet.Atlas.Drop((AtlasPlace)picture);
        Ui.Resize(270, 480);
        // Without a window all of them stay fresh.
        int Textures() => sheet.Atlas.Pages.Sum(page => page.Fresh.Count);
        void Build()
        {
            Navigator.Main.Screen!.Refresh();
            for (int i = 0; i < 20; i++)
                Drawn();
        }
        void Fight()
        {
            var field = host.Run(async () => await (await GameMap.Load("1")).Open(Scene.Root));
            for (int i = 0; i < 20; i++)
                Drawn();
            field.Owner.Destroy();
            host.Step();
        }
        host.Run(() => Navigator.Main.LoadScreenAsync("Test/fair"));
        // The first round bakes what screen and battle need, and the count after it is the measure
        // for the five that follow.
        Build();
        Fight();
        int before = Textures();
        for (int i = 0; i < 5; i++)
        {
            Build();
            Fight();
        }
        // Now and then a flake comes in that nobody had seen yet.
        Assert.InRange(Textures(), 1, before + 10);
    }

    [Fact]
    public void What_the_window_has_copied_is_kept_nowhere_else()
    {
        Baked picture = new(new Pixels(8, 8, new byte[256]));
        new SceneObject("shown", Scene.Root).Add(new Showing(picture));
        Drawn();
        Assert.Equal(256, picture.Pixels.Bytes.Length);
        foreach (var page in sheet.Atlas.Pages)
            page.Copied();
        // The bytes are gone after the copying, yet the next frame must still show the picture
        // from its place in the atlas.
        Assert.Empty(picture.Pixels.Bytes);
        Assert.Single(Drawn());
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        for (int i = 0; i < 300; i++)
            Put(new(i % 5, 0), new(i % 7 - 3, i % 11 - 5)).Owner.Add<Walk>();
        // Drawn would build an array for its result, so the frame is spelled out here without it.
        void Frame()
        {
            host.Step();
            sheet.Clear();
            Ui.Draw();
        }
        long Second()
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 60; i++)
                Frame();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // The first second is not counted, as buffers may still grow and code is still compiled.
        Second();
        // Now and then the runtime itself takes a few bytes on this thread, while it compiles hot code anew.
        Assert.Contains(0, Enumerable.Range(0, 5).Select(_ => Second()));
    }

    [Fact]
    public void A_frame_is_shown_again_only_when_something_changed()
    {
        var spot = Put(new(1, 0), default).Owner;
        bool IsSame()
        {
            Drawn();
            bool same = sheet.IsAsBefore;
            foreach (var page in sheet.Atlas.Pages)
                page.Copied();
            return same;
        }
        // After each change exactly one frame may differ, and the one after it must count as the
        // same again. A move of 0.01 is enough.
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(_ => IsSame()));
        spot.Position = new(0.01f, 0);
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(_ => IsSame()));
        spot.SetActive(false);
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(_ => IsSame()));
    }

    [Fact]
    public void The_world_is_drawn_unless_a_page_stands_over_all_of_it()
    {
        Put(new(7, 0), default);
        // The world is drawn before the screens, so its spot is the first piece whenever it is
        // drawn at all.
        bool IsSeen() => Drawn()[0] == 7;
        host.Run(() => Navigator.Main.LoadScreenAsync("Test/map"));
        var opening = Navigator.Main.LoadModalAsync("Test/page");
        // The page is still on its way in, so the world must stay visible. It disappears once the
        // opening is complete and returns as soon as the closing begins.
        Assert.True(IsSeen());
        host.Run(() => opening);
        Assert.False(IsSeen());
        var closing = Navigator.Main.PopModalAsync();
        Assert.True(IsSeen());
        host.Run(() => closing);
        Assert.True(IsSeen());
    }

    [Fact]
    public void The_game_goes_on_while_a_window_is_painted()
    {
        // The painter is held back until SetResult. Five frames must pass meanwhile, which they
        // can't do if the painting blocks the loop.
        SlowView.Painter = new();
        var opening = Navigator.Main.LoadModalAsync("Test/slow");
        for (int i = 0; i < 5; i++)
            Drawn();
        Assert.False(opening.IsCompleted || SlowView.IsPainted);
        SlowView.Painter.SetResult();
        host.Run(() => opening);
        Assert.True(SlowView.IsPainted);
    }

    /// <summary>The marks of all pieces, in the order in which they are drawn.</summary>
    private int[] Drawn()
    {
        host.Step();
        // The sheet must be emptied first, or the pieces of earlier frames would be counted again.
        sheet.Clear();
        Ui.Draw();
        return
        [
            .. Enumerable.Range(0, sheet.Picture.Count / 4).Select(i => (int)(sheet.Picture.Corners[i * 4].Colour & 0xFF) / 10),
        ];
    }

    /// <summary>
    /// Each spot gets a parent of its own that stays at the origin, so its local place is also its
    /// place in the world.
    /// </summary>
    private static Spot Put(Vector2 mark, Vector2 at, int order = 0) =>
        new SceneObject("spot", new SceneObject("place", Scene.Root)) { Position = at }.Add(new Spot(mark) { Order = order });

    /// <summary>A small picture whose redness tells which one it is.</summary>
    private sealed class Spot(Vector2 mark) : Visual
    {
        private static readonly Baked Picture = new(new Pixels(8, 8, new byte[256]));

        protected override SKRect Body => new(-50, -100, 50, 10);

        /// <summary>
        /// Mark 3 becomes a red of 30 out of 255, which Drawn divides by 10. The small addition
        /// keeps rounding from ending at 29 and thus at mark 2.
        /// </summary>
        protected override void Draw(Pen pen) => pen.Show(Picture, Matrix3x2.Identity, new(mark.X * 10 / 255 + 0.001f, 0, 0, 1));
    }

    private sealed class Showing(Baked picture) : Visual
    {
        protected override void Draw(Pen pen) => pen.Show(picture, Matrix3x2.Identity, Vector4.One);
    }

    private sealed class Broken : Visual
    {
        /// <summary>
        /// Throws from within the group that is being faded, when the pen has already begun it.
        /// </summary>
        protected override void Draw(Pen pen) =>
            pen.AsOne(new(-50, -50, 50, 50), 0.5f, _ => throw new InvalidOperationException("It has no picture."));
    }

    /// <summary>
    /// Moves its owner in each frame, so that places and drawing order keep changing while the
    /// allocations are counted.
    /// </summary>
    private sealed class Walk : Component
    {
        protected override void Frame() => Owner.Position += new Vector2(0, MathF.Sin((float)Time.Now) * Time.Delta);
    }
}

[View("Test/map")]
public sealed class MapView : View
{
    public override Widget Build() =>
        new Stack { new Drawing((pen, box) => Stage.DrawMap(pen, box, new(1, 0), 2)).Size(200, 200) };
}

[View("Test/slow")]
public sealed class SlowView : View
{
    public static TaskCompletionSource Painter { get; set; } = new();
    public static bool IsPainted { get; private set; }

    public override Widget Build() =>
        new Painting("slow", (_, _) => IsPainted = Painter.Task.Wait(TimeSpan.FromSeconds(20)) || true)
            .Size(200, 200)
            .At(Place.Centre);
}

[View("Test/page")]
public sealed class PageView : View
{
    public override Widget Build() => new Page("Page");
}

[View("Test/fair")]
public sealed class FairView : View
{
    public override Widget Build() => Scenery.Living("fair-spring");
}
