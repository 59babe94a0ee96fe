namespace Ridar;

/// <summary>There is only one Ridar: while he stands in front, nobody sees him in what lies behind.</summary>
public sealed class OneMascot : Component
{
    static readonly List<OneMascot> _shown = [];

    static OneMascot() => Statics.OnReset(_shown.Clear);

    /// <summary>Layers come before time: he can walk in behind a window that shows him already.</summary>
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

    protected override void OnEnable()
    {
        _shown.Add(this);
        ShowFront();
    }

    protected override void OnDisable()
    {
        _shown.Remove(this);
        ShowFront();
    }

    static void ShowFront()
    {
        OneMascot? front = _shown.OrderBy(static one => one.Order).LastOrDefault();
        foreach (OneMascot one in _shown)
            one.Object.GetOrAdd<Group>().Alpha = one == front ? 1 : 0;
    }
}
