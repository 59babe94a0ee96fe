/*
 * Counts down to the end of the round and plays its close. Begin picks one of two enders, by balls
 * or by bingos, and its updates drive animateChangeInEndAmount, while claims from the cards arrive
 * in animateBingos. After the last one the three animatePostGame methods follow in the order of
 * their names, each calling complete when the round may go on. The middle one collects the results
 * screen in _results, which the last one plays or closes.
 */
namespace Ridar;

/// <summary>Bingos, the player's and others', and what happens when there are none left.</summary>
public sealed class RoomEnd : RoomPart
{
    const float Flash = 0.1f, ShotWait = 0.5f, Counted = 0.35f, FirstPause = 0.4f;
    const int CountHaptic = 2;

    [Field] SceneObject _endGameTransform;
    [Field] public PolishingTextTween endGameRemainingText { get; private set; }
    [Field] PolishingTextTween _otherPlayersText;
    [Field] Text _endGameReason;
    [Field] Group _endGameHighlight;
    [Field] Color _bingosRemainingEndColor;
    [Field] AnimatedBingoLeaderboard _bingoLeaderboard;
    [Field] AnimatedNoMoreBingos _noMoreBingos;

    /// <summary>The clip for each of the last ones, and what is heard once when they begin to run out.</summary>
    [Field] List<Sound> _bingosRunningOutSFXs;
    [Field] Sound? _lowBingoWarningSfx;
    [Field] MusicPlayListDefinition _lowBingosMusic;

    /// <summary>What the results take at the foot of the room.</summary>
    const float ResultsHeight = 330;

    /// <summary>
    /// Stays null until a feature hands over its screen; the end of the round then goes on without
    /// one.
    /// </summary>
    IResultsScreen? _results;
    /// <summary>
    /// Begin fills either this or the next field, as EndsByBalls says; the other stays null, which
    /// isOver reads as not ended.
    /// </summary>
    BingoEnderBallsCalled? _ballsCalledEnder;
    BingoEnderBingosCalled? _bingosCalledEnder;
    bool _lowBingoMusicStarted;

    /// <summary>The last ball or bingo has come.</summary>
    public bool isOver => _ballsCalledEnder is { ended: true } || _bingosCalledEnder is { ended: true };

    internal bool EndsByBalls => bingoGameInfo.endGameCondition == BingoGameInfo.EndGameCondition.BallsRemaining;

    public override void Begin()
    {
        _noMoreBingos.Object.Active = false;
        _endGameHighlight.Alpha = 0;
        _otherPlayersText.Object.Parent!.Active = !EndsByBalls;
        if (EndsByBalls)
        {
            _ballsCalledEnder = bingoGameInfo.Get<BingoEnderBallsCalled>()!;
            _ballsCalledEnder.onBallsRemainingUpdated += animateChangeInEndAmount;
            // Shows the starting number, since the event reports only later changes. If it is low
            // enough already, the last ones begin here.
            animateChangeInEndAmount(_ballsCalledEnder.ballsRemaining);
            return;
        }
        _bingosCalledEnder = bingoGameInfo.Get<BingoEnderBingosCalled>()!;
        _bingosCalledEnder.onBingosRemainingUpdated += animateChangeInEndAmountBingos;
        animateChangeInEndAmount(_bingosCalledEnder.bingosRemaining);
        _otherPlayersText.setValue(_bingosCalledEnder.otherPlayers);
        _bingoLeaderboard.initialize(_bingosCalledEnder.bingosRemaining, bingoGameInfo.otherPlayers, bingoCards.bingoCards.Count);
    }

    /// <summary>
    /// Called when the trail of a more-balls item arrives; it does nothing in a round that ends by
    /// bingos.
    /// </summary>
    internal void ShowBallsRemaining()
    {
        if (EndsByBalls)
            endGameRemainingText.setValue(_ballsCalledEnder!.ballsRemaining);
    }

    internal void animateBingos(IReadOnlyList<Bingo> bingos)
    {
        // The highest count among all the claimed bingos, so cards claimed together celebrate at
        // the same level: counts of 1 and 3 on two cards give both 3. The list must not be empty,
        // as the first entry is read below as well.
        int level = bingos.Max(static bingo => bingo.bingosEarned);
        foreach (IGrouping<BingoCard, Bingo> card in bingos.GroupBy(static bingo => bingo.bingoCard))
        {
            // One sequence for each card, so that several cards play side by side and not in turn.
            Sequence sequence = new Sequence().Owner(this);
            if (gameState.state is BingoState.StateAdditionalDaubs)
                sequence.AppendInterval(ShotWait);
            AnimatedBingoCard view = Cards.animatedBingoCardMap[card.Key];
            sequence.Append(view.claim.animateBingo([.. card], level)).Append(Progress.UpdateProgress);
            // Insert counts from the start of the sequence, so the trail flies while the claim is
            // still playing.
            if (!EndsByBalls)
                sequence.Insert(Counted, () => view.particleTrails!.animateBingoRoomTrail(_endGameTransform, offset: true));
        }
        Guide.GuideClaimed();
        RidarVoice.Say(bingos[0].bingoType is BingoGameInfo.BingoTypesAllowed.Blackout ? "blackout" : bingos.Count > 1 ? "bingos" : "bingo");
        if (!EndsByBalls && bingos.Any(static bingo => bingo.endConditionProgress == 0))
            SoundPlayer.PlaySoundFromKey("first_place");
        Intro.host.Cheer();
        Daubs.checkForExpiredItems();
    }

    void animateChangeInEndAmountBingos(int bingosRemaining, bool areBingosFromActiveUser, bool fireBingo)
    {
        animateChangeInEndAmount(bingosRemaining);
        _bingoLeaderboard.animateBingosClaimed(bingosRemaining, areBingosFromActiveUser, fireBingo);
    }

    /// <summary>The number of balls or bingos that are left. The last ones are counted aloud.</summary>
    public void animateChangeInEndAmount(int amountRemaining)
    {
        // Keeps a negative count from reaching the text or the choice of clip.
        amountRemaining = Math.Max(0, amountRemaining);
        if (!IsMainFtue && amountRemaining <= Helpers.settingInt("bingo_low_bingo_count", 5))
        {
            // Read before StartLastOnes sets the flag. The first low number has the warning sound
            // there and gets no counting clip below.
            bool isFirst = !_lowBingoMusicStarted;
            if (isFirst)
                StartLastOnes();
            Text count = endGameRemainingText.textMesh!;
            // Ends a flash that is still running, or two of them would pull the colour of the
            // number in different directions.
            Tweens.Kill(count);
            Haptics.Vibrate(CountHaptic);
            Sequence flash = new Sequence().Owner(this).Append(count.ColorTo(_bingosRemainingEndColor, Flash)).Join(_endGameHighlight.FadeTo(1, Flash))
                .Append(count.ColorTo(Color.White, 0.5f)).Join(_endGameHighlight.FadeTo(0, 0.3f));
            // The clips are ordered from the last one up: 3 left plays index 2, 1 left plays index
            // 0, and 0 or more than there are clips plays none.
            if (!isFirst && amountRemaining > 0 && amountRemaining <= _bingosRunningOutSFXs.Count)
                flash.InsertSound(0, _bingosRunningOutSFXs[amountRemaining - 1]);
        }
        endGameRemainingText.setValue(amountRemaining, PolishingTextTween.AnimationMode.Never); // one ball isn't called "balls", not even for a moment
        _endGameReason.Value = new StringLocalized(EndsByBalls ? "{0:ball|balls} left" : "{0:bingo|bingos} left", amountRemaining).value;
    }

    void StartLastOnes()
    {
        _lowBingoMusicStarted = true;
        Helpers.MusicStartNew(_lowBingosMusic);
        SoundPlayer.PlaySoundClip(_lowBingoWarningSfx);
        RidarVoice.Say(EndsByBalls ? "last-balls" : "last-bingos");
        // This swing has no end and starts from the present offset, so it must be started once
        // only; _lowBingoMusicStarted sees to that.
        _endGameTransform.OffsetYTo(_endGameTransform.Offset.Y + 8, 0.3f).Loops(-1, LoopKind.YoYo);
    }

    public void animatePostGameBeforeAdditionalDaubs(Action complete)
    {
        Guide.EndGuide();
        // Complete cards keep their claim state for now; animatePostGameAfterbingoGameEnd resets
        // all of them.
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
            if (!card.complete)
                card.claim.changeStateToReady();
        Powerups.powerupSelector.stopCooldownAnimations();
        _noMoreBingos.Object.Active = true;
        _noMoreBingos.resetAnimationVariables();
        Hurry hurry = Hurry.Through(_noMoreBingos);
        new Sequence().Owner(this).AppendInterval(IsMainFtue ? FirstPause : 0).Append(_noMoreBingos.animateIn(bingoGameInfo, () =>
        {
            // Given back before complete runs, so the hold of this animation doesn't reach into
            // the next step.
            hurry.Dispose();
            complete();
        }));
    }

    /// <summary>What the round pays is counted when the player sees it.</summary>
    public void animatePostGameBeforeBingoEnd(Action complete)
    {
        Held.By(this, MonoShared.PauseUpdates(0));
        // If more than one feature hands over a screen, the latest is kept. Nothing waits for it
        // here: complete runs at once, and a screen that comes later still lands in _results.
        foreach (IShowsResults results in Features.Of<IShowsResults>())
            results.Open(Room, screen => _results = screen);
        if (IsMainFtue)
            Intro.SlideTip(RoomIntro.PuzzlePieceToolTipOffset);
        complete();
    }

    /// <summary>
    /// Being async void, it can't be awaited, so complete is the only sign that it is done; each
    /// branch calls it or passes it on.
    /// </summary>
    public async void animatePostGameAfterbingoGameEnd(Action complete)
    {
        // Only a result that says it failed counts as refused; a missing result goes on like a
        // success.
        if (bingoGameInfo.bingoGameEndResult is { wasSuccessful: false })
        {
            _results?.close();
            if (!Game.sessionExpired) // that has a window of its own, and the next start pays the round
                await ModalMessage.Refuse(new("Sorry, this round couldn't be counted, so it wins nothing."));
            // Runs after the message has been dealt with, or at once if the session has expired.
            complete();
        }
        else if (_results == null)
            complete();
        else
        {
            foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
                card.claim.changeStateToReady(); // nothing covers them any longer
            _ = Cards.purse.Get<Group>()!.FadeTo(0, 0.3f);
            // No callback, because the results start right away while the cards gather; the height
            // keeps the cards above them.
            Get<ModalBingoAnimationHelper>()!.concealUI(null, ResultsHeight);
            _results.playPostGame(Room, complete);
        }
    }
}
