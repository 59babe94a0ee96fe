namespace Ridar;

/// <summary>Puts a shade behind its window that dims and covers the game, for as long as the window is open.</summary>
public sealed class ModalBlocker : Component
{
    [Field] Template _blockerPrefab;
    [Field] bool _fadeBlocker = true;

    /// <summary>Whether a tap beside the window closes it.</summary>
    [Field] bool _closeOnBlockerTap;
    [Field] bool _topLayer;

    /// <summary>Covers just the window's own rectangle.</summary>
    [Field] bool _autoSizeToParent;

    /// <summary>Hangs in the window, and goes wherever that goes, but is drawn below all others of its layer. Its template needs a group.</summary>
    [Field] bool _spawnInsideModal;

    MonoModal? _modal;
    Group? _blockerCanvasGroup;
    Button? _button;
    SceneObject? _leaving;

    public SceneObject? blocker { get; private set; }

    /// <summary>It still dims what lies behind, and isn't on its way out.</summary>
    public bool isDimming { get; private set; }
    public bool isFadeBlocker => _fadeBlocker;
    public CanvasManager.Layer blockerLayer => _topLayer ? CanvasManager.Layer.TopMost : CanvasManager.Layer.Modal;

    /// <summary>For a window that is not created yet.</summary>
    public void setPrefab(Template blocker) => _blockerPrefab = blocker;

    /// <summary>For windows that leave slowly, to go with them.</summary>
    public Tween fadeBlocker(float seconds = 0.5f)
    {
        isDimming = false;
        return _blockerCanvasGroup?.FadeTo(0, seconds) ?? default;
    }

    /// <summary>Still covers what lies behind, but can't be seen.</summary>
    public void clearOut() => blocker?.GetBelow<Graphic>()?.Color = default;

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

    protected override void OnCreate()
    {
        _modal = Get<MonoModal>();
        // The window comes to its layer only after this, and so lies in front.
        Make();
    }

    /// <summary>A window that was put aside and comes back needs a new one.</summary>
    protected override void OnEnable()
    {
        if (Exists(blocker))
            return;
        Make();
        if (!_spawnInsideModal)
            setBlockerBehindModal();
    }

    void Make()
    {
        blocker = _blockerPrefab.Create(CanvasManager.GetLayer(blockerLayer));
        _blockerCanvasGroup = blocker.Get<Group>();
        isDimming = true;
        if (_spawnInsideModal)
        {
            if (_blockerCanvasGroup == null)
            {
                Log.Error("Modal Blocker object requires a canvas if using the 'Spawn Inside Modal' Option.");
                return;
            }
            _blockerCanvasGroup.Order = CanvasManager.GetSortOrderForLayer(blockerLayer - 1) + 1;
            blocker.SetParent(Object);
            blocker.MoveToBack();
        }
        if (_autoSizeToParent)
        {
            blocker.SetParent(Object);
            blocker.MoveToBack();
            blocker.Stretch();
        }
        if (_modal != null)
            _modal.onClose += modalClosed;
        if (_closeOnBlockerTap && (_button = blocker.GetBelow<Button>()) != null)
            _button.Clicked += tap;
        if (_fadeBlocker)
            _blockerCanvasGroup?.FadeTo(0, 0.25f).From();
        else
            _blockerCanvasGroup = null;
    }

    void tap()
    {
        if (_modal is not { isInteractable: true })
            return;
        _button!.Interactable = false;
        _modal.close();
    }

    void modalClosed()
    {
        _modal!.onClose -= modalClosed;
        _leaving?.Destroy();
        (_leaving, blocker) = (blocker, null); // the window may come back before this one has faded
        _leaving?.Get<BlockerListeners>()?.animateOut();
        if (_blockerCanvasGroup != null)
            fadeBlocker(0.4f).OnComplete(_leaving!.Destroy);
        else
            _leaving?.Destroy();
    }

    protected override void OnDestroy()
    {
        _leaving?.Destroy();
        blocker?.Destroy();
    }
}
