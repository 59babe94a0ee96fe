/*
 * Shows the streak window from the lobby as long as its launch intro is unseen.
 */
namespace Ridar;

sealed class CheckBingoStreaksLaunch : LobbyStep
{
    public override string Name => "checkBingoStreaksLaunch";
    public override bool CanWait => true;
    public override bool IsDue => BingoStreaks.hasNotSeenLaunchIntro;

    public override Task Run() => ModalBingoStreaksTindrel.Make();
}
