namespace Ridar;

/// <summary>Who wants to go on without a shot is told what would be lost, one thing after the other.</summary>
public sealed partial class ModalAdditionalDaubs
{
    const int Road = 1, DiamondDaubs = 2, Streak = 3, FirstClimb = 4, BonusColumns = 4, LineLength = 34;

    /// <summary>The dark, and Ridar, who steps forward out of it.</summary>
    [Field] Group _lossOpDim;
    [Field] SceneObject _kesh, _keshOnScreenLocation, _keshOffScreenLocation, _toolTipSpawnLocation;
    [Field] float _keshSpeed = 0.6f;
    [Field] Sound _lossOpSFX;

    /// <summary>What shows the progress that is at stake, and where it hangs meanwhile.</summary>
    [Field] SceneObject _lostOpportunityVuzavoviHolder, _progressDisplayBingoStreak, _progressDisplayMirrendo, _progressDisplayDiamondDaubs, _progressDisplayFTUEVantorels;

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
        if (_bingoGameInfo.bingosClaimed.Count > 0)
            return;
        int most = Helpers.settingInt("max_lost_opportunity_pops");
        foreach (TypeRow row in TypeSelect.Select("lost_opportunity_priority")?.sort("priority", false) ?? [])
        {
            if (!row.getBool("active"))
                continue;
            switch (row.id)
            {
                case Road when Mirrendo.DoesGameContributeToMirrendo(_bingoGameInfo.boostLevel) && Mirrendo.GetCurrentStreak() >= 1: _lostOpportunityQueue.Enqueue(createMirrendoToolTip); break;
                case DiamondDaubs when ProgressStreaks.isBonusActive(): _lostOpportunityQueue.Enqueue(createDiamondDaubToolTip); break;
                case Streak when BingoStreaks.doesGameContributeToStreak(_bingoGameInfo.boostLevel) && BingoStreaks.getCurrentStreak() >= 1: _lostOpportunityQueue.Enqueue(createStreakToolTip); break;
                case FirstClimb when _bingoGameInfo.isFTUEVantorelGame: _lostOpportunityQueue.Enqueue(createFTUEVantorelsTooltip); break;
            }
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

    void createFTUEVantorelsTooltip()
    {
        Say(Constants.Tutorial.Vantorels.LostOp, "tooltip_prefab_text");
        Lift(_progressDisplayFTUEVantorels);
    }

    void createStreakToolTip()
    {
        Show("bingo_streak_lost_op", BingoStreaks.getStreakStartBonusesAsML(), "tooltip_prefab_bingo_streak_lost_opportunity");
        (_toolTip as TooltipTitleML)?.pulseVuzavovis();
        (_toolTip as TooltipTitleML)?.disableTargetTexts();
        Lift(_progressDisplayBingoStreak);
    }

    void createMirrendoToolTip()
    {
        Show("mirrendo_lost_op", Mirrendo.GetMirrendoGrandPrize(), "tooltip_prefab_mirrendo_lost_opportunity");
        Lift(_progressDisplayMirrendo);
    }

    void createDiamondDaubToolTip()
    {
        Say("diamond_daub_lost_op", "tooltip_prefab_diamond_daubs_lost_opportunity");
        Lift(_progressDisplayDiamondDaubs);
    }

    void Say(string key, string prefab) =>
        _toolTip = TooltipFactory.CreateTooltipText(new StringLocalized(key).value, _toolTipSpawnLocation, TooltipBase.Orientation.EastNorth, LineLength, prefab, stayOnScreen: true);

    void Show(string key, VexmorML things, string prefab) => _toolTip = TooltipFactory.CreateTooltipTitleML(new StringLocalized(key).value, things, _toolTipSpawnLocation,
        TooltipBase.Orientation.EastNorth, LineLength, BonusColumns, prefabKey: prefab, stayOnScreen: true);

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
