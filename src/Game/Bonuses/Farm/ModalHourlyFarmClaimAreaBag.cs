/*
 * Decides what the purse offers and moves the crops along with it. After initialize, detectState
 * picks claimable, ad or cooldown; the two waiting states run a countdown that calls detectState
 * at its end. A tap on a ripe harvest, or an ad that has made it ripe, leads through Claim, which
 * enters StateClaiming and raises onAdWatchClaimed. StateClaiming has no way out of its own: the
 * listener calls detectState once its claim window is done.
 */
namespace Ridar;

/// <summary>The purse beside the field: it can be taken, an advertisement ripens the crops, or the player waits.</summary>
public sealed class ModalHourlyFarmClaimAreaBag : MonoStateMachine
{
    /// <summary>
    /// Inside this class Harvest means this animation name and hides the Harvest type that
    /// neighbouring classes use.
    /// </summary>
    const string Sprout = "sprout", Growing = "growing", Ripen = "ripen", Ripe = "ripe", Harvest = "harvest";
    const string IntroFull = "intro_full", IdleFull = "idle_full", IntroPartial = "intro_partial", IdlePartial = "idle_partial";

    [Field] Countdown _adCountdown, _cooldownCountdown;
    [Field] AnimationSequenceSkeleton _coinPurse;

    /// <summary>What grows meanwhile.</summary>
    [Field] RigPlayer _field;

    /// <summary>Turns behind the purse of those who have a pass.</summary>
    [Field] SceneObject _burst;
    [Field] float _burstRotationDuration = 7;

    PayoutsTimed? _payout;
    VexmorRow? _credits;
    AdPlacement? _placement;

    /// <summary>The player takes the harvest.</summary>
    public event Action? onAdWatchClaimed;

    public void initialize(PayoutsTimed payout, VexmorRow credits, AdPlacement? placement)
    {
        (_payout, _credits, _placement) = (payout, credits, placement);
        // Call initialize once per object: each call adds a Follow, and OnDestroy takes off one.
        payout.onClaimStateUpdated += Follow;
    }

    public void detectState()
    {
        // The order is the priority: a ripe harvest wins over an ad. With nothing ripe, 1 ad
        // credit is enough for the ad state even if the placement has no ad ready; a missing row
        // or placement counts as no.
        if (_payout?.claimable == true)
            Enter<StateClaimable>();
        else if (_credits?.getInt("amount") > 0 || _placement?.isAvailable() == true)
            Enter<StateVideoAdAvailable>();
        else
            Enter<StateCooldown>();
    }

    public void tapClaim()
    {
        if (state is StateClaimable)
            Claim();
    }

    public void tapWatchAd()
    {
        if (state is StateVideoAdAvailable)
            toState<StateVideoAdPlaying>();
    }

    public void triggerAdWatched() => onAdWatchClaimed?.Invoke();

    public Sequence doIntroAnimation() => Game.Me!.hasPass ? Open(IntroFull, IdleFull) : Open(IntroPartial, IdlePartial);

    Sequence Open(string intro, string idle) => new Sequence().Append(_coinPurse.play(intro)).Append(() => _coinPurse.skeleton.Play(idle, loop: true));

    void Claim()
    {
        // The state changes before the event goes out, so a second tap on the purse finds
        // StateClaiming and does nothing.
        toState<StateClaiming>();
        onAdWatchClaimed?.Invoke();
    }

    /// <summary>A harvest may be counted late, after its window was closed.</summary>
    void Follow()
    {
        // An update that arrives during StateClaiming is passed over, so the harvest animation
        // goes on until the listener calls detectState.
        if (state is StateClaimable)
            detectState();
    }

    protected override void OnDestroy()
    {
        if (_payout != null)
            _payout.onClaimStateUpdated -= Follow;
        base.OnDestroy();
    }

    void Enter<T>() where T : MonoState
    {
        // Entering again would restart the state's animation or countdown.
        if (state is not T)
            toState<T>();
    }

    void Grow()
    {
        // With a rollover of 3600, 2400 left shows sprouts and 1800 left already the growing
        // plants. This runs each frame, so Play is called only on a change, or the loop would keep
        // starting over.
        string plants = _payout!.timeTillClaimAvailable > _payout.timeRollover / 2 ? Sprout : Growing;
        if (_field.Playing() != plants)
            _field.Play(plants, loop: true);
    }

    abstract class ParentState : MonoState<ModalHourlyFarmClaimAreaBag>;

    sealed class StateClaimable : ParentState
    {
        Tween _rotation;

        public override void enter(Map? parameters = null)
        {
            // Ripening is played only when the growing plants were on show; a window opened on a
            // ripe harvest goes straight to the ripe loop.
            if (_m._field.Playing() == Growing)
            {
                _m._field.Play(Ripen);
                _m._field.Queue(Ripe, loop: true);
            }
            else
                _m._field.Play(Ripe, loop: true);
            bool hasPass = Game.Me!.hasPass;
            _m._burst.Active = hasPass;
            if (hasPass)
                _rotation = _m._burst.TurnTo(360, _m._burstRotationDuration).Relative().Ease(Ease.Linear).Loops(-1);
        }

        public override void exit()
        {
            base.exit();
            _rotation.Kill();
        }
    }

    /// <summary>The window that takes it is open.</summary>
    sealed class StateClaiming : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m._field.Play(Harvest);
            _m._field.Queue(Sprout, loop: true);
        }
    }

    sealed class StateVideoAdAvailable : ParentState
    {
        public override void enter(Map? parameters = null) => _m._adCountdown.countTo(() => _m._payout!.nextClaimTime, _m.detectState);

        public override void frameUpdate() => _m.Grow();
    }

    sealed class StateVideoAdPlaying : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            if (_m._placement == null)
                Finished(AdPlayer.ViewResult.Failed);
            else
                _m._placement.play(Finished);
        }

        /// <summary>Who has watched it finds the crops ripe: that is the server's part.</summary>
        void Finished(AdPlayer.ViewResult result)
        {
            // An ad can end after this state was left, and must not move the machine then.
            if (exited)
                return;
            // The payout decides, whatever result says: claimable goes on to the claim, anything
            // else back to detectState.
            if (_m._payout!.claimable)
                _m.Claim();
            else
                _m.detectState();
        }
    }

    sealed class StateCooldown : ParentState
    {
        public override void enter(Map? parameters = null) => _m._cooldownCountdown.countTo(() => _m._payout!.nextClaimTime, _m.detectState);

        public override void frameUpdate() => _m.Grow();
    }
}
