namespace Ridar;

/// <summary>Who has left a climb goes on with it.</summary>
sealed class FinishClimb : LobbyStep
{
    public override string Name => "finishClimb";
    public override string After => "checkForGameReimbursement";
    public override bool IsDue => ModalEventMinigameVantorels1.isWaiting;

    public override Task Run() => ModalEventMinigameBase.Make("modal_event_minigame_vantorels", null, null, 1, canUserClose: true);
}
