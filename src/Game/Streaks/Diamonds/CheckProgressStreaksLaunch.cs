/*
 * Opens the diamond daubs window from the lobby while the progress streaks' intro is unseen.
 */
namespace Ridar;

sealed class CheckProgressStreaksLaunch : LobbyStep
{
    public override string Name => "checkProgressStreaksLaunch";
    public override bool CanWait => true;
    public override bool IsDue => ProgressStreaks.hasNotSeenLaunchIntro();

    public override Task Run() => ModalDiamondDaubs.Make();
}
