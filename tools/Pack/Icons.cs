/*
 * Paints the program's icon at several sizes, encodes each as PNG and joins them into one byte
 * array, as an ICO file for Windows or an ICNS file for Macs. Both formats state lengths ahead of
 * the pictures, so Png has to finish all sizes before the first byte is written.
 */
using System.Buffers.Binary;
using System.Text;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Tools;

/// <summary>The program's icon in the forms that systems ask for: pictures in several sizes, one after the other.</summary>
internal static class Icons
{
    public static byte[] ForWindows(LookBook art)
    {
        int[] sides = [256, 64, 48, 32, 16];
        byte[][] pictures = [.. sides.Select(side => Png(art, side))];
        using MemoryStream file = new();
        using BinaryWriter writer = new(file);
        // The ICO header is three 16-bit numbers: zero, type 1 for icons, and the count of
        // pictures.
        foreach (int number in new[] { 0, 1, sides.Length })
            writer.Write((short)number);
        // Pictures start behind the 6-byte header and five 16-byte entries, at 86. The loop moves
        // this on by each picture's length.
        int at = 6 + 16 * sides.Length;
        for (int i = 0; i < sides.Length; i++)
        {
            // 0 stands for 256.
            writer.Write([(byte)sides[i], (byte)sides[i], 0, 0, 1, 0, 32, 0]);
            writer.Write(pictures[i].Length);
            writer.Write(at);
            at += pictures[i].Length;
        }
        foreach (byte[] picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    public static byte[] ForMac(LookBook art)
    {
        var pictures = new[] { ("ic07", 128), ("ic08", 256), ("ic09", 512) }
            .Select(kind => (Kind: kind.Item1, Bytes: Png(art, kind.Item2)))
            .ToArray();
        using MemoryStream file = new();
        void Write(string kind, int length, byte[] bytes)
        {
            byte[] number = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(number, length + 8);
            file.Write([.. Encoding.ASCII.GetBytes(kind), .. number, .. bytes]);
        }
        // Only the outer header is written here, with a length that covers the chunks to follow.
        // Pictures of 100, 200 and 300 bytes give 624, and Write adds 8 for the header itself:
        // 632.
        Write("icns", pictures.Sum(picture => picture.Bytes.Length + 8), []);
        foreach (var (kind, bytes) in pictures)
            Write(kind, bytes.Length, bytes);
        return file.ToArray();
    }

    private static byte[] Png(LookBook art, int side)
    {
        var pixels = ProgramIcon.Paint(art, side);
        using var image = SKImage.FromPixelCopy(
            new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul),
            pixels.Bytes
        );
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
