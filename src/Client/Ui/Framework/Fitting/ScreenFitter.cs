using System.Numerics;

namespace Ridar;

/// <summary>Fits its object to the screen when it comes into view, and again whenever the window changes its size.</summary>
public abstract class ScreenFitter : Component
{
    /// <summary>The whole of the layer that the object is on, with the margins that its contents keep clear of.</summary>
    protected SceneObject Canvas => Object.GetAbove<CanvasManager.CanvasLayer>()?.Object ?? Scene.Root;

    protected abstract void Fit();

    protected override void OnEnable()
    {
        Screen.Resized += Fit;
        Fit();
    }

    // Windows come to their layer only after they were made.
    protected override void Start() => Fit();

    protected override void OnDisable() => Screen.Resized -= Fit;

    /// <summary>Puts a rectangle over the middle of the screen; with its own proportions it covers all of it, and more at two sides.</summary>
    /// <returns>By how much it grew.</returns>
    protected Vector2 Cover(SceneObject target, Vector2 natural, bool keepsAspect)
    {
        Vector2 room = Canvas.Size, growth = room / Vector2.Max(natural, Vector2.One);
        if (keepsAspect)
            growth = new(MathF.Max(growth.X, growth.Y));
        target.Size = natural * growth;
        Vector2 middle = Canvas.ToWorld(Canvas.Rect.Center), aside = target.ToWorld(target.Rect.Center);
        target.WorldPosition += new Vector3(middle - aside, 0);
        return growth;
    }
}
