namespace Ridar;

/// <summary>There is only one Ridar: while he stands in front, nobody sees him in what lies behind.</summary>
public sealed class OneMascot : Component
{
    static readonly List<OneMascot> shown = [];

    static OneMascot() => Statics.OnReset(shown.Clear);

    protected override void OnEnable()
    {
        shown.LastOrDefault()?.Show(false);
        shown.Add(this);
        Show(true);
    }

    protected override void OnDisable()
    {
        shown.Remove(this);
        shown.LastOrDefault()?.Show(true);
    }

    void Show(bool on) => Object.GetOrAdd<Group>().Alpha = on ? 1 : 0;
}
