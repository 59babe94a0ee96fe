namespace GameServer;

/// <summary>Settles a feature for the player when its time is over, once on each occasion that began for them.</summary>
abstract class OccasionEnd(string feature) : OccasionCommand(feature)
{
    /// <summary>What was earned and not taken, until the game has told the player that it was paid.</summary>
    internal const string LeftOver = "left_over";

    protected virtual void Settle(Occasion occasion) { }

    protected void Tell(Occasion occasion, IEnumerable<object?> paid)
    {
        if (paid.ToList() is { Count: > 0 } all)
            Me["scheduler_data"][occasion.Id][LeftOver] = all;
    }

    internal sealed override void Run(Occasion occasion, Row mine)
    {
        // What lies ahead and has begun all the same was planned for another day then. It begins anew when its time comes.
        bool wasMoved = Now < occasion.Start;
        if (Now < occasion.End && !wasMoved || mine.Int("started") != 1)
            Refuse("it still runs, or never began for the player");
        if (mine.Int("ended") == 1)
            return;
        mine[wasMoved ? "started" : "ended"] = wasMoved ? 0 : 1;
        Settle(occasion);
    }
}
