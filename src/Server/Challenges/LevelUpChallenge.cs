namespace GameServer;

/// <summary>
/// A race against the clock to the player's next levels, one a week. It begins on a new day or after a round, and never beside another one.
/// What was reached in time can be claimed until the player goes on to another round.
/// </summary>
sealed class LevelUpChallenge(Call call)
{
    public const string Table = "level_up_challenges", Track = "payouts_milestone_id";

    const string Tracks = "payouts_milestones";
    const int PlayerLevel = 1;

    readonly GameObject _me = call.Me;

    IEnumerable<Row> All => call.Design[Table].Select(challenge => _me[Tracks].Find(challenge.Int(Track))).OfType<Row>();

    void Begin()
    {
        int now = call.World.Now, level = _me[Tracks][PlayerLevel].Int("claims");
        if (All.Any(mine => mine.Int("open") == 1 || now < mine.Int("start_time") + Seconds.Week) ||
            MilestoneClaim.Due(call, PlayerLevel).Count > 0) // a level that waits would count
            return;
        if (call.Design[Table].LastOrDefault(challenge => challenge.Int("min_level") <= level) is not { } next)
            return;
        int track = next.Int(Track), last = MilestoneTargets.Of(call.Rules, track, 0)[^1].Target;
        if (level + last > MilestoneTargets.Of(call.Rules, PlayerLevel, 0).Count + 1)
            return;
        Row mine = _me[Tracks][track];
        (mine["open"], mine["seen"], mine["start_time"], mine["end_time"]) = (1, 0, now, now + next.Int("duration"));
        (mine["claims"], mine["last_claim_target"]) = (0, 0);
        Baseline.Set(call.Rules.Row(Tracks, track).Rule("progress_ml", call.Rules), call);
    }

    /// <summary>The levels of a round count when it began in time.</summary>
    void End(int begun)
    {
        foreach (Row mine in All.Where(mine => mine.Int("open") == 1 && mine.Int("end_time") < begun).ToList())
        {
            MilestoneClaim.PayDue(call, mine.Int("type")); // which may give more time
            if (mine.Int("end_time") < begun)
                mine["open"] = 0;
        }
    }

    sealed class OnNewDay : NewDay
    {
        public override void Begin(int day)
        {
            if (!Round.IsOn(Me))
                new LevelUpChallenge(Call).Begin();
        }
    }

    sealed class AfterRound : RoundEffect
    {
        public override void After(RoundReport report)
        {
            LevelUpChallenge challenge = new(Call);
            challenge.End(report.Round.Begun);
            challenge.Begin();
        }
    }
}
