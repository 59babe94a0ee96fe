namespace Ridar;

/// <summary>There is only one Ridar: while he stands in front, nobody sees him in what lies behind.</summary>
public sealed class OneMascot : Component
{
    /// <summary>In the order in which they came.</summary>
    static readonly List<OneMascot> _all = [];

    bool _isSeen = true;

    static OneMascot() => Statics.OnReset(_all.Clear);

    int Order
    {
        get
        {
            for (SceneObject? at = Object; at != null; at = at.Parent)
                if (at.Get<Group>() is { Order: { } order })
                    return order;
            return 0;
        }
    }

    /// <summary>Layers come before time: he can walk in behind a window that shows him already.</summary>
    bool IsInFront
    {
        get
        {
            int order = Order, place = _all.IndexOf(this);
            for (int i = 0; i < _all.Count; i++)
                if (i != place && (_all[i].Order, i).CompareTo((order, place)) > 0)
                    return false;
            return true;
        }
    }

    protected override void OnEnable() => _all.Add(this);

    protected override void OnDisable() => _all.Remove(this);

    /// <summary>Windows take their layer after they are made, and he is taken from one to another.</summary>
    protected override void Update()
    {
        if (IsInFront == _isSeen)
            return;
        _isSeen = !_isSeen;
        Object.GetOrAdd<Group>().Alpha = _isSeen ? 1 : 0;
    }
}
