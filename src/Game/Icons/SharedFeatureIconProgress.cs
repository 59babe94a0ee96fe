namespace Ridar;

/// <summary>
/// The icon of a feature that rounds add something to. After a round it shows that: a bar grows out of it, what was gained hops in,
/// and the bar fills, once for each goal that was reached. Features read what was there before in <see cref="setUpProgressCached"/>.
/// </summary>
public abstract class SharedFeatureIconProgress : SharedFeatureIconBase
{
    /// <summary>Of the bar, in a second.</summary>
    const float FillSpeed = 0.5f;
    const float LastFillTime = 0.5f, CountTime = 0.25f, SquashTime = 0.2f;

    /// <summary>A badge has no room for more.</summary>
    const int Many = 99;

    [Field] Particles? _currencyPopParticleSystem;

    /// <summary>Without a bar only the number counts.</summary>
    [Field] protected bool _usesProgressBar = true;

    /// <summary>The bar that grows out of the icon.</summary>
    [Field] SceneObject? _progressPillTransform;
    [Field] protected Image? _progressFill;
    [Field] protected PolishingTextTween? _progressTextTween;

    /// <summary>The way of what hops in, and where it lands.</summary>
    [Field] float _bezierHeight = -0.5f;
    [Field] SceneObject? _confirmerTarget, _confirmerParent;
    [Field] float _confirmAnimationTime = 0.8f, _confirmerXOffset = 80, _confirmerYOffset = 5;
    [Field] protected Picture? _progressSprite;

    /// <summary>Parts of the icon that make room for the bar.</summary>
    [Field] List<SceneObject> _prePregressTransforms = [];

    [Field] Particles? _goalReachedParticleEffectCircular, _goalReachedParticleEffectBurst;

    /// <summary>A badge that counts goals.</summary>
    [Field] SceneObject? _goalReachedTicker;
    [Field] Image? _goalReachedTickerImage;
    [Field] Text? _tickerCountText;
    [Field] bool _resetGoalReachedTicker;
    [Field] float _preGoalReachTickerScaleUpSize = 0.75f, _goalReachedInsertPoint = 0.25f, _tickerScaleUpDuration = 1, _tickerFlashDuration = 1;

    [Field] float _currencyTweenInterval = 1.5f;
    [Field] Template? _hopVuzavoviOverride;
    [Field] float _scaleUpTime = 0.75f, _popDuration = 0.4f, _recieverPopToScale = 0.7f;
    [Field] Curve? _scaleUpCurve;
    [Field] float _progressBarScaleDuration = 0.25f;

    /// <summary>Nothing follows the goal: the bar stays full.</summary>
    [Field] bool _singleClaim;
    [Field] Sound? _iconHopSfx, _progressFillSfx;

    protected int _payoutIndex, _unconfirmedPoints, _startLevel, _startProgressAmount, _endLevel, _endProgressAmount;
    protected float _startPercent, _endPercent;

    /// <summary>There is no further goal.</summary>
    protected bool _reachedFinal;

    /// <summary>Runs when the bar is where it belongs.</summary>
    protected Action? _afterProgressUpdate;

    bool _loadDataCached, _isUpToDate;
    string _alertKey = "";

    /// <summary>What the badge says.</summary>
    int _count;

    /// <summary>What the round was played with; null on other ways here.</summary>
    protected IPostBingoContextData? _loadData { get; private set; }

    /// <summary>What one goal adds to the badge.</summary>
    public virtual int increaseCountAmount => 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        cacheLoadData();
        TutorialAlertManager.registerAlert(_alertKey = getTutorialKey(), Object);
    }

    public void cacheLoadData()
    {
        if (_loadDataCached)
            return;
        _loadDataCached = true;
        _loadData = Exists(Game.Context) ? Game.Context.contextData as IPostBingoContextData : null;
        resetProgressAnimation();
    }

    public virtual void resetProgressAnimation()
    {
        if (_progressFill != null && _progressPillTransform != null)
        {
            _progressPillTransform.Scale = new(1, 0, 1);
            _progressFill.Filled = 0;
        }
        if (_resetGoalReachedTicker)
            _goalReachedTicker?.Scale = default;
    }

    /// <summary>The last round has brought something that the player hasn't seen here.</summary>
    public virtual bool hasUpdate()
    {
        cacheLoadData();
        return _loadData?.playerBalance != null && _unconfirmedPoints > 0;
    }

    /// <summary>It shows what was there before the round, until what that has brought is seen arriving.</summary>
    protected bool isBehind => !_isUpToDate && hasUpdate();

    /// <summary>Shows what is there now: all has arrived, or something else has come before it.</summary>
    public void catchUp()
    {
        _isUpToDate = true;
        updateBalanceCount();
        setStateDirty();
    }

    /// <summary>Reads how it was before the round, and shows that. Ends with <see cref="openTrayIfAble"/>.</summary>
    public virtual void setUpProgressCached() { }

    public void openTrayIfAble()
    {
        if (hasUpdate() && _iconsTray?.containsIcon(this) == true)
            _iconsTray.scaleUpIconTray(0);
    }

    /// <summary>What it shows after a round.</summary>
    public virtual Sequence animateProgressSetUp() => animateProgress();

    public Sequence animateProgress(Action? callback = null) => new Sequence().Owner(this).Append(popCurrencyAnimation(_unconfirmedPoints, null)).Append(callback).Append(catchUp);

    public virtual Sequence popCurrencyAnimation(int currencyGained, Action? callback)
    {
        Sequence sequence = new Sequence().Owner(this);
        if (_iconsTray == null)
            return sequence;
        if (_usesProgressBar)
            sequence.Append(scaleUpProgressBarPills());
        sequence.Append(() =>
        {
            _currencyPopParticleSystem?.Restart();
            _iconsTray.playPopSoundEffect();
            ABAnimationZEMB.currencyHop(_progressSprite, Helpers.Number(currencyGained), _confirmerTarget ?? Object, _confirmerXOffset, _confirmerYOffset, _confirmerParent,
                _confirmAnimationTime, _recieverPopToScale, SquashTime, _scaleUpTime, _bezierHeight, _hopVuzavoviOverride, _scaleUpCurve, _popDuration, _iconHopSfx);
        }).AppendInterval(_currencyTweenInterval);
        if (_usesProgressBar)
            sequence.Append(animateProgressBar());
        else
        {
            sequence.Append(Count(_endProgressAmount));
            if (_reachedFinal)
                sequence.Append(updateTicker(null));
        }
        return sequence.Append(callback);
    }

    public Sequence scaleUpProgressBarPills()
    {
        Sequence sequence = new Sequence().Owner(this).Append(ScaleParts(0));
        return _progressPillTransform == null ? sequence : sequence.Append(_progressPillTransform.ScaleYTo(1, _progressBarScaleDuration));
    }

    public virtual Sequence scaleDownProgressPill(Action? callback)
    {
        Sequence sequence = new Sequence().Owner(this);
        if (_progressPillTransform != null && _usesProgressBar)
            sequence.Append(_progressPillTransform.ScaleYTo(0, _progressBarScaleDuration)).Append(ScaleParts(1)).Append(setStateDirty);
        return sequence.Append(callback);
    }

    public virtual Sequence animateProgressBar()
    {
        Sequence sequence = new Sequence().Owner(this);
        if (!_usesProgressBar || _progressFill == null)
            return sequence;
        float from = _progressFill.Filled;
        if (_reachedFinal)
            return sequence.Append(FillUp(from)).Append(_afterProgressUpdate);
        for (int level = _startLevel; level < _endLevel; level++)
        {
            sequence.Append(FillUp(from)).Join(Count(100)).Append(updateTicker(null));
            from = _singleClaim ? 1 : 0;
            if (!_singleClaim)
                sequence.Append(() =>
                {
                    _progressFill.Filled = 0;
                    _progressTextTween?.setValue(0, PolishingTextTween.AnimationMode.Never);
                });
        }
        if (!_singleClaim || _endLevel <= _startLevel)
            sequence.AppendSound(_progressFillSfx).Append(_progressFill.FillTo(_endPercent, LastFillTime).Ease(Ease.OutQuad)).Join(Count(_endProgressAmount));
        return sequence.Append(_afterProgressUpdate);
    }

    /// <summary>A goal was reached.</summary>
    public virtual Sequence updateTicker(Action? tickerCallback)
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            _goalReachedParticleEffectCircular?.Restart();
            _goalReachedParticleEffectBurst?.Restart();
        });
        if (_goalReachedTicker is { } badge)
            sequence.Append(() =>
            {
                badge.Scale = new(_preGoalReachTickerScaleUpSize);
                badge.ScaleTo(1, _tickerScaleUpDuration).Ease(Ease.OutElastic);
            });
        return sequence.Insert(_goalReachedInsertPoint, () =>
        {
            _goalReachedTickerImage?.DOFlashWhite(_tickerFlashDuration);
            if (_tickerCountText != null)
            {
                setBalanceCountText(_count + increaseCountAmount);
                _payoutIndex++;
            }
            tickerCallback?.Invoke();
        });
    }

    /// <summary>Features show their balance anew.</summary>
    public virtual void updateBalanceCount() { }

    /// <summary>A badge that counts nothing is not there.</summary>
    public void setBalanceCountText(int amount)
    {
        if (_tickerCountText == null)
            return;
        _count = amount;
        _tickerCountText.Value = amount < Many ? Values.Text(amount) : "99+";
        alert?.Active = amount > 0;
    }

    Sequence FillUp(float from) => new Sequence().AppendSound(_progressFillSfx).Append(_progressFill!.FillTo(1, (1 - from) / FillSpeed).Ease(Ease.Linear));

    Sequence Count(int to) => new Sequence().Append(() => _progressTextTween?.setValue(to, PolishingTextTween.AnimationMode.Always, duration: CountTime)).AppendInterval(CountTime);

    Sequence ScaleParts(float height)
    {
        Sequence together = new();
        foreach (SceneObject part in _prePregressTransforms)
            if (part.Active)
                together.Join(part.ScaleYTo(height, _progressBarScaleDuration));
        return together;
    }

    protected override void OnDestroy()
    {
        TutorialAlertManager.unregisterAlert(_alertKey, Object);
        base.OnDestroy();
    }
}
