/*
 * Opens the diamond daubs window before a round while the bonus is on and its show isn't recorded
 * as played, which the window does when continued or closed.
 */
namespace Ridar;

/// <summary>Before the first round with diamond daubs.</summary>
sealed class OpenProgressStreaks : PregameStep
{
    public override string Name => "openProgressStreaks";
    public override bool CanWait => true;
    public override bool IsDue => ProgressStreaks.checkActiveProgressStreaksEvent() && ProgressStreaks.isBonusActive() && !ProgressStreaks.hasSeenBoostAnimation();

    public override Task Run() => ModalDiamondDaubs.Make();
}
