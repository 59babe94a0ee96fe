namespace Ridar;

/// <summary>
/// Where the data says that an asset is. A plain name is among the game's own content, one that begins with "addr:" in a group
/// that is downloaded, and ["ui", "icons/coin"] or {"bundle": "ui", "path": "icons/coin"} in a bundle. Pictures may also have
/// a web address.
/// </summary>
public sealed record AssetReference(string Path, string? Bundle = null)
{
    internal const string Address = "addr:";

    /// <summary>Null when the data names nothing.</summary>
    public static AssetReference? Read(object? data) => data switch
    {
        string text when text.StartsWith('[') && Json.ParseList(text) is { } list => Read(list),
        string text => text.Length > 0 ? new(text) : null,
        List<object?> { Count: > 1 } list => new(Values.Text(list[1]), Values.Text(list[0])),
        Map map when map.GetValueOrDefault("path") is { } path => new(Values.Text(path), map.GetValueOrDefault("bundle") is { } bundle ? Values.Text(bundle) : null),
        _ => null,
    };

    public bool IsRemote => Path.StartsWith("http://") || Path.StartsWith("https://");

    public string Name => Path.StartsWith(Address) ? Path[Address.Length..] : Path;
}
