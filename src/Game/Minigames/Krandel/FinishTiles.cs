namespace Ridar;

/// <summary>Who has left the money tiles finds them again.</summary>
sealed class FinishTiles : LobbyStep
{
    public override string Name => "finishTiles";
    public override string After => "checkForGameReimbursement";
    public override bool IsDue => ModalKrandel.isWaiting;

    public override Task Run() => ModalKrandel.Make();
}
