using System.Numerics;

namespace Ridar;

/// <summary>Offers in a row, as many as there is room for. Arrows and swipes lead to the next that can be bought.</summary>
public sealed class ShopCarousel : ShopDisplay, IPointerDrag
{
    const float SlideTime = 0.4f;

    [Field] SceneObject? _buttonLeft, _buttonRight;

    /// <summary>The first follows the last.</summary>
    [Field] bool _loop;
    [Field] float _swipeThreshold = 50;

    /// <summary>What the offers stand in; it moves.</summary>
    [Field] SceneObject _scrollTray;

    /// <summary>From the middle of one offer to that of the next.</summary>
    [Field] float _step = 420;

    readonly List<Entry> _activeDisplay = [];
    int _index;

    /// <summary>How many stand side by side.</summary>
    int Shown => Math.Clamp((int)(_scrollTray.Parent!.Size.X / _step), 1, Math.Max(1, _activeDisplay.Count));

    /// <summary>How often one can go on from the first.</summary>
    int Steps => _activeDisplay.Count - Shown;

    protected override void fill()
    {
        _index = 0;
        foreach (Entry entry in _display)
            if (entry.Item != null)
                entry.Item.onUpdateAvailablilty += checkItem;
        updateDisplayObject(atOnce: true);
    }

    public void tapRight() => Go(1);

    public void tapLeft() => Go(-1);

    void Go(int steps)
    {
        if (!_loop && (_index + steps < 0 || _index + steps > Steps))
            return;
        _index = (_index + steps + Steps + 1) % (Steps + 1);
        updateDisplayObject();
    }

    void IPointerDrag.OnDragEnd(Pointer pointer)
    {
        float distance = pointer.Position.X - pointer.PressedAt.X;
        int next = _index - MathF.Sign(distance);
        if (MathF.Abs(distance) >= _swipeThreshold && next >= 0 && next <= Steps)
            Go(next - _index);
    }

    /// <summary>Shows what can be bought.</summary>
    void updateDisplayObject(bool atOnce = false)
    {
        _activeDisplay.Clear();
        foreach (Entry entry in _display)
        {
            if (entry.IsShowable)
                _activeDisplay.Add(entry);
            if (entry.IsShowable && entry.Made == null)
                Create(entry, _scrollTray);
            entry.Made?.Active = entry.IsShowable;
        }
        _index = Math.Clamp(_index, 0, Math.Max(0, Steps));
        for (int i = 0; i < _activeDisplay.Count; i++)
            _activeDisplay[i].Made?.Offset = new(i * _step, 0);
        Tweens.Kill(this);
        Vector2 place = new(-(_index + (Shown - 1) / 2f) * _step, 0);
        if (atOnce)
            _scrollTray.Offset = place;
        else
            _scrollTray.OffsetTo(place, SlideTime).Ease(Ease.OutQuad).Owner(this);
        updateButtons();
        if (_activeDisplay.Count == 0)
            NothingToShow();
    }

    void updateButtons()
    {
        _buttonLeft?.Active = Steps > 0 && (_loop || _index > 0);
        _buttonRight?.Active = Steps > 0 && (_loop || _index < Steps);
    }

    void checkItem() => LookAgain(() => updateDisplayObject());

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
