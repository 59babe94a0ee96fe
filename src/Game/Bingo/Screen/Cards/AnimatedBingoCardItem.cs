using System.Numerics;

namespace Ridar;

/// <summary>
/// What lies on a cell: a prize, a tool or an obstacle. It stands behind the number until its cell is daubed, and then shows what it
/// brings. Each kind has a template, which its design row names.
/// </summary>
public class AnimatedBingoCardItem : Component
{
    /// <summary>How large a payout is written where four cards lie side by side.</summary>
    const float layout4CardFontSize = 24;

    [Field] public Group iconCanvas { get; set; }
    [Field] public Image? icon { get; set; }
    [Field] Graphic? _itemBackground;

    /// <summary>A figure that shows the item being collected, hidden until then, and what it plays.</summary>
    [Field] protected AnimationSequenceSkeleton? _itemAnimations;
    [Field] protected string _daubAnimation = "";

    /// <summary>Heard in place of the daub.</summary>
    [Field] public Sound? collectSfx { get; set; }

    /// <summary>Rises from the cell and says what the item pays.</summary>
    [Field] protected Template? _itemPayoutTargetText;
    [Field] public Color trailColor { get; set; } = Color.White;

    /// <summary>When the first of the cells is reached that it daubs, and the next ones.</summary>
    [Field] public float patternAnimationStartDelay { get; set; }
    [Field] public float patternAnimationInterval { get; set; }
    [Field] protected List<Particles> _particlesPlayOnStart = [];

    /// <summary>The letter of an item that is part of a word.</summary>
    [Field] public Text? collectionBingoText { get; set; }
    [Field] RigPlayer? _diceAnimation;
    [Field] Template? _superChargeAnim;

    protected AnimatedBingoCard? _animatedCard;

    Group Fade => Object.GetOrAdd<Group>();

    public BingoCardItems.CardItem? item { get; private set; }

    protected AnimatedBingoCardCell Cell => _animatedCard!.getAnimatedCell(item!.cell);

    bool IsSuperCharged => item!.canBeSuperCharged && _animatedCard!.bingoGameInfo.doubleCardItemsPayoutClaimed;

    public virtual void initialize(AnimatedBingoCard? card, BingoCardItems.CardItem? item)
    {
        (_animatedCard, this.item) = (card, item);
        if (item == null)
            return;
        if (icon is { Picture: null })
            icon.Picture = Assets.Get<Picture>(item.picture);
        if (item is BingoCardItems.CardItemBlockerBase)
            card!.getAnimatedCellItemParent(item.cell).MoveToFront(); // one must see that the number can't be had yet
        if (item is BingoCardItems.CardItemBlockerShell shell)
            _daubAnimation = shell.clearedAnimationName;
    }

    public virtual Sequence animateIn() => new Sequence().Owner(this).Append(Object.ScaleTo(1, 0.5f).Ease(Ease.OutBack)).Insert(0.2f, RestartParticles);

    protected void RestartParticles() => Helpers.PlayParticles(_particlesPlayOnStart);

    public virtual Sequence animateCollected(Action start)
    {
        iconCanvas.Alpha = 1;
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            LeaveCell(start);
            if (IsSuperCharged)
                PlaySuperCharge("shock_daub");
        });
        ShowCollected(sequence);
        if (!_animatedCard!.isNavigationCard && item!.payout.target() > 0)
            sequence.Insert(0, () => RaisePayout(IsSuperCharged ? Helpers.settingFloat("supercharger_multiplier", 2) : 1));
        return sequence.Append(Object.Destroy);
    }

    /// <summary>To the front of the card, also when a tap in vain had it fade a moment ago.</summary>
    protected void LeaveCell(Action start)
    {
        start();
        Object.SetParent(_animatedCard!.animationLayer, keepPlace: true);
        Fade.Alpha = 1;
    }

    /// <summary>The picture gives way to the figure that opens or breaks.</summary>
    protected void ShowCollected(Sequence sequence)
    {
        if (!_animatedCard!.isNavigationCard)
            sequence.AppendSound(collectSfx);
        if (_itemBackground != null)
            sequence.Join(_itemBackground.FadeTo(0, 0.1f));
        if (_itemAnimations == null || _daubAnimation.Length == 0)
        {
            sequence.Append(Object.ScaleTo(Object.Scale.X * 1.6f, 0.25f).Ease(Ease.OutBack)).Append(Object.ScaleTo(0, 0.25f).Ease(Ease.InBack));
            return;
        }
        sequence.Append(() =>
        {
            _itemAnimations.Object.Active = true;
            icon?.Color = default;
        }).Append(_itemAnimations.play(_daubAnimation));
    }

    protected void RaisePayout(float factor)
    {
        if (_itemPayoutTargetText?.Create() is not { } label)
            return;
        Text amount = label.Find("amount")!.Get<Text>()!;
        if (_animatedCard!.bingoGameInfo.cardCount > 2 && Game.Me!.personal.getBool("four_card_layout"))
            amount.Object.Scale = new(layout4CardFontSize / amount.Size); // with a thinner outline
        amount.Value = $"+{(item!.payout.targetHuman() * item.multiplier * factor).ToString("N0", Localizations2.Numbers)}";
        label.Find("doubled")!.Active = factor > 1;
        label.SetParent(CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
        label.WorldPosition = Cell.Object.WorldPosition;
    }

    /// <summary>Its cell was tapped in vain.</summary>
    public Sequence animateCollectFailed() => new Sequence().Owner(this)
        .Append(Fade.FadeTo(0, 0.5f).Ease(Ease.OutCubic)).Append(Fade.FadeTo(1, 0.5f).Ease(Ease.InCubic));

    public Sequence animateSuperChargeIntro() => item is { canBeSuperCharged: true } ? new Sequence().Owner(this).Append(() => PlaySuperCharge("shock_orb")) : new();

    void PlaySuperCharge(string animation)
    {
        if (_superChargeAnim?.Create(Object).Get<RigPlayer>() is not { } shock)
            return;
        shock.Completed += _ => shock.Object.Destroy();
        shock.Play(animation, mix: 0);
    }

    /// <summary>The die of a path rolls until somebody takes it away.</summary>
    public Sequence animateDiceRoll() => _diceAnimation == null ? new() : new Sequence().Owner(this).Append(() =>
    {
        SoundPlayer.PlaySoundClip(collectSfx);
        icon?.Object.Active = false;
        _diceAnimation.Object.Active = true;
        _diceAnimation.Play("roll", loop: true);
    });

    public Tween FlashWhite(float duration) => icon?.DOFlashWhite(duration) ?? default;

    /// <summary>As it looks outside of a round, where nothing stands in front of it.</summary>
    public void setImageOpaque() => iconCanvas.Alpha = 1;

    public void setAnimation(string animation) => _daubAnimation = animation;

    public void setCollectionSfx(Sound sound) => collectSfx = sound;
}
