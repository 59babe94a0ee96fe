namespace Ridar;

/// <summary>Before the next round: the step that the last one has won, or the fall.</summary>
sealed class OpenMirrendo : PregameStep
{
    public override string Name => "openMirrendo";
    public override bool CanWait => !Keeps;
    public override bool Keeps => Mirrendo.HasPrize;
    public override bool IsDue => Mirrendo.HasNews;

    public override Task Run() => ModalMirrendo.Make();
}
