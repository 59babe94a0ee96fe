namespace GameServer;

/// <summary>Gets the cups ready for the next picks: after the last prize the track begins again.</summary>
sealed class EventRoomsCorvadiReset : CupsCommand
{
    protected override void Run()
    {
        if (IsTrackDone)
            Restart();
        Lay();
        Mine[StarDoubled] = Mine.Int("doubler_end_time") > Now ? 1 : 0;
    }
}
