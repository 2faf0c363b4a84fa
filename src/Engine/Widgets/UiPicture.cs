/*
 * Renders the open interface into an in-memory Skia surface and can store the result as a PNG.
 * Take lends the shared Ui.Paper a private paper for one Ui.Draw, then puts the earlier one back,
 * even when drawing throws. That paper gathers quads as triangles and draws them in one batch
 * until the picture changes or the blend mode is set. The last batch has to be flushed before the
 * snapshot.
 */
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A picture of the interface without a window: for tests, and to look at a view while it is being written.</summary>
public static class UiPicture
{
    /// <summary>Draws all that is open, as the window would.</summary>
    public static SKImage Take()
    {
        var (width, height) = ((int)MathF.Round(Ui.Size.Width * Ui.Density), (int)MathF.Round(Ui.Size.Height * Ui.Density));
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.Black);
        using var paper = new Canvas(surface.Canvas);
        var before = Ui.Paper;
        try
        {
            Ui.Paper = paper;
            // All workers paint at once.
            foreach (var view in Ui.Live)
                Pictures.Look(view);
            Ui.Draw();
            // The last batch has nothing after it to push it out, and would be missing from the
            // picture.
            paper.Flush();
        }
        finally
        {
            Ui.Paper = before;
        }
        // The caller owns the image and disposes it, as Save does.
        return surface.Snapshot();
    }

    public static void Save(string file)
    {
        using var image = Take();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        // The full path gives even a bare "a.png" a folder to create.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    private sealed class Canvas(SKCanvas canvas) : IPaper, IDisposable
    {
        private readonly Dictionary<Baked, SKImage> images = [];
        /// <summary>
        /// Index i in these two and in colours is one vertex, so all three grow and are cleared
        /// together.
        /// </summary>
        private readonly List<SKPoint> at = [],
            texture = [];
        private readonly List<SKColor> colours = [];
        private Baked? picture;

        public bool Multiplies
        {
            get;
            set
            {
                // Flush reads the mode, so what was gathered must be drawn before it changes.
                Flush();
                field = value;
            }
        }

        public void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d)
        {
            // Large ones may be on the graphics card only.
            if (picture.Pixels.Bytes.Length == 0)
                return;
            // Flush draws with the remembered picture, so it has to run before that is replaced.
            if (picture != this.picture)
                Flush();
            this.picture = picture;
            // Two triangles, a-b-c and a-c-d, share a diagonal: four corners become six vertices.
            Add(a);
            Add(b);
            Add(c);
            Add(a);
            Add(c);
            Add(d);
        }

        private void Add(in Corner corner)
        {
            at.Add(new(corner.At.X, corner.At.Y));
            // The shader counts in pixels: 0.5 on a picture 200 wide becomes 100.
            texture.Add(new(corner.Texture.X * picture!.Pixels.Width, corner.Texture.Y * picture.Pixels.Height));
            // Divides the alpha out again, as SKColor holds plain colour: red 0.25 at alpha 0.5
            // gives 127. The floor avoids dividing by zero.
            var light = corner.Colour / Math.Max(corner.Colour.W, 0.001f) * 255;
            colours.Add(
                new(
                    (byte)Math.Clamp(light.X, 0, 255),
                    (byte)Math.Clamp(light.Y, 0, 255),
                    (byte)Math.Clamp(light.Z, 0, 255),
                    (byte)Math.Clamp(corner.Colour.W * 255, 0, 255)
                )
            );
        }

        public void Flush()
        {
            if (picture == null || at.Count == 0)
                return;
            if (!images.TryGetValue(picture, out var image))
            {
                var info = new SKImageInfo(picture.Pixels.Width, picture.Pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
                images[picture] = image = SKImage.FromPixelCopy(info, picture.Pixels.Bytes);
            }
            using var shader = image.ToShader(
                SKShaderTileMode.Clamp,
                SKShaderTileMode.Clamp,
                new SKSamplingOptions(SKFilterMode.Linear)
            );
            using var paint = new SKPaint
            {
                Shader = shader,
                BlendMode = Multiplies ? SKBlendMode.Multiply : SKBlendMode.SrcOver,
            };
            using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, [.. at], [.. texture], [.. colours]);
            // Modulate multiplies the picture by the vertex colours; the paint's own mode then
            // blends that onto the canvas.
            canvas.DrawVertices(vertices, SKBlendMode.Modulate, paint);
            at.Clear();
            texture.Clear();
            colours.Clear();
        }

        public void Dispose()
        {
            foreach (var image in images.Values)
                image.Dispose();
        }
    }
}
