/*
 * Reveals a page's pictures one by one and reports when the player taps after the last. On a first
 * viewing display starts doNext, which shows one picture and sets a timer that calls it again; a
 * tap calls it sooner. On a page seen before, display puts everything in place at once. Hiding
 * fades the page and then resets it, so that it can be played again.
 */
namespace Ridar;

/// <summary>A page that explains something by pictures, which come one after another: of themselves, or sooner with a tap.</summary>
public class SharedEducationPanel : Component, ITemplateDefaults
{
    const float FadeTime = 0.8f, ArrowTime = 0.5f;

    [Field] Group? _panelCanvasGroup;

    /// <summary>Unless the template says otherwise, all that it holds.</summary>
    [Field] List<SharedEducationSubPanel> _subPanels = [];

    /// <summary>Each comes with the picture of the same place, and leads on to the next, in front of which it lies.</summary>
    [Field] List<SceneObject> _arrows = [];
    [Field] Sound? _subPanelInSfx, _arrowInSfx;

    /// <summary>
    /// Index of the next picture to reveal; equal to the number of pictures when all are there.
    /// </summary>
    int _subPanelIdx;
    bool _educationSeen, _isShown;
    float _continueWaitTime = 2;
    Sequence _continueTimerSequence;

    /// <summary>The player has seen everything, and taps.</summary>
    public event Action? onViewPanelsComplete;

    public void FillDefaults()
    {
        _panelCanvasGroup ??= Get<Group>();
        if (_subPanels.Count == 0)
            _subPanels = Object.GetAllBelow<SharedEducationSubPanel>();
        // Needs the pictures filled in first. The first picture's arrow is skipped: with three
        // pictures that each have one, arrow 0 lies in the second picture and comes with the
        // first.
        if (_arrows.Count == 0)
            _arrows = [.. _subPanels.Skip(1).Select(static panel => panel.Object.Find("arrow")).OfType<SceneObject>()];
    }

    public virtual void initialize(Map data, bool educationSeen)
    {
        (_educationSeen, _continueWaitTime) = (educationSeen, Helpers.settingFloat("education_continue_wait_time"));
        reset();
        _panelCanvasGroup?.Alpha = 0;
    }

    /// <summary>Comes or goes. What was seen before is there at once.</summary>
    public virtual Sequence display(bool show)
    {
        var sequence = new Sequence().Owner(this);
        _isShown = show;
        _continueTimerSequence.Kill();
        if (_panelCanvasGroup == null)
            return sequence;
        // The reset waits for the fade, or the pictures would jump away while still visible.
        if (!show)
            return sequence.Append(_panelCanvasGroup.FadeTo(0, _educationSeen ? 0 : FadeTime)).Append(reset);
        _panelCanvasGroup.Alpha = 1;
        if (!_educationSeen)
        {
            doNext(tapped: false);
            return sequence;
        }
        // Marks all as revealed, so that the next tap completes the page.
        _subPanelIdx = _subPanels.Count;
        foreach (SharedEducationSubPanel panel in _subPanels)
            panel.animateIn(instant: true);
        foreach (SceneObject arrow in _arrows)
            arrow.Scale = System.Numerics.Vector3.One;
        return sequence.AppendSound(_subPanelInSfx);
    }

    public void doNext(bool tapped)
    {
        // Ignores taps that come while the page before is still fading out.
        if (!_isShown)
            return;
        // Without this, the old timer would bring another picture right after a tapped one.
        _continueTimerSequence.Kill();
        if (_subPanelIdx == _subPanels.Count)
        {
            // The last timer also ends up here and does nothing: only a tap completes the page.
            if (tapped)
                onViewPanelsComplete?.Invoke();
            return;
        }
        SharedEducationSubPanel next = _subPanels[_subPanelIdx];
        Sequence sequence = new Sequence().Owner(this).AppendSound(_subPanelInSfx).Append(next.animateIn(instant: false));
        // The last picture usually has no arrow leading on.
        if (_subPanelIdx < _arrows.Count)
            sequence.AppendSound(_arrowInSfx).Append(_arrows[_subPanelIdx].ScaleTo(1, ArrowTime).Ease(AnimationEase.EaseInOutElastic1));
        sequence.Join(next.animateIconIntro());
        _subPanelIdx++;
        // Runs beside the animation, so the wait counts from the start of the reveal, not from its
        // end.
        _continueTimerSequence = new Sequence().Owner(this).AppendInterval(_continueWaitTime).Append(() => doNext(tapped: false));
    }

    public Sequence animateExit()
    {
        var sequence = new Sequence().Owner(this);
        foreach (SceneObject arrow in _arrows)
            sequence.Join(arrow.ScaleTo(0, ArrowTime).Ease(AnimationEase.EaseIn1));
        return sequence;
    }

    void reset()
    {
        _subPanelIdx = 0;
        foreach (SharedEducationSubPanel panel in _subPanels)
            panel.animateOut(instant: true);
        foreach (SceneObject arrow in _arrows)
            arrow.Scale = default;
    }
}
