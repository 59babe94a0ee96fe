/*
 * Ties each phase of the modal to the method that runs it: loading, arrival, the player's turn and
 * the throw itself. Entering StateReady decides whether another throw is possible, and leaving it
 * locks the roll button.
 */
namespace Ridar;

public sealed partial class ModalEventMinigameVantorels
{
    abstract class ParentState : MonoState<ModalEventMinigameVantorels>;

    sealed class StateLoading : ParentState
    {
        public override void enter(Map? parameters = null) => _m.Load();
    }

    sealed class StateIntro : ParentState
    {
        public override void enter(Map? parameters = null) => _m.Arrive();
    }

    /// <summary>It is the player's turn, as long as there are throws.</summary>
    sealed class StateReady : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            // After at least one throw, running out closes the modal before the button is touched.
            // With none thrown yet it may stay open, provided that the user can close it.
            if (!CanPay && _m._roundsPlayed > 0)
            {
                _m.close();
                return;
            }
            _m._rollButton.Interactable = CanPay;
            if (CanPay)
            {
                _m._die.Beckon();
                _m.Teach();
            }
            else if (!_m._userCanClose)
                _m.close(); // nothing to play with, and nobody could leave
        }

        public override void exit()
        {
            base.exit();
            // The state can be left when the modal is already gone, so its button is touched only
            // while the modal exists.
            if (Exists(_m))
                _m._rollButton.Interactable = false;
        }
    }

    sealed class StatePlaying : ParentState
    {
        public override void enter(Map? parameters = null) => _m.Play();
    }
}
