/*
 * Passes a rule's progress to a text tween and fades the panel around it in or out when the
 * progress crosses zero.
 */
namespace Ridar;

/// <summary>The progress of a rule as a number. Its panel shows while there is any.</summary>
public sealed class PolishingMLCounter : Component
{
    const float FadeTime = 0.25f;

    /// <summary>The rule.</summary>
    [Field] string vxm = "";
    [Field] Group _container;
    [Field] PolishingTextTween _text;

    VexmorMLNode? _vxm;
    bool _visible;

    protected override void OnCreate()
    {
        _vxm = VexmorML.Make(vxm);
        _text.setValue(0, PolishingTextTween.AnimationMode.Never);
        _container.Alpha = 0;
        // Called once directly, so that number and panel match the rule without waiting for its
        // first event.
        updateCounter(_vxm);
        _vxm.onProgress += updateCounter;
        _vxm.activateEvents(0);
    }

    protected override void OnDestroy() => _vxm?.dispose();

    void updateCounter(VexmorML rule)
    {
        double progress = rule.progress();
        _text.setValue(progress);
        // From 0 to 3 fades in, from 3 to 5 returns here, from 5 to 0 fades out.
        if (progress > 0 == _visible)
            return;
        _visible = !_visible;
        _container.FadeTo(_visible ? 1 : 0, FadeTime);
    }
}
