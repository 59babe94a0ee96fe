/*
 * Hides all the pictures and arrows and the button's group, then fades them in with one sequence:
 * three pairs of picture and arrow, then the button. At 1.5 seconds a step that takes 6 seconds,
 * and only then does the screen take a tap.
 */
namespace Ridar;

/// <summary>Explains a game in three pictures that come one after another, and goes on with a tap when all are there.</summary>
public sealed class ModalWexlinEducation : MonoModal
{
    const float StepTime = 1.5f;

    [Field] Group _step1Canvas, _step2Canvas, _step3Canvas, _arrow1Canvas, _arrow2Canvas, _arrow3Canvas, _buttonCanvas;
    [Field] Button _screenButton;

    public static Task Make(Action<ModalWexlinEducation>? initialization = null, string prefabkey = Constants.WexlinEducationKeys.ZobrikEducation) =>
        Make<ModalWexlinEducation>(initialization, prefabkey);

    public override void make()
    {
        base.make();
        resetEducationTutorial();
        animateSteps();
    }

    /// <summary>
    /// Has to run before animateSteps, which only fades towards full alpha: a group that is already
    /// visible would show no change.
    /// </summary>
    public void resetEducationTutorial()
    {
        _screenButton.Interactable = false;
        foreach (Group group in (ReadOnlySpan<Group>)[_step1Canvas, _step2Canvas, _step3Canvas, _arrow1Canvas, _arrow2Canvas, _arrow3Canvas, _buttonCanvas])
            group.Alpha = 0;
    }

    public void animateSteps() => new Sequence().Owner(this)
        .Append(_step1Canvas.FadeTo(1, StepTime)).Join(_arrow1Canvas.FadeTo(1, StepTime))
        .Append(_step2Canvas.FadeTo(1, StepTime)).Join(_arrow2Canvas.FadeTo(1, StepTime))
        .Append(_step3Canvas.FadeTo(1, StepTime)).Join(_arrow3Canvas.FadeTo(1, StepTime))
        .Append(_buttonCanvas.FadeTo(1, StepTime))
        .Append(() => _screenButton.Interactable = true);
}
