namespace Ridar;

/// <summary>The player's racer has got on, or its race is over.</summary>
sealed class CheckSkelpinResult : LobbyStep
{
    Task _synced = Task.CompletedTask;

    public override string Name => "checkSkelpinResult";

    /// <summary>How it has ended is told at once.</summary>
    public override bool CanWait => Skelpin.SkelpinRow?.getInt("active_tournament_end") > ServerTime.Now;

    public override bool IsDue => !_synced.IsCompleted || Skelpin.canShowSkelpinProgress;

    /// <summary>How far the racer has got is told once anyway; the end waits in the race's window until the player goes on.</summary>
    public override string? News => Skelpin.IsOver ? Values.Text(Skelpin.ActiveTournamentId) : null;

    public override void Prepare() => _synced = Skelpin.ActiveTournamentId > 0 ? TournamentSync.SyncTournaments() : Task.CompletedTask;

    public override async Task Run()
    {
        await _synced;
        if (Skelpin.canShowSkelpinProgress)
            await ModalSkelpin.Make();
    }
}
