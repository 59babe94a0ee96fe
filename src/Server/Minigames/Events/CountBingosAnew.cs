namespace GameServer;

/// <summary>The next prize of an event's track goes by the rooms that are played from now on.</summary>
sealed class CountBingosAnew : MilestoneEffect
{
    public override void Apply(int track, int milestone)
    {
        if (BingoPlays.EventOf(Rules, track) is not { } group)
            return;
        Me["event_bingo_groups"][group][BingoPlays.Bingos] = 0;
        Me.Personal.Remove(BingoPlays.Bingos); // where older games counted for all events
    }
}
