using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Something in the world that can be seen. It draws around the place of its object, y down, 100 pixels to a unit of the world.
/// Of one order, what stands lower on the screen is in front.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>The ground is at -100, marks on it at -50, shadows at -10, whatever stands at 0, texts and bars at 100.</summary>
    public int Order { get; set; }

    /// <summary>Marks of a mini map aren't seen in the world, and the other way round.</summary>
    public SeenOn SeenOn { get; set; }

    /// <summary>Stands as if it were so much further down.</summary>
    public float DepthShift { get; set; }

    /// <summary>How far it reaches around its place, in pixels: what is further off the screen isn't drawn.</summary>
    protected internal virtual float Reach => 400;

    /// <summary>What it covers around its place, in pixels; nothing for what hides nobody.</summary>
    protected internal virtual SKRect Body => default;

    internal float Depth;

    protected internal abstract void Draw(Pen pen);

    protected internal override void OnEnabled() => Stage.Add(this);

    protected internal override void OnDisabled() => Stage.Remove(this);
}

public enum SeenOn
{
    Both,
    World,
    Map,
}

/// <summary>How the world is looked at.</summary>
public sealed class Camera : Singleton<Camera>
{
    /// <summary>The greatest <see cref="Size"/>: lands are painted as far as it shows them.</summary>
    public const float Farthest = 12.4f;

    /// <summary>How much nearer it stands in a broad window, which shows enough to both sides.</summary>
    private const float Nearer = 0.8f;

    private const float Margin = 0.15f;

    /// <summary>The middle of the picture.</summary>
    public Vector2 Position { get; set; }

    /// <summary>
    /// Half the height that a page shows, in units of the world. A window
    /// that is taller shows more, and a broad one comes nearer.
    /// </summary>
    public float Size { get; set; } = 9.6f;

    /// <summary>Moves the picture for a moment, without moving the camera.</summary>
    public Vector2 Shake { get; set; }

    /// <summary>Design units for each unit of the world.</summary>
    public float Zoom => ZoomOf(Size);

    /// <summary>The most that it shows in this window, in units of the world.</summary>
    internal static SKSize Most => new(Ui.Size.Width / ZoomOf(Farthest), Ui.Size.Height / ZoomOf(Farthest));

    private static float ZoomOf(float size) => Math.Min(Ui.Tall, Ui.Size.Height) / 2 / (Ui.IsBroad ? size * Nearer : size);

    /// <summary>What it sees.</summary>
    public SKRect View
    {
        get
        {
            float wide = Ui.Size.Width / 2 / Zoom,
                high = Ui.Size.Height / 2 / Zoom;
            return new(Position.X - wide, Position.Y - high, Position.X + wide, Position.Y + high);
        }
    }

    /// <summary>
    /// How far something to read has to move to one side, so that the edge of the screen cuts nothing of it off. Both
    /// are in units of the world.
    /// </summary>
    public float Aside(Vector2 place, float width)
    {
        var view = View;
        float room = width / 2 + Margin;
        return Math.Clamp(place.X, view.Left + room, Math.Max(view.Left + room, view.Right - room)) - place.X;
    }

    /// <summary>A place of the world on the screen, in design units.</summary>
    public Vector2 ToScreen(Vector2 place)
    {
        var way = (place - Position - Shake) * Zoom;
        return new(Ui.Size.Width / 2 + way.X, Ui.Size.Height / 2 - way.Y);
    }

    public Vector2 ToWorld(Vector2 screen)
    {
        var way = (screen - new Vector2(Ui.Size.Width, Ui.Size.Height) / 2) / Zoom;
        return Position + Shake + new Vector2(way.X, -way.Y);
    }
}

/// <summary>All that is seen of the world, drawn below the interface.</summary>
public static class Stage
{
    /// <summary>Pixels of art for each unit of the world.</summary>
    public const float Pixels = 100;

    private static Members Now => Singleton<Members>.Instance;

    internal static IReadOnlyList<Visual> Shown => Now.All;

    internal static void Add(Visual visual) => Now.All.Add(visual);

    internal static void Remove(Visual visual) => Now.All.Remove(visual);

    /// <summary>Draws the world as the camera sees it, all over the screen.</summary>
    public static void Draw(Pen pen)
    {
        var camera = Camera.Instance;
        if (!Navigator.Main.CoversWorld)
            Draw(pen, SKRect.Create(Ui.Size), camera.Position + camera.Shake, camera.Zoom, SeenOn.World);
    }

    /// <summary>
    /// How much is drawn: fineness, weather and sparks, as a share of the
    /// usual. Below 1, slow machines are also spared light that moves.
    /// </summary>
    public static float Richness { get; set; } = 1;

    /// <summary>Draws the world once more into a box: a mini map. The size is half the height that it shows, in units of the world.</summary>
    public static void DrawMap(Pen pen, SKRect box, Vector2 middle, float size)
    {
        var before = pen.State;
        pen.Within(box);
        Draw(pen, box, middle, box.Height / 2 / size, SeenOn.Map);
        pen.State = before;
    }

    private static void Draw(Pen pen, SKRect box, Vector2 middle, float zoom, SeenOn where)
    {
        var shown = Now.All;
        Sort(shown);
        var before = pen.State;
        float scale = zoom / Pixels;
        for (int i = 0; i < shown.Count; i++)
        {
            var visual = shown[i];
            if (visual.SeenOn != SeenOn.Both && visual.SeenOn != where)
                continue;
            var way = (visual.Owner.WorldPosition - middle) * zoom;
            float x = box.MidX + way.X,
                y = box.MidY - way.Y,
                reach = visual.Reach * scale;
            if (x + reach < box.Left || y + reach < box.Top || x - reach > box.Right || y - reach > box.Bottom)
                continue;
            pen.State = before;
            pen.Transform(new Matrix3x2(scale, 0, 0, scale, x, y));
            try
            {
                Put(pen, visual);
            }
            catch (Exception e)
            {
                Log.Exception(e, visual);
            }
        }
        pen.State = before;
    }

    /// <summary>Draws it at the pen's place, and fades it with all that it hangs on.</summary>
    internal static void Put(Pen pen, Visual visual)
    {
        for (SceneObject? part = visual.Owner; part != null; part = part.Parent)
            pen.Fade(part.Alpha);
        visual.Draw(pen);
    }

    /// <summary>
    /// Hardly anything changes its place from one frame to the next, so
    /// moving the few that did is quick, and equals keep their order.
    /// </summary>
    private static void Sort(List<Visual> visuals)
    {
        foreach (var visual in visuals)
            visual.Depth = visual.Owner.WorldPosition.Y - visual.DepthShift;
        for (int i = 1; i < visuals.Count; i++)
        {
            var visual = visuals[i];
            int to = i;
            while (to > 0 && IsBehind(visual, visuals[to - 1]))
                to--;
            if (to == i)
                continue;
            visuals.RemoveAt(i);
            visuals.Insert(to, visual);
        }
    }

    private static bool IsBehind(Visual a, Visual b) => a.Order != b.Order ? a.Order < b.Order : a.Depth > b.Depth;

    private sealed class Members
    {
        public readonly List<Visual> All = [];
    }

    extension(Pen pen)
    {
        /// <summary>Shows a picture in a place of its own; the matrix carries the picture's pixels there. A tint without alpha adds light.</summary>
        public void Show(Baked picture, in Matrix3x2 place, Vector4 tint)
        {
            if (pen.Paper == null || picture.Pixels.Width == 0)
                return;
            var all = place * pen.State.Matrix;
            tint *= pen.State.Alpha;
            float width = picture.Pixels.Width,
                height = picture.Pixels.Height;
            pen.Cut(
                new(all.Translation, new(0, 0), tint),
                new(Vector2.Transform(new(width, 0), all), new(1, 0), tint),
                new(Vector2.Transform(new(width, height), all), new(1, 1), tint),
                new(Vector2.Transform(new(0, height), all), new(0, 1), tint),
                picture
            );
        }

        /// <summary>Draws several pictures that fade as one. The box is in the pen's own measure.</summary>
        public void AsOne(SKRect box, float alpha, Action<Pen> draw)
        {
            var matrix = pen.State.Matrix;
            Vector2 a = Vector2.Transform(new(box.Left, box.Top), matrix),
                b = Vector2.Transform(new(box.Right, box.Top), matrix);
            Vector2 c = Vector2.Transform(new(box.Right, box.Bottom), matrix),
                d = Vector2.Transform(new(box.Left, box.Bottom), matrix);
            Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)),
                high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
            SKRect seen = new(low.X, low.Y, high.X, high.Y);
            // Nobody sees what is cut off, and it would only take room from other groups.
            seen.Intersect(pen.State.Clip);
            if (seen.IsEmpty)
                return;
            if (alpha >= 1 || pen.Paper is not Sheet sheet || !sheet.BeginGroup(seen))
            {
                var state = pen.State;
                pen.Fade(alpha);
                draw(pen);
                pen.State = state;
                return;
            }
            try
            {
                draw(pen);
            }
            finally
            {
                sheet.EndGroup(alpha);
            }
        }
    }
}
