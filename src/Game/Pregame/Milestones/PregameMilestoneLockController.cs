/*
 * Switches the milestones button between locked, unlocked and loading. initialize chooses the
 * first two and, while locked, listens to the feature's row, so that a claim unlocks the button
 * without another call. The states do the visible work through Open.
 */
namespace Ridar;

/// <summary>Lies over the milestones until the player's level opens them, or while the next ones are awaited.</summary>
public sealed class PregameMilestoneLockController : MonoStateMachine
{
    const int Feature = Constants.ExchangeNodeIds.FeatureUnlocks.DuzAdade;
    const float Dim = 0.3f;

    [Field] Group _backgroundCanvasGroup;
    [Field] Button _milestoneButton;

    [Field] Text _lockedText;

    VexmorRow? _feature;

    public void initialize(bool locked)
    {
        // Drops an earlier subscription first, so calling this again does not leave two handlers
        // on a row.
        Forget();
        if (!locked)
        {
            toState<StateUnlocked>();
            return;
        }
        _feature = Game.Me!.getRowSet("feature_unlocks").getOrCreate(Feature);
        _feature.onUpdate += FeatureChanged;
        toState<StateLocked>();
    }

    public void setLoading() => toState<StateLoading>();

    void FeatureChanged(VexmorRow row)
    {
        // Other changes to the row are ignored until at least one claim is recorded.
        if (row.getInt("claims") < 1)
            return;
        Forget();
        toState<StateUnlocked>();
    }

    void Forget()
    {
        if (_feature != null)
            _feature.onUpdate -= FeatureChanged;
        // Clearing the field makes a repeated call harmless.
        _feature = null;
    }

    void Open(bool open)
    {
        // Dimming and blocking the button go together, so it never looks open while it cannot be
        // tapped.
        _backgroundCanvasGroup.Alpha = open ? 1 : Dim;
        _milestoneButton.Interactable = open;
    }

    protected override void OnDestroy()
    {
        Forget();
        base.OnDestroy();
    }

    /// <summary>What is awaited changes with the player's level, and with the day.</summary>
    sealed class StateLocked : TickingState<PregameMilestoneLockController>
    {
        public override void enter(Map? parameters = null)
        {
            _m.Open(false);
            base.enter(parameters);
        }

        /// <summary>
        /// Refreshes the reason on each tick, and empties the text when there is none.
        /// </summary>
        protected override void Tick() => _m._lockedText.Value = PregameLock.Reason(Feature)?.value ?? "";
    }

    sealed class StateUnlocked : MonoState<PregameMilestoneLockController>
    {
        public override void enter(Map? parameters = null) => _m.Open(true);
    }

    sealed class StateLoading : MonoState<PregameMilestoneLockController>
    {
        public override void enter(Map? parameters = null) => _m.Open(false);
    }
}
