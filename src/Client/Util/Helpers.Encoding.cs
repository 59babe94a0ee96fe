using System.IO.Compression;
using System.Text;

namespace Ridar;

public static partial class Helpers
{
    public static string Base64Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    public static string Base64Decode(string text) => Encoding.UTF8.GetString(Convert.FromBase64String(text));

    /// <summary>Gzip as Base64 text. The packed bytes travel as the characters 0 to 255, which is what the server unpacks.</summary>
    public static string CompressString(string text)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return Base64Encode(Encoding.Latin1.GetString(packed.ToArray()));
    }

    /// <summary>The text that <see cref="CompressString"/> packed; null when it packed none of this.</summary>
    public static string? DecompressString(string text)
    {
        try
        {
            byte[] packed = Encoding.Latin1.GetBytes(Base64Decode(text));
            using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
            return new StreamReader(gzip).ReadToEnd();
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            return null;
        }
    }
}
