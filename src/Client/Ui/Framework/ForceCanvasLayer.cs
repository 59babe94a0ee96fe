namespace Ridar;

/// <summary>Takes its object to a layer of its own, whatever it was made below.</summary>
public sealed class ForceCanvasLayer : Component
{
    [Field] CanvasManager.Layer _forcedCanvasLayer = CanvasManager.Layer.TopMost;
    [Field] bool _keepWorldPosition;

    protected override void OnEnable() => Object.SetCanvasLayer(_forcedCanvasLayer, _keepWorldPosition);
}
