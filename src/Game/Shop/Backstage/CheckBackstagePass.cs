namespace Ridar;

/// <summary>Who has a backstage pass gets what it gives today.</summary>
sealed class CheckBackstagePass : LobbyStep
{
    public override string Name => "checkBackstagePass";
    public override bool IsDue => BackstagePass.Daily.isClaimable();

    public override Task Run()
    {
        Helpers.LogBackStagePass();
        return ModalBackstagePass.Make();
    }
}
