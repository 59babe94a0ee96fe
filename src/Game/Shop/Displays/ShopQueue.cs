namespace Ridar;

/// <summary>One offer at a time. With "_cycle" it is another one each time that it is filled, also after a restart; queues with the same "_row_id" take turns together.</summary>
public sealed class ShopQueue : ShopDisplay
{
    [Field] bool _cycle;

    /// <summary>Goes on when what it shows can't be bought any more.</summary>
    [Field] bool _listenForItems = true;

    Entry? _active;

    /// <summary>It shows another one.</summary>
    public event Action? onItemUpdated;

    string Key => $"itemIndex_{_data.GetValueForKey("_row_id", "")}";

    protected override void fill()
    {
        _active = null;
        if (_data.ContainsKey("_cycle"))
            _cycle = _data.GetValueForKey("_cycle", 0) == 1;
        updateDisplayObject();
    }

    void updateDisplayObject()
    {
        Leave();
        int first = _cycle ? Preferences.Get(Key, 0) : 0;
        for (int i = 0; i < Count; i++)
            if (_display[(first + i) % Count] is { IsShowable: true } next)
            {
                if (_cycle)
                    Preferences.Set(Key, (first + i + 1) % Count);
                Show(next);
                return;
            }
        NothingToShow();
    }

    void Show(Entry next)
    {
        _active = next;
        if (_listenForItems && next.Item != null)
            next.Item.onUpdateAvailablilty += checkItem;
        if (next.Made != null)
            next.Made.Active = true;
        else
            Create(next);
        onItemUpdated?.Invoke();
    }

    void Leave()
    {
        if (_active?.Item != null)
            _active.Item.onUpdateAvailablilty -= checkItem;
        if (_active?.Made != null)
            _active.Made.Active = false;
        _active = null;
    }

    void checkItem()
    {
        if (_active is { IsShowable: false })
            LookAgain(updateDisplayObject);
    }
}
