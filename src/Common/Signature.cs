using System.Security.Cryptography;
using System.Text;

namespace Common;

/// <summary>
/// The short digest over a request's fields. It shows that a request arrived as it was made; who sent it, only the session
/// key proves. Prefix and suffix are settings that client and server share.
/// </summary>
public sealed record Signature(string Prefix, string Suffix)
{
    public static readonly Signature Default = new("rdr", "kelvin");

    /// <summary>The first 8 hexadecimal digits of the digest. The fields "sig" and "raw" don't count.</summary>
    public string Of(IEnumerable<KeyValuePair<string, string>> fields)
    {
        using IncrementalHash digest = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        Encoder encoder = Encoding.UTF8.GetEncoder();
        Span<byte> bytes = stackalloc byte[1024];
        foreach ((string key, string value) in fields.Where(f => f.Key is not (Envelope.Signature or "raw")).OrderBy(f => f.Key, FieldOrder.Instance))
        {
            Add(key, digest, bytes);
            Add(value, digest, bytes);
        }
        Add(Suffix, digest, bytes);
        return Md5(Prefix + Convert.ToHexStringLower(digest.GetHashAndReset()))[..8];

        // In pieces: a form can be long, and its texts put together would be as long again.
        void Add(ReadOnlySpan<char> text, IncrementalHash digest, Span<byte> bytes)
        {
            while (text.Length > 0)
            {
                encoder.Convert(text, bytes, flush: false, out int read, out int written, out _);
                digest.AppendData(bytes[..written]);
                text = text[read..];
            }
        }
    }

    /// <summary>The digest of a text's UTF-8 bytes as 32 lower-case hexadecimal digits.</summary>
    public static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// The dictionary order of field names: signs, digits, letters whatever their case, and small before capital ones only
    /// where nothing else differs. Written out because it must not depend on the collation data of a machine.
    /// </summary>
    sealed class FieldOrder : IComparer<string>
    {
        public static readonly FieldOrder Instance = new();

        const string Signs = " _-,;:!?.'\"()[]{}@*/\\&#%`^+<=>|~$";

        public int Compare(string? x, string? y)
        {
            x ??= "";
            y ??= "";
            for (int i = 0; i < x.Length && i < y.Length; i++)
                if (Rank(x[i]).CompareTo(Rank(y[i])) is not 0 and var order)
                    return order;
            if (x.Length != y.Length)
                return x.Length.CompareTo(y.Length);
            for (int i = 0; i < x.Length; i++)
                if (x[i] != y[i])
                    return char.IsLower(x[i]) ? -1 : 1;
            return 0;
        }

        static int Rank(char c) => Signs.IndexOf(c) is >= 0 and var sign ? sign : Signs.Length + char.ToLowerInvariant(c);
    }
}
