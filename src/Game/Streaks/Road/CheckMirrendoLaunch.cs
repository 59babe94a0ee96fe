namespace Ridar;

/// <summary>A road that is new, or on which the player has got on.</summary>
sealed class CheckMirrendoLaunch : PlayerStep
{
    public override string Name => "checkMirrendoLaunch";
    public override bool CanWait => !Mirrendo.HasPrize;

    /// <summary>The prize may be a piñata, which is broken at once.</summary>
    public override int Windows => 4;
    public override bool IsDue => Mirrendo.HasNews;

    public override Task Run() => ModalMirrendo.Make();
}
