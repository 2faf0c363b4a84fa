/*
 * Draws a sheet through the graphics device in a fixed order: fresh pictures go from the atlas to
 * textures, groups are drawn into a texture of their own, and the picture follows on the target,
 * where it can use that texture. Both layers pass through one vertex buffer, filled anew for each,
 * and one index buffer that never changes. Packing the atlas reads textures back and ends with the
 * same copying step.
 */
using System.Buffers;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Emberhold.Engine.Desktop;

/// <summary>Brings a sheet onto the screen: copies new pictures to their textures, then draws run after run.</summary>
public sealed class SheetPrinter
{
    /// <summary>As many pieces as 16 bits can count the corners of.</summary>
    private const int Most = 16384;

    /// <summary>
    /// Multiplies what is already there by the source colour, so white changes nothing and black
    /// darkens fully. The alpha underneath stays.
    /// </summary>
    private static readonly BlendState Light = new()
    {
        ColorSourceBlend = Blend.DestinationColor,
        ColorDestinationBlend = Blend.Zero,
        AlphaSourceBlend = Blend.Zero,
        AlphaDestinationBlend = Blend.One,
    };

    private readonly GraphicsDevice device;
    private readonly SpriteEffect effect;
    private readonly IndexBuffer indexes;
    private DynamicVertexBuffer corners;
    private RenderTarget2D? groups;

    public SheetPrinter(GraphicsDevice device)
    {
        this.device = device;
        effect = new(device);
        // Four corners make two triangles: piece 1 gets 4, 5, 6 and 4, 6, 7. The last piece ends
        // at 16383 * 4 + 3 = 65535, the highest a ushort holds.
        ushort[] order = new ushort[Most * 6];
        for (int piece = 0; piece < Most; piece++)
        for (int i = 0; i < 6; i++)
            order[piece * 6 + i] = (ushort)(
                piece * 4
                + (
                    i < 3 ? i
                    : i == 3 ? 0
                    : i - 2
                )
            );
        indexes = new(device, IndexElementSize.SixteenBits, order.Length, BufferUsage.WriteOnly);
        indexes.SetData(order);
        // Counted in corners, so room for 4096 pieces at first; Draw replaces it when a layer
        // needs more.
        corners = Buffer(16384);
    }

    /// <param name="target">Where it is drawn; the window, when there is none.</param>
    public void Print(Sheet sheet, RenderTarget2D? target = null)
    {
        // Must come before any drawing: a page has no texture until its first pictures are copied.
        Copy(sheet.Atlas);
        if (sheet.Groups.Count > 0)
        {
            groups ??= new(
                device,
                Sheet.GroupSide,
                Sheet.GroupSide,
                false,
                SurfaceFormat.Color,
                DepthFormat.None,
                0,
                RenderTargetUsage.DiscardContents
            );
            device.SetRenderTarget(groups);
            device.Clear(Color.Transparent);
            Draw(sheet.Groups);
        }
        // Also releases the groups' texture as a target, so that the picture can read from it.
        device.SetRenderTarget(target);
        device.Clear(Color.Black);
        Draw(sheet.Picture);
    }

    /// <summary>Frees textures that are half empty.</summary>
    public void Pack(Atlas atlas)
    {
        byte[]? pixels = null;
        // One array serves all pages: only shared ones are read, which are equally large, and each
        // picture's bytes are taken out before the next read.
        atlas.Pack(page =>
        {
            ((Texture2D)page.Texture!).GetData(pixels ??= new byte[page.Width * page.Height * 4]);
            return pixels;
        });
        Copy(atlas);
    }

    private void Draw(Sheet.Layer layer)
    {
        if (layer.Count == 0)
            return;
        // Grows to the layer's whole array, not just its used part, so a slowly growing layer
        // doesn't need a new buffer each time.
        if (corners.VertexCount < layer.Count)
        {
            corners.Dispose();
            corners = Buffer(layer.Buffer.Length);
        }
        // Discard lets the driver hand out other memory while earlier draws may still read the old
        // corners.
        corners.SetData(layer.Buffer, 0, layer.Count, SetDataOptions.Discard);
        device.SetVertexBuffer(corners);
        device.Indices = indexes;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        effect.CurrentTechnique.Passes[0].Apply();
        foreach (var run in layer.Runs)
        {
            device.BlendState = run.Multiplies ? Light : BlendState.AlphaBlend;
            device.Textures[0] = run.Page == null ? groups : (Texture2D)run.Page.Texture!;
            // The indexes reach only 16384 pieces, so longer runs move the base corner: 20000
            // pieces are drawn as 16384 and 3616.
            for (int done = 0; done < run.Count; done += Most)
                device.DrawIndexedPrimitives(
                    PrimitiveType.TriangleList,
                    (run.First + done) * 4,
                    0,
                    Math.Min(Most, run.Count - done) * 2
                );
        }
    }

    private void Copy(Atlas atlas)
    {
        for (int i = 0; i < atlas.Pages.Count; i++)
            Copy(atlas.Pages[i]);
    }

    private void Copy(AtlasPage page)
    {
        if (page.Fresh.Count == 0)
            return;
        var texture = (Texture2D)(page.Texture ??= new Texture2D(device, page.Width, page.Height, false, SurfaceFormat.Color));
        foreach (var (place, picture) in page.Fresh)
        {
            var pixels = picture.Pixels;
            // Only a picture alone on its page is this wide; shared ones leave room for borders.
            // It fills the texture, so it needs no frame.
            if (place.Width == page.Width)
            {
                texture.SetData(pixels.Bytes);
                continue;
            }
            // With clear pixels all around: soft edges reach half a pixel over, and what lay there before must not shine through.
            int width = (place.Width + 2 * Atlas.Border) * 4,
                height = place.Height + 2 * Atlas.Border;
            // A rented array may be longer than asked and hold old bytes, hence the clearing and
            // the explicit length below. A 10 by 6 picture takes 48 * 8 = 384 bytes, its first row
            // starting at 52.
            byte[] framed = ArrayPool<byte>.Shared.Rent(width * height);
            framed.AsSpan(0, width * height).Clear();
            for (int y = 0; y < place.Height; y++)
                pixels
                    .Bytes.AsSpan(y * place.Width * 4, place.Width * 4)
                    .CopyTo(framed.AsSpan((y + Atlas.Border) * width + Atlas.Border * 4));
            texture.SetData(
                0,
                new Rectangle(place.Left - Atlas.Border, place.Top - Atlas.Border, width / 4, height),
                framed,
                0,
                width * height
            );
            ArrayPool<byte>.Shared.Return(framed);
        }
        // Only after the last upload: this empties the list walked above and lets the pictures
        // drop their pixels.
        page.Copied();
    }

    private DynamicVertexBuffer Buffer(int count) =>
        new(device, VertexPositionColorTexture.VertexDeclaration, count, BufferUsage.WriteOnly);
}
