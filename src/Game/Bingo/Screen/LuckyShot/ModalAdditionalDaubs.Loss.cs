namespace Ridar;

/// <summary>Who wants to go on without a shot is told what would be lost, one thing after the other.</summary>
public sealed partial class ModalAdditionalDaubs
{
    const int LineLength = 34;

    /// <summary>The dark, and Ridar, who steps forward out of it.</summary>
    [Field] Group _lossOpDim;
    [Field] SceneObject _kesh, _keshOnScreenLocation, _keshOffScreenLocation, _toolTipSpawnLocation;
    [Field] float _keshSpeed = 0.6f;
    [Field] Sound _lossOpSFX;

    /// <summary>Where the progress hangs that is at stake.</summary>
    [Field] SceneObject _lostOpportunityVuzavoviHolder;

    readonly Queue<Action> _lostOpportunityQueue = [];
    SceneObject? _lostOpportunityVuzavovi, _lostOpportunityVuzavoviParent;
    TooltipBase? _toolTip;
    bool _startedLostOpportunityQueue;

    float LossOpFadeDuration => _keshSpeed / 3;

    public void tapSkip()
    {
        if (!_startedLostOpportunityQueue)
        {
            setUpLostOpportunityQueue();
            if (_lostOpportunityQueue.Count > 0)
                Warn();
        }
        popNextLostOpportunity();
    }

    void Warn()
    {
        _startedLostOpportunityQueue = true;
        Tweens.Kill(_kesh);
        _kesh.FlyYTo(_keshOnScreenLocation.WorldPosition.Y, _keshSpeed).Ease(Ease.OutBack);
        _lossOpDim.TakesTaps = true;
        _lossOpDim.FadeTo(1, LossOpFadeDuration);
        SoundPlayer.PlaySoundClip(_lossOpSFX);
    }

    void popNextLostOpportunity()
    {
        if (!_lostOpportunityQueue.TryDequeue(out Action? next))
        {
            skip();
            return;
        }
        tearDownLostOpportunity();
        resetForNext();
        Helpers.DelayedCallback(this, next, 0);

        void resetForNext()
        {
            _skipButtonArea.Active = _skipButton.Interactable = true;
            startCountdown(0);
        }
    }

    void setUpLostOpportunityQueue()
    {
        _lostOpportunityQueue.Clear();
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.LostOp.Key) && NewPiece() is { } piece && ZEMBTutorials.TutorialBegin(Constants.Tutorial.LostOp.Key))
            _lostOpportunityQueue.Enqueue(() => createLostOpFTUETooltip(piece.isLast));
        if (bingoGameInfo.bingosClaimed.Count > 0)
            return;
        int most = Helpers.settingInt("max_lost_opportunity_pops");
        foreach (TypeRow row in TypeSelect.Select("lost_opportunity_priority")?.sort("priority", false) ?? [])
        {
            if (!row.getBool("active"))
                continue;
            if (progress.items.FirstOrDefault(item => item.lostOpportunity == row.id) is { isAtStake: true } lost)
                _lostOpportunityQueue.Enqueue(() => Warn(lost));
            if (_lostOpportunityQueue.Count >= most)
                return;
        }
    }

    /// <summary>A piece that the player lacks, on a card that has no bingo.</summary>
    PuzzlePiece? NewPiece()
    {
        PuzzlePiece? found = null;
        foreach (AnimatedBingoCard card in Cards)
            if (card.bingoCard.bingosClaimed == 0)
                found = card.bingoCard.puzzleItems.FirstOrDefault(static piece => piece.isNew) ?? found;
        return found;
    }

    void createLostOpFTUETooltip(bool isLast)
    {
        Say(Constants.Tutorial.LostOp.Dialog1, "tooltip_prefab_text_puzzle_lost_op");
        _toolTip?.Object.GetBelow<PuzzleTagState>()?.setState(isLast);
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.LostOp.Key);
    }

    void Say(string key, string prefab) =>
        _toolTip = TooltipFactory.CreateTooltipText(new StringLocalized(key).value, _toolTipSpawnLocation, TooltipBase.Orientation.EastNorth,
            LineLength, prefab, stayOnScreen: true);

    void Warn(AbstractVuzavoviLuckyShotPostgameProgress lost)
    {
        _toolTip = lost.Warn(_toolTipSpawnLocation);
        Lift(lost.Object);
    }

    /// <summary>Out of the dark.</summary>
    void Lift(SceneObject display)
    {
        (_lostOpportunityVuzavovi, _lostOpportunityVuzavoviParent) = (display, display.Parent);
        display.SetParent(_lostOpportunityVuzavoviHolder, keepPlace: true);
    }

    void tearDownLostOpportunity()
    {
        if (Exists(_toolTip))
            _toolTip.Object.Destroy();
        _toolTip = null;
        _lostOpportunityVuzavovi?.SetParent(_lostOpportunityVuzavoviParent, keepPlace: true);
        _lostOpportunityVuzavovi = _lostOpportunityVuzavoviParent = null;
    }

    void resetStreakLostOpportunity()
    {
        _lostOpportunityQueue.Clear();
        if (!_startedLostOpportunityQueue)
            return;
        _startedLostOpportunityQueue = false;
        tearDownLostOpportunity();
        Tweens.Kill(_kesh);
        _kesh.FlyYTo(_keshOffScreenLocation.WorldPosition.Y, LossOpFadeDuration);
        _lossOpDim.TakesTaps = false;
        _lossOpDim.FadeTo(0, LossOpFadeDuration + 0.1f);
    }
}
