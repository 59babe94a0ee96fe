namespace GameServer;

/// <summary>A posted form: its texts, and pictures where it has any that are sound.</summary>
/// <param name="From">The address that it came from.</param>
sealed record Post(IReadOnlyDictionary<string, string> Fields, IReadOnlyDictionary<string, byte[]> Pictures, string From = "")
{
    static readonly Dictionary<string, byte[]> _none = [];

    public Post(IReadOnlyDictionary<string, string> fields) : this(fields, _none) { }

    public string this[string field] => Fields.GetValueOrDefault(field, "");
}
