using System.Numerics;

namespace Ridar;

/// <summary>Offers in a row, of which the middle one counts when there are many. Arrows and swipes lead to the next that can be bought.</summary>
public sealed class ShopCarousel : ShopDisplay, IPointerDrag
{
    const float SlideTime = 0.4f, Dimmed = 0.45f;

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

    /// <summary>Few stand side by side, and nothing moves.</summary>
    bool HasRoomForAll => _activeDisplay.Count * _step <= _scrollTray.Parent!.Size.X;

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
        int count = _activeDisplay.Count;
        if (count == 0 || !_loop && (_index + steps < 0 || _index + steps >= count))
            return;
        _index = (_index + steps + count) % count;
        updateDisplayObject();
    }

    void IPointerDrag.OnDragEnd(Pointer pointer)
    {
        float distance = pointer.Position.X - pointer.PressedAt.X;
        int next = _index - MathF.Sign(distance);
        if (MathF.Abs(distance) >= _swipeThreshold && next >= 0 && next < _activeDisplay.Count)
            Go(next - _index);
    }

    /// <summary>Shows what can be bought, with the current one in the middle.</summary>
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
        _index = Math.Clamp(_index, 0, Math.Max(0, _activeDisplay.Count - 1));
        bool all = HasRoomForAll;
        for (int i = 0; i < _activeDisplay.Count; i++)
            if (_activeDisplay[i].Made is { } made)
            {
                made.Offset = new(i * _step, 0);
                made.GetOrAdd<Group>().Alpha = all || i == _index ? 1 : Dimmed;
            }
        Tweens.Kill(this);
        Vector2 place = new((all ? (1 - _activeDisplay.Count) / 2f : -_index) * _step, 0);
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
        _buttonLeft?.Active = !HasRoomForAll && (_index > 0 || _loop && _activeDisplay.Count > 1);
        _buttonRight?.Active = !HasRoomForAll && (_index < _activeDisplay.Count - 1 || _loop && _activeDisplay.Count > 1);
    }

    void checkItem() => LookAgain(() => updateDisplayObject());

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
