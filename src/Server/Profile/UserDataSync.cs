namespace GameServer;

/// <summary>Several players at once, such as those who speak in a chat.</summary>
sealed class UserDataSync : Command
{
    const int Most = 100;

    protected override void Run()
    {
        foreach (object? id in (Json.ParseList(Text("userIds")) ?? []).Take(Most))
            if (Residents.Player(Values.Text(id), Call) is { } player)
                Show(player);
    }
}
