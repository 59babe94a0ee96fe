using System.Numerics;

namespace Ridar;

/// <summary>
/// The layers in front of the context, one above the other: windows, hints, the mascot and everything else that opens stands
/// on one of them. They are made with the scene; only the topmost outlives it.
/// </summary>
public sealed class CanvasManager : Component
{
    public enum Layer { ContextOverlay = 0, BottomMost = 1, UI = 2, Modal = 3, TopMost = 4, DoNotDestroy = 5 }

    static readonly CanvasLayer?[] _layers = new CanvasLayer?[Enum.GetValues<Layer>().Length];
    static int _padding;

    /// <summary>How far apart the layers lie: room for groups that order themselves between them.</summary>
    [Field] int _layerPadding = 1;

    /// <summary>Whether what stands on the layers keeps clear of notches.</summary>
    [Field] bool _autoMargins = true;

    static CanvasManager() => Statics.OnReset(() => Array.Clear(_layers));

    /// <summary>What the screen's safe area costs at each side, in units.</summary>
    public static Edges Padding => Screen.Margins;

    /// <summary>The size of what can be seen of the lowest layer that is switched on; zero without a scene.</summary>
    public static Vector2 SizeDelta => Array.Find(_layers, static layer => Exists(layer) && layer.Object.Active)?.container.Size ?? default;

    /// <summary>The object below which everything on that layer hangs.</summary>
    public static SceneObject GetLayer(Layer layer) => _layers[(int)layer]?.container ??
        throw new InvalidOperationException("There are no layers yet: the scene needs a CanvasManager.");

    public static int GetSortOrderForLayer(Layer layer) => (int)layer * _padding;

    /// <summary>The order of the layer that the object is on, or -1.</summary>
    public static int GetSortOrderOf(SceneObject o) => o.GetAbove<CanvasLayer>() is { } above ? GetSortOrderForLayer(above.layer) : -1;

    /// <summary>The layer that the object is on; for one in the context itself, where its overlays go.</summary>
    public static SceneObject GetLayerOf(SceneObject o) => o.GetAbove<CanvasLayer>()?.Object ?? GetLayer(Layer.ContextOverlay);

    protected override void OnCreate()
    {
        _padding = _layerPadding;
        foreach (Layer layer in Enum.GetValues<Layer>())
            if (layer != Layer.DoNotDestroy || !Exists(_layers[(int)layer]))
                _layers[(int)layer] = Make(layer);
    }

    CanvasLayer Make(Layer layer)
    {
        SceneObject o = Scene.Add(layer.ToString()), container = o;
        o.Stretch();
        o.Survives = layer == Layer.DoNotDestroy;
        o.Add<Group>(group => group.Order = GetSortOrderForLayer(layer));
        if (_autoMargins)
        {
            container = new("middle", o);
            container.Add<SafeArea>();
        }
        return o.Add<CanvasLayer>(made => (made.layer, made.container) = (layer, container));
    }

    /// <summary>Marks the object that is a layer.</summary>
    public sealed class CanvasLayer : Component
    {
        public Layer layer { get; internal set; }
        public SceneObject container { get; internal set; }
    }
}
