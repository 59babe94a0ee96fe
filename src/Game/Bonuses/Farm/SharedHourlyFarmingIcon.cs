/*
 * Runs the farm's icon as a small state machine. OnCreate looks up the payout and the ad
 * placement, and detectState derives the state from them and from the unlock data. The states
 * watch for what can end them, by countdown, by row update or by polling each frame, and report it
 * with setStateDirty, so that detectState remains the one place here where a state is chosen.
 */
namespace Ridar;

/// <summary>The way to the hourly farm. It says when the next harvest is ripe.</summary>
public sealed class SharedHourlyFarmingIcon : SharedFeatureIconBase
{
    const int AdPlacementId = 8;

    [Field] Countdown _cooldownTimeLeftText, _cooldownTimeLeftTextAd;

    PayoutsTimed? _payout;
    AdPlacement? _adPlacement;

    public override void tapOpenModal() => ModalHourlyFarm.Make();

    protected override string LockedText => "The farm opens at level {0}.";

    /// <summary>
    /// The first match wins. The null test has to lead, since later arms use _payout, and the lock
    /// comes before claimable so that a ripe harvest does not show while the feature is locked.
    /// </summary>
    public override void detectState() => toState(
        _payout == null || featureUnlockTypeRow == null ? typeof(StateOff) :
        isIconLocked() ? typeof(StateLocked) :
        _payout.claimable ? typeof(StateClaimable) :
        _adPlacement?.isAvailable() == true ? typeof(StateVideoAdAvailable) :
        typeof(StateCooldown));

    protected override void OnCreate()
    {
        base.OnCreate();
        // Without this row the payout stays null and detectState answers StateOff.
        if (TypeSelect.Select("payouts_timed", Constants.PayoutsTimed.HourlyFarms) != null)
            (_payout, _adPlacement) = (PayoutsTimed.Get(Constants.PayoutsTimed.HourlyFarms), AdPlayer.GetPlacement(AdPlacementId));
        setStateDirty();
    }

    abstract class ParentState : MonoState<SharedHourlyFarmingIcon>;

    /// <summary>There is no farm.</summary>
    sealed class StateOff : ParentState
    {
        public override void enter(Map? parameters = null) => _m._layoutElement?.Ignore = true;
    }

    sealed class StateLocked : ParentState
    {
        VexmorRow _row = null!;

        public override void enter(Map? parameters = null)
        {
            // Kept so that exit unsubscribes from the very row that enter subscribed to.
            _row = _m.featureUnlockRow;
            _row.onUpdate += Updated;
        }

        public override void exit()
        {
            base.exit();
            _row.onUpdate -= Updated;
        }

        void Updated(VexmorRow row) => _m.setStateDirty();
    }

    sealed class StateCooldown : ParentState
    {
        public override void enter(Map? parameters = null) => _m._cooldownTimeLeftText.countTo(() => _m._payout!.nextClaimTime, _m.setStateDirty);

        public override void frameUpdate()
        {
            // The countdown covers only the harvest; an ad that becomes available before its end
            // is found by this poll.
            if (_m._adPlacement?.isAvailable() == true)
                _m.setStateDirty();
        }
    }

    sealed class StateVideoAdAvailable : ParentState
    {
        public override void enter(Map? parameters = null) => _m._cooldownTimeLeftTextAd.countTo(() => _m._payout!.nextClaimTime, _m.setStateDirty);

        public override void frameUpdate()
        {
            if (!_m._adPlacement!.isAvailable())
                _m.setStateDirty();
        }
    }

    sealed class StateClaimable : ParentState
    {
        public override void frameUpdate()
        {
            if (!_m._payout!.cooldownComplete)
                _m.setStateDirty();
        }
    }
}
