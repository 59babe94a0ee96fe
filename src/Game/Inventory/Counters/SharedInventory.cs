namespace Ridar;

/// <summary>
/// Counts one thing that the player has, and follows it. Who presents a reward can hold it (<see cref="listenForUpdates"/>), show
/// what there was before (<see cref="updateMinusValue(VexmorML)"/>) and count it up as the reward lands (<see cref="hardSetValue"/>).
/// </summary>
public abstract class SharedInventory : MonoShared, ILocalized
{
    protected const float CountTime = 0.25f;

    /// <summary>What there is to see of it.</summary>
    [Field] SceneObject? _backgroundObject;

    /// <summary>Where rewards land.</summary>
    [Field] SceneObject? _atobTarget;
    [Field] protected PolishingTextTween? _valueDisplay;

    AtoBReceiverAnimator? _receiver;

    public SceneObject? atobTarget => _atobTarget;
    public PolishingTextTween? valueDisplay => _valueDisplay;

    /// <summary>What takes rewards in for it. It answers to the name of what is counted, see <see cref="Helpers.GetReceiver"/>.</summary>
    public AtoBReceiverAnimator? receiver => _receiver ??= Object.GetBelow<AtoBReceiverAnimator>(inactiveToo: true);

    /// <summary>What it counts, by the name of its receiver. Two that count the same have the same.</summary>
    public string counted { get; private set; } = "";

    public bool listenForUpdates
    {
        get => _listenForUpdates;
        set
        {
            _listenForUpdates = value;
            UpdateListening();
        }
    }

    /// <summary>How much the player has.</summary>
    public abstract long getCurrentValue();

    /// <summary>What was last handed to the display.</summary>
    public long getDisplayedValue() => _lastDisplayedValue;

    protected long _lastDisplayedValue;

    /// <summary>Counts to what the player has.</summary>
    public virtual void updateDisplayValue(Action? onComplete = null, float duration = CountTime) =>
        hardSetValue(getCurrentValue(), PolishingTextTween.AnimationMode.Default, onComplete, duration);

    /// <summary>Whether a rule gives some of it, and how much.</summary>
    public abstract bool checkML(VexmorML ml, out long tokenValue);

    /// <summary>Shows any amount. The callback comes when it is there.</summary>
    public virtual void hardSetValue(double amount, PolishingTextTween.AnimationMode mode = PolishingTextTween.AnimationMode.Never,
        Action? callback = null, float duration = CountTime)
    {
        _lastDisplayedValue = (long)Math.Round(amount);
        if (Exists(_valueDisplay))
            _valueDisplay.setValue(amount, mode, callback, duration);
        else
            callback?.Invoke();
    }

    /// <summary>Shows what there was before that was paid.</summary>
    public virtual void updateMinusValue(VexmorMLLeafCell leafCell, Action? onComplete = null) { }

    public virtual void updateMinusValue(VexmorML payout) { }

    /// <summary>Languages write numbers differently.</summary>
    public virtual void updateLanguage() => _valueDisplay?.update();

    public void setButtonEnabled(bool enabled)
    {
        foreach (Button button in Object.GetAllBelow<Button>(inactiveToo: true))
            button.Interactable = enabled;
    }

    public bool isVisible() => Exists(_backgroundObject) && _backgroundObject.Active;

    public void hideInventory(bool hide = true)
    {
        if (Exists(_backgroundObject))
            _backgroundObject.Active = !hide;
    }

    /// <summary>The tokens of a rule, which may be a single one.</summary>
    protected static IReadOnlyList<VexmorML> Tokens(VexmorML ml) => ml is VexmorMLLeaf ? [ml] : ml.tokens;

    protected void Counts(string what)
    {
        receiver?.receivers.Remove(counted);
        counted = what;
        receiver?.receivers.Add(what);
    }

    protected override void handleDirtyUpdate() => updateDisplayValue();
}
