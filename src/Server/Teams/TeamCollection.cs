namespace GameServer;

/// <summary>What a team's members have revealed this week: what it brings the team, and who was best on each day.</summary>
sealed class TeamCollection(Team team, Call call)
{
    /// <summary>The week that runs now; null when the calendar has none.</summary>
    public static Occasion? Week(Call call) =>
        Calendar.Between(call.Design["calendar"], call.World.Now, call.World.Now).FirstOrDefault(static occasion => occasion.Data.ContainsKey("teams_collection_weekly"));

    /// <summary>Everything begins anew with a week but what counts for all time.</summary>
    public void Begin(Occasion week)
    {
        Row life = team.Data["life"][""];
        if (life.Int("week") == week.Id)
            return;
        if (life.Int("week") is > 0 and var last)
            team.Data["tournament_joins"][last]["score"] = team.Data["currencies"][Currencies.TeamPoints].Long("amount");
        Row join = team.Data["tournament_joins"][week.Id];
        (join["tournament_id"], join["object_id"], join["score"]) = (week.Id, team.Id, 0);
        life["week"] = week.Id;
        team.Data.Main["booster"] = 1;
        team.Data["currencies"][Currencies.TeamPoints]["amount"] = 0;
        foreach (string rowSet in (ReadOnlySpan<string>)["reveals", "teams_collection_items", "scheduler_data"])
            team.Data[rowSet].Clear();
        foreach (Row member in team.Members)
            (member["reveals_booster"], member["zobrik_drops_weekly"]) = (0, 0);
        team.Data["scheduler_data"][week.Id]["started"] = 1;
    }

    /// <param name="before">How often the member had revealed it on that day. The first time brings the team least.</param>
    public long Reveal(string member, DesignRow item, int before, int times = 1)
    {
        if (times <= 0 || team.Members.Find(member) is not { } row)
            return 0;
        double boost = call.Design["teams_boosters"][Math.Max(1, team.Data.Main.Int("booster"))]!.Number("boost");
        long points = 0;
        for (int level = before; level < before + times; level++)
            points += (long)VexmorMLLeaf.Whole(new VexmorMLNode(item["alliance_payout_ml"], call.Rules, level).target() * boost);
        team.Data["currencies"][Currencies.TeamPoints].Add("amount", points);
        if (team.Data["life"][""].Int("week") is > 0 and var now)
            team.Data["tournament_joins"][now]["score_time"] = call.World.Now;
        row.Add("team_points_all_time", points);
        row.Add("reveals_booster", times);
        if (Residents.Find(call.Design, member) == null && team.Data["life"][""].Int("week") is > 0 and var week)
            Share(call.Get("user", member)["team_weeks"][week], points);

        Row day = team.Data["teams_collection_items"][item.Id];
        long reveals = team.Data["reveals"][member].Add(item.Key, times);
        if (reveals == times)
            day.Add("claims", 1);
        if (reveals > day.Int("leader_claims"))
            (day["leader_id"], day["leader_claims"]) = (int.Parse(member), reveals);
        return points;
    }

    /// <summary>Who changes their team has a share in what the one wins for which they have done most.</summary>
    void Share(Row week, long points)
    {
        long mine = week.Add($"for_{team.Id}", points);
        if (mine <= week.Long("most"))
            return;
        (week["team"], week["most"]) = (team.Id, mine);
    }
}
