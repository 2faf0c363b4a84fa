using System.IO.Compression;
using System.Text;

namespace Emberhold.Engine;

/// <summary>
/// What travels to the game server and back: texts and object streams,
/// compressed. What comes from outside may not grow beyond a limit.
/// </summary>
public static class ConvertUtils
{
    /// <summary>A whole account is well below a tenth of this.</summary>
    public const int MostBytes = 32 << 20;

    /// <summary>Raw DEFLATE as Base64 text.</summary>
    public static string CompressString(string text) => Convert.ToBase64String(CompressByte(Encoding.UTF8.GetBytes(text)));

    public static string DecompressString(string text) => Encoding.UTF8.GetString(DecompressByte(Convert.FromBase64String(text)));

    public static byte[] CompressByte(byte[] bytes)
    {
        var output = new MemoryStream();
        using (var deflate = new DeflateStream(output, CompressionLevel.Fastest))
            deflate.Write(bytes);
        return output.ToArray();
    }

    public static byte[] DecompressByte(byte[] bytes)
    {
        using var inflate = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var output = new MemoryStream();
        byte[] part = new byte[81920];
        for (int size; (size = inflate.Read(part)) > 0; )
        {
            if (output.Length + size > MostBytes)
                throw new InvalidDataException("The data inflates beyond every limit.");
            output.Write(part, 0, size);
        }
        return output.ToArray();
    }

    /// <summary>The object stream of a single text.</summary>
    public static byte[] ObjectToByteArray(string text) => new ObjectStreamWriter().Write(text);

    /// <summary>The text that an object stream holds; anything else in it is an <see cref="InvalidDataException"/>.</summary>
    public static string ByteArrayToText(byte[] bytes) =>
        ObjectStreamReader.Read(bytes) as string ?? throw new InvalidDataException("The stream holds no text.");
}
