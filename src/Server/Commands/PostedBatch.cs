namespace GameServer;

/// <summary>Commands that came together, and how far they are.</summary>
/// <param name="results">Of those that are done.</param>
sealed class PostedBatch(Post post, Changes changes, List<object?> results)
{
    readonly List<ReadOnlyMemory<byte>> _members = post.Members switch
    {
        null => throw new Refusal(ReplyCode.BadRequest, "the batch is no list"),
        { Count: > Envelope.MostInBatch } => throw new Refusal(ReplyCode.TooLarge, $"the batch has more than {Envelope.MostInBatch} commands"),
        { } members => members,
    };

    /// <summary>How often the commands of each name have asked the database.</summary>
    readonly Dictionary<string, long> _asked = [];

    int _changes = changes.Count, _letters;

    public Changes Changes => changes;

    public bool IsDone => results.Count >= _members.Count;

    public Post Next => new(Json.Fields(_members[results.Count].Span) ?? []);

    public List<object?> Results => results;

    /// <summary>What one command needs is never too much, and isn't held against the others: only who asks the same again and again meets an end.</summary>
    public bool HasRoomFor(string name) => _letters <= Bounds.LongestAnswer && _asked.GetValueOrDefault(name) <= Bounds.MostAsked;

    public void Add(string name, Map result, long asked)
    {
        results.Add(result);
        _letters += Json.Write(result).Length;
        _asked[name] = _asked.GetValueOrDefault(name) + asked;
    }

    /// <summary>Whether rows have changed since it was asked last.</summary>
    public bool HasChanged() => _changes != (_changes = changes.Count);
}
