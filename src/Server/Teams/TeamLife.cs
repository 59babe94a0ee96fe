namespace GameServer;

/// <summary>
/// What a team's residents do. It follows from their habits, so nothing runs while nobody looks: they reveal what the day has, ask for
/// symbols and give some away, and newcomers find a team that a player has founded.
/// </summary>
sealed class TeamLife(Team team, Call call)
{
    const int RequestLasts = 8 * Seconds.Hour;

    /// <summary>Rounds of the best players for one reveal, and for one chip on the peg board.</summary>
    const double RoundsForReveal = 4, RoundsForChip = 1.5;

    /// <summary>A founded team gets its first newcomer after some minutes and another one every few hours, up to so many.</summary>
    const int First = 600, Between = 4 * Seconds.Hour, Newcomers = 16, StayInTeamOf = 8;

    /// <summary>One in so many days a resident lacks a symbol. Who gives it away has first played some rounds.</summary>
    const int AsksEvery = 3, MostPatience = 10;

    DesignTables Design => call.Design;
    int Now => call.World.Now;
    Row Life => team.Data["life"][""];

    public void GoOn()
    {
        int since = Life.Int("seen");
        if (since == Now && Life["week"] != null)
            return;
        Occasion? week = TeamCollection.Week(call);
        if (Life.Int("week") is > 0 and var last && last != week?.Id && Calendar.Find(Design["calendar"], last) is { } before)
            foreach ((Row member, DesignRow resident) in Members())
                Play(member, resident, since, before); // to its end
        if (week != null)
            new TeamCollection(team, call).Begin(week);
        foreach ((Row member, DesignRow resident) in Members())
            Play(member, resident, since, week);
        Life["seen"] = Now;
        if (team.IsFounded)
            Welcome(week);
        Give();
        if (since > 0)
            Ask(Math.Max(since, Now - RequestLasts));
    }

    List<(Row Member, DesignRow Resident)> Members() =>
        [.. from member in team.Members let resident = Residents.Find(Design, member.Key) where resident != null select (member, resident)];

    void Play(Row member, DesignRow resident, int since, Occasion? week)
    {
        member["last_active"] = Residents.LastSeen(resident, Now);
        if (week == null)
            return;
        TeamCollection collection = new(team, call);
        since = Math.Max(since, week.Start);
        int end = Math.Min(Now, week.End);
        for (int day = since / Seconds.Day; day <= end / Seconds.Day; day++)
        {
            int from = Math.Max(since, day * Seconds.Day), until = Math.Min(end, (day + 1) * Seconds.Day - 1);
            member.Add("zobrik_drops_weekly", Done(resident, day, until, RoundsForChip) - Done(resident, day, from, RoundsForChip));
            if (Design["teams_collection_items"][day - week.Start / Seconds.Day + 1] is { } item && Reveals(resident, week, day, from) is var before)
                collection.Reveal(member.Key, item, before, Reveals(resident, week, day, until) - before);
        }
    }

    static int Done(DesignRow resident, int day, int time, double rounds) =>
        (int)Math.Ceiling(Residents.Rounds(resident, day * Seconds.Day, time) * resident.Number("skill") / rounds);

    /// <summary>How often a resident has revealed the day's item by then. Each team has better weeks and worse ones.</summary>
    public static int Reveals(DesignRow resident, Occasion week, int day, int time)
    {
        int seed = week.Id % 100_000 * 31 + resident.Int("team");
        return Done(resident, day, time, RoundsForReveal * (0.65 + 0.7 * new Random(unchecked(seed * seed)).NextDouble())); // squared, or weeks would repeat soon
    }

    void Welcome(Occasion? week)
    {
        foreach (Row invitation in team.Data["invited"].ToList())
            if (Residents.Find(Design, invitation.Key) is { } invited && !team.IsFull && Residents.Rounds(invited, invitation.Int("time"), Now) > 0 && IsFree(invited))
                team.Add(Residents.Player(invitation.Key, call)!);
        int due = Math.Min(Newcomers, (Now - Life.Int("founded") - First + Between) / Between);
        while (Life.Int("came") < due && team.JoinRule == Team.OpenToAll && !team.IsFull && Next() is { } next)
        {
            string id = Residents.Id(next);
            int arrived = Life.Int("founded") + First + Life.Int("came") * Between;
            Team.Find(call.Get("user", id).Main.Text("alliance"), call)?.Remove(id);
            team.Add(Residents.Player(id, call)!);
            team.TellOthers();
            Life.Add("came", 1);
            Play(team.Members[id], next, arrived, week);
        }
    }

    /// <summary>Somebody without a team, or else of a large one that no player is in. Who has left doesn't come back.</summary>
    DesignRow? Next()
    {
        DesignRow[] all = [.. Design["residents"].Where(resident => resident.Int("level") >= team.Data.Main.Int("min_level"))];
        new Random(int.Parse(team.Id) + Life.Int("came")).Shuffle(all);
        return Array.Find(all, resident => IsFree(resident) && IsNew(resident)) ?? Array.Find(all, resident => IsNew(resident) && IsOfLargeTeam(resident));

        bool IsNew(DesignRow resident) => call.Get("user", Residents.Id(resident))["team_scores"].Find(team.Id) == null && team.Members.Find(Residents.Id(resident)) == null;
    }

    string TeamOf(DesignRow resident) => call.Get("user", Residents.Id(resident)).Main["alliance"] is { } team ? Values.Text(team)
        : Design["resident_teams"][resident.Int("team")] is { } row ? Residents.TeamId(row) : "0";

    bool IsFree(DesignRow resident) => TeamOf(resident) == "0";

    bool IsOfLargeTeam(DesignRow resident) => Residents.FindTeam(Design, TeamOf(resident)) is { } row && Team.Find(Residents.TeamId(row), call) is { } other &&
        other.Members.Count > StayInTeamOf && other.Members.All(member => Residents.Find(Design, member.Key) != null);

    /// <summary>Answers what is asked for. Players come first: residents wait longer for each other, and so leave them somebody to help.</summary>
    void Give()
    {
        foreach (Row request in team.Data["requests"].ToList())
        {
            if (request.Int("expire_time") <= Now - RequestLasts)
                team.Data["requests"].Delete(request);
            if (request.Int("sent") != 0 || request.Int("expire_time") <= Now)
                continue;
            string asks = request.Text("userid");
            if (!Gifts.HasRoom(call.Get("user", asks)))
                continue;
            int patience = Residents.Find(Design, asks) == null ? 1 : 3;
            Random habit = new(request.Int("time"));
            foreach ((Row member, DesignRow resident) in Members())
                if (habit.Next(1, MostPatience) * patience <= Residents.Rounds(resident, request.Int("time"), Now) && member.Key != asks)
                {
                    new SymbolGifts(team, call).Answer(request, Residents.Player(member.Key, call)!);
                    break;
                }
        }
    }

    void Ask(int since)
    {
        int symbols = Design["teams_collection_symbols"].Count();
        foreach ((Row member, DesignRow resident) in Members())
        {
            int time = Now / Seconds.Day * Seconds.Day + resident.Int("first_hour") * Seconds.Hour;
            Random habit = new(time / Seconds.Day + resident.Id * 31);
            if (habit.Next(AsksEvery) == 0 && time > since && time <= Now)
                new SymbolGifts(team, call).Ask(member.Key, habit.Next(symbols) + 1, time);
        }
    }
}
