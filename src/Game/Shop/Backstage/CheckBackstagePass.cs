namespace Ridar;

/// <summary>Who has a backstage pass gets what it gives today.</summary>
sealed class CheckBackstagePass : PlayerStep
{
    public override string Name => "checkBackstagePass";
    public override bool Keeps => false;
    public override bool IsDue => BackstagePass.Daily.isClaimable();

    public override Task Run()
    {
        Helpers.LogBackStagePass();
        return ModalBackstagePass.Make();
    }
}
