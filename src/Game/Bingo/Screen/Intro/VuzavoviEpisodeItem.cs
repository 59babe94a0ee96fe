namespace Ridar;

/// <summary>The pieces of a card as one thing: shown large before the round, from where it flies to the card; small on the card, until a bingo has won it.</summary>
public sealed class VuzavoviEpisodeItem : MonoVuzavovi
{
    [Field] SceneObject _contentParent;
    [Field] PuzzlePiecesBingoDisplay _puzzlePiecesDisplay;
    [Field] SceneObject? _newTag, _won;
    [Field] Group? _burstCanvas;
    [Field] List<Image> _whiteMasks = [];
    [Field] Sound? _introSfx;

    /// <summary>What a new one comes with, by the level of the room.</summary>
    [Field] List<Particles> _particleSystemIntroBoost = [];
    [Field] float _tagInDuration = 0.6f, _introPuzzleEffectsInsertPoint = 0.25f, _introPuzzleFlashWhiteFadeOutDuration = 0.7f;

    AnimatedBingoCard _animatedBingoCard = null!;

    public PuzzlePiecesBingoDisplay puzzlePiecesDisplay => _puzzlePiecesDisplay;
    public SceneObject contentParent => _contentParent;

    /// <summary>The player lacks one of them.</summary>
    public bool isNew { get; private set; }

    public SceneObject? tweenTarget { get; set; }

    /// <summary>It flies to a small copy of the card.</summary>
    public bool isTargetNavCard { get; set; }

    public event Action<VuzavoviEpisodeItem>? AfterOutro;

    public void initialize(IReadOnlyList<PuzzlePiece> pieces, AnimatedBingoCard card)
    {
        _animatedBingoCard = card;
        _puzzlePiecesDisplay.initialize(pieces);
        _puzzlePiecesDisplay.displayNewTag();
        isNew = _puzzlePiecesDisplay.puzzlePiecesHasNew();
        setIconDisplayState();
    }

    public void setIconDisplayState() => _won?.Active = _puzzlePiecesDisplay.puzzleVuzavovis.Count > 0 && puzzlePiecesUnlocked() && _animatedBingoCard.bingoCard.bingosClaimed > 0;

    public bool puzzlePiecesUnlocked() => _puzzlePiecesDisplay.puzzleVuzavovis.All(static view => view.puzzlePiece.unlocked);

    /// <summary>Pops up with a flash.</summary>
    public Sequence introAnimation(bool playSound)
    {
        float e = _introPuzzleEffectsInsertPoint;
        foreach (Image mask in _whiteMasks)
            mask.Blend = Color.White;
        _burstCanvas?.Object.Scale = default;
        _newTag?.Scale = default;
        Sequence sequence = new Sequence().Owner(this);
        if (playSound)
            sequence.AppendSound(_introSfx);
        sequence.Append(_contentParent.ScaleTo(1, 0.7f).Ease(Ease.OutBack));
        if (isNew)
        {
            sequence.Insert(e, PlayBoostEffect);
            if (_burstCanvas != null)
                sequence.Insert(e, _burstCanvas.Object.ScaleTo(1, 0.5f));
        }
        foreach (Image mask in _whiteMasks)
            sequence.Insert(e, mask.DOFadeToWhite(0, _introPuzzleFlashWhiteFadeOutDuration));
        if (_newTag != null)
            sequence.Insert(e, _newTag.ScaleTo(0.75f, _tagInDuration).Ease(Ease.OutElastic)).Insert(e + 0.3f, _newTag.PunchAngles(new(0, 0, 7.5f), 0.6f, 3));
        return sequence;
    }

    void PlayBoostEffect()
    {
        int level = _animatedBingoCard.bingoGameInfo.boostLevel;
        if (level >= 1 && level <= _particleSystemIntroBoost.Count)
            _particleSystemIntroBoost[level - 1].Restart();
    }

    /// <summary>Flies to its card. The end action comes when it gets there.</summary>
    public Sequence outroAnimation(Action? end)
    {
        bool small = isTargetNavCard || _animatedBingoCard.bingoGameInfo.cardCount > 2;
        Sequence sequence = new Sequence().Owner(this);
        if (_burstCanvas != null)
            sequence.Append(_burstCanvas.FadeTo(0, 0.15f));
        sequence.Insert(0, Object.FlyTo((tweenTarget ?? _animatedBingoCard.Object).WorldPosition, 0.4f).Ease(Ease.InQuad))
            .Insert(0, _contentParent.ScaleTo(small ? 0.25f : 0.45f, 0.4f)).Insert(0, _contentParent.TurnTo(-15, 0.4f));
        if (_newTag != null)
            sequence.Insert(0, _newTag.ScaleTo(0, 0.25f));
        return sequence.Append(() =>
        {
            end?.Invoke();
            AfterOutro?.Invoke(this);
        }).Append(_contentParent.ScaleTo(0, 0.15f)).Append(Object.Destroy);
    }
}
