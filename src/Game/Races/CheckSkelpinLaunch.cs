namespace Ridar;

/// <summary>A new race is open.</summary>
sealed class CheckSkelpinLaunch : LobbyStep
{
    public override string Name => "checkSkelpinLaunch";
    public override bool CanWait => true;
    public override bool IsDue => Skelpin.hasNotSeenLaunchIntro;

    public override Task Run() => ModalSkelpin.Make();
}
