namespace GameServer;

/// <summary>The next prize of an event's track goes by the rooms that are played from now on.</summary>
sealed class CountBingosAnew : MilestoneEffect
{
    public override void Apply(int track, int milestone)
    {
        if (BingoPlays.EventOf(Rules, track) is { } group)
            BingoPlays.Row(Rules, group).Set(BingoPlays.Bingos, 0);
    }
}
