namespace Ridar;

/// <summary>Who has left a climb goes on with it.</summary>
sealed class FinishClimb : PlayerStep
{
    public override string Name => "finishClimb";
    public override string After => "checkForGameReimbursement";
    public override bool IsDue => ModalEventMinigameVantorels1.isWaiting;
    public override string News => ModalEventMinigameVantorels1.News;

    public override Task Run() => ModalEventMinigameBase.Make(ModalEventMinigameVantorels1.PrefabKey, null, null, 1, canUserClose: true);
}
