using System.Numerics;

namespace Ridar;

/// <summary>
/// Moves the children "layer_…" with a picture that players look over, each as far as it is away: the number in its name, in
/// thousandths, against the movement.
/// </summary>
public sealed class Parallaxer : Component
{
    readonly List<(SceneObject Layer, float Factor)> _layers = [];

    public void pan(Vector3 p)
    {
        foreach ((SceneObject layer, float factor) in _layers)
            layer.WorldPosition += p * factor;
    }

    public void setPan(Vector3 p)
    {
        foreach ((SceneObject layer, float factor) in _layers)
            layer.WorldPosition = p * factor;
    }

    protected override void Start()
    {
        foreach (SceneObject child in Object.Children)
            if (child.Name.StartsWith("layer", StringComparison.Ordinal) && child.Name.Split('_') is [_, var distance, ..])
                _layers.Add((child, Values.Float(distance) / -1000));
    }
}
