using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Frames drawn by the graphics card.</summary>
sealed unsafe class OpenGlSurface : WindowSurface
{
    const uint Rgba8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* gl;
    readonly GRContext skia;
    GRBackendRenderTarget? target;
    SKSurface? whole, inner; // the inner one only where there are bars
    SKPointI corner;

    OpenGlSurface(SDL_Window* window, SDL_GLContextState* gl, GRContext skia)
    {
        this.window = window;
        this.gl = gl;
        this.skia = skia;
        Renderer.Context = skia;
    }

    /// <summary>Null where OpenGL is missing or too old.</summary>
    public static OpenGlSurface? Open(SDL_Window* window)
    {
        SDL_GLContextState* gl = SDL_GL_CreateContext(window);
        if (gl == null)
            return null;
        // The first finds the usual library; contexts made through EGL need the second, which would crash the others.
        using GRGlInterface? calls = GRGlInterface.Create() ?? GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
        if (calls != null && GRContext.CreateGl(calls) is { } skia)
            return new(window, gl, skia);
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public override void HoldFor(int refreshes)
    {
        if (!SDL_GL_SetSwapInterval(refreshes))
            SDL_GL_SetSwapInterval(1);
    }

    public override void Resize(SKSizeI window, SKRectI place)
    {
        Free();
        target = new(window.Width, window.Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        whole = SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        corner = place.Location;
        if (place.Size != window)
            inner = SKSurface.Create(skia, true, new SKImageInfo(place.Width, place.Height));
    }

    public override SKSurface Begin() => inner ?? whole!;

    public override void Show()
    {
        if (inner != null)
        {
            whole!.Canvas.Clear(SKColors.Black);
            inner.Draw(whole.Canvas, corner.X, corner.Y, null);
        }
        skia.Flush();
        SDL_GL_SwapWindow(window);
    }

    void Free()
    {
        inner?.Dispose();
        inner = null;
        whole?.Dispose();
        target?.Dispose();
    }

    public override void Dispose()
    {
        Free();
        Renderer.Context = null;
        skia.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}
