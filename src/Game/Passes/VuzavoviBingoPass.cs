using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>A reward of a pass. It looks like its track says; the road that it stands on claims it.</summary>
public sealed class VuzavoviBingoPass : MonoVuzavovi
{
    const float PulseSize = 1.1f, PulseTime = 1;

    [Field] MLDisplay prizeDisplay;

    /// <summary>Swells while the reward can be taken.</summary>
    [Field] SceneObject vuzavoviFrame;
    [Field] Particles? claimParticles;
    [Field] Sound? claimSound;
    [Field] float flipDuration = 0.5f, _1upDuration = 0.5f, _1upYOffset = 50;

    SceneObject? _oneUpParent;

    /// <summary>The player wants it; or they would, but don't have the pass.</summary>
    public event Action<VuzavoviBingoPass>? onTapReady;
    public event Action? onTapLocked;

    public PayoutsMilestone milestone { get; private set; } = null!;

    /// <param name="oneUpParent">What rewards rise in, above everything else.</param>
    public void setMilestone(PayoutsMilestone milestone, SceneObject? oneUpParent)
    {
        (this.milestone, _oneUpParent) = (milestone, oneUpParent);
        prizeDisplay.fillDisplay(MilestonePayout.Of(RuleWorld.Instance, milestone.milestones.typeRow.id, milestone.typeRow));
        detectState();
    }

    public void detectState()
    {
        if (!milestone.milestones.reqML.canAfford())
            Enter<StateLocked>();
        else if (!milestone.claimed)
            Enter(milestone.claimable ? typeof(StateReadyToClaim) : typeof(StateUnavailable));
        else if (state is StateReadyToClaim or StateClaiming)
            prizeClaimAnimation();
        else
            Enter<StateClaimed>();
    }

    public void tapCollect()
    {
        if (state is StateLocked)
            onTapLocked?.Invoke();
        else if (state is StateReadyToClaim)
            onTapReady?.Invoke(this);
        else if (prizeDisplay.chicklets is [var first, ..])
            first.Get<VuzavoviMLToken>()!.tapMe();
    }

    /// <summary>The reward rises, and the card turns over. The last one of a track may be there again behind it.</summary>
    public Sequence prizeClaimAnimation()
    {
        toState<StateClaimed>();
        claimParticles?.Restart();
        return new Sequence().Owner(this).AppendSound(claimSound)
            .Append(prizeDisplay.oneUp(0, _1upYOffset, _1upDuration, _oneUpParent, interval: 0))
            .Insert(0, Object.ScaleXTo(0, flipDuration / 2))
            .Insert(flipDuration / 2, Object.ScaleXTo(1, flipDuration / 2))
            .Append(detectState);
    }

    /// <summary>The server is asked.</summary>
    public void Claims() => toState<StateClaiming>();

    void Enter<T>() where T : MonoState => Enter(typeof(T));

    void Enter(Type next)
    {
        if (state?.GetType() != next)
            toState(next);
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    /// <summary>The player doesn't have the pass.</summary>
    sealed class StateLocked : MonoState;

    sealed class StateUnavailable : MonoState;

    sealed class StateReadyToClaim : MonoState<VuzavoviBingoPass>
    {
        Tween _pulse;

        public override void enter(Map? parameters = null) =>
            _pulse = _m.vuzavoviFrame.ScaleTo(PulseSize, PulseTime).Ease(Ease.Linear).Loops(-1, LoopKind.YoYo).Owner(_m);

        public override void exit()
        {
            _pulse.Kill();
            _m.vuzavoviFrame.Scale = new(1);
            base.exit();
        }
    }

    sealed class StateClaiming : MonoState;

    sealed class StateClaimed : MonoState;
}
