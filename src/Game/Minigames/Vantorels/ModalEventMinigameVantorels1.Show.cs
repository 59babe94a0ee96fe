/*
 * Stages the climb, from the arrival of the mountain to the settling of a throw. Arrive leads to
 * StateReady once the bingos have unlocked their jackpots. Play updates _climb first and animates
 * the result afterwards, then enters StatePostGame, whose Settle either finishes the climb or
 * calls EndRoll for the next turn. The async methods check IsClosed after their waits, because the
 * modal can be closed while an animation runs.
 */
using System.Numerics;

namespace Ridar;

// What players see: how the mountain comes, how the bingos become jackpots, and how a throw goes.
public sealed partial class ModalEventMinigameVantorels1
{
    const float StepTime = 0.5f, ReturnTime = 0.6f, TrayTime = 0.5f, CardInterval = 0.2f, RiseTime = 0.75f;
    const float SignAngle = -34, ShakeDepth = 10, ShakeTime = 0.35f;

    /// <summary>Where things come from.</summary>
    [Field] Vector2 _mountainIntroOffset = new(0, -1100), _dieIntroOffset = new(700, 0), _boardIntroOffset = new(-700, 0), _rewardIntroOffset = new(0, -300);
    [Field] SceneObject _topFrame, _warningSign;
    [Field] Group _background;
    [Field] Sound _cardSfx, _oneUpSfx;

    /// <summary>One for each bingo.</summary>
    [Field] List<Sound> _jackpotIntroSfx;

    protected override async void Arrive()
    {
        SceneObject board = _infoBoard.Object, rewards = _rewardArea.Object;
        // In the pregame the mountain is only looked at: the die stays hidden, no bingos fly in
        // and StateReady is never entered from here.
        _dieArea.Active = !_isFromPregame;
        // Parks the reward tray out of place. Collect moves it back by the negated offset, so (0,
        // -300) here is undone by (0, 300) there.
        rewards.Offset += _rewardIntroOffset;
        _climber.Stand(_restartPoint);
        _background.Alpha = 0;
        // Load has set the canvas alpha to 0, so the sequence makes it visible first. The relative
        // From tweens start at the offset and end where the object stands now, so the objects must
        // be in their final places beforehand.
        await new Sequence().Owner(this).Append(() => rootCanvasGroup.Alpha = 1).Append(_background.FadeTo(1, 0.27f))
            .Insert(0, _topFrame.OffsetTo(new(0, 200), 0.27f).Relative().From().Ease(Ease.OutCubic))
            .InsertSound(0, _mountainSfx).Insert(0.27f, EnterFullscreen)
            .Insert(0, _mountain.OffsetTo(_mountainIntroOffset, RiseTime).Relative().From().Ease(Ease.OutCubic))
            .Insert(0, board.OffsetTo(_boardIntroOffset, RiseTime).Relative().From().Ease(AnimationEase.EaseOutElasticSoft))
            .Insert(0, _dieArea.OffsetTo(_dieIntroOffset, 1).Relative().From().Ease(AnimationEase.EaseOutElasticSoft))
            .Insert(1, _die.Jiggle());
        if (IsClosed)
            return;
        if (!_isFromPregame)
            await BringBingos();
        if (IsClosed)
            return;
        if (!_isFromPregame)
            toState<StateReady>();
    }

    /// <summary>Each bingo flies to the summit, makes all steps pay more, and one more of them a jackpot.</summary>
    Sequence BringBingos()
    {
        Sequence all = new Sequence().Owner(this).AppendSound(_cardSfx);
        foreach (VuzavoviVantorelsBingoCard card in _cards)
            all.Insert(0, card.scaleUp());
        for (int i = 0; i < _cards.Count; i++)
        {
            // The callback runs later and a for variable is shared by all its closures, so each
            // one needs its own copy.
            int bingo = i;
            // firstJackpot counts steps from 1 and _pieces from 0. If it is 18, bingo 0 unlocks
            // _pieces[17], bingo 1 unlocks _pieces[18], and so on.
            VuzavoviVantorelPosition1 jackpot = _pieces[_climb.firstJackpot - 1 + i];
            // Bingos start 0.5 seconds apart, at 0.7, 1.2, 1.7 and so on; the board, the quake and
            // the sign follow 0.4 seconds after each start.
            float at = 0.7f + i * (CardInterval + 0.3f);
            all.Insert(at, _cards[i].animateBingoIntro(_summit, () => Unlock(bingo, jackpot)));
            all.Insert(at + 0.4f, _infoBoard.playUnlockAnimation(i)).Insert(at + 0.4f, Quake(ShakeDepth, ShakeTime, Ease.OutElastic));
            all.Insert(at + 0.4f, _warningSign.TurnTo(SignAngle, ShakeTime)).Insert(at + 0.4f + ShakeTime, _warningSign.TurnTo(0, ShakeTime));
        }
        return all;
    }

    void Unlock(int bingo, VuzavoviVantorelPosition1 jackpot)
    {
        SoundPlayer.PlaySoundClip(_jackpotIntroSfx[bingo]);
        // Rewards depend on the number of bingos, so each one changes every step and not just its
        // jackpot. The first only sets the values; later ones also scale them.
        foreach (VuzavoviVantorelPosition1 piece in _pieces)
            piece.updateRewardDisplay(bingo + 1, animateScale: bingo > 0);
        jackpot.activateJackpotImage();
        _ = jackpot.animateJackpotReward();
    }

    /// <summary>
    /// Position 0 is the start below the first step; position 1 is _pieces[0].
    /// </summary>
    SceneObject Place(int position) => position == 0 ? _restartPoint : _pieces[position - 1].movePoint;

    protected override async void Play()
    {
        _ = _lesson.End();
        // The old position must be read before _climb.Throw, which moves the climb on; the path
        // below starts from it.
        int roll = NextRoll(), from = _climb.position;
        _freeRollsText.Value = new StringLocalized("Rolls left: {0}", FreeRollsLeft).value;
        _gemRoll.Active = false;
        _climb.Throw(roll);
        await _die.Roll(roll);
        if (IsClosed)
            return;
        // The path is cut at the summit: with 20 steps, a roll of 5 from 17 gives only the places
        // 18, 19 and 20. A bust then goes on to the fall.
        List<SceneObject> places = [.. Enumerable.Range(from + 1, Math.Min(roll, _pieces.Count - from)).Select(Place)];
        await _climber.Climb(places, StepTime, stops: !_climb.isBust);
        if (_climb.isBust && !IsClosed)
        {
            await _climber.Fall();
            if (!IsClosed)
                await Bust();
        }
        // Settle checks only whether a map is there, which tells a throw from walking away.
        if (!IsClosed)
            toState<StatePostGame>(new() { ["thrown"] = 1 });
    }

    async void Settle(Map? thrown)
    {
        // Without a map nothing was thrown, so there is no step to pay and the climb ends at once.
        if (thrown == null)
        {
            await Finish();
            return;
        }
        // After a bust the climber goes to the position that the throw left in _climb. A jackpot
        // ends the climb even if rolls are left, while any other step pays and leaves the decision
        // to EndRoll.
        if (_climb.isBust)
            await _climber.Return(Place(_climb.position), ReturnTime);
        else if (_climb.isJackpot)
        {
            await Celebrate(_pieces[_climb.position - 1]);
            if (!IsClosed)
                await Finish();
            return;
        }
        else
            await Collect(_pieces[_climb.position - 1]);
        if (!IsClosed)
            EndRoll();
    }

    Sequence Celebrate(VuzavoviVantorelPosition1 piece) => new Sequence().Owner(this).AppendSound(_jackpotSfx)
        .Append(Quake(ShakeDepth, ShakeTime, Ease.OutElastic)).Insert(0, piece.animateJackpotReward()).Insert(0, _feast.Play(Vantorels.getJackpotAnimationName(piece.bingoLevel)));

    /// <summary>What the step pays goes to what the player has already.</summary>
    Sequence Collect(VuzavoviVantorelPosition1 piece)
    {
        Sequence collecting = new Sequence().Owner(this).AppendSound(_oneUpSfx).Append(piece.animateRewardDisplay(_rewardAnimationLayer));
        // This is decided while the sequence is built, before addReward runs at TrayTime, so the
        // first reward still finds the tray empty and brings it in.
        if (!_rewardArea.hasRewards)
            collecting.Insert(0, _rewardArea.Object.OffsetTo(-_rewardIntroOffset, TrayTime).Relative().Ease(Ease.OutCubic));
        return collecting.Insert(TrayTime, () => _rewardArea.addReward(piece.rewardML));
    }

    /// <summary>Whoever is here for the first time is shown how to throw.</summary>
    protected override async void Teach()
    {
        // A lesson that ends with true throws for the player through tryPlay, which still checks
        // the state.
        if (_rollsMade == 0 && await _lesson.LetThrow())
            tryPlay();
    }
}
