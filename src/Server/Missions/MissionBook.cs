namespace GameServer;

/// <summary>
/// Hands missions out: daily ones each day, weekly ones for seven days from the first. A new day takes nothing away: a finished mission stays
/// until it is claimed, and what a day or a week had ready is paid when it ends.
/// </summary>
sealed class MissionBook(Call call)
{
    public const string Daily = "daily_missions", Weekly = "weekly_missions";
    public const int Feature = Unlocks.Missions, WeekTrack = 35, FirstDayTrack = 36, Points = Currencies.WeeklyMissionPoints;
    const int Days = 7, Plans = 4;

    /// <summary>The row of the week's rewards says when the day and the week end.</summary>
    Row Clock => call.Me["payouts_milestones"][WeekTrack];

    int Now => call.World.Now;

    int Tomorrow => (Now / Seconds.Day + 1) * Seconds.Day;

    bool IsOpen => call.Me["feature_unlocks"].Find(Feature)?.Int("claims") > 0;

    /// <summary>Begins a new day, when the last one is over. What is counted by day and by week does so for everybody.</summary>
    public void Turn()
    {
        if (Clock.Int("daily_expiration") > Now || !IsOpen && call.Me["stats"].Count == 0)
            return;
        bool isNewWeek = Clock.Int("weekly_expiration") <= Now;
        if (IsOpen)
            EndDay();
        if (isNewWeek)
            BeginWeek();
        Clock["daily_expiration"] = Tomorrow;
        Clock["active_day"] = Days - 1 - (Clock.Int("weekly_expiration") - Tomorrow) / Seconds.Day;
        foreach (Row counter in call.Me["stats"])
        {
            counter["day"] = 0;
            if (isNewWeek)
                counter["week"] = 0;
        }
        if (IsOpen)
            HandOut(isNewWeek);
    }

    /// <summary>Gives the first missions, and a whole week for them.</summary>
    public void Open()
    {
        Clock["weeks"] = 0;
        BeginWeek();
        Clock["daily_expiration"] = Tomorrow;
        Clock["active_day"] = 0;
        HandOut(weeklyToo: true);
    }

    /// <summary>New missions in place of those that were claimed or not finished.</summary>
    void HandOut(bool weeklyToo)
    {
        HandOut(Daily, Clock.Int("active_day") + 1);
        if (weeklyToo)
            HandOut(Weekly, (Clock.Int("weeks") - 1) % Plans + 1);
    }

    /// <summary>Another one of the same difficulty; null when there is none.</summary>
    public Row? Replace(Row claimed)
    {
        int difficulty = call.Rules.Row(Daily, claimed.Int("type")).Int("difficulty");
        claimed["active"] = 0;
        return Next(Daily, Open(Daily).Where(row => row.Int("difficulty") == difficulty && row.Id != claimed.Int("type"))) is { } next ? Begin(Daily, next) : null;
    }

    /// <summary>A daily mission was claimed, which counts for the day's reward.</summary>
    public void CountForDay() => call.Me["payouts_milestones"][FirstDayTrack + Clock.Int("active_day")].Add("missions", 1);

    /// <summary>The player's pass ends: missions that were finished with it can still be claimed.</summary>
    public void EndPass()
    {
        foreach (string table in (ReadOnlySpan<string>)[Daily, Weekly])
            foreach (Row mine in call.Me[table])
                if (mine.Int("active") == 1 && call.Rules.Design(table, mine.Int("type"))?.Rule("req_ml", call.Rules).canAfford() == true)
                    mine["pass_only"] = 0;
    }

    void EndDay()
    {
        Row today = call.Me["payouts_milestones"][FirstDayTrack + Clock.Int("active_day")];
        today["day_completed_progress"] = today.Int("missions");
        MilestoneClaim.PayDue(call, FirstDayTrack + Clock.Int("active_day"));
    }

    void BeginWeek()
    {
        Clock["weekly_expiration"] = Tomorrow + (Days - 1) * Seconds.Day;
        Clock.Add("weeks", 1);
        if (!IsOpen)
            return;
        List<object?> paid = MilestoneClaim.PayDue(call, WeekTrack).Paid;
        if (paid.Count > 0)
            Clock["left_over"] = paid; // the game shows it when the player looks at the new week
        call.Me["currencies"][Points]["amount"] = 0;
        for (int track = WeekTrack; track < FirstDayTrack + Days; track++)
            foreach (string column in (ReadOnlySpan<string>)["last_claim_target", "claims", "missions", "day_completed_progress"])
                call.Me["payouts_milestones"][track][column] = 0;
        Clock["new_flag"] = 1;
    }

    /// <summary>One mission of each difficulty: one that is meant for this turn, or else one for any.</summary>
    void HandOut(string table, int turn)
    {
        foreach (Row old in call.Me[table])
            if (old.Int("active") == 1 && (old.Int("claims") > 0 || call.Rules.Design(table, old.Int("type"))?.Rule("req_ml", call.Rules).canAfford() != true))
                old["active"] = 0;
        foreach (IGrouping<int, IDesignRow> difficulty in Open(table).GroupBy(static row => row.Int("difficulty")).ToList())
            if ((Next(table, difficulty.Where(row => row.Int("turn") == turn)) ?? Next(table, difficulty.Where(static row => row.Int("turn") == 0))) is { } next)
                Begin(table, next);
    }

    IEnumerable<IDesignRow> Open(string table) => (call.Rules.Table(table) ?? [])
        .Where(row => call.Me[table].Find(row.Id)?.Int("active") != 1 && row.Rule("offer_ml", call.Rules).canAfford());

    /// <summary>The one that the player had the longest time ago.</summary>
    IDesignRow? Next(string table, IEnumerable<IDesignRow> missions) => missions.MinBy(row => call.Me[table].Find(row.Id)?.Int("begun") ?? 0);

    Row Begin(string table, IDesignRow mission)
    {
        Row mine = call.Me[table][mission.Id];
        (mine["active"], mine["claims"], mine["last_claim_time"], mine["begun"], mine["pass_only"]) = (1, 0, 0, Now, mission.Int("pass_only"));
        Baseline.Set(mission.Rule("req_ml", call.Rules), call);
        return mine;
    }
}
