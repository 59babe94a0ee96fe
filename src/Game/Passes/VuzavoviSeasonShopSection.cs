/*
 * Shows one section of a shop tree and holds it in one of three states: locked, active or
 * completed. initialize stores the node, fills texts, prize and items, and ends in detectState,
 * which works the state out of the node again on each call. doUnlockAnimation is the slower way
 * from locked to active: it plays the lock's opening first and then leaves the change to
 * detectState. Purchases of items are passed on through onItemPurchaseDone.
 */
namespace Ridar;

/// <summary>A shelf of the season's shop. It opens when the one before it is sold out, and pays when it is.</summary>
public sealed class VuzavoviSeasonShopSection : MonoVuzavovi
{
    const float UnlockTime = 1, LockedAlpha = 0.5f, CheckTime = 0.2f;

    [Field] Text _sectionNameText;
    [Field] TextLocalized _sectionLockedText;
    [Field] MonoTray2 _items;

    /// <summary>What it pays; paler while it is locked, and hidden on the shelf that never runs out.</summary>
    [Field] Group _prizeArea;
    [Field] MLDisplay _prize;
    [Field] Group _lockedCanvasGroup;
    [Field] AnimationSequenceSkeleton _lock;
    [Field] Sound? _unlockSfx;
    [Field] SceneObject _claimedIcon;

    /// <summary>Something on it was bought.</summary>
    public event Action? onItemPurchaseDone;

    public ExchangeNode node { get; private set; } = null!;

    public bool isSectionActive => !node.claimed && node.isPrevSiblingCompete() && node.getReq().canAfford();

    public void initialize(ExchangeNode section)
    {
        node = section;
        _sectionNameText.Value = new StringLocalized(section.name).value;
        if (section.siblingPrevious is { } before)
            _sectionLockedText.apply(new StringLocalized(before.name).value);
        _prize.fillDisplay(section.Payout);
        _prizeArea.Object.Active = _prize.chicklets.Count > 0;
        _items.fillWith<VuzavoviEventShopItem, ExchangeNode>(section.children, (item, sold) =>
        {
            item.initialize(sold);
            item.onPurchaseComplete += () => onItemPurchaseDone?.Invoke();
        });
        detectState();
    }

    public void detectState()
    {
        bool wasActive = state is StateActive;
        toState(node.claimed ? typeof(StateCompleted) : isSectionActive ? typeof(StateActive) : typeof(StateLocked));
        // Plays on the change from active to completed; a further call finds wasActive false, so
        // the check isn't shown twice.
        if (wasActive && state is StateCompleted)
            new Sequence().Owner(this).Append(_claimedIcon.ScaleTo(0, CheckTime).From().Ease(Ease.OutBack)).Join(Object.PunchScale(new(0.05f), CheckTime));
        _prizeArea.Alpha = state is StateLocked ? LockedAlpha : 1;
    }

    public async Task doUnlockAnimation()
    {
        // Call it before detectState has noticed the change: the view must still be locked while
        // its node is already active.
        if (state is not StateLocked || !isSectionActive)
            return;
        await new Sequence().Owner(this).AppendSound(_unlockSfx).Append(_lock.play("open")).Insert(0, _lockedCanvasGroup.FadeTo(0, UnlockTime));
        // The object may have been destroyed during the wait.
        if (Exists(this))
            detectState();
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState;

    sealed class StateActive : MonoState;

    sealed class StateCompleted : MonoState;
}
