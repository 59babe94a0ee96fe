/*
 * Keeps the selection as its current state, so setSelected only switches between two states; a tap
 * changes nothing here and just calls whoever listens to OnTap.
 */
namespace Ridar;

/// <summary>Something to choose for a race.</summary>
public abstract class VuzavoviSkelpinChoice : MonoVuzavovi
{
    public event Action<VuzavoviSkelpinChoice>? OnTap;

    public bool isSelected => state is StateSelected;

    public void tapButton() => OnTap?.Invoke(this);

    public void setSelected(bool selected)
    {
        if (selected)
            toState<StateSelected>();
        else
            toState<StateIdle>();
    }

    sealed class StateIdle : MonoState;
    sealed class StateSelected : MonoState;
}
