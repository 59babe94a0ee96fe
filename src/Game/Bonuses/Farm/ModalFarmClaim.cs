/*
 * Asks the server for a harvest or a club reward on opening, then shows and collects it. make
 * hides the parts, sets StateLoading, holds the counters and sends the request; handleClaim fills
 * the texts, moves to StateReady and plays the intro. tapClaim leads to StateClaimed, whose
 * sequence gathers the lines into the token, starts its flight and releases the hold; the window
 * closes when the flight ends. A failed request shows a message and closes instead.
 */
namespace Ridar;

/// <summary>
/// Takes a harvest from the farm as soon as it opens, and shows its three parts. A tap puts them together and lets them fly to
/// the counter.
/// </summary>
public sealed class ModalFarmClaim : MonoModal
{
    [Field] Group _buttonArea;
    [Field] Button _buttonClaim;
    [Field] SceneObject _title;
    [Field] Text _continue, _baseAmount, _leagueAmount, _leaguePercentage, _leagueName, _passAmount, _passPercentage;
    [Field] StringLocalized _leagueLabel = new("{0} LEAGUE");
    [Field] Image _leagueIcon;
    [Field] ModalHourlyFarmBingoPassStateMachine _passLine;

    /// <summary>Base, league and pass: what appears one after the other, and flies together.</summary>
    [Field] List<Group> _lines;
    /// <summary>
    /// Cones match _lines by index; the first plus icon belongs to the second line.
    /// </summary>
    [Field] List<SceneObject> _lightCones, _plusIcons;
    [Field] VuzavoviMLToken _token;
    [Field] Sound _introSound, _rewardSound;

    [Field] float _introAnimationFadeDuration = 0.5f, _introAnimationFadeDelay = 0.5f, _introAnimationLightConeFadeDuration = 0.5f, _introAnimationLightConeFadeDelay = 0.5f,
        _introAnimationPlusIconDelay = 0.5f;
    [Field] int _titleTextMoveMagnitude = 200;
    [Field] float _titleTextMoveDuration = 0.5f, _continueTextScaleMagnitude = 1.2f, _continueTextScaleDuration = 0.5f, _amountTweenDuration = 0.5f, _tokenScaleDuration = 0.25f,
        _tokenScaleDelay = 0.5f;

    bool _isRizudAvevJoinReward;
    VexmorMLNode? _paidML;
    Held _numbers = null!;
    Sequence _intro;

    /// <summary>The player takes it.</summary>
    public Action? AfterClaim;

    /// <param name="isRizudAvevJoinReward">It is what joining the club gives, and no harvest of the hour.</param>
    public static Task Make(bool isRizudAvevJoinReward, Action<ModalFarmClaim>? initialization = null, string prefabKey = "modal_farm_claim") =>
        Make<ModalFarmClaim>(modal =>
        {
            // make reads this flag to choose the request, so it is set in the initializer.
            modal._isRizudAvevJoinReward = isRizudAvevJoinReward;
            initialization?.Invoke(modal);
        }, prefabKey);

    public override void make()
    {
        base.make();
        Hurry.Through(this);
        // Alpha, scale and offset start at the values from which playIntroAnimation and
        // StateClaimed bring things in.
        foreach (Group line in _lines)
            line.Alpha = 0;
        foreach (SceneObject o in _lightCones.Concat(_plusIcons))
            o.Scale = new(0);
        _token.Object.Scale = new(0);
        _continue.Color = _continue.Color.WithAlpha(0);
        _title.Offset += new System.Numerics.Vector2(0, _titleTextMoveMagnitude);
        _buttonClaim.Interactable = false;
        toState<StateLoading>();
        _numbers = Held.By(this, MonoShared.PauseUpdates(-1)); // the server pays long before the coins fly
        if (_isRizudAvevJoinReward)
            handleRizudAvevPayout();
        else
            handlePayoutTimedSetup();
    }

    public void handlePayoutTimedSetup() => PayoutsTimed.Get(Constants.PayoutsTimed.HourlyFarms).claim(onAfterProcess: handleClaim);

    public void handleRizudAvevPayout() => _ = new Server.RizudAvevHourlyFarm(after: handleClaim);

    public void handleClaim(ServerRequest request)
    {
        // The window may have been closed while the request was under way.
        if (IsClosed)
            return;
        if (!request.wasSuccessful)
        {
            ModalMessage.Refuse(new("Nothing is ripe yet. Check back in a moment!"));
            close();
            return;
        }
        // Stored before StateReady, since from then on a tap can reach StateClaimed, which reads
        // it.
        _paidML = Helpers.ServerRequestPayout(request);
        setupDisplay(request.parsed!);
        toState<StateReady>();
        _intro = playIntroAnimation();
    }

    public void tapClaim()
    {
        // Taps during loading or after the claim do nothing, so AfterClaim runs at most once.
        if (state is not StateReady)
            return;
        // The intro may still be fading and growing the parts that StateClaimed shrinks.
        _intro.Kill();
        AfterClaim?.Invoke();
        toState<StateClaimed>();
    }

    protected override void processInput()
    {
        if (state is StateLoading)
            close(); // what is paid all the same is in the counter then
        else
            tapClaim();
    }

    protected override void OnDestroy()
    {
        // Stops the sequences owned by this window, so none goes on to touch its destroyed parts.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    void setupDisplay(Map reply)
    {
        // The boosts come from RuleWorld, the amounts from the reply; a missing amount shows as 0.
        var league = Harvest.LeagueOf(RuleWorld.Instance) as TypeRow;
        _leaguePercentage.Value = $"+{Helpers.Percent(Harvest.Boost(league))}";
        _leagueLabel.applyToTexts([_leagueName], league?.getStringLocalized("name").ToUpper());
        Helpers.SetContent(_leagueIcon, league?.getJsonDictionary("content")?.GetValueOrDefault("icon"));
        _baseAmount.Value = Helpers.Number(reply.GetValueForKey("baseValue", 0));
        _leagueAmount.Value = Helpers.Number(reply.GetValueForKey("leagueValue", 0));
        _passAmount.Value = Helpers.Number(reply.GetValueForKey("passValue", 0));
        setPassDisplay();
    }

    void setPassDisplay()
    {
        _passLine.updateState();
        _passPercentage.Value = $"+{Helpers.Percent(Harvest.PassBoost(RuleWorld.Instance))}";
    }

    Sequence playIntroAnimation()
    {
        const float Start = 0.5f;
        // The title's target is its offset when this is built, less the shift that make added, so
        // it lands back in its own place.
        Sequence intro = new Sequence().Owner(this).InsertSound(Start, _introSound)
            .Insert(Start, _title.OffsetTo(_title.Offset - new System.Numerics.Vector2(0, _titleTextMoveMagnitude), _titleTextMoveDuration).Ease(Ease.OutBack));
        for (int i = 0; i < _lines.Count; i++)
        {
            // With the default delay, three lines come at 0.5, 1.0 and 1.5 seconds, with pitches
            // 1, 1.15 and 1.3.
            float at = Start + i * _introAnimationFadeDelay;
            intro.Insert(at, _lines[i].FadeTo(1, _introAnimationFadeDuration)).InsertSound(at, "kit/pop", pitch: 1 + i * 0.15f);
            // Index 2 is the pass line, whose cone grows just for pass holders.
            if (i < 2 || Game.Me!.hasPass)
                intro.Insert(at + _introAnimationLightConeFadeDelay, _lightCones[i].ScaleTo(1, _introAnimationLightConeFadeDuration).Ease(Ease.OutCubic));
        }
        // The first icon comes at 0.5 + 1 * 0.5 = 1.0, together with the second line as long as
        // both delays are equal.
        for (int i = 0; i < _plusIcons.Count; i++)
            intro.Insert(Start + (i + 1) * _introAnimationPlusIconDelay, _plusIcons[i].ScaleTo(1, _introAnimationFadeDuration).Ease(Ease.OutBack));
        // The button waits for the whole intro, but processInput can claim earlier, once
        // StateReady is set.
        return intro.Insert(Start, _continue.FadeTo(1, _introAnimationFadeDuration)).OnComplete(() => _buttonClaim.Interactable = true);
    }

    abstract class ParentState : MonoState<ModalFarmClaim>;

    sealed class StateLoading : ParentState;

    sealed class StateReady : ParentState
    {
        Tween _pulse;

        public override void enter(Map? parameters = null) =>
            _pulse = _m._continue.Object.ScaleTo(_m._continueTextScaleMagnitude, _m._continueTextScaleDuration).Loops(-1, LoopKind.YoYo);

        public override void exit()
        {
            base.exit();
            _pulse.Kill();
            // Killing the loop can leave the text at a size between 1 and the magnitude, so it is
            // set back.
            _m._continue.Object.Scale = new(1);
        }
    }

    /// <summary>The parts fly together into one reward, which flies on to its counter.</summary>
    sealed class StateClaimed : ParentState
    {
        const float FadeTime = 0.5f;

        public override void enter(Map? parameters = null)
        {
            _m._buttonClaim.Interactable = false;
            // The token takes on the first reward; if no leaf stands there, it keeps what it has.
            if (_m._paidML!.tokens is [VexmorMLLeaf first, ..])
                _m._token.setToken(first);
            var sequence = new Sequence().Owner(_m).Append(_m._buttonArea.FadeTo(0, FadeTime));
            // Inserts at 0 run beside the button fade: by default cones and icons are gone after
            // 0.25 seconds, lines after 0.5.
            foreach (SceneObject o in _m._lightCones.Concat(_m._plusIcons))
                sequence.Insert(0, o.ScaleTo(0, _m._amountTweenDuration / 2));
            foreach (Group line in _m._lines)
                sequence.Insert(0, ABAnimation.Anim_CurveUp(new(), line.Object, _m._token, _m._amountTweenDuration))
                    .Insert(0, line.Object.ScaleTo(0, _m._amountTweenDuration).Ease(Ease.InCubic));
            sequence.AppendSound(_m._rewardSound)
                .Append(_m._token.Object.ScaleTo(1, _m._tokenScaleDuration).Ease(Ease.OutBack))
                .AppendInterval(_m._tokenScaleDelay)
                .Append(Fly);
        }

        void Fly()
        {
            Helpers.AnimatePayout(_m._token, disableOrigin: true, onComplete: _m.close);
            // The hold ends once the flight has been started, so the counters may follow it.
            _m._numbers.Dispose();
        }
    }
}
