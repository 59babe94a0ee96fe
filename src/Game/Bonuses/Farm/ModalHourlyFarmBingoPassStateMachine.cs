/*
 * Shows what the pass adds to the harvest and one of two looks, chosen by hasPass. ModalHourlyFarm
 * calls updateState on opening and again when the milestone rows change, so a pass gained
 * meanwhile switches the look.
 */
namespace Ridar;

/// <summary>Whether the player's bingo pass makes the farm grow more, and where to get one.</summary>
public sealed class ModalHourlyFarmBingoPassStateMachine : MonoStateMachine
{
    [Field] Text _passBonus;
    [Field] SceneObject _getPass, _activePass;

    public void updateState()
    {
        _passBonus.Value = Helpers.Percent(Harvest.PassBoost(RuleWorld.Instance));
        if (Game.Me!.hasPass)
            toState<StateBingoPassOwned>();
        else
            toState<StateBingoPassNotOwned>();
    }

    public void tapGetPass() => BingoPass.Offer();

    abstract class BingoPassParentState : MonoState<ModalHourlyFarmBingoPassStateMachine>
    {
        protected void Show(bool owned)
        {
            // Without a pass and with none on offer, both objects are hidden.
            _m._getPass.Active = !owned && BingoPass.CanBeOffered;
            _m._activePass.Active = owned;
        }
    }

    sealed class StateBingoPassOwned : BingoPassParentState
    {
        public override void enter(Map? parameters = null) => Show(true);
    }

    sealed class StateBingoPassNotOwned : BingoPassParentState
    {
        public override void enter(Map? parameters = null) => Show(false);
    }
}
