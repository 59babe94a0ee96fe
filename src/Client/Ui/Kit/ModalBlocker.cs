namespace Ridar;

/// <summary>Puts a shade behind its window that dims and covers the game, for as long as the window is open.</summary>
public sealed class ModalBlocker : Component
{
    [Field] Template _blockerPrefab;
    [Field] bool _fadeBlocker = true;

    /// <summary>Whether a tap beside the window closes it.</summary>
    [Field] bool _closeOnBlockerTap;
    [Field] bool _topLayer;

    MonoModal? _modal;
    Group? _blockerCanvasGroup;

    public SceneObject? blocker { get; private set; }

    public CanvasManager.Layer blockerLayer => _topLayer ? CanvasManager.Layer.TopMost : CanvasManager.Layer.Modal;

    protected override void OnCreate()
    {
        // The window comes to its layer only after this, and so lies in front.
        blocker = _blockerPrefab.Create(CanvasManager.GetLayer(blockerLayer));
        _modal = Get<MonoModal>();
        if (_modal != null)
            _modal.onClose += modalClosed;
        if (_closeOnBlockerTap && blocker.GetBelow<Button>() is { } button)
            button.Clicked += tap;
        if (_fadeBlocker)
            _blockerCanvasGroup = blocker.Get<Group>();
        Fade(0.25f).From();
    }

    /// <summary>For windows that leave slowly, to go with them.</summary>
    public Tween fadeBlocker(float seconds = 0.5f) => Fade(seconds);

    /// <summary>Moves the shade to where the window is, or another object, right behind it.</summary>
    public void setBlockerBehindModal(SceneObject? modal = null)
    {
        modal ??= Object;
        if (blocker == null || modal.Parent is not { } parent)
            return;
        blocker.SetParent(parent);
        blocker.MoveToFront();
        blocker.SiblingIndex = modal.SiblingIndex;
    }

    void tap()
    {
        if (_modal is { isInteractable: true })
            _modal.close();
    }

    void modalClosed()
    {
        _modal!.onClose -= modalClosed;
        if (_blockerCanvasGroup != null)
            Fade(0.4f).OnComplete(Clear);
        else
            Clear();
    }

    Tween Fade(float seconds) => _blockerCanvasGroup?.FadeTo(0, seconds) ?? default;

    void Clear() => blocker?.Destroy();

    protected override void OnDestroy() => Clear();
}
