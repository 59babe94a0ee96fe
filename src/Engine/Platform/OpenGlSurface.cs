using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Frames drawn by the graphics card.</summary>
sealed unsafe class OpenGlSurface : WindowSurface
{
    const uint Rgba8 = 0x8058, NameOfRenderer = 0x1F01;

    /// <summary>Those who stand in for a missing card.</summary>
    static readonly string[] _processors = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Basic Render", "GDI Generic", "Software"];

    /// <summary>Where Linux lists graphics cards.</summary>
    static readonly string[] _cards = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    /// <summary>For what the drawing library keeps for itself, such as shapes of letters. The game's pictures are counted elsewhere.</summary>
    const long MostCached = 12 << 20;

    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _gl;
    readonly GRContext _skia;
    GRBackendRenderTarget? _target;
    SKSurface? _whole, _inner; // the inner one only where there are bars
    SKPointI _corner;

    OpenGlSurface(SDL_Window* window, SDL_GLContextState* gl, GRContext skia)
    {
        this._window = window;
        this._gl = gl;
        this._skia = skia;
        skia.SetResourceCacheLimit(MostCached);
        Renderer.Context = skia;
    }

    /// <summary>False where there can't be a card: to ask OpenGL takes a tenth of a second and keeps 50 MB.</summary>
    public static bool IsWorthTrying => !OperatingSystem.IsLinux() || Array.Exists(_cards, Path.Exists);

    public override bool HasCard => true;

    /// <summary>Null where OpenGL is missing or too old, or a processor draws in the place of a card: it is quicker without OpenGL.</summary>
    public static OpenGlSurface? Open(SDL_Window* window)
    {
        SDL_GLContextState* gl = SDL_GL_CreateContext(window);
        if (gl == null)
            return null;
        if (!IsOnCard())
        {
            SDL_GL_DestroyContext(gl);
            return null;
        }
        // The first finds the usual library; contexts made through EGL need the second, which would crash the others.
        using GRGlInterface? calls = GRGlInterface.Create() ?? GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
        if (calls != null && GRContext.CreateGl(calls) is { } skia)
            return new(window, gl, skia);
        SDL_GL_DestroyContext(gl);
        return null;
    }

    static bool IsOnCard()
    {
        var ask = (delegate* unmanaged[Stdcall]<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        string renderer = ask == null ? "" : Marshal.PtrToStringUTF8((nint)ask(NameOfRenderer)) ?? "";
        return !Array.Exists(_processors, name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
    }

    public override void HoldFor(int refreshes)
    {
        if (!SDL_GL_SetSwapInterval(refreshes))
            SDL_GL_SetSwapInterval(1);
    }

    public override void Resize(SKSizeI window, SKRectI place)
    {
        Free();
        _target = new(window.Width, window.Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _whole = SKSurface.Create(_skia, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        _corner = place.Location;
        if (place.Size != window)
            _inner = SKSurface.Create(_skia, true, new SKImageInfo(place.Width, place.Height));
    }

    public override void Draw(Action<SKCanvas> draw) => draw((_inner ?? _whole!).Canvas);

    public override SKImage Snapshot() => (_inner ?? _whole!).Snapshot();

    public override void Show()
    {
        if (_inner != null)
        {
            _whole!.Canvas.Clear(SKColors.Black);
            _inner.Draw(_whole.Canvas, _corner.X, _corner.Y, null);
        }
        _skia.Flush();
        SDL_GL_SwapWindow(_window);
    }

    void Free()
    {
        _inner?.Dispose();
        _inner = null;
        _whole?.Dispose();
        _target?.Dispose();
    }

    public override void Dispose()
    {
        Free();
        Renderer.Context = null;
        _skia.Dispose();
        SDL_GL_DestroyContext(_gl);
    }
}
