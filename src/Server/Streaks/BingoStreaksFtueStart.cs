namespace GameServer;

/// <summary>The player's first streak comes as soon as streaks are open to them, in place of one that runs.</summary>
sealed class BingoStreaksFtueStart : Command
{
    public const int First = 4;
    public const string Completed = "bingo_streak_ftue_completed";

    protected override void Run()
    {
        RowSet streaks = Me[StreakBonuses.RowSet];
        if (Me.Personal.Int(Completed) == 1 || streaks.Find(First)?.Int("end_time") > 0)
            Refuse("the player has had the first streak");
        if (!Rules.Row(StreakBonuses.RowSet, First).Rule("req_ml", Rules).canAfford())
            Refuse("the player is not ready for it");
        foreach (Row other in streaks)
            if (other.Int("end_time") > Now)
                other["end_time"] = Now;
        Row first = streaks[First];
        (first["type"], first["start_time"], first["end_time"]) = (First, Now, Now + Rules.Setting("bingo_streaks_ftue_time", 0));
    }
}
