using System.Numerics;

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

        /// <summary>How many of its four corners lie in the window.</summary>
        public int CountCornersVisibleFrom(SceneObject viewport)
        {
            Rect r = o.WorldRect, window = viewport.WorldRect;
            int count = 0;
            foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[r.Min, new(r.Left, r.Top), r.Max, new(r.Right, r.Bottom)])
                count += window.Contains(corner) ? 1 : 0;
            return count;
        }

        public bool IsAboveOf(SceneObject viewport) => o.IsLive && o.WorldRect.Bottom >= viewport.WorldRect.Top;

        public bool IsBelowOf(SceneObject viewport) => o.IsLive && o.WorldRect.Top <= viewport.WorldRect.Bottom;

        public bool IsLeftOf(SceneObject viewport) => o.IsLive && o.WorldRect.Right <= viewport.WorldRect.Left;

        public bool IsRightOf(SceneObject viewport) => o.IsLive && o.WorldRect.Left >= viewport.WorldRect.Right;
    }
}
