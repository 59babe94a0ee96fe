using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Frames drawn by the processor, for machines without OpenGL.</summary>
sealed unsafe class MemorySurface(SDL_Window* window) : WindowSurface
{
    SKSurface? _surface;
    SKRectI _place;
    nint _pixels;

    public override void Resize(SKSizeI window, SKRectI place)
    {
        this._place = place;
        _pixels = 0;
    }

    public override SKSurface Begin()
    {
        SDL_Surface* own = SDL_GetWindowSurface(window);
        if (own == null)
            throw new InvalidOperationException($"The window has no picture to draw on: {SDL_GetError()}");
        if (_surface != null && _pixels == own->pixels)
            return _surface;
        SDL_ClearSurface(own, 0, 0, 0, 1);
        _pixels = own->pixels;
        _surface?.Dispose();
        _place = SKRectI.Intersect(_place, new(0, 0, own->w, own->h)); // the window may have shrunk since
        bool redFirst = own->format is SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
        var info = new SKImageInfo(_place.Width, _place.Height, redFirst ? SKColorType.Rgba8888 : SKColorType.Bgra8888);
        return _surface = SKSurface.Create(info, _pixels + _place.Top * own->pitch + _place.Left * 4, own->pitch);
    }

    public override void Show() => SDL_UpdateWindowSurface(window);

    public override void Dispose() => _surface?.Dispose();
}
