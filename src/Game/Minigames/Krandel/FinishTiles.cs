namespace Ridar;

/// <summary>Games of the money tiles that rounds have led to.</summary>
sealed class FinishTiles : PlayerStep
{
    public override string Name => "finishTiles";
    public override string After => "checkForGameReimbursement";
    public override bool IsDue => ModalKrandel.isWaiting;
    public override int Windows => 2;
    public override int Amount => ModalKrandel.Left;

    public override Task Run() => ShowEach(static () => ModalKrandel.Left, static () => ModalKrandel.Make());
}
