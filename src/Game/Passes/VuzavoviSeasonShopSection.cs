namespace Ridar;

/// <summary>A shelf of the season's shop. It opens when the one before it is sold out, and pays when it is.</summary>
public sealed class VuzavoviSeasonShopSection : MonoVuzavovi
{
    const float UnlockTime = 1;

    [Field] Text _sectionNameText;
    [Field] TextLocalized _sectionLockedText;
    [Field] MonoTray2 _items;

    /// <summary>What it pays; hidden while it is locked, and on the shelf that never runs out.</summary>
    [Field] SceneObject _prizeArea;
    [Field] MLDisplay _prize;
    [Field] Group _lockedCanvasGroup;
    [Field] AnimationSequenceSkeleton _lock;
    [Field] Sound? _unlockSfx;

    /// <summary>Something on it was bought.</summary>
    public event Action? onItemPurchaseDone;

    public ExchangeNode node { get; private set; } = null!;

    public bool isSectionActive => !node.claimed && node.isPrevSiblingCompete() && node.getReq().canAfford();

    public void initialize(ExchangeNode section)
    {
        node = section;
        _sectionNameText.Value = new StringLocalized(section.name).value;
        if (section.siblingPrevious is { } before)
        {
            ExchangeNode last = before.children[^1]; // what follows the whole shop stands behind its last shelf
            _sectionLockedText.apply(new StringLocalized((last.children.Count > 0 ? last : before).name).value);
        }
        _prize.fillDisplay(section.Payout);
        _items.fillWith<VuzavoviEventShopItem, ExchangeNode>(section.children, (item, sold) =>
        {
            item.initialize(sold);
            item.onPurchaseComplete += () => onItemPurchaseDone?.Invoke();
        });
        detectState();
    }

    public void detectState()
    {
        toState(node.claimed ? typeof(StateCompleted) : isSectionActive ? typeof(StateActive) : typeof(StateLocked));
        _prizeArea.Active = state is not StateLocked && _prize.chicklets.Count > 0;
    }

    public async Task doUnlockAnimation()
    {
        if (state is not StateLocked || !isSectionActive)
            return;
        await new Sequence().Owner(this).AppendSound(_unlockSfx).Append(_lock.play("open")).Insert(0, _lockedCanvasGroup.FadeTo(0, UnlockTime));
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
