using System.Text;

namespace GameServer;

/// <summary>A room of the chat: who is there, and the latest that was said.</summary>
sealed class ChatRoom(string name, int kind, IEnumerable<ChatRoom.Line> lines)
{
    /// <summary>Letters of all the lines that somebody gets who comes in.</summary>
    const int MostLetters = 900_000;

    readonly List<Line> _lines = [.. lines];
    readonly Allowance _allowance = new(Bounds.HeardAtOnce, Bounds.HeardInASecond);
    byte[]? _greeting;

    public string Name => name;
    public int Kind => kind;
    public List<ChatConnection> Members { get; } = [];
    public IReadOnlyCollection<Line> Lines => _lines;

    /// <summary>Lines that are not on the disk yet.</summary>
    public int Unsaved { get; set; }

    /// <summary>False while so many speak that nobody could read it.</summary>
    public bool MayHear(TimeProvider time) => _allowance.Take(time);

    public void Add(Line line, int most)
    {
        _lines.Add(line);
        _greeting = null;
        Trim(most);
        Unsaved++;
    }

    /// <summary>What the game itself says, such as who comes and goes, takes no more than half of the room from what players say.</summary>
    public void Trim(int most)
    {
        int ofGame = _lines.Count > most ? _lines.Count(static line => line.IsOfGame) : 0;
        while (_lines.Count > most)
        {
            int gone = ofGame > most / 2 ? _lines.FindIndex(static line => line.IsOfGame) : 0;
            ofGame -= _lines[gone].IsOfGame ? 1 : 0;
            _lines.RemoveAt(gone);
        }
    }

    /// <returns>Whether there was anything of them.</returns>
    public bool Forget(string player)
    {
        _greeting = null;
        return _lines.RemoveAll(line => line.Player == player) > 0;
    }

    /// <summary>What everybody hears who comes in: one copy for all, until somebody speaks again.</summary>
    public byte[] Greeting => _greeting ??= Greet();

    byte[] Greet()
    {
        using Room text = new();
        Encoding.UTF8.GetBytes($$$"""{"c":"roomJoined","room":{"full_name":{{{Json.Write(Name)}}},"id":{{{Kind}}},"buffer":[""", text);
        int letters = 0, first = _lines.Count;
        while (first > 0 && (letters += _lines[first - 1].Text.Length) < MostLetters)
            first--;
        for (int i = first; i < _lines.Count; i++)
            Encoding.UTF8.GetBytes(i > first ? $",{_lines[i].Text}" : _lines[i].Text, text);
        Encoding.UTF8.GetBytes("]}}", text);
        return text.Text.ToArray();
    }

    /// <param name="Player">Who has said it, or of whom the game tells.</param>
    /// <param name="Key">What the speaker's game calls it; empty when it has no name there.</param>
    /// <param name="Text">As it goes out, in JSON.</param>
    /// <param name="IsOfGame">Whether the game says it, with words that it puts into the reader's language.</param>
    public sealed record Line(string Player, string Key, string Text, bool IsOfGame)
    {
        public static Line Read(string text) => Json.ParseMap(text) is { } line
            ? new(Values.Text(line.GetValueOrDefault("user_id")), Values.Text(line.GetValueOrDefault("key")), text, line.ContainsKey("words"))
            : throw new FormatException("A line of the chat is damaged.");
    }
}
