namespace GameServer;

/// <summary>A posted form: its texts, and pictures where it has any that are sound.</summary>
/// <param name="From">The address that it came from.</param>
sealed record Post(IReadOnlyDictionary<string, string> Fields, IReadOnlyDictionary<string, byte[]> Pictures, string From = "")
{
    static readonly Dictionary<string, byte[]> _none = [];

    public Post(IReadOnlyDictionary<string, string> fields) : this(fields, _none) { }

    readonly Lazy<List<ReadOnlyMemory<byte>>?> _members = new(() => Fields.TryGetValue(Envelope.Batches, out string? all) ? Json.Items(all, Envelope.MostInBatch) : null);

    /// <summary>The commands of a batch as they were written; null when it is none. They are read one by one: hundreds may wait for their turn.</summary>
    public List<ReadOnlyMemory<byte>>? Members => _members.Value;

    public string this[string field] => Fields.GetValueOrDefault(field, "");
}
