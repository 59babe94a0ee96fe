namespace GameServer;

/// <summary>
/// The players that every server has, so that nobody plays alone: who they are stands in the table "residents", what they do
/// follows from their habits there. Their numbers begin where no real player's will come.
/// </summary>
sealed class Residents(World world)
{
    const int First = 900_000_000, InOneRoom = 20;

    DesignTable All => world.Design["residents"];

    public static string Id(DesignRow resident) => Values.Text(First + resident.Id);

    public DesignRow? Find(string player) => int.TryParse(player, out int number) && number > First ? All[number - First] : null;

    /// <summary>Some of them, for a round.</summary>
    public List<object?> InRoom(Random random)
    {
        DesignRow[] all = [.. All];
        random.Shuffle(all);
        return [.. all.Take(InOneRoom).Select(Id)];
    }

    /// <summary>Writes down what can be seen of one when somebody first looks.</summary>
    public void Settle(GameObject player)
    {
        if (Find(player.Id) is not { } resident || player.Main.Text("name") == resident.Text("name"))
            return;
        (player.Main["name"], player.Main["image"]) = (resident["name"], resident["avatar"]);
        player["stats"]["player_level"]["c"] = resident["level"];
    }
}
