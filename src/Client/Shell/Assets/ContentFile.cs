using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Ridar;

/// <summary>
/// A file of the content server, as the index beside it lists it on a line of its own:
/// {"file": "art/party/hat.svg", "size": 812, "hash": "5f70…"}.
/// </summary>
sealed partial record ContentFile(string name, long size, string hash)
{
    /// <summary>Reads an index. One with a file outside its folder is refused whole.</summary>
    public static ContentFile[] ReadIndex(byte[] index) =>
        [.. Encoding.UTF8.GetString(index).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(Read)];

    static ContentFile Read(string line) =>
        Json.ParseMap(line) is { } file && file.GetValueOrDefault("file") is string name && Path().IsMatch(name) &&
        Values.TryLong(file.GetValueOrDefault("size"), out long size) && file.GetValueOrDefault("hash") is string hash
            ? new(name, size, hash)
            : throw new FormatException($"'{line}' is no line of a content index, or its file lies outside its folder.");

    public bool IsSame(ReadOnlySpan<byte> content) =>
        content.Length == size && hash.Equals(Convert.ToHexString(SHA256.HashData(content)), StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether a text from the server's tables can be the name of a folder, and of nothing but that.</summary>
    public static bool IsFolderName(string name) => Path().IsMatch(name) && !name.Contains('/');

    [GeneratedRegex(@"^\w[\w.-]*(/\w[\w.-]*)*\z")]
    private static partial Regex Path();
}
