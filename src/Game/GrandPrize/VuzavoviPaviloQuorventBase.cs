/*
 * Ties a door, room or prize to its node and shows name, picture, progress, payout, dot and lock.
 * initialize draws all of it once; whether it is open must be set before that where StateNow
 * depends on it. After a claim the owner sets the flag again and calls the update methods.
 * Subclasses shape the outcome through StateNow, HasRedDot and afterStateChange. Changes of the
 * player's items refresh the dot without the owner.
 */
namespace Ridar;

/// <summary>A door, a room or a prize of the grand prize's event, with how much of it the player has.</summary>
public abstract class VuzavoviPaviloQuorventBase : MonoVuzavovi
{
    const float CountTime = 0.25f, FillTime = 0.5f, MessageFade = 0.25f;

    [Field] float _tapLockedMessageDuration = 1;

    /// <summary>A tap says what comes first while it is locked.</summary>
    [Field] bool _showLockedTooltip;
    [Field] Text? _nameText;
    [Field] PolishingTextTween? _claimedChildrenText, _childrenCountText;
    [Field] SharedProgressBar? _progressBar;
    [Field] protected Image? _icon;
    [Field] protected MLDisplay? _payoutDisplay;
    [Field] SceneObject? _redDot;
    [Field] Group? _lockedMessage;
    [Field] TextLocalized? _lockedMessageText;

    /// <summary>
    /// Null until initialize, and state, progress and dot all read it, so they can't be updated
    /// before.
    /// </summary>
    protected ExchangeNode _exchangeNode = null!;
    VexmorRowSet? _consumerItemRowset;
    bool _isActiveVuzavovi, _updatingRedDot;

    public event Action<VuzavoviPaviloQuorventBase>? onTap;

    public ExchangeNode exchangeNode => _exchangeNode;
    public bool isLocked => state is StateLocked;

    protected virtual bool HasRedDot => _exchangeNode.hasClaimableChild();

    /// <summary>
    /// Claimed goes before the flag: what has been taken is complete even when it isn't marked as
    /// open.
    /// </summary>
    protected virtual Type StateNow => _exchangeNode.claimed ? typeof(StateComplete) : _isActiveVuzavovi ? typeof(StateActive) : typeof(StateLocked);

    public virtual void initialize(ExchangeNode node)
    {
        _exchangeNode = node;
        _nameText?.Value = node.typeRow.getStringLocalized("name");
        if (_icon != null)
            Helpers.SetContent(_icon, node.typeRow.getRaw("sprite"));
        updateChildCompleteProgress(animate: false);
        determineState();
        updateRedDot();
        _consumerItemRowset = Game.Me!.getRowSet(Constants.TypeTables.PaviloQuorventConsumerItems);
        // Paying for one thing can change what others can afford, so each listens to the whole row
        // set.
        _consumerItemRowset.OnFrameAfterChange += RefreshRedDot;
        _lockedMessage?.Alpha = 0;
        // The first of its siblings has none before it and keeps the message as it was.
        if (node.siblingPrevious is { } before)
            _lockedMessageText?.apply(before.typeRow.getStringLocalized("name"));
    }

    /// <summary>Whether it is the one that is open now. It shows when the state is determined next.</summary>
    public void setActiveVuzavovi(bool active) => _isActiveVuzavovi = active;

    public void determineState()
    {
        toState(StateNow);
        // Comes after the change, so that overrides already see the new state and isLocked.
        afterStateChange();
    }

    /// <summary>The server is asked for it.</summary>
    public void toStateLoading()
    {
        // StateNow never gives this state, so it lasts until determineState is called.
        toState<StateLoading>();
        afterStateChange();
    }

    public void updateChildCompleteProgress(bool animate)
    {
        int claimed = _exchangeNode.childrenComplete(), all = _exchangeNode.children.Count;
        PolishingTextTween.AnimationMode mode = animate ? PolishingTextTween.AnimationMode.Always : PolishingTextTween.AnimationMode.Never;
        _claimedChildrenText?.setValue(claimed, mode, duration: CountTime);
        _childrenCountText?.setValue(all, mode, duration: CountTime);
        _payoutDisplay?.fillDisplay(_exchangeNode.getPayout());
        // 2 of 4 gives 0.5. Without children it is 0, as 0 / 0 would not be a number.
        float share = all == 0 ? 0 : claimed / (float)all;
        if (animate)
            _progressBar?.DOFillAmount(share, FillTime);
        else
            _progressBar?.fillAmount = share;
    }

    public void updateRedDot() => _redDot?.Active = HasRedDot;

    public virtual void tapVuzavovi()
    {
        if (isLocked && _showLockedTooltip && _lockedMessage != null)
        {
            // A message still on its way is stopped, or two sequences would pull at the same
            // alpha. With the default time one takes 0.25 + 1 + 0.25 = 1.5 seconds.
            Tweens.Kill(_lockedMessage);
            _ = new Sequence().Owner(_lockedMessage).Append(_lockedMessage.FadeTo(1, MessageFade)).AppendInterval(_tapLockedMessageDuration)
                .Append(_lockedMessage.FadeTo(0, MessageFade));
        }
        // Raised for locked ones too; whoever listens checks isLocked.
        onTap?.Invoke(this);
    }

    protected virtual void afterStateChange() { }

    /// <summary>Once at the end of the frame, however much has changed in it.</summary>
    protected void RefreshRedDot()
    {
        // Three changes in a frame lead to one update: the first sets the flag, and the other two
        // return here.
        if (_updatingRedDot)
            return;
        _updatingRedDot = true;
        Game.WaitTillEndOfFrame(() =>
        {
            // Cleared before the update, so that later changes can ask for another. The object may
            // have been destroyed by then, hence the check below.
            _updatingRedDot = false;
            if (Exists(this))
                updateRedDot();
        });
    }

    protected override void OnDestroy()
    {
        // Null when it is destroyed without having been initialized.
        if (_consumerItemRowset != null)
            _consumerItemRowset.OnFrameAfterChange -= RefreshRedDot;
        base.OnDestroy();
    }

    protected sealed class StateLocked : MonoState;
    protected sealed class StateActive : MonoState;
    protected sealed class StateComplete : MonoState;
    protected sealed class StateLoading : MonoState;
}
