namespace GameServer;

/// <summary>A room of the chat: who is there, and the latest that was said.</summary>
sealed class ChatRoom(string name, int kind, IEnumerable<ChatRoom.Line> lines)
{
    /// <summary>Letters of all the lines that somebody gets who comes in.</summary>
    const int MostLetters = 900_000;

    readonly Queue<Line> _lines = new(lines);

    public string Name => name;
    public int Kind => kind;
    public List<ChatConnection> Members { get; } = [];
    public IReadOnlyCollection<Line> Lines => _lines;

    /// <summary>Lines that are not on the disk yet.</summary>
    public int Unsaved { get; set; }

    public void Add(Line line, int most)
    {
        _lines.Enqueue(line);
        while (_lines.Count > most)
            _lines.Dequeue();
        Unsaved++;
    }

    public void Forget(string player)
    {
        List<Line> others = [.. _lines.Where(line => line.Player != player)];
        _lines.Clear();
        others.ForEach(_lines.Enqueue);
    }

    /// <summary>The lines as the text of a JSON list.</summary>
    public string Latest()
    {
        int letters = 0;
        return $"[{string.Join(',', _lines.Reverse().TakeWhile(line => (letters += line.Text.Length) < MostLetters).Reverse().Select(static line => line.Text))}]";
    }

    /// <param name="Player">Who has said it, or of whom the game tells.</param>
    /// <param name="Key">What the speaker's game calls it; empty when it has no name there.</param>
    /// <param name="Text">As it goes out, in JSON.</param>
    public sealed record Line(string Player, string Key, string Text)
    {
        public static Line Read(string text) => Json.ParseMap(text) is { } line
            ? new(Values.Text(line.GetValueOrDefault("user_id")), Values.Text(line.GetValueOrDefault("key")), text)
            : throw new FormatException("A line of the chat is damaged.");
    }
}
