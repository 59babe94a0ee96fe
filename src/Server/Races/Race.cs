namespace GameServer;

/// <summary>
/// The race of three days: cups with a finish, of which a player drives for one at a time. They open one after the other. Each has a start every
/// few minutes, before which its racers queue; from then on they have time until the end of the three days.
/// </summary>
sealed class Race : TournamentKind
{
    public const string Claimed = "claimed";

    /// <summary>The currency that cups cost.</summary>
    public const int Tickets = Currencies.RaceTickets;

    /// <summary>The setting that says how many seconds before its start a grand final can be joined.</summary>
    const int JoinFinalBefore = 224;

    /// <summary>How many seconds a round takes the quick ones and the slow ones, with what comes between two.</summary>
    const int Quick = 140, Slow = 260;

    /// <summary>How far the finish is for who has joined, and the boost that it was measured by. Both stay as they are, and so do the others' scores.</summary>
    public const string Finish = "finish", Boost = "boost";

    public static Row Of(GameObject player) => player["skelpin"][1];

    /// <summary>Null for tournaments that are no race.</summary>
    public static IDesignRow? Cup(DesignRow type, RuleWorld rules) => rules.Table("skelpin_cups")!.FirstOrDefault(cup => cup.Int("tournament_id") == type.Id);

    public static bool IsDriving(GameObject player) => Of(player).Int("active_tournament_id") > 0;

    static Row FinalTrack(GameObject player) => player["payouts_milestones"][Constants.PayoutsMilestones.GrandFinal];

    /// <summary>
    /// Rounds bring more in better rooms. The finishes of the next cup are as much farther, and its racers as much faster, for who plays there. A single
    /// round in a better room changes nothing: who has just tried it goes on where they were.
    /// </summary>
    public static void Measure(GameObject player) =>
        FinalTrack(player)["target_factor"] = Math.Max(1, Math.Min(player.Personal.Int("last_bingo_boost_played"), player.Personal.Int("bingo_boost_played_before")));

    /// <summary>They may join another one.</summary>
    public static void Leave(GameObject player)
    {
        Measure(player);
        Row mine = Of(player);
        (mine["active_tournament_id"], mine["active_tournament_type"], mine["active_tournament_game_started"]) = (0, 0, 0);
    }

    protected override bool IsFor(DesignRow type) => Cup(type, Rules) != null;

    public override bool IsOpen(Tournament tournament)
    {
        IDesignRow cup = Cup(tournament.Type, Rules)!;
        int start = NextStart(tournament, cup);
        return !IsDriving(Me) && tournament.Start + cup.Int("tournament_start_buffer") <= Now && start < tournament.End &&
            (cup.Int("premium_cup") == 0 || start - Now <= Design["settings"][JoinFinalBefore]?.Int("value"));
    }

    public override int Start(Tournament tournament) => tournament.Join(Call)?.Int(League.Joined) ?? NextStart(tournament, Cup(tournament.Type, Rules)!);

    int NextStart(Tournament tournament, IDesignRow cup)
    {
        int every = cup.Int("starts_every"), open = Math.Max(Now - tournament.Start, cup.Int("tournament_start_buffer"));
        return tournament.Start + (open / every + 1) * every;
    }

    public override void Enter(Tournament tournament, Row join)
    {
        IDesignRow cup = Cup(tournament.Type, Rules)!;
        int start = NextStart(tournament, cup);
        join[League.Joined] = start;
        (join[Finish], join[Boost]) = (cup.Int("max_score"), RoundBoost.OfRace(Rules));
        tournament.SetCounted(Me, 0);
        if (cup.Int("premium_cup") == 1)
            FinalTrack(Me)["last_claim_target"] = 0;
        Row mine = Of(Me);
        (mine["active_tournament_id"], mine["active_tournament_type"]) = (tournament.Id, tournament.Type.Id);
        (mine["active_tournament_start"], mine["active_tournament_end"]) = (start, tournament.End);
        (mine["active_tournament_game_started"], mine["previous_score"], mine["previous_rank"]) = (0, 0, 0);
    }

    /// <summary>Nobody gets on beyond the finish.</summary>
    public override long Gain(Tournament tournament, Row join, RoundReport report)
    {
        Row mine = Of(Me);
        if (mine.Int("active_tournament_id") != tournament.Id || mine.Int("active_tournament_game_started") != 1 || join.Int(League.Joined) > report.Round.Begun)
            return 0;
        IDesignRow cup = Cup(tournament.Type, Rules)!;
        int balls = Math.Min(Math.Min(report.Daubs, (Json.ParseList(mine.Text("ball_ids")) ?? []).Count * report.Round.Cards), // a card has each number once, and it was daubed
            (Json.ParseList(Call.Post.Fields.GetValueOrDefault("card_results") ?? "") ?? []).OfType<Map>()
                .Sum(static card => Math.Max(0, Values.IntOrZero(card.GetValueOrDefault("skelpin_bonus")))));
        double gain = report.Bingos.Sum() * Worth("payout_per_bingo") + balls * Worth("payout_bonus_cheese");
        int boost = RoundBoost.ForRace(Rules, Exchange(report.Round.Exchange)[report.Round.Room].Row, report.Round.Cards);
        long counted = Math.Clamp((long)gain * boost, 0, Math.Max(0, cup.Int("max_score") - join.Long("score")));
        mine.Add("amount", counted); // all that the player's racers have ever run
        return counted;

        double Worth(string column) => cup.Rule(column, Rules).target();
    }

    /// <summary>
    /// They queue one by one, sit down with the player each day, play as many rounds then and as well as the player did in the week before, and stop
    /// at the finish.
    /// </summary>
    public override IEnumerable<(DesignRow Resident, long Score, int Time)> Others(Tournament tournament)
    {
        IDesignRow cup = Cup(tournament.Type, Rules)!;
        Row? join = tournament.Join(Call);
        (int finish, int boost) = join?.Int(Finish) > 0 ? (join.Int(Finish), join.Int(Boost)) : (cup.Int("max_score"), RoundBoost.OfRace(Rules));
        int start = Start(tournament), until = Math.Min(Now, tournament.End), room = tournament.Type.Int("room_size");
        int queue = room - 1 - Math.Clamp((start - until) * (room - 1) / cup.Int("starts_every"), 0, room - 1);
        Rivals rivals = new(tournament, Call);
        (double points, double rounds) = join != null ? (Values.Double(join[League.Pace] ?? 0), Values.Double(join[League.Rounds] ?? 0)) : League.PaceOf(Call);
        double usual = League.Type(Design).Number("score_a_round"), worth = (rounds > 0 ? points / rounds : usual) / usual * tournament.ScoreARound * boost;
        return rivals.Room(rivals.Among).Take(queue).Select(one =>
        {
            long score = Score(one, until);
            int early = start, late = until; // since when they have it
            while (early < late)
            {
                int middle = early + (late - early) / 2;
                if (Score(one, middle) >= score)
                    late = middle;
                else
                    early = middle + 1;
            }
            return (one.Resident, score, late);
        });

        long Score((DesignRow Resident, double Share) one, int time)
        {
            Random luck = rivals.Luck(one.Resident);
            int round = luck.Next(Quick, Slow);
            double run = 0;
            for (int day = start; day < time; day += Seconds.Day)
                run += Rivals.Form(luck) * Math.Min((int)Math.Ceiling(Math.Max(1, rounds)), (Math.Min(time, day + Seconds.Day) - day) / round);
            return Math.Min(finish, (long)(run * worth * one.Share));
        }
    }
}
