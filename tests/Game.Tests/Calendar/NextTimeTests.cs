using GameServer;

namespace GameTests;

/// <summary>Somebody who has collected nearly all that there is, and takes whatever they are let through many days.</summary>
public sealed class NextTimeTests
{
    /// <summary>Days to live, and between two visits. Everything in the calendar comes again within half of them.</summary>
    const int Days = 100, Pause = 2;

    const string Achievements = "profile_achievements";

    /// <summary>Tables of what is given once for good, or at the beginning.</summary>
    static readonly string[] _once = ["feature_unlocks", Achievements, "race_to_pavilo", "shop_chain_items", "pinatas", "payouts_milestones"];

    [Fact]
    public void What_the_calendar_lets_players_take_once_it_lets_them_take_the_next_time()
    {
        using Play play = new(Give.Allow());
        Give.Ask(play, static done => _ = new Fill(_ => done()));
        Give.Features(play);
        HashSet<string> before = [];
        while (Take(play).Count(before.Add) > 0)
        {
            // there is more behind what they may take but once
        }
        Scene.Add("lobby").Add<LiveOpsSync>();
        play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Dictionary<string, int> last = before.Where(static one => !IsOnce(one)).ToDictionary(static one => one, static _ => 0);
        for (int day = 0; day < Days; day += Pause)
        {
            play.Host.Run(61, 0.3f); // the game looks at the clock once a minute
            foreach (string taken in Race(play).Concat(Take(play)))
                last[taken] = day;
            play.Time.Advance(TimeSpan.FromDays(Pause));
        }
        Assert.InRange(last.Count, 100, 2000);
        Assert.Contains("skelpin_cups 4", last.Keys); // the last one
        string[] gone = [.. last.Where(static one => one.Value < Days / 2 && !one.Key.StartsWith(Achievements, StringComparison.Ordinal))
            .Select(static one => $"{one.Key}, the last time on day {one.Value}")];
        Assert.True(gone.Length == 0, string.Join('\n', gone));
    }

    /// <summary>Wins the cups that can be entered now.</summary>
    static IEnumerable<string> Race(Play play)
    {
        foreach (TypeRow cup in TypeSelect.Select("skelpin_cups")!.rows)
        {
            play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            if (TournamentSync.FindCurrentTournamentByType(cup.getInt("tournament_id")) is not { } race)
                continue;
            Task<bool> joined = race.joinTournament();
            play.Host.Until(() => joined.IsCompleted);
            if (!joined.Result)
                continue;
            Give.Cell(play, "tournament_joins", race.id, "score", cup.getInt("max_score"));
            int code = 0;
            play.Ask(done => _ = new Server.SkelpinRewardClaim(cup.id, after: reply => { code = reply.code; done(); }));
            if (code == ReplyCode.Success)
                yield return $"skelpin_cups {cup.id}";
        }
    }

    static bool IsOnce(string thing) => _once.Contains(thing.Split(' ')[0]);

    /// <summary>Who has one keeps it for good.</summary>
    static bool IsLook(Ridar.ExchangeNode node) => node.Payout.tokens is [VexmorMLLeafCell { rowSet: "customizations" or "frames" or "name_tags" }];

    /// <summary>Everything that the game says can be claimed, once.</summary>
    static List<string> Take(Play play)
    {
        List<string> taken = [];
        Give.Ask(play, static done => _ = new Fill(_ => done()));
        foreach (TypeRow set in TypeSelect.Select("exchanges")!.rows.Where(static set => set.getInt("players_claim") == 1))
            foreach (TypeRow row in TypeSelect.Select(set.getString("type_table"))!.rows)
                if (Exchanges.Get(set.id).getNode(row.id) is { } node && node.isClaimable() && !IsLook(node))
                    Claim(reply => node.claim(null, new(reply)), $"{set.getString("type_table")} {row.id}");
        foreach (TypeRow row in TypeSelect.Select("payouts_milestones")!.rows)
        {
            PayoutsMilestones track = PayoutsMilestones.Get(row.id);
            track.updateMilestoneTargets();
            if (track.claimable)
                Claim(reply => track.claim(null, new(reply)), $"payouts_milestones {row.id}");
        }
        return taken;

        void Claim(Func<Action<ServerRequest>, ServerBase.ServerCommand> claim, string what) => play.Ask(done => claim(reply =>
        {
            if (reply.wasSuccessful)
                taken.Add(what);
            done();
        }));
    }

    sealed class Fill(Action<ServerRequest> after) : ServerBase.ServerCommand("HaveAll", null, after);

    sealed class HaveAll : Command
    {
        protected override void Run()
        {
            const int level = 60, plenty = 100_000;
            Me["payouts_milestones"][1]["claims"] = level;
            string[] tables = ["currencies", "seasons_collectables", "event_hyper_collectables", "pavilo_quorvent_consumer_items", "teams_collection_symbols"];
            foreach (string table in tables)
                foreach (DesignRow thing in Design[table])
                    Me[table][thing.Id]["amount"] = plenty;
            Me["seasons_collectables"][Design["seasons_collectables"].Last().Id]["amount"] = 0; // a whole album would begin anew by itself
        }
    }
}
