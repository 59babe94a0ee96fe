namespace GameServer;

/// <summary>Commands that came together, and how far they are.</summary>
/// <param name="results">Of those that are done.</param>
sealed class PostedBatch(Changes changes, List<ReadOnlyMemory<byte>> members, List<object?> results)
{
    int _changes = changes.Count;

    public Changes Changes => changes;

    public bool IsDone => results.Count >= members.Count;

    /// <summary>The fields of the next command.</summary>
    public Dictionary<string, string> Next => Json.Fields(members[results.Count].Span) ?? [];

    public List<object?> Results => results;

    /// <summary>Of all that was answered.</summary>
    public long Letters { get; private set; }

    /// <summary>How often they have asked the database.</summary>
    public long Asked { get; private set; }

    public void Add(Map result, long asked)
    {
        ReadOnlyMemory<byte> text = Room.Written(result);
        results.Add(text); // written once, for the reply and for the store
        Letters += text.Length;
        Asked += asked;
    }

    /// <summary>Whether rows have changed since it was asked last.</summary>
    public bool HasChanged() => _changes != (_changes = changes.Count);
}
