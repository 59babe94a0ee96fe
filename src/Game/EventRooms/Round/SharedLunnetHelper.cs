namespace Ridar;

/// <summary>The boat in the middle of a card on the flea market: so many daubs send it out along a line, and it brings a thing along.</summary>
public sealed class SharedLunnetHelper : Component
{
    const string Activate = "activate", Add = "add";
    const int Middle = 2;
    const float FillTime = 0.3f;

    [Field] Image _fillImage;
    [Field] AnimationSequenceSkeleton _helper;

    /// <summary>Two for each of the four lines. They wait unseen, each in an object of its own.</summary>
    [Field] List<AnimationSequenceSkeleton> _boats;

    /// <summary>What it brings.</summary>
    [Field] SceneObject _gift;
    [Field] Sound _helperSfx;
    [Field] AnimatedBingoCard? _animatedBingoCard;

    BingoState? _gameState;
    BingoCards _bingoCards = null!;
    BingoCard _bingoCard = null!;
    int _daubCount;
    bool _helperUsed;

    protected override void OnCreate()
    {
        _fillImage.Filled = 0;
        _gameState = Context.Get<BingoState>();
        _gameState?.onStateChanged += handleStateChanged;
    }

    void handleStateChanged(MonoStateMachine.MonoState state, MonoStateMachine.MonoState? before)
    {
        if (before is BingoState.StateGame)
            _bingoCards.onAfterDaub -= handleDaub;
        if (state is not BingoState.StateGame || _animatedBingoCard == null)
            return;
        _bingoCard = _animatedBingoCard.bingoCard;
        _bingoCards = Context.Get<BingoCards>()!;
        _bingoCards.onAfterDaub += handleDaub;
        Context.Get<BingoCardItems>()!.addCardItem(_bingoCard.cellMap[Middle, Middle], Context.Get<BingoGameInfo>()!.bingoRoomExchange.parent!.typeRow.getInt("helper_item"));
    }

    void handleDaub(Daub daub)
    {
        if (daub.bingoCardCell.card != _bingoCard)
            return;
        _daubCount++;
        int threshold = Helpers.settingInt("lunnet_helper_daub", 10);
        if (_daubCount < threshold)
        {
            _helper.play(Add, AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop);
            _fillImage.FillTo(_daubCount / (float)threshold, FillTime);
        }
        else if (!_helperUsed)
            SetSail(daub.bingoCardCell);
    }

    /// <summary>The round waits for it. What it daubs on the way doesn't count for the next time.</summary>
    void SetSail(BingoCardCell cell)
    {
        _helperUsed = true;
        Action release = ((BingoState.ParentState)_gameState!.state!).addThread();
        _ = new Sequence().Owner(this)
            .Append(() => _fillImage.Object.Active = false)
            .AppendSound(_helperSfx)
            .Append(_helper.play(Activate, AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop)).Join(BringGift(cell))
            .Append(_animatedBingoCard!.patterns.animateLunnetShip(_boats))
            .Append(() =>
            {
                (_fillImage.Object.Active, _fillImage.Filled) = (true, 0);
                (_daubCount, _helperUsed) = (0, false);
                release();
            });
    }

    Sequence BringGift(BingoCardCell cell) => _bingoCard.bringCollectionItem(cell) ? _animatedBingoCard!.getAnimatedCell(cell).animateGift(_gift) : new();

    protected override void OnDestroy()
    {
        _gameState?.onStateChanged -= handleStateChanged;
        _bingoCards?.onAfterDaub -= handleDaub;
        Tweens.Kill(this);
    }
}
