namespace Ridar;

/// <summary>What of a list shows in the window that it is seen through. An object that is switched off is nowhere.</summary>
public static class RendererExtensions
{
    extension(SceneObject o)
    {
        public bool IsVisibleFrom(SceneObject viewport) => o.IsLive && o.WorldRect.Overlaps(viewport.WorldRect);

        public bool IsFullyVisibleFrom(SceneObject viewport) =>
            o.IsLive && o.WorldRect is var r && viewport.WorldRect is var window &&
            r.Left >= window.Left && r.Right <= window.Right && r.Bottom >= window.Bottom && r.Top <= window.Top;

        public bool IsAboveOf(SceneObject viewport) => o.IsLive && o.WorldRect.Bottom >= viewport.WorldRect.Top;

        public bool IsBelowOf(SceneObject viewport) => o.IsLive && o.WorldRect.Top <= viewport.WorldRect.Bottom;
    }
}
