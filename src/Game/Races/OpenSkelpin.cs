namespace Ridar;

/// <summary>How far the player's racer has come, before the next round.</summary>
sealed class OpenSkelpin : PregameStep
{
    const int Parts = 4;

    public override string Name => "openSkelpin";
    public override string After => "unpausePostGameInteraction";
    public override bool IsDue => Skelpin.ActiveTournamentId > 0;
    public override bool CanWait => true;

    /// <summary>Once for each quarter of the way: who plays on and on isn't held up after every round.</summary>
    public override string? News => $"{Skelpin.ActiveTournamentId} {(Skelpin.IsOver ? Parts : Skelpin.Score * Parts / Skelpin.Cup?.getInt("max_score"))}";

    public override async Task Run()
    {
        await TournamentSync.SyncTournaments();
        if (Skelpin.canShowSkelpinProgress)
            await ModalSkelpin.Make();
    }
}
