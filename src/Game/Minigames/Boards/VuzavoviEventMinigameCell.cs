namespace Ridar;

/// <summary>One thing on the board of an event's game, which a pick opens. It only shows what the server has paid.</summary>
public abstract class VuzavoviEventMinigameCell : MonoVuzavovi
{
    [Field] Button _tapButton;

    /// <summary>What it looks like.</summary>
    [Field] protected SceneObject _figure;
    [Field] protected Group _payoutGroup;
    [Field] protected MLDisplay _payoutDisplay;
    [Field] float _pulseMagnitude = 1.1f, _pulseDuration = 0.5f;

    protected AnimationSequenceSkeleton _animation => field ??= _figure.Get<AnimationSequenceSkeleton>()!;

    Tween _pulse;

    public event Action<VuzavoviEventMinigameCell>? onTap;

    /// <summary>Of its design row.</summary>
    public int id { get; private set; }

    /// <summary>Stays so on this board, also when the track has begun again meanwhile.</summary>
    public bool isUnlocked { get; private set; }

    /// <param name="row">The player's.</param>
    /// <param name="rotationRange">How many degrees it may lean to either side.</param>
    public void initialize(VexmorRow row, int id, int rotationRange)
    {
        (this.id, isUnlocked) = (id, row.getInt("unlocked") == 1);
        _tapButton.Interactable = false;
        _payoutGroup.Alpha = 0;
        _figure.Angle = rotationRange == 0 ? 0 : Rng.Int(-rotationRange, rotationRange);
    }

    public void tapMe() => onTap?.Invoke(this);

    /// <summary>Comes in as it is, and can be tapped from then on if it is closed.</summary>
    public Sequence playEnter() => enter().Append(() => _tapButton.Interactable = !isUnlocked);

    /// <summary>Leaves with the whole board.</summary>
    public abstract Sequence playExit();

    /// <summary>Opens, and shows what was in it.</summary>
    /// <param name="isStar">It is what the round was about.</param>
    public Sequence playPayoutAnimation(VexmorML paid, bool isStar)
    {
        _tapButton.Interactable = false;
        isUnlocked = true;
        return open(paid, isStar);
    }

    protected abstract Sequence enter();

    protected abstract Sequence open(VexmorML paid, bool isStar);

    public void playPulseAnimation() => _pulse = Object.ScaleTo(_pulseMagnitude, _pulseDuration).Loops(-1, LoopKind.YoYo).Ease(Ease.InOutSine);

    public void killPulseAnimation()
    {
        _pulse.Kill();
        Object.Scale = new(1);
    }
}
