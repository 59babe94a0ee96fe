namespace Ridar;

/// <summary>A new race is open. Who is still in the last one hears of that first, in the same window.</summary>
sealed class CheckSkelpinLaunch : LobbyStep
{
    public override string Name => "checkSkelpinLaunch";
    public override bool CanWait => true;
    public override bool IsDue => Skelpin.hasNotSeenLaunchIntro && Skelpin.ActiveTournamentId == 0;

    public override Task Run() => ModalSkelpin.Make();
}
