using System.Numerics;

namespace Ridar;

/// <summary>
/// Lies over the whole screen and takes all taps, but for those on what it has lifted above itself. It can be dark, so that these stand out.
/// Messages of a lost connection still come up in front of it.
/// </summary>
public sealed class SharedTutorialBlock : Component, IPointerClick
{
    const string Standard = "shared/sharedTutorialBlock";
    const float Dark = 0.7f, FadeTime = 0.35f, Swell = 1.1f, SwellTime = 1;

    readonly Dictionary<SceneObject, Lifted> _lifted = [];

    /// <summary>What it lifted was tapped, or something beside it.</summary>
    public event Action? OnBlockHit, OnBlockMiss;

    /// <summary>Each tap, wherever it is, counts as one on what it has lifted.</summary>
    [Field] public bool allowClickAnywhere { get; set; }

    /// <summary>Off, it lets all taps through.</summary>
    public bool takesTaps { get => Shade.TakesTaps; set => Shade.TakesTaps = value; }

    Group Shade => Object.GetOrAdd<Group>();

    public static SharedTutorialBlock Make(CanvasManager.Layer layer = CanvasManager.Layer.TopMost, string path = "")
    {
        SceneObject made = Template.Create(path.Length > 0 ? path : Standard);
        made.SetCanvasLayer(layer);
        return made.GetOrAdd<SharedTutorialBlock>();
    }

    public Tween dim(bool dark) => Shade.FadeTo(dark ? Dark : 0, FadeTime);

    /// <param name="swells">It swells and shrinks, too.</param>
    public void lift(SceneObject target, bool swells)
    {
        lower(target);
        Group group = target.GetOrAdd<Group>();
        _lifted[target] = new(group.Order, target.Scale, swells ? target.ScaleTo(target.Scale * Swell, SwellTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo) : default);
        group.Order = CanvasManager.GetSortOrderOf(Object) + 1;
        target.Add<TutorialClickListener>().callback = () => OnBlockHit?.Invoke();
    }

    /// <summary>Puts it back.</summary>
    public void lower(SceneObject target)
    {
        if (!_lifted.Remove(target, out Lifted was))
            return;
        was.Swelling.Kill();
        if (!Exists(target))
            return;
        target.Scale = was.Scale;
        target.Get<Group>()!.Order = was.Order;
        target.Get<TutorialClickListener>()!.Remove();
    }

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        if (allowClickAnywhere && _lifted.Keys.FirstOrDefault(Exists) is { } target)
            Click(target, pointer);
        else
            OnBlockMiss?.Invoke();
    }

    /// <summary>A button heeds only a pointer that has pressed it.</summary>
    static void Click(SceneObject target, Pointer pointer)
    {
        foreach (Component component in target.Components.ToArray())
        {
            (component as IPointerPress)?.OnPointerPress(pointer);
            (component as IPointerClick)?.OnPointerClick(pointer);
            (component as IPointerPress)?.OnPointerRelease(pointer);
        }
    }

    protected override void OnDestroy()
    {
        foreach (SceneObject target in _lifted.Keys.ToArray())
            lower(target);
    }

    /// <summary>How it was before.</summary>
    readonly record struct Lifted(int? Order, Vector3 Scale, Tween Swelling);
}
