namespace Ridar;

/// <summary>There is only one Ridar: while he stands in front, nobody sees him in what lies behind.</summary>
public sealed class OneMascot : Component
{
    static readonly List<OneMascot> _shown = [];

    static OneMascot() => Statics.OnReset(_shown.Clear);

    protected override void OnEnable()
    {
        _shown.LastOrDefault()?.Show(false);
        _shown.Add(this);
        Show(true);
    }

    protected override void OnDisable()
    {
        _shown.Remove(this);
        _shown.LastOrDefault()?.Show(true);
    }

    void Show(bool on) => Object.GetOrAdd<Group>().Alpha = on ? 1 : 0;
}
