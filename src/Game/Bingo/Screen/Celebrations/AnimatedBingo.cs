/*
 * Covers a card with a bingo celebration or a false-call lock, as states of one machine that rests
 * in StateIdle. initialize must hand over the card first. play fills in the gains and the
 * placement, resets what an earlier celebration left behind, then enters StateBingo and builds the
 * timed show. On a card that goes on, the show fades and returns to idle by itself; on a complete
 * one it stays.
 */
namespace Ridar;

/// <summary>
/// What covers a card for a moment: the celebration of a bingo, or the lock for who has called one that wasn't there.
/// </summary>
public sealed partial class AnimatedBingo : MonoStateMachine
{
    const float BackdropAlpha = 0.8f, Flash = 0.2f, Below = 700, Stay = 1.3f, FadeOut = 0.35f;

    [Field] Group _content, _bingoBackground, _canvasFlash;
    [Field] SceneObject _bingoContentParent, _fireBingoBackground, _rewardParent, _puzzlePieceArea;
    [Field] PuzzlePiecesBingoDisplay _puzzlePiecesDisplay;
    [Field] Text _placement;
    [Field] Particles _particleSystemBlackout, _particleSystemBingoFirst, _particleSystemBingo;
    [Field] AnimationSequenceSkeleton _sequenceSkeleton;
    [Field] float _introDurationBingo = 0.25f;
    [Field] Sound? _bingoSfx, _blackoutSfx;

    AnimatedBingoCard _animatedBingoCard = null!;
    BingoGameInfo _bingoGameInfo = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        toState<StateIdle>();
    }

    public void initialize(AnimatedBingoCard card) => _animatedBingoCard = card;

    /// <summary>A claimed bingo. Where the card goes on, its cells are free to tap all the while.</summary>
    public void play(Bingo bingo, IReadOnlyList<PuzzlePiece>? earned, BingoGameInfo info, Action? callback)
    {
        // Set first, because ShowGains, Skin and the placement text read it.
        _bingoGameInfo = info;
        ShowGains(bingo);
        // Runs at once, before the show begins, not when it ends.
        callback?.Invoke();
        resetBingoVariables(bingo, earned);
        // endConditionProgress counts from zero, so 0 is the first bingo and gets its own
        // particles, unless it is a blackout.
        bool blackout = bingo.bingoType == BingoGameInfo.BingoTypesAllowed.Blackout, first = bingo.endConditionProgress == 0;
        string animation = blackout ? "blackout_bingo" : "bingo";
        _sequenceSkeleton.skeleton.Skin = Skin(bingo);
        Tweens.Kill(this);
        // If the card was locked, this leaves StateNotBingo, which ends the lock and runs its
        // callback.
        toState<StateBingo>();
        _canvasFlash.Alpha = 1;
        Sequence show = new Sequence().Owner(this).AppendSound(blackout ? _blackoutSfx : _bingoSfx)
            .Append(_canvasFlash.FadeTo(0, Flash));
        // A fire card gets a panel that slides up from below, with its border shown 35% of the way
        // in; other cards get a dimmed backdrop.
        if (bingo.bingoCard.isFireCard)
            show.Insert(0, () => _fireBingoBackground.Active = true).Insert(0, _fireBingoBackground.OffsetYTo(-Below, _introDurationBingo).From())
                .Insert(_introDurationBingo * 0.35f, _animatedBingoCard.showFireCardBorder);
        else
            show.Insert(0, _bingoBackground.FadeTo(BackdropAlpha, _introDurationBingo));
        // The rewards grow from the zero scale set in resetBingoVariables, and they and the
        // particles wait until the intro is over.
        show.Insert(0, _sequenceSkeleton.play(animation)).Insert(_introDurationBingo, _rewardParent.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Insert(_introDurationBingo, (blackout ? _particleSystemBlackout : first ? _particleSystemBingoFirst : _particleSystemBingo).Restart)
            .Append(_sequenceSkeleton.play($"{animation}_idle", AnimationSequenceSkeleton.PlayType.PlayLoop));
        // Without this step the content would cover a card that is still being played.
        if (!bingo.bingoCard.complete)
            show.AppendInterval(Stay).Append(_content.FadeTo(0, FadeOut)).Append(() => toState<StateIdle>());
    }

    /// <summary>The first three of the room get their place, in the first mountain game there is a mountain, and everybody else a star.</summary>
    string? Skin(Bingo bingo) => _bingoGameInfo.isFTUEVantorelGame ? "climb" :
        _bingoGameInfo.endGameCondition != BingoGameInfo.EndGameCondition.BingosRemaining ? null :
        bingo.endConditionProgress switch { 0 => "first", 1 => "second", 2 => "third", _ => null };

    void resetBingoVariables(Bingo bingo, IReadOnlyList<PuzzlePiece>? earned)
    {
        // The previous fade-out left the content at zero, so it must be made visible again before
        // each show.
        _content.Alpha = 1;
        _bingoBackground.Alpha = 0;
        _fireBingoBackground.Active = false;
        _rewardParent.Scale = default;
        // Null and an empty list both hide the area, and the display is then not initialized.
        _puzzlePieceArea.Active = earned is { Count: > 0 };
        if (_puzzlePieceArea.Active)
        {
            _puzzlePiecesDisplay.initialize(earned!);
            _puzzlePiecesDisplay.displayNewTag();
        }
        _placement.Object.Active = !IsMainFtue;
        // The same number reads two ways: 11 is "Ball 11" when the round ends by balls, but
        // otherwise it is a rank from zero and becomes the ordinal of 12.
        _placement.Value = EndsByBalls ? new StringLocalized("Ball {0}", bingo.endConditionProgress).value : Helpers.Ordinal(bingo.endConditionProgress + 1);
    }

    static bool IsMainFtue => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    bool EndsByBalls => _bingoGameInfo.endGameCondition == BingoGameInfo.EndGameCondition.BallsRemaining;

    public abstract class ParentState : MonoState<AnimatedBingo>;
    public sealed class StateIdle : ParentState;
    public sealed class StateBingo : ParentState;

    public sealed class StateNotBingo : ParentState
    {
        /// <summary>
        /// The lock's callback hangs on leaving the state, so it also comes when a celebration or a
        /// cancel cuts the lock short.
        /// </summary>
        public override void exit()
        {
            base.exit();
            _m.EndLock();
        }
    }
}
