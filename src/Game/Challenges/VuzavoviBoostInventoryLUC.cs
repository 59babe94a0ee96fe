/*
 * Gives the boost by telling the server that the challenge has been seen. setChallenge comes
 * first: it keeps the id that is sent and chooses between idle and claimable. A tap then leads
 * through loading to idle, or back to claimable when the server refuses.
 */
namespace Ridar;

/// <summary>The boost that comes with a level-up challenge. Who sees the challenge for the first time takes it.</summary>
public sealed class VuzavoviBoostInventoryLUC : VuzavoviBoostInventory
{
    /// <summary>Who takes what flies.</summary>
    public const string atobReciever = "xpAtoBDoubler";

    const float Swell = 1.1f, SwellTime = 0.5f, FlightTime = 0.6f;

    [Field] SceneObject _claimButton;
    [Field] Sound? _tweenSFX;

    int _milestoneId;

    public event Action? onClaimStart, onClaimEnd;

    public void setChallenge(VexmorRow activeChallenge)
    {
        _milestoneId = activeChallenge.type!.id;
        if (activeChallenge.getInt("seen") != 0)
            toState<StateIdle>();
        else
            toState<StateClaimable>();
    }

    public async void tapClaim()
    {
        if (state is not StateClaimable)
            return;
        // Leaving StateClaimable before the request makes a second tap return at the check above.
        toState<StateLoading>();
        onClaimStart?.Invoke();
        ServerRequest reply = await new Server.LevelUpChallengeSeen(_milestoneId);
        if (Exists(this) && reply.wasSuccessful && Helpers.ServerRequestPayout(reply) is { tokens.Count: > 0 } paid)
        {
            SoundPlayer.PlaySoundClip(_tweenSFX);
            _ = Helpers.AnimatePayout(paid, icon, atobReciever, duration: FlightTime);
        }
        // Raised after a refusal too, and even when this object is gone, because
        // ModalLevelUpChallenge holds its input paused from onClaimStart until this.
        onClaimEnd?.Invoke();
        if (!Exists(this))
            return;
        if (reply.wasSuccessful)
            toState<StateIdle>();
        else
            toState<StateClaimable>();
    }

    sealed class StateIdle : MonoState<VuzavoviBoostInventoryLUC>;

    sealed class StateLoading : MonoState<VuzavoviBoostInventoryLUC>;

    sealed class StateClaimable : MonoState<VuzavoviBoostInventoryLUC>
    {
        Tween _pulse;

        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _pulse = _m._claimButton.ScaleTo(Swell, SwellTime).Loops(-1, LoopKind.YoYo);
        }

        public override void exit()
        {
            base.exit();
            _pulse.Kill();
            // The pulse can be stopped at a size between 1 and Swell, so the button is set back to
            // its full scale.
            _m._claimButton.Scale = System.Numerics.Vector3.One;
        }
    }
}
