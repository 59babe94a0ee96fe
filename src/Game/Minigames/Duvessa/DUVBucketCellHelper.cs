namespace Ridar;

/// <summary>The cup on a card of the rally, to which its paths lead. It counts the dice that have come.</summary>
public sealed class DUVBucketCellHelper : Component
{
    const float KickTime = 0.5f;

    [Field] AnimationSequenceSkeleton _animation;
    [Field] Text _numOfBingosText;
    [Field] int _maxAmountOfDice = 2;

    AnimatedBingoCard? _card;
    int _diceInBucket;

    protected override void Start()
    {
        AnimatedBingoCardCell cell = Object.GetAbove<AnimatedBingoCardCell>()!;
        if (cell.cell != cell.cell.card.goalCell)
        {
            Object.Destroy(); // every other cell of the card has the same ground
            return;
        }
        Object.SetParent(cell.Object, keepPlace: true); // in front of its daub
        _card = cell.animatedCard;
        _card.patterns.onPathAnimationComplete += Catch;
        ShowCount();
    }

    protected override void OnDestroy()
    {
        if (_card != null)
            _card.patterns.onPathAnimationComplete -= Catch;
    }

    void ShowCount() => _numOfBingosText.Value = string.Format(Localizations2.Numbers, Constants.FractionFormat, _diceInBucket, _maxAmountOfDice);

    void Catch()
    {
        _diceInBucket++;
        ShowCount();
        Object.PunchScale(new(0.5f), KickTime, 0).Ease(Ease.InOutElastic);
        if (_diceInBucket <= 2)
            _animation.play($"die_{_diceInBucket}").Append(_animation.play($"die_{_diceInBucket}_idle"));
    }
}
