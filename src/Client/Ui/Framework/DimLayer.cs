namespace Ridar;

/// <summary>Objects that dim what lies behind something, switched together.</summary>
public sealed class DimLayer : Component
{
    [Field] List<SceneObject> _display = [];

    public void dimLayerSet(bool set)
    {
        foreach (SceneObject shade in _display)
            shade.Active = set;
    }
}
