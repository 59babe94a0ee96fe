namespace Ridar;

/// <summary>Slides in with a counter when something is on its way to it, and out again a moment after all of it was counted.</summary>
public sealed class InventorySlotAnimated : InventorySlot
{
    /// <summary>The container that moves, and where it rests on the screen and off it.</summary>
    [Field] SceneObject _inventoryParent;
    [Field] SceneObject? _offScreenAnchor;
    [Field] SceneObject _onScreenAnchor;

    /// <summary>Takes up no room while nothing is there.</summary>
    [Field] LayoutElement _slotLayoutElement;

    /// <summary>Seconds between the end of the count and the way out.</summary>
    [Field] float _autoAnimateOffScreenDelay = 0.5f;

    /// <summary>Where the counter came from, and goes back to.</summary>
    SceneObject? _inventoryBarAnchor;
    Sequence _onScreenSequence, _offScreenSequence;
    float _tweenDuration = 0.5f, _startingPreferedWidth;
    int _plans;

    public float tweenDuration => _tweenDuration;
    public float autoAnimateOffScreenDelay => _autoAnimateOffScreenDelay;

    public override void setInventory(SharedInventory inventory, bool pauseUpdates)
    {
        base.setInventory(inventory, pauseUpdates);
        _inventoryBarAnchor = inventory.Object.Parent;
        inventory.Object.SetParent(_inventoryParent);
        inventory.Object.Stretch();
    }

    public override void emptySlot()
    {
        _offScreenSequence.Kill();
        _onScreenSequence.Kill();
        if (slotFilled)
            _inventory!.Object.SetParent(_inventoryBarAnchor);
        if (_offScreenAnchor != null)
            _inventoryParent.Offset = _offScreenAnchor.Offset;
        _slotLayoutElement.PreferredWidth = 0;
        base.emptySlot();
    }

    public Sequence animateOnScreen(float duration)
    {
        _tweenDuration = duration;
        _plans++;
        _offScreenSequence.Kill();
        _onScreenSequence.Kill();
        return _onScreenSequence = Slide(_onScreenAnchor, _startingPreferedWidth, duration, Ease.OutBack);
    }

    /// <summary>Leaves, unless something new has come.</summary>
    public Sequence animateOffScreen()
    {
        _offScreenSequence = new();
        if (!Exists(this) || !IsAtRest)
            return _offScreenSequence;
        if (_offScreenAnchor == null)
        {
            _inventory?.hideInventory();
            return _offScreenSequence;
        }
        _onScreenSequence.Kill();
        return _offScreenSequence = Slide(_offScreenAnchor, 0, _tweenDuration, Ease.InBack).Append(() =>
        {
            if (IsAtRest) // otherwise it is called back for what has come meanwhile
                emptySlot();
        });
    }

    /// <summary>Leaves at once and keeps what it has, until it is called back.</summary>
    public Sequence forceAnimateOffScreen(float duration)
    {
        _tweenDuration = duration;
        _plans++;
        _onScreenSequence.Kill();
        _offScreenSequence.Kill();
        if (!Exists(this) || _offScreenAnchor == null)
        {
            _inventory?.hideInventory();
            return _offScreenSequence = new();
        }
        return _offScreenSequence = Slide(_offScreenAnchor, 0, duration, Ease.InBack);
    }

    protected override void afterUpdate()
    {
        base.afterUpdate();
        if (!IsAtRest)
            return;
        // What comes in late is seen too.
        _inventory!.listenForUpdates = true;
        int plan = ++_plans;
        Game.DelayedCallback(() =>
        {
            if (plan == _plans)
                animateOffScreen();
        }, _autoAnimateOffScreenDelay);
    }

    protected override void OnCreate()
    {
        _startingPreferedWidth = _slotLayoutElement.PreferredWidth;
        _slotLayoutElement.PreferredWidth = 0;
        if (_offScreenAnchor != null)
            _inventoryParent.Offset = _offScreenAnchor.Offset;
        _inventory?.hideInventory();
    }

    Sequence Slide(SceneObject anchor, float width, float duration, Ease ease) => new Sequence().Owner(this)
        .Append(_inventoryParent.OffsetTo(anchor.Offset, duration).Ease(ease))
        .Join(Tween.To(_slotLayoutElement, static element => element.PreferredWidth, static (element, wide) => element.PreferredWidth = wide, width, duration).Ease(Ease.OutQuad));
}
