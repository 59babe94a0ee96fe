namespace GameServer;

/// <summary>
/// The players that every server has, so that nobody plays alone: who they are stands in the table "residents", and what they do
/// follows from their habits there. Their numbers lie below those of real players.
/// </summary>
static class Residents
{
    const int Before = 1_000_000, InOneRoom = 20, Level = 1, RoundsForLevel = 15, LevelsForEpisode = 4, LevelsForSign = 5;

    /// <summary>How long their rounds are spread.</summary>
    const int Stay = 10 * Seconds.Hour;

    /// <summary>What comes together in a round of two cards.</summary>
    static readonly (string Stat, double InRound)[] _counted = [("games_played", 1), ("games_completed", 1), ("cards", 2), ("daubs", 18), ("power_ups", 1.5), ("pieces", 0.2)];

    public static string Id(DesignRow resident) => Values.Text(Before + resident.Id);

    /// <summary>Null for a real player.</summary>
    public static DesignRow? Find(DesignTables design, string id) => Number.TryRead(id, out int number) ? design["residents"][number - Before] : null;

    public static string TeamId(DesignRow team) => Values.Text(Before + team.Id);

    /// <summary>The team of that number, when it is one that residents have founded.</summary>
    public static DesignRow? FindTeam(DesignTables design, string id) => Number.TryRead(id, out int number) ? design["resident_teams"][number - Before] : null;

    /// <summary>When one was there last, to the hour.</summary>
    public static int LastSeen(DesignRow resident, int now)
    {
        int time = now;
        while (time > now - 2 * Seconds.Day && Rounds(resident, time - Seconds.Hour, time) == 0)
            time -= Seconds.Hour;
        return time;
    }

    /// <summary>How many rounds one has played between two times.</summary>
    public static int Rounds(DesignRow resident, int from, int until)
    {
        return Math.Max(0, Until(until) - Until(from));

        int Until(int time)
        {
            int day = resident.Int("rounds_a_day"), awake = time - resident.Int("first_hour") * Seconds.Hour;
            return awake / Seconds.Day * day + (int)(day * Math.Min(1, awake % Seconds.Day / (double)Stay));
        }
    }

    /// <summary>Some of them, for a round.</summary>
    public static List<object?> InRoom(DesignTables design, Random random)
    {
        DesignRow[] all = [.. design["residents"]];
        random.Shuffle(all);
        return [.. all.Take(InOneRoom).Select(Id)];
    }

    /// <summary>Any player, real or not; null when there is none of that number.</summary>
    public static GameObject? Player(string id, Call call)
    {
        if (Find(call.Design, id) is not { } resident)
            return call.World.Accounts.Exists(id) ? call.Get("user", id) : null;
        GameObject player = call.Get("user", id);
        if (player.Main.Text("name") != resident.Text("name") || player.Main.Int("resident") == 0 || player.Main["alliance"] == null || player["skelpin"].Find(1) == null)
            Settle(player, resident, call.World);
        return player;
    }

    /// <summary>Writes down what can be seen of one, when somebody first looks.</summary>
    static void Settle(GameObject player, DesignRow resident, World world)
    {
        int level = resident.Int("level"), rounds = level * RoundsForLevel;
        player.Main["resident"] = 1;
        player.Personal["create_time"] = world.Now - rounds / resident.Int("rounds_a_day") * Seconds.Day;
        (player.Main["name"], player.Main["image"]) = (resident["name"], resident["avatar"]);
        player["payouts_milestones"][Level]["claims"] = level;
        player.Main["avatar_frame"] = Worn("frames", level) ?? 0;
        if (Worn("name_tags", level / LevelsForSign - 1) is { } sign)
            player["name_tags"][sign]["amount"] = 1;
        player["feature_unlocks"][Unlocks.Teams]["claims"] = 1;
        DesignTable racers = world.Design["skelpin_rats"];
        player["skelpin"][1]["rat_id"] = racers.ElementAt(resident.Id % racers.Count).Id;
        player.Main["alliance"] ??= world.Design["resident_teams"][resident.Int("team")] is { } team ? int.Parse(TeamId(team)) : 0;
        foreach (DesignRow episode in world.Design["bingo_episodes"])
            if (episode.Int("node_sequence") * LevelsForEpisode <= level)
                player["bingo_episodes"][episode.Id]["claims"] = 1;
        foreach ((string stat, double inRound) in _counted)
            player["stats"][stat]["c"] = (int)(rounds * inRound);
        player["stats"]["bingos"]["c"] = (int)(rounds * 2 * resident.Number("skill"));

        // Some have nothing on; the others choose from more things with their level.
        int? Worn(string table, int choice) =>
            world.Design[table].Take(choice).ElementAtOrDefault(resident.Id * 7 % (choice + 2))?.Id;
    }
}
