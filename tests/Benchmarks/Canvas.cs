using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Benchmarks;

public enum Target { Memory, OpenGL }

/// <summary>1280 by 720 pixels to draw on, in memory or through OpenGL in a hidden window.</summary>
sealed unsafe class Canvas : IDisposable
{
    readonly SKSurface surface;

    public Canvas(Target target)
    {
        if (target is Target.Memory)
        {
            surface = SKSurface.Create(new SKImageInfo(1280, 720));
            return;
        }
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoDisplayException("OpenGL needs a display here; xvfb-run gives one.");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_CreateContext(SDL_CreateWindow("Benchmark", 1280, 720, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN));
        Context = GRContext.CreateGl(GRGlInterface.Create());
        surface = SKSurface.Create(Context, true, new SKImageInfo(1280, 720));
    }

    public GRContext? Context { get; }

    public void Draw(Action<SKCanvas> draw)
    {
        draw(surface.Canvas);
        Context?.Flush(submit: true, synchronous: true);
    }

    public void Save(string path)
    {
        using SKImage image = surface.Snapshot();
        image.SavePng(path);
    }

    public void Dispose()
    {
        surface.Dispose();
        Context?.Dispose();
    }
}
