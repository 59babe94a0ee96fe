/*
 * Connects the phases of the climb to the methods that carry them out. StateReady sets the
 * controls for the next throw from the rolls left, and takes them away on exit. StatePostGame
 * hands its parameters to Settle, where null means that the player has stopped.
 */
namespace Ridar;

public sealed partial class ModalEventMinigameVantorels1
{
    abstract class ParentState : MonoState<ModalEventMinigameVantorels1>;

    sealed class StateLoading : ParentState
    {
        public override void enter(Map? parameters = null) => _m.Load();
    }

    sealed class StateIntro : ParentState
    {
        public override void enter(Map? parameters = null) => _m.Arrive();
    }

    /// <summary>It is the player's turn.</summary>
    sealed class StateReady : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            bool isFree = _m.FreeRollsLeft > 0;
            _m._freeRolls.Active = isFree;
            _m._freeRollsText.Value = new StringLocalized("Throws left: {0}", _m.FreeRollsLeft).value;
            // The gem roll is shown only when the free ones are used up and no value for it is
            // known; 0 means none.
            _m._gemRoll.Active = !isFree && _m._gemRollValue == 0;
            // Walking away is offered only after the last free roll.
            _m._walkAwayButton.Active = !isFree;
            _m._rollButton.Interactable = true;
            _m._die.Beckon();
            _m.Teach();
        }

        public override void exit()
        {
            base.exit();
            _m._rollButton.Interactable = _m._walkAwayButton.Active = false;
        }
    }

    sealed class StatePlaying : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _ = _m._lesson.End();
            _m.Play();
        }
    }

    /// <summary>After a throw, or when the player has had enough.</summary>
    sealed class StatePostGame : ParentState
    {
        public override void enter(Map? parameters = null) => _m.Settle(parameters);
    }
}
