namespace Ridar;

/// <summary>
/// The lines of a chat room, in a list that never has more items than fit around what the player looks at: a room of thousands opens
/// at its end at once. Older lines come as players scroll up, and those left behind go back to their pools. At its end the list goes
/// along with what is said.
/// </summary>
public sealed class ChatLines : Component
{
    const int Block = 30;

    /// <summary>Units before an end of the list at which more lines are added there, and those that still count as its end.</summary>
    const float Near = 900, AtEnd = 60;

    [Field] ScrollView _view;
    [Field] SceneObject _nothing;

    readonly List<(int Number, SceneObject Item)> _items = [];
    SocketManager.ChatRoom? _room;
    int _first, _end, _most;

    /// <summary>As it was in the last frame.</summary>
    bool _wasAtEnd;
    float _hidden;

    int RoomEnd => _room!.forgotten + _room.buffer.Count;
    float Hidden => Math.Max(0, Object.Size.Y - Object.Parent!.Size.Y);
    bool IsAtEnd => (1 - _view.Progress.Y) * Hidden <= AtEnd;

    /// <summary>Shows a room from its end; null for none.</summary>
    public void Show(SocketManager.ChatRoom? room)
    {
        foreach ((_, SceneObject item) in _items)
            MonoPooler.Return(item);
        _items.Clear();
        _room = room;
        if (room == null || !Object.IsLive) // out of sight, special lines would not hear what they say
            return;
        _most = Math.Max(Block * 2, Helpers.settingInt("chat_message_max", 100));
        _first = _end = RoomEnd;
        AddOlder();
        GoToEnd();
    }

    /// <summary>Shows the same room again, as after somebody was blocked or is gone.</summary>
    public void Refresh() => Show(_room);

    public void GoToEnd()
    {
        if (_room != null && _end < RoomEnd - Block)
        {
            Refresh();
            return;
        }
        Layout.Now();
        _view.Progress = new(0, 1);
        _wasAtEnd = true;
    }

    protected override void OnEnable()
    {
        if (_items.Count == 0)
            Refresh();
    }

    protected override void Update()
    {
        if (_room == null)
            return;
        if (_nothing.Active != (_items.Count == 0))
            _nothing.Active = !_nothing.Active;
        bool hasGrown = Hidden != _hidden, wasAtEnd = hasGrown ? _wasAtEnd : IsAtEnd; // a line that grows, or the place to write, pushes no other out of sight
        if (_end < RoomEnd && wasAtEnd)
        {
            if (_end >= RoomEnd - Block)
                AddNewer();
            GoToEnd(); // of a flood, only what stands at the end can be read
        }
        else if (_end < RoomEnd && (1 - _view.Progress.Y) * Hidden < Near && _items.Count > 0)
            _view.Hold(_items[^1].Item, AddNewer);
        else if (_first > _room.forgotten && _view.Progress.Y * Hidden < Near && _items.Count > 0)
            _view.Hold(_items[0].Item, AddOlder);
        else if (hasGrown && wasAtEnd)
            GoToEnd();
        (_wasAtEnd, _hidden) = (IsAtEnd, Hidden);
    }

    void AddOlder()
    {
        for (int added = 0; added < Block && _first > _room!.forgotten;)
            if (Make(--_first) is { } item)
            {
                item.SiblingIndex = 0;
                _items.Insert(0, (_first, item));
                added++;
            }
        while (_items.Count > _most)
        {
            _end = _items[^1].Number;
            Drop(_items.Count - 1);
        }
    }

    void AddNewer()
    {
        _end = Math.Max(_end, _room!.forgotten);
        for (int added = 0; added < Block && _end < RoomEnd;)
            if (Make(_end++) is { } item)
            {
                _items.Add((_end - 1, item));
                added++;
            }
        while (_items.Count > _most)
        {
            _first = _items[0].Number + 1;
            Drop(0);
        }
    }

    void Drop(int index)
    {
        MonoPooler.Return(_items[index].Item);
        _items.RemoveAt(index);
    }

    /// <summary>Null for lines that show nothing, and for those of blocked players.</summary>
    SceneObject? Make(int number)
    {
        SocketManager.Quote line = _room!.buffer[number - _room.forgotten];
        if (Helpers.IsUserBlocked(line.userId) || line.messageTypeRow.getString("prefab") is not { Length: > 0 } path || MonoPooler.Get(path) is not { } item)
            return null;
        item.SetParent(Object);
        item.Get<VuzavoviChatMessage>()!.setQuote(line);
        return item;
    }
}
