namespace Ridar;

/// <summary>
/// The daubs of the round gather in an orb and become experience, which doublers double. Then it flies to the player's level and fills
/// its bar. New levels are celebrated and paid in a window of their own.
/// </summary>
public sealed partial class AnimatedAfterBingoGameStats : AnimatedAfterBingo
{
    const string Intro = "intro", XpBump = "xp_bump", XpIdle = "xp_idle", XpOut = "xp_out";
    const int FewestIcons = 5;
    const float FadeTime = 0.25f, DimTime = 0.5f, FlightScale = 0.15f;

    [Field] Text _totalDaubs;
    [Field] AnimationSequenceSkeleton _orb;

    /// <summary>What each card sends. They are never seen themselves.</summary>
    [Field] List<Image> _cardDaubImages;
    [Field] Group _totalDaubsParents, _totalXpCanvas, _doublerDim;
    [Field] PolishingTextTween _totalXp;

    /// <summary>For the player's bonus in the round, and for one that lasts for a while.</summary>
    [Field] Image _doublerXpIcon, _doublerBoostIcon;
    [Field] Glint _doubleXpGlint, _doublerBoostGlint;
    [Field] SceneObject _glowOuter;
    [Field] Sound? _burstDaubsSfx, _daubSuckSfx, _daubToXPSfx, _doublerIconPopSfx, _doublerHitSfx;
    [Field] float _daubTweenDuration = 2, _daubTweenRadius = 85, _daubTweenInterval = 0.1f, _daubToXpAnimationInsertPoint = 1.5f, _daubTextInsertPoint = 0.5f, _xpTextInsertPoint = 1, _glintDuration = 1,
        _doublerCurveHeight = 0.5f, _doublerDuration = 1, _doublerMovePoint = 1, _doublerMoveinterval = 0.25f, _afterXPIntervalDuration = 1;

    /// <summary>The experience without doublers, with the first and with both.</summary>
    int _xpWithRoomBoost, _xpWithDoubleXP, _xpWithBooster;
    bool _burstPlayed;

    public override bool IsDue(BingoGameInfo round) => round.daubsEarned > 0;

    protected override void OnCreate()
    {
        _glowOuter.Scale = _doublerXpIcon.Object.Scale = _doublerBoostIcon.Object.Scale = default;
        _totalXpCanvas.Alpha = _totalDaubsParents.Alpha = _doublerDim.Alpha = 0;
    }

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        InitializeLevels();
        _totalDaubs.Value = Helpers.Number(bingoGameInfo.daubsEarned);
        _xpWithRoomBoost = (int)Math.Round(bingoGameInfo.getPayoutXpPerDaub().targetHuman());
        _xpWithDoubleXP = _xpWithRoomBoost * (bingoGameInfo.doubleXPClaimed ? 2 : 1);
        _xpWithBooster = _xpWithDoubleXP * (Values.IntOrZero(bingoGameInfo.bingoGameEndResult?.parsed?.GetValueOrDefault("xp_doubler")) == 1 ? 2 : 1);
        _totalXp.setValue(_xpWithRoomBoost, PolishingTextTween.AnimationMode.Never);
    }

    protected override async Task Show()
    {
        await GatherDaubs();
        await DoubleXp();
        await FillLevels();
    }

    Task GatherDaubs()
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(_burstDaubsSfx), bursts = new();
        int next = 0;
        foreach (BingoCard card in _bingoGameInfo.Get<BingoCards>()!.bingoCards)
            if (card.daubsOnCard > 0 && next < _cardDaubImages.Count && _modalPostGame.modalBingo.animatedBingoCardMap.GetValueOrDefault(card) is { isNavigationCard: false } view)
            {
                Image icon = _cardDaubImages[next++];
                icon.Object.WorldPosition = view.animationLayer.WorldPosition;
                ABAnimation.BurstArc(bursts, icon.Picture, icon, _xpImage, Math.Max(card.daubsOnCard, FewestIcons), _daubTweenDuration, _daubTweenInterval, 1, _daubTweenRadius, parent: icon.Object.Parent);
            }
        return Seen(sequence.Append(bursts).AppendSound(_daubSuckSfx)
            .Insert(_daubTextInsertPoint, ShowOrb).Insert(_daubTextInsertPoint, _totalDaubsParents.FadeTo(1, FadeTime))
            .Insert(_xpTextInsertPoint, _totalDaubsParents.FadeTo(0, FadeTime)).Insert(_xpTextInsertPoint, _totalXpCanvas.FadeTo(1, FadeTime))
            .InsertSound(_daubToXpAnimationInsertPoint, _daubToXPSfx));
    }

    void ShowOrb()
    {
        _orb.skeleton.Play(Intro);
        _orb.skeleton.Queue(XpIdle, loop: true);
    }

    Task DoubleXp()
    {
        bool doubled = _xpWithDoubleXP != _xpWithRoomBoost, boosted = _xpWithBooster != _xpWithDoubleXP;
        Sequence sequence = new Sequence().Owner(this);
        if (doubled)
            FlyIn(_doublerXpIcon.Object, _doubleXpGlint, _doublerMovePoint, _xpWithDoubleXP);
        if (boosted)
            FlyIn(_doublerBoostIcon.Object, _doublerBoostGlint, _doublerMovePoint + (doubled ? _doublerMoveinterval : 0), _xpWithBooster);
        if (doubled || boosted)
            sequence.InsertSound(0, _doublerIconPopSfx).Insert(0, _doublerDim.FadeTo(1, DimTime)).Insert(1, _doublerDim.FadeTo(0, DimTime));
        return Seen(sequence.AppendInterval(_afterXPIntervalDuration));

        void FlyIn(SceneObject icon, Glint glint, float start, int xp) => sequence
            .Insert(0, new Sequence().Append(icon.ScaleTo(1, 0.25f).Ease(Ease.OutBack)).Append(glint.Sweep).AppendInterval(_glintDuration))
            .Insert(start, new Sequence().Append(() => ABAnimation.bezierTweenTransformParabola(icon, _doublerDuration, _orb, _doublerCurveHeight).Ease(Ease.InOutSine))
                .Append(icon.ScaleTo(FlightScale, _doublerDuration)).Append(() =>
                {
                    icon.Active = false;
                    _totalXp.setValue(xp);
                    BurstGlow();
                    SoundPlayer.PlaySoundClip(_doublerHitSfx);
                    _orb.skeleton.PlayAndReturn(XpBump);
                }));
    }

    /// <summary>Only once, however many doublers there are.</summary>
    void BurstGlow()
    {
        if (_burstPlayed)
            return;
        _burstPlayed = true;
        _ = new Sequence().Owner(this).Append(_glowOuter.ScaleTo(3, 0.25f)).Append(_glowOuter.ScaleTo(1, 1.25f));
    }
}
