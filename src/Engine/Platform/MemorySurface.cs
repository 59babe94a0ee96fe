using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Frames drawn by the processor, for machines without OpenGL.</summary>
sealed unsafe class MemorySurface(SDL_Window* window) : WindowSurface
{
    SKSurface? surface;
    SKRectI place;
    nint pixels;

    public override void Resize(SKSizeI window, SKRectI place)
    {
        this.place = place;
        pixels = 0;
    }

    public override SKSurface Begin()
    {
        SDL_Surface* own = SDL_GetWindowSurface(window);
        if (own == null)
            throw new InvalidOperationException($"The window has no picture to draw on: {SDL_GetError()}");
        if (surface != null && pixels == own->pixels)
            return surface;
        SDL_ClearSurface(own, 0, 0, 0, 1);
        pixels = own->pixels;
        surface?.Dispose();
        place = SKRectI.Intersect(place, new(0, 0, own->w, own->h)); // the window may have shrunk since
        bool redFirst = own->format is SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
        var info = new SKImageInfo(place.Width, place.Height, redFirst ? SKColorType.Rgba8888 : SKColorType.Bgra8888);
        return surface = SKSurface.Create(info, pixels + place.Top * own->pitch + place.Left * 4, own->pitch);
    }

    public override void Show() => SDL_UpdateWindowSurface(window);

    public override void Dispose() => surface?.Dispose();
}
