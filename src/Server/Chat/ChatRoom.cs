namespace GameServer;

/// <summary>A room of the chat that somebody is in.</summary>
sealed class ChatRoom(string name, int kind)
{
    readonly Allowance _allowance = new(Bounds.HeardAtOnce, Bounds.HeardInASecond);

    public string Name => name;
    public int Kind => kind;
    public List<ChatConnection> Members { get; } = [];

    /// <summary>False while so many speak that nobody could read it.</summary>
    public bool MayHear(TimeProvider time) => _allowance.Take(time);
}
