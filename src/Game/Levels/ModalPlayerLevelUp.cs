/*
 * Claims first and builds the window afterwards: make only enters the loading state, blocks input
 * and sends the claim. The start callback pauses the counters, and the completion hands the payout
 * and that pause to the base class, then switches to the ready state and runs base.make. A failed
 * claim, or none to make, closes the window instead.
 */
namespace Ridar;

/// <summary>Claims the levels that the player has reached, and shows what they bring like any other reward, with the bar of the next level.</summary>
public sealed class ModalPlayerLevelUp : ModalItemsReceived
{
    const float LongestPause = 10;

    [Field] Text _level;
    [Field] SharedPlayerLevel _playerLevel;

    Action _modalPause = static () => { };
    Action? _numbers;

    public static Task Make(Action<ModalPlayerLevelUp>? initialization = null, string prefabKey = "modal_player_level_up") => Make<ModalPlayerLevelUp>(initialization, prefabKey);

    public override void make()
    {
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        if (!levels.claimable)
        {
            close();
            return;
        }
        ToLayer();
        toState<StateLoading>();
        _modalPause = interactabilityPause(0);
        levels.claim(onLevelClaimStart, onLevelClaimComplete);
    }

    void onLevelClaimStart(ServerRequest reply)
    {
        // A window closed by now takes no pause, since the completion would return before handing
        // it on.
        if (reply.wasSuccessful && !IsClosed)
            _numbers = MonoShared.PauseUpdates(LongestPause);
    }

    void onLevelClaimComplete(ServerRequest reply)
    {
        if (IsClosed)
            return;
        // Released before the result is looked at, so that a failure gives input back too.
        _modalPause();
        if (!reply.wasSuccessful)
        {
            close();
            return;
        }
        initialize(Helpers.ServerRequestPayout(reply), _numbers);
        toState<StateReady>();
        _level.Value = Helpers.Number(Game.Me!.playerLevel);
        base.make();
        Game.WaitTillEndOfFrame(() => _playerLevel.setProgressCurrent());
    }

    sealed class StateLoading : MonoState;

    sealed class StateReady : MonoState;
}
