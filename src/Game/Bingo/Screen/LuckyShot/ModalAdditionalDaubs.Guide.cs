namespace Ridar;

/// <summary>The first time, Ridar explains the shot.</summary>
public sealed partial class ModalAdditionalDaubs
{
    const float ReadingTime = 1.5f, GuideDim = 0.5f;

    [Field] SceneObject _ftueMascotAnchorRight;
    [Field] TutorialDimAndHighlight _tutorialHighlight;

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
}
