namespace Ridar;

/// <summary>The puzzle pieces that the card's first bingo wins.</summary>
public sealed class CardPuzzle : CardPart
{
    const float LandingTime = 0.12f;

    /// <summary>The pieces below the cells, and the copy that is shown large before the round.</summary>
    [Field] PuzzlePiecesBingoDisplay? _puzzlePieceNew;
    [Field] Group? _puzzleArea;
    [Field] Image? _puzzlePieceHolderImage;
    [Field] VuzavoviEpisodeItem? _episodeItemVuzavovi;
    [Field] Template? _episodeItemIntro;
    [Field] RigPlayer? _cardPulse;
    [Field] Particles? _centreBurst;

    VuzavoviEpisodeItem? _episodeItemVuzavoviIntro;

    public Color colorOverride => bingoGameInfo.colorOverride;
    bool HasPieces => bingoCard.puzzleItems.Count > 0;

    /// <summary>What the room shows before the round and lets fly to the card.</summary>
    public VuzavoviEpisodeItem? introEpisodeItem
    {
        get
        {
            if (_episodeItemVuzavoviIntro != null || _episodeItemIntro == null || !HasPieces)
                return _episodeItemVuzavoviIntro;
            _episodeItemVuzavoviIntro = _episodeItemIntro.Create(Object).Get<VuzavoviEpisodeItem>()!;
            _episodeItemVuzavoviIntro.initialize(bingoCard.puzzleItems, card);
            _episodeItemVuzavoviIntro.AfterOutro += playPostPuzzleAnimation;
            return _episodeItemVuzavoviIntro;
        }
    }

    public void initialize()
    {
        _puzzleArea?.Object.Active = HasPieces;
        if (!HasPieces)
            return;
        if (_puzzlePieceHolderImage != null && bingoGameInfo.puzzleHolderSpriteOverridePath.Length > 0)
            Helpers.SetContent(_puzzlePieceHolderImage, bingoGameInfo.puzzleHolderSpriteOverridePath);
        _puzzlePieceNew?.initialize(bingoCard.puzzleItems);
        _episodeItemVuzavovi?.initialize(bingoCard.puzzleItems, card);
        if (colorOverride != BingoGameInfo.DefaultPuzzleColor)
            _puzzlePieceNew?.setPuzzlePiecesColor(colorOverride.R, colorOverride.G, colorOverride.B, colorOverride.A);
        _puzzlePieceNew?.displayNewTag();
    }

    /// <summary>Says which of them are new.</summary>
    public void showNew() => _puzzlePieceNew?.displayNewTag();

    public void showPuzzleItems()
    {
        if (!HasPieces)
            return;
        _puzzleArea?.FadeTo(1, LandingTime);
        _puzzleArea?.Object.PunchScale(new(0.3f), 3 * LandingTime);
        _puzzlePieceNew?.displayNewTag();
    }

    public void hidePuzzleItems() => _puzzleArea?.Alpha = 0;

    SceneObject Place => _puzzleArea?.Object ?? Object;

    /// <summary>Where the large copy flies to: this card, or its small copy while it is hidden.</summary>
    public void setTweenTarget(AnimatedBingoCard? copy)
    {
        if (introEpisodeItem is not { } intro)
            return;
        intro.isTargetNavCard = copy != null;
        intro.tweenTarget = copy?.puzzle.Place ?? Place;
    }

    /// <summary>The pieces have landed: the card feels it.</summary>
    void playPostPuzzleAnimation(VuzavoviEpisodeItem item)
    {
        card.animateScale(-0.05f * Object.Scale.X);
        if (bingoCard.puzzleItems.Any(static piece => piece.isNew))
            _cardPulse?.Play("glow", mix: 0);
        playCentreBurst();
        item.AfterOutro -= playPostPuzzleAnimation;
    }

    public void playCentreBurst() => _centreBurst?.Restart();

    /// <summary>A bingo has won the pieces.</summary>
    public void showWon() => _episodeItemVuzavovi?.setIconDisplayState();

    /// <summary>After the last ball, pieces that a card has not won yet call for the player.</summary>
    public void playLuckyShotPostgamePuzzleAnim()
    {
        if (bingoCard.bingosClaimed > 0 || _puzzlePieceNew is not { } pieces || !HasPieces || !pieces.puzzlePiecesHasNew())
            return;
        new Sequence().Owner(this).Id(pieces).AppendInterval(1.5f).Insert(0, () => _cardPulse?.Play("pulse", mix: 0)).Insert(0, pieces.playLuckyShotPostgameAnim(card)).Loops(-1);
    }

    public void killLuckyShotPostgameAnim()
    {
        if (_puzzlePieceNew is not { } pieces)
            return;
        Tweens.Kill(pieces);
        pieces.resetLuckyShotPostgameAnim();
    }
}
