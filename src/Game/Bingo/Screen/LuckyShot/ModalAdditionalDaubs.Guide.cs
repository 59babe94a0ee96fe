namespace Ridar;

/// <summary>The first time, Ridar explains the shot; each time, a strip shows what a bingo would bring forward.</summary>
public sealed partial class ModalAdditionalDaubs
{
    const float ReadingTime = 1.5f, GuideDim = 0.5f;

    [Field] SceneObject _ftueMascotAnchorRight;
    [Field] TutorialDimAndHighlight _tutorialHighlight;
    [Field] List<AbstractVuzavoviLuckyShotPostgameProgress> _progressVuzavovis;
    [Field] SceneObject _progressHolder;
    [Field] float _progressHolderAnimOffset = 900, _progressHolderAnimDurationOpen = 0.25f, _progressHolderAnimDurationClose = 0.3f, _progressVuzavoviDelay = 0.05f;

    Action? _ftuePause;

    static SharedMascot Guide => SharedMascot.GetInstance();

    void playFtueDialog1()
    {
        ZEMBTutorials.TutorialBegin(Constants.Tutorial.LuckyShot.Key);
        _ftuePause = interactabilityPause(0);
        Guide.setData(new(_ftueMascotAnchorRight, CanvasManager.Layer.TopMost, facing: SharedMascot.Facing.Right));
        Guide.animateOut(immediate: true);
        Guide.animateIn(() => Guide.playLocalizationHigh(Constants.Tutorial.LuckyShot.Dialog1,
            IfOpen(() => Guide.animateOut(IfOpen(() => playIntro().Append(playFtueDialog2)))),
            disableSkip: TypeSelect.Select("tutorials", Constants.Tutorial.LuckyShot.ID) is { } row && row.hasColumn("disable_skip") && row.getBool("disable_skip")));
    }

    /// <summary>He has changed for golf, and says the rest himself.</summary>
    void playFtueDialog2()
    {
        Say(Constants.Tutorial.LuckyShot.Dialog2, "tooltip_prefab_text");
        Helpers.DelayedCallback(this, () =>
        {
            SceneObject fire = Panel.fireButton.Object;
            _tutorialHighlight.dimAndHightlight(fire, EndGuide, GuideDim, setCanvasLayerInstead: true);
            SharedTapigator.GetInstance().pointToTarget(fire);
            _ftuePause?.Invoke();
        }, ReadingTime);
    }

    void EndGuide()
    {
        SharedTapigator.ClearInstance();
        tearDownLostOpportunity();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.LuckyShot.Key);
        tapFire();
    }

    /// <summary>Ridar outlives the round.</summary>
    Action IfOpen(Action action) => () =>
    {
        if (!IsClosed)
            action();
    };

    void setUpProgress()
    {
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in _progressVuzavovis)
            item.initialize();
        _progressHolder.Active = _progressVuzavovis.Exists(static item => item.isShown);
        _progressHolder.Offset = new(0, _progressHolderAnimOffset);
    }

    IEnumerable<AbstractVuzavoviLuckyShotPostgameProgress> AvailableProgress => _progressVuzavovis.Where(static item => item.isShown);

    Sequence playProgressOpen()
    {
        Sequence opening = new Sequence().Owner(this).Append(_progressHolder.OffsetYTo(0, _progressHolderAnimDurationOpen).Ease(Ease.OutCubic));
        float delay = 0;
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
        {
            opening.Insert(delay, item.playIntroAnimation());
            delay += _progressVuzavoviDelay;
        }
        return opening.Append(() =>
        {
            foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
                item.playProgressInitial();
        });
    }

    void playProgressAfter()
    {
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
            item.playProgressAfter();
    }

    Sequence playProgressSkip()
    {
        Sequence all = new Sequence().Owner(this);
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
            all.Join(item.playProgressSkip());
        return all;
    }

    Sequence playProgressClose() => new Sequence().Owner(this).Append(_progressHolder.OffsetYTo(_progressHolderAnimOffset, _progressHolderAnimDurationClose).Ease(Ease.InCubic));
}
