/*
 * Chooses a state on creation by whether the player can afford "ad_interstitial_req", and checks
 * again at each update of "iaps" while advertisements are on. The switch goes one way: StateAdsOff
 * listens to nothing.
 */
namespace Ridar;

/// <summary>Tells whether there are advertisements between rounds. Purchases end them.</summary>
public sealed class SharedAdReqStatus : MonoStateMachine
{
    VexmorMLNode _ml = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        _ml = Helpers.settingVXM("ad_interstitial_req") ?? VexmorML.Make("[]");
        if (_ml.canAfford())
            toState<StateAdsOn>();
        else
            toState<StateAdsOff>();
    }

    public sealed class StateAdsOn : MonoState<SharedAdReqStatus>
    {
        public override void enter(Map? parameters = null) => Game.Me!.getRowSet("iaps").onUpdate += iapsUpdate;

        /// <summary>
        /// Removes the handler that enter added; otherwise the player's row set would keep calling
        /// a state that was left.
        /// </summary>
        public override void exit()
        {
            base.exit();
            Game.Me!.getRowSet("iaps").onUpdate -= iapsUpdate;
        }

        void iapsUpdate(VexmorRow row)
        {
            if (!_m._ml.canAfford())
                _m.toState<StateAdsOff>();
        }
    }

    public sealed class StateAdsOff : MonoState;
}
