namespace GameServer;

/// <summary>The week of the league: it begins with a player's first round, or when they look at it, and is settled when they come back after its end.</summary>
static class League
{
    /// <summary>Seconds for which a round that was begun before the end is waited for.</summary>
    const int LongestRound = 1800;

    /// <summary>In how many cards most players soon play, who have begun with one.</summary>
    const int UsualCards = 3;

    /// <summary>Of a week that is over and paid.</summary>
    public const string Settled = "settled";

    /// <summary>
    /// Of who has joined a tournament: when; what they used to bring the league on a day before that, and in how many rounds; their best room and
    /// their league then.
    /// </summary>
    public const string Joined = "joined_time", Pace = "pace", Rounds = "pace_rounds", Room = "best_room", Among = "among";

    /// <summary>How many rounds the player has played in a week.</summary>
    public const string Played = "rounds";

    /// <summary>The player's part in the week that their last round has counted for; null before the first one.</summary>
    public static Row? Last(Call call) => call.Me["tournament_joins"]
        .Where(join => join[CountTournaments.LastTags] != null && join.Int(Joined) <= call.World.Now).MaxBy(static join => join.Int(Joined)); // a date may have been wrong

    /// <summary>From 1 on.</summary>
    public static int Of(GameObject? who, DesignRow type) => Math.Max(1, who?.Main.Int(Column(type)) ?? 1);

    /// <summary>The row id of the league that who has that place of a room goes to; null when they stay.</summary>
    public static int? After(DesignRow league, int place, int room)
    {
        return place <= Range("promotions") ? league.Id + 1 : Range("demotions") is > 0 and var falling && place > room - falling ? league.Id - 1 : null;

        int Range(string column) => league[column] is List<object?> and [Map change, ..] ? Values.IntOrZero(change.GetValueOrDefault("range")) : 0;
    }

    static string Column(DesignRow type) => $"tournament_{type.Id}_league";

    /// <summary>How many rounds a day a resident plays, counted as those of a good player.</summary>
    public static double Habit(DesignRow resident) => resident.Int("rounds_a_day") * resident.Number("skill");

    /// <summary>Those of the residents who play as much as is usual in that league. Neighbouring leagues share some.</summary>
    public static DesignRow[] Players(DesignRow[] residents, DesignRow type, int league, DesignTables design)
    {
        int leagues = design["tournament_leagues"].Count(row => row.Int("tournament_id") == type.Id), several = Math.Min(residents.Length, 2 * type.Int("room_size"));
        if (leagues < 2)
            return residents;
        int first = (residents.Length - several) * (Math.Clamp(league, 1, leagues) - 1) / (leagues - 1);
        return [.. residents.OrderBy(Habit).Skip(first).Take(several)];
    }

    public static DesignRow Type(DesignTables design) => design["tournaments"].First(static type => type.Int("points_a_daub") > 0);

    /// <summary>
    /// What the player has brought on a day of their last week, or of their first one while it runs, and in how many rounds; before that, what their
    /// first rounds promise.
    /// </summary>
    public static (double Points, double Rounds) PaceOf(Call call)
    {
        DesignTables design = call.Design;
        int now = call.World.Now;
        Tournament? last = call.Me["tournament_joins"].Where(static join => join.Long("score") > 0 && join.Int(Played) > 0)
            .Select(join => Tournament.Known(design, join.Int("tournament_id")))
            .Where(static one => one is { CountsPlay: true }).MaxBy(one => one!.End < now ? one.End : 0);
        if (last?.Join(call) is { } join)
        {
            double days = Math.Min(last.End, now) / Seconds.Day - Math.Max(last.Start, join.Int(Joined)) / Seconds.Day + 1;
            return (join.Long("score") / days, join.Int(Played) / days);
        }
        DesignRow type = Type(design);
        int points = Done("daubs") * type.Int("points_a_daub") + Done("bingos") * type.Int("points_a_bingo");
        double lived = Math.Max(1, (now - call.Me.Personal.Int("creation_time")) / Seconds.Day + 0.5), rounds = Done("games_completed") / lived; // the day goes on
        return ((double)points * UsualCards / Math.Max(1, Done("cards")) * rounds, rounds);

        int Done(string what) => call.Me["stats"].Find(what)?.Int("c") ?? 0;
    }

    /// <summary>A new week: what the last one brought is settled, and everybody begins at 0.</summary>
    public static void Begin(Tournament tournament, Call call)
    {
        SettleAll(call, isNew: true);
        tournament.SetCounted(call.Me, 0);
        foreach (int track in Tracks(tournament.Type, Of(call.Me, tournament.Type), call))
            call.Me["payouts_milestones"][track]["last_claim_target"] = 0;
    }

    /// <summary>Leaves a message with the prize for each week that is over, and moves the player to their next league. It happens once.</summary>
    /// <param name="isNew">A new one begins, and can't wait for the last round of the old one.</param>
    public static void SettleAll(Call call, bool isNew = false)
    {
        foreach (Row join in call.Me["tournament_joins"].Where(static join => join.Int(Settled) == 0).ToList())
            if (Tournament.Known(call.Design, join.Int("tournament_id")) is { } tournament && tournament.Type.Int("results_folder") > 0 && tournament.End < call.World.Now &&
                (isNew || !Round.IsOn(call.Me) || tournament.End + LongestRound < call.World.Now))
                Settle(tournament, join, call);
    }

    /// <summary>A pass ends: weeks that were played with it pay its share, and the one that goes on what was reached so far.</summary>
    public static List<object?> EndPass(Call call)
    {
        SettleAll(call);
        List<object?> paid = [];
        foreach (int track in OpenTracks(call))
            if (call.Rules.Row("payouts_milestones", track).Rule("req_ml", call.Rules) is { tokens.Count: > 0 } pass && pass.canAfford())
                paid.AddRange(MilestoneClaim.PayDue(call, track).Paid);
        return paid;
    }

    static void Settle(Tournament tournament, Row join, Call call)
    {
        join[Settled] = 1;
        Standings standings = new(tournament, call);
        VexmorMLNode prize = new(new List<object?>(), call.Rules);
        if (standings.Prize() is { } tier)
            prize.merge(Fixed(new(tier["payout"], call.Rules)));
        foreach (int track in Tracks(tournament.Type, join.Int("league"), call))
            if (call.Rules.Row("payouts_milestones", track).Rule("req_ml", call.Rules).canAfford())
                foreach ((int target, IDesignRow row) in MilestoneClaim.Due(call, track))
                {
                    prize.merge(Fixed(MilestonePayout.Of(call.Rules, track, row)));
                    call.Me["payouts_milestones"][track]["last_claim_target"] = target;
                }
        Row result = Mailbox.Put(call.Me, tournament.Type.Int("results_folder"), "-1", call.Me.Id, "", call.World.Now);
        Occasion? season = Calendar.Between(call.Design["calendar"], tournament.Start, tournament.Start)
            .FirstOrDefault(static one => one.Data.ContainsKey("season") || one.Data.ContainsKey("event_season"));
        result["metadata"] = Json.Write(new Map { ["tournament_id"] = tournament.Id, ["season"] = season?.Data }); // the player is in another one by now
        result["attachment"] = Json.Write(Payer.Fixed(prize));
        if (standings.LeagueAfter(standings.Place) is { } next)
            call.Me.Main[Column(tournament.Type)] = call.Design["tournament_leagues"][next]!.Int("league_id");
        if (tournament.CountsPlay)
            tournament.SetCounted(call.Me, 0); // or it would count on the road of the next league

        VexmorMLNode Fixed(VexmorMLNode rule) => new(Payer.Fixed(rule), call.Rules);
    }

    /// <summary>What is paid for on the way, to everybody and to those with a pass.</summary>
    static IEnumerable<int> Tracks(DesignRow type, int league, Call call) =>
        call.Design["tournament_leagues"].FirstOrDefault(row => row.Int("tournament_id") == type.Id && row.Int("league_id") == league) is { } row ? Tracks(row) : [];

    static IEnumerable<int> Tracks(DesignRow league) =>
        league["content"] is Map content
            ? new[] { "milestone", "pass_milestone" }.Select(key => Values.IntOrZero(content.GetValueOrDefault(key))).Where(static track => track > 0) : [];

    /// <summary>Players have those of the league in which they began the week, until it is settled.</summary>
    static List<int> OpenTracks(Call call) => [.. call.Me["tournament_joins"].Where(static join => join.Int(Settled) == 0)
        .SelectMany(join => Tournament.Known(call.Design, join.Int("tournament_id")) is { } week ? Tracks(week.Type, join.Int("league"), call) : [])];

    /// <summary>Each league has tracks of its own.</summary>
    sealed class OwnTracks : MilestoneCondition
    {
        public override bool Allows(int track) => !Design["tournament_leagues"].Any(league => Tracks(league).Contains(track)) || OpenTracks(Call).Contains(track);
    }
}
