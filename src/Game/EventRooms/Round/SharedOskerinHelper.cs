/*
 * Counts the daubs on its own card during StateGame and turns fill and pointer with them; at the
 * threshold it requests free daubs and plays the opening. handleDaub does the counting and puts
 * the granted daubs into _helperDaubs, and entering StateAnimating reads that list, so it has to
 * be filled before the change of state. StateAnimating holds the round with a thread, sends each
 * daub off through FlyTo, then releases the round and goes to StateComplete. The daub handler is
 * gone by then, so it doesn't start again.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The lock in the middle of a card of the castle: each daub turns its key a little, and once it is open, it daubs three more. That happens once a round.</summary>
public sealed class SharedOskerinHelper : MonoStateMachine
{
    const string Complete = "lock_gold", Burst = "letter_fx";
    const int Gift = 3;
    const float FillTime = 0.5f, TurnTime = 0.45f, OpenTime = 1.25f, RiseTime = 0.5f, FadeTime = 0.2f, LeaveTime = 1.5f, TrailDelay = 0.11f, TrailTime = 0.5f;

    [Field] Image _fillImage;
    [Field] float _startFillAmount = 0.2f, _endFillAmount = 0.8f;
    [Field] SceneObject _pointer;
    [Field] float _startPointerRotation = 180, _endPointerRotation = -180;
    [Field] AnimationSequenceSkeleton _helper, _effect;

    /// <summary>Grows out of the open lock, before its daubs fly.</summary>
    [Field] Image _tripleDaubImage;

    /// <summary>As large as it gets when it opens.</summary>
    [Field] float _openSize = 200;
    [Field] Sound _helperSfx, _freeDaubSfx;

    /// <summary>Of the two handles of the daubs' way, as shares of it.</summary>
    [Field] Vector2 _curveXPoints = new(0.07f, 0.93f), _curveYPoints = new(0.96f, 1.38f);
    [Field] Color _daubTrailColor;
    [Field] AnimatedBingoCard? _animatedBingoCard;

    readonly List<Daub> _helperDaubs = [];
    BingoState? _gameState;
    BingoCards? _bingoCards;
    int _daubCount;

    protected override void OnCreate()
    {
        base.OnCreate();
        // The default scale is zero, which hides the picture until StateAnimating lets it grow to
        // 1.
        _tripleDaubImage.Object.Scale = default;
        _fillImage.Filled = _startFillAmount;
        _pointer.Angle = _startPointerRotation;
        toState<StateProgress>();
        (_gameState, _bingoCards) = (Context.Get<BingoState>(), Context.Get<BingoCards>());
        _bingoCards?.onAfterDaub += handleDaub;
    }

    void handleDaub(Daub daub)
    {
        // Other cards raise the same event, and daubs outside StateGame don't count.
        if (_animatedBingoCard == null || daub.bingoCardCell.card != _animatedBingoCard.bingoCard || _gameState!.state is not BingoState.StateGame)
            return;
        int threshold = Helpers.settingInt("oskerin_helper_daub", 10);
        if (++_daubCount < threshold)
        {
            // With a threshold of 10 and the default ranges, the fifth daub gives 0.5: the fill
            // goes to 0.5 and the pointer to 0 degrees.
            float share = _daubCount / (float)threshold;
            _fillImage.FillTo(float.Lerp(_startFillAmount, _endFillAmount, share), FillTime);
            _pointer.TurnTo(float.Lerp(_startPointerRotation, _endPointerRotation, share), TurnTime);
            return;
        }
        // Comes before the free daubs are requested, so that these can't be counted and set the
        // lock off again.
        _bingoCards!.onAfterDaub -= handleDaub;
        // A request can give null, so there may be fewer than three; the opening plays even with
        // none.
        for (int i = 0; i < Gift; i++)
            if (_animatedBingoCard.bingoCard.requestFreeDaub(BingoCardCell.DaubReason.Free, true, false) is { } more)
                _helperDaubs.Add(more);
        toState<StateAnimating>();
    }

    Sequence FlyTo(Daub daub)
    {
        // Set while the opening is being put together, before any trail is under way.
        daub.setDaubType(Daub.DaubType.FreeDaub);
        AnimatedBingoCard card = _animatedBingoCard!;
        // The daub's own animation starts 0.11 + 0.5 = 0.61 after its place in the opening, just
        // as the trail ends. The trail's start is read only when it sets out, after the picture
        // has grown.
        return new Sequence().Owner(this).AppendInterval(TrailDelay)
            .Append(() => SharedParticleTrailBingoRoom.Make(_tripleDaubImage.Object.WorldPosition, card.getAnimatedCellTransform(daub.bingoCardCell),
                    _daubTrailColor, card.animationLayer, true)
                .animateTrailCustom(_curveXPoints.X, _curveYPoints.X, _curveXPoints.Y, _curveYPoints.Y, TrailTime))
            .AppendInterval(TrailTime).Append(card.patterns.triggerDaubAnimation(daub));
    }

    protected override void OnDestroy()
    {
        // Does nothing if handleDaub has already taken the handler off.
        _bingoCards?.onAfterDaub -= handleDaub;
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateProgress : MonoState<SharedOskerinHelper>;

    /// <summary>The round waits until its daubs are there.</summary>
    sealed class StateAnimating : MonoState<SharedOskerinHelper>
    {
        public override void enter(Map? parameters = null)
        {
            // Taken before anything plays and given back in the last step, so the round can't go
            // on while daubs are still flying.
            Action release = ((BingoState.ParentState)_m._gameState!.state!).addThread();
            _m.Object.Size = new(_m._openSize);
            Image gift = _m._tripleDaubImage;
            Sequence opening = new Sequence().Owner(_m).AppendSound(_m._helperSfx).Append(() => _m._helper.play(Complete))
                .Insert(OpenTime, gift.Object.ScaleTo(1, RiseTime).Ease(Ease.OutElastic));
            // 1.25 + 0.5 = 1.75, when the picture is at full size. The fade, the burst and the
            // trails begin together there.
            const float leaves = OpenTime + RiseTime;
            opening.Insert(leaves, gift.FadeTo(0, FadeTime)).Insert(leaves, () =>
            {
                _m._effect.play(Burst);
                SoundPlayer.PlaySoundClip(_m._freeDaubSfx);
            });
            // Inserted at one and the same time, so the daubs fly side by side and not one after
            // another.
            foreach (Daub daub in _m._helperDaubs)
                opening.Insert(leaves, _m.FlyTo(daub));
            // At 1.75 + 1.5 = 3.25, while the trails arrive at 1.75 + 0.61 = 2.36; the rest is
            // left for the animations of the daubs.
            opening.Insert(leaves + LeaveTime, () =>
            {
                release();
                _m.toState<StateComplete>();
            });
        }
    }

    sealed class StateComplete : MonoState<SharedOskerinHelper>;
}
