namespace GameServer;

/// <summary>Several players at once, such as those who speak in a chat.</summary>
sealed class UserDataSync : Command
{
    protected override void Run()
    {
        foreach (string id in List("userIds").Take(Bounds.MostToldOf).Select(Values.Text).Distinct())
            if (Residents.Player(id, Call) is { } player)
                Show(player);
    }
}
