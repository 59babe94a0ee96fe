using System.Numerics;

namespace Ridar;

/// <summary>
/// Darkens a screen but for one thing, which swells and shrinks until it is tapped. Stands in the screen's template as
/// <c>shared/TutorialLight</c>, and shows one thing at a time.
/// </summary>
public sealed class TutorialDimAndHighlight : Component
{
    const float DimTime = 0.5f, ClearTime = 0.25f, Dark = 0.7f, Swell = 0.05f, SwellTime = 0.5f;

    [Field] Group? _tutorialVignette;
    [Field] Group _tutorialDim;

    SceneObject? _highlight, _highlightOriginalParent, _highlightButtonObject;
    int _orginalSiblingIndex;
    int? _originalOrder;
    bool _setCanvasLayerInstead;
    Button? _existingButton;
    Action? _onHighlightedItemTapped;
    Tween _dimming, _pulse;

    /// <summary>Where the thing hung, and how.</summary>
    Vector2 _originalOffset, _originalSize;
    Vector3 _originalScale;

    protected override void OnCreate()
    {
        _tutorialDim.Alpha = 0;
        _tutorialDim.TakesTaps = false;
        if (_tutorialVignette is { } vignette)
        {
            vignette.Alpha = 0;
            vignette.TakesTaps = false;
        }
    }

    public void dim(float alpha, bool blocksRaycasts)
    {
        _tutorialDim.TakesTaps = blocksRaycasts;
        Fade(alpha, DimTime);
    }

    /// <summary>Shows a thing that can't be tapped, until <see cref="cleanUpHighlight"/>.</summary>
    public void dimAndHightlight(SceneObject highlightTarget)
    {
        dim(Dark, false);
        Lift(highlightTarget, growShrink: true, setCanvasLayerInstead: false);
        Cover<TapStopper>();
    }

    /// <summary>Shows it for so many seconds, and doesn't darken the rest by itself.</summary>
    public void dimAndHightlight(SceneObject highlightTarget, float length, Action? callback = null, bool leaveBlocksRaycastsEnabled = false, bool setCanvasLayerInstead = false)
    {
        Lift(highlightTarget, growShrink: true, setCanvasLayerInstead);
        Cover<TapStopper>();
        _ = new Sequence().Owner(this).AppendInterval(length).Append(() =>
        {
            cleanUpHighlight(leaveBlocksRaycastsEnabled);
            callback?.Invoke();
        });
    }

    /// <summary>Darkens the rest and waits for a tap, which ends it.</summary>
    /// <param name="leaveBlocksRaycastsEnabled">The screen still takes no taps afterwards.</param>
    /// <param name="existingButton">Takes the tap in place of one that is laid over the thing.</param>
    /// <param name="setCanvasLayerInstead">It stays where it hangs, for what a layout places, and is only drawn above the dark.</param>
    public Button dimAndHightlight(SceneObject highlightTarget, Action? onHighlightedItemTapped, float dimAmount = Dark, bool growShrink = true,
        bool leaveBlocksRaycastsEnabled = false, Button? existingButton = null, bool setCanvasLayerInstead = false)
    {
        dim(dimAmount, false);
        return Light(highlightTarget, onHighlightedItemTapped, growShrink, leaveBlocksRaycastsEnabled, setCanvasLayerInstead, existingButton);
    }

    /// <summary>The same without darkening the rest.</summary>
    public Button highlight(SceneObject highlightTarget, Action? onHighlightedItemTapped, bool growShrink = true, bool leaveBlocksRaycastsEnabled = false,
        bool setCanvasLayerInstead = false) => Light(highlightTarget, onHighlightedItemTapped, growShrink, leaveBlocksRaycastsEnabled, setCanvasLayerInstead, null);

    Button Light(SceneObject target, Action? tapped, bool growShrink, bool leaveBlocksRaycastsEnabled, bool setCanvasLayerInstead, Button? existing)
    {
        Lift(target, growShrink, setCanvasLayerInstead);
        _existingButton = existing;
        _onHighlightedItemTapped = () => onButtonTapped(leaveBlocksRaycastsEnabled, tapped);
        Button button = existing ?? Cover<Button>();
        button.Clicked += _onHighlightedItemTapped;
        return button;
    }

    public void onButtonTapped(bool leaveBlocksRaycastsEnabled, Action? onHighlightedItemTapped)
    {
        cleanUpHighlight(leaveBlocksRaycastsEnabled);
        onHighlightedItemTapped?.Invoke();
    }

    /// <summary>Puts back what was lifted, and lets the light in again.</summary>
    public void cleanUpHighlight(bool leaveBlocksRaycastsEnabled = false)
    {
        PutBack();
        _tutorialDim.TakesTaps = leaveBlocksRaycastsEnabled;
        Fade(0, ClearTime);
        _tutorialVignette?.FadeTo(0, ClearTime);
    }

    void Lift(SceneObject target, bool growShrink, bool setCanvasLayerInstead)
    {
        PutBack();
        (_highlight, _highlightOriginalParent, _orginalSiblingIndex) = (target, target.Parent, target.SiblingIndex);
        (_originalOffset, _originalSize, _originalScale) = (target.Offset, target.SizeDelta, target.Scale);
        _setCanvasLayerInstead = setCanvasLayerInstead;
        _tutorialDim.TakesTaps = true;
        if (setCanvasLayerInstead)
        {
            Group group = target.GetOrAdd<Group>();
            _originalOrder = group.Order;
            group.Order = CanvasManager.GetSortOrderForLayer(CanvasManager.Layer.TopMost);
        }
        else
            target.SetParent(Object, keepPlace: true);
        if (growShrink)
            _pulse = target.ScaleTo(target.Scale * (1 + Swell), SwellTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
    }

    /// <summary>Lays something over the thing that takes all taps on it.</summary>
    T Cover<T>() where T : Component, new()
    {
        _highlightButtonObject = new("TutorialHighlightButton", _highlight!);
        _highlightButtonObject.Add<LayoutElement>(static element => element.Ignore = true);
        _highlightButtonObject.Stretch();
        return _highlightButtonObject.Add<T>();
    }

    void PutBack()
    {
        if (_existingButton != null)
            _existingButton.Clicked -= _onHighlightedItemTapped;
        _highlightButtonObject?.Destroy();
        _pulse.Kill();
        SceneObject? target = _highlight;
        (_highlight, _highlightButtonObject, _existingButton, _onHighlightedItemTapped) = (null, null, null, null);
        if (!Exists(target))
            return;
        if (_setCanvasLayerInstead)
            target.Get<Group>()!.Order = _originalOrder;
        else if (Exists(_highlightOriginalParent))
        {
            target.SetParent(_highlightOriginalParent);
            target.SiblingIndex = _orginalSiblingIndex;
            (target.Offset, target.SizeDelta) = (_originalOffset, _originalSize);
        }
        target.Scale = _originalScale;
    }

    void Fade(float alpha, float seconds)
    {
        _dimming.Kill();
        _dimming = _tutorialDim.FadeTo(alpha, seconds);
    }

    /// <summary>What stands elsewhere outlives the screen.</summary>
    protected override void OnDestroy()
    {
        if (_setCanvasLayerInstead)
            PutBack();
    }

    /// <summary>Without it a tap would go to the button below.</summary>
    sealed class TapStopper : Graphic, IPointerPress, IPointerClick
    {
        protected override void Draw(Painter painter) { }

        void IPointerClick.OnPointerClick(Pointer pointer) { }
    }
}
