namespace Ridar;

/// <summary>How far the player's racer has come, before the next round.</summary>
sealed class OpenSkelpin : PregameStep
{
    public override string Name => "openSkelpin";
    public override string After => "unpausePostGameInteraction";
    public override bool IsDue => Skelpin.ActiveTournamentId > 0;

    /// <summary>How it has ended is told at once.</summary>
    public override bool CanWait => !Skelpin.IsOver;

    /// <summary>The design may say that it comes once for each of so many parts of the way: who plays on and on isn't held up after every round then.</summary>
    public override string? News => Helpers.settingInt("skelpin_news") is > 0 and var parts
        ? $"{Skelpin.ActiveTournamentId} {(Skelpin.IsOver ? parts : Skelpin.Score * parts / Skelpin.Cup?.getInt("max_score"))}" : null;

    public override async Task Run()
    {
        await TournamentSync.SyncTournaments();
        if (Skelpin.canShowSkelpinProgress)
            await ModalSkelpin.Make();
    }
}
