namespace Ridar;

/// <summary>A set of a player's rows, in the list of them.</summary>
public sealed class VuzavoviRowSet : MonoVuzavovi
{
    [Field] Text _name;
    [Field] SceneObject _openDisplay;

    Action? _tapped;

    public string rowSet { get; private set; } = "";

    public void initialize(string name, int count, Action tapped)
    {
        (rowSet, _tapped) = (name, tapped);
        _name.Value = $"{name} ({count})";
        setOpen(false);
    }

    public void setOpen(bool open) => _openDisplay.Active = open;

    public void tap() => _tapped?.Invoke();
}
