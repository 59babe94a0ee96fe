namespace Ridar;

/// <summary>A piece of the way between two episodes on the map. It leads down after one that stands high, and then up again.</summary>
public sealed class VuzavoviEpisodeMapConnector : MonoVuzavovi
{
    [Field] Image? _evenConnectorFill, _oddConnectorFill;

    /// <summary>How much of it has been walked.</summary>
    public float fillAmount => _evenConnectorFill?.Filled ?? 0;

    public void initialize(int index) => toState(index % 2 == 0 ? typeof(StateEven) : typeof(StateOdd));

    public void setFill(float fillAmount)
    {
        foreach (Image? fill in (ReadOnlySpan<Image?>)[_evenConnectorFill, _oddConnectorFill])
            fill?.Filled = fillAmount;
    }

    /// <summary>It keeps its place in the row, and is seen there.</summary>
    public void LieIn(SceneObject layer)
    {
        foreach (SceneObject piece in Object.Children.ToArray())
            piece.SetParent(layer, keepPlace: true);
    }

    sealed class StateEven : MonoState;

    sealed class StateOdd : MonoState;
}
