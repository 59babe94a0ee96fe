namespace Ridar;

/// <summary>A step of the mountain: what it pays, or a jackpot.</summary>
public sealed class VuzavoviVantorelPosition1 : MonoVuzavovi
{
    const float RewardBump = 0.2f, RewardBumpTime = 0.7f, ChangeBump = 0.1f, ChangeBumpTime = 0.3f, FlashTime = 0.4f, RiseTime = 1;

    /// <summary>The stone with all that lies on it, which stands higher from step to step.</summary>
    [Field] SceneObject _stone;

    /// <summary>The ground of the first, the last ordinary and all other steps.</summary>
    [Field] SceneObject _startPiece, _endPiece, _middlePiece;
    [Field] SceneObject _movePoint;
    [Field] Image _jackpotImage;

    /// <summary>Under the jackpot.</summary>
    [Field] SceneObject _jackpotPiece;
    [Field] List<Picture> _jackpotSprites;
    [Field] MLDisplay _rewardDisplay;
    [Field] Particles _sparkleBurst;
    [Field] float _rise = 50;

    TypeRow _typeRow = null!;
    float _roomCost;

    /// <summary>Where climbers stand.</summary>
    public SceneObject movePoint => _movePoint;
    public float verticalOffset => _stone.Offset.Y;

    /// <summary>Which jackpot it is, the lowest being 1; 0 for ordinary steps.</summary>
    public int bingoLevel { get; private set; }
    public VexmorMLNode rewardML { get; private set; } = null!;

    public void initialize(TypeRow typeRow, int indexAdded, float priorVerticalOffset, float roomCost, bool isFinal, int bingoLevel)
    {
        (_typeRow, _roomCost, this.bingoLevel) = (typeRow, roomCost, bingoLevel);
        (_startPiece.Active, _endPiece.Active, _middlePiece.Active) = (indexAdded == 0, indexAdded > 0 && isFinal, indexAdded > 0 && !isFinal);
        _jackpotImage.Object.Active = _jackpotPiece.Active = false;
        if (bingoLevel > 0)
            _jackpotImage.Picture = _jackpotSprites[bingoLevel - 1];
        if (indexAdded > 0)
            _stone.Offset = _stone.Offset with { Y = priorVerticalOffset + _rise };
        updateRewardDisplay(1, animateScale: false);
    }

    /// <summary>Shows what it pays to those who come with so many bingos. Where that is two things, there is no room for them.</summary>
    public void updateRewardDisplay(int bingoCount, bool animateScale)
    {
        rewardML = Vantorels.getStepRowPayout(_typeRow.id, bingoCount, _roomCost, useSpriteOverride: false);
        VexmorMLNode shown = Vantorels.getStepRowPayout(_typeRow.id, bingoCount, _roomCost, useSpriteOverride: true);
        _rewardDisplay.fillDisplay(shown.tokens.Count == 1 ? shown : VexmorML.Make("[]"));
        if (animateScale)
            _rewardDisplay.Object.PunchScale(new(ChangeBump), ChangeBumpTime, 2).Ease(Ease.OutElastic);
    }

    public void hideRewardDisplay() => _rewardDisplay.Object.Active = false;

    public void activateJackpotImage()
    {
        _jackpotImage.Object.Active = _jackpotPiece.Active = true;
        hideRewardDisplay();
    }

    /// <summary>A copy of the reward rises from it; two things leave none there.</summary>
    public Sequence animateRewardDisplay(SceneObject animationParent)
    {
        bool isHidden = _rewardDisplay.chicklets.Count == 0;
        if (isHidden)
            _rewardDisplay.fillDisplay(rewardML);
        return new Sequence().Owner(this).Append(_rewardDisplay.oneUp(duration: RiseTime, parent: animationParent, disableOrigin: isHidden))
            .Insert(0, _rewardDisplay.Object.PunchScale(new(RewardBump), RewardBumpTime, 3));
    }

    public Sequence animateJackpotReward() => new Sequence().Owner(this).Append(_sparkleBurst.Restart).Append(_jackpotImage.DOFlashWhite(FlashTime))
        .Insert(0, _jackpotImage.Object.PunchScale(new(RewardBump), RewardBumpTime, 3));
}
