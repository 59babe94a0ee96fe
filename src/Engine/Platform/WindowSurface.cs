using SkiaSharp;

namespace Engine;

/// <summary>What a window's frames are drawn on.</summary>
abstract class WindowSurface : IDisposable
{
    /// <summary>
    /// The window has another size. The game fills <paramref name="place"/>, and what is left over stays black.
    /// Both count in pixels from the top left.
    /// </summary>
    public abstract void Resize(SKSizeI window, SKRectI place);

    /// <summary>Draws the next frame, on a canvas as large as the game's place.</summary>
    public abstract void Draw(Action<SKCanvas> draw);

    /// <summary>Puts the finished frame into the window.</summary>
    public abstract void Show();

    /// <summary>What the last frame showed.</summary>
    public abstract SKImage Snapshot();

    /// <summary>Whether a graphics card draws, and not the processor in its place.</summary>
    public virtual bool HasCard => false;

    /// <summary>Shows each frame for that many refreshes of the display, where the system can.</summary>
    public virtual void HoldFor(int refreshes) { }

    public abstract void Dispose();
}
