namespace Ridar;

/// <summary>Who has left a climb goes on with it, and with those that their other bingos lead to.</summary>
sealed class FinishClimb : PlayerStep
{
    public override string Name => "finishClimb";
    public override string After => "checkForGameReimbursement";
    public override bool IsDue => ModalEventMinigameVantorels1.isWaiting;
    public override int Amount => ModalEventMinigameVantorels1.Left;

    public override Task Run() => ShowEach(static () => ModalEventMinigameVantorels1.Left,
        static () => ModalEventMinigameBase.Make(ModalEventMinigameVantorels1.PrefabKey, null, null, 1, canUserClose: true));
}
