namespace Ridar;

/// <summary>Games of the money tiles, one after the other: each that rounds have led to, until the player leaves one.</summary>
sealed class FinishTiles : PlayerStep
{
    public override string Name => "finishTiles";
    public override string After => "checkForGameReimbursement";
    public override bool IsDue => ModalKrandel.isWaiting;
    public override int Windows => 2;
    public override string News => ModalKrandel.News;

    public override async Task Run()
    {
        for (int before = int.MaxValue; ModalKrandel.Left is > 0 and var left && left < before; before = left)
            await ModalKrandel.Make();
    }
}
