/*
 * Draws frames straight into the pixel memory of the SDL window. Draw records the drawing commands
 * once, and then strips of the window replay that picture in parallel, each clipped to its own
 * rows. Resize only forgets the known pixels, so the next Draw finds them again and rebuilds the
 * strips; Snapshot and Show use what Draw has left there.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Frames drawn by the processor, for machines without a graphics card: what is drawn is written down first, then all cores draw a part of the window each.</summary>
sealed unsafe class MemorySurface : WindowSurface
{
    /// <summary>More than there are cores, since some are full and others empty.</summary>
    const int StripsForCore = 2;

    readonly SDL_Window* _window;
    readonly SKPictureRecorder _recorder = new();
    readonly Action<int> _drawStrip;
    SKSurface[] _strips = [];
    SKPicture? _frame;
    SKImageInfo _info;
    SKRectI _place;
    nint _pixels, _corner;
    int _pitch;

    public MemorySurface(SDL_Window* window)
    {
        this._window = window;
        _drawStrip = strip => _strips[strip].Canvas.DrawPicture(_frame!);
    }

    public override void Resize(SKSizeI window, SKRectI place)
    {
        this._place = place;
        _pixels = 0;
    }

    public override void Draw(Action<SKCanvas> draw)
    {
        FindPixels();
        // The tree lets each strip skip commands that lie outside its rows.
        draw(_recorder.BeginRecording(SKRect.Create(_info.Width, _info.Height), useRTree: true));
        // The loop returns when all strips are done, so the picture is not disposed while one
        // still reads it.
        using (_frame = _recorder.EndRecording())
            Parallel.For(0, _strips.Length, _drawStrip);
    }

    public override SKImage Snapshot() => SKImage.FromPixelCopy(_info, _corner, _pitch);

    public override void Show() => SDL_UpdateWindowSurface(_window);

    void FindPixels()
    {
        // Asked for every frame, since SDL makes a new surface after the window changes its size,
        // and the old pixels are gone then.
        SDL_Surface* own = SDL_GetWindowSurface(_window);
        if (own == null)
            throw new InvalidOperationException($"The window has no picture to draw on: {SDL_GetError()}");
        if (_pixels == own->pixels)
            return;
        // Blackens the bars around the place too, which no strip reaches.
        SDL_ClearSurface(own, 0, 0, 0, 1);
        _pixels = own->pixels;
        _pitch = own->pitch;
        SKRectI place = SKRectI.Intersect(_place, new(0, 0, own->w, own->h)); // the window may have shrunk since
        // Four bytes a pixel: with a pitch of 3200, top 10 and left 5 begin at byte 32020.
        _corner = _pixels + place.Top * _pitch + place.Left * 4;
        bool redFirst = own->format is SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
        _info = new(place.Width, place.Height, redFirst ? SKColorType.Rgba8888 : SKColorType.Bgra8888);
        Free();
        _strips = new SKSurface[Environment.ProcessorCount * StripsForCore];
        for (int i = 0; i < _strips.Length; i++)
        {
            _strips[i] = SKSurface.Create(_info, _corner, _pitch);
            // Neighbours share the same rounded border, so no row is missed or drawn twice: 100
            // rows in 8 strips give 0 to 12, 12 to 25, and so on up to 100.
            _strips[i].Canvas.ClipRect(new(0, place.Height * i / _strips.Length, place.Width, place.Height * (i + 1) / _strips.Length));
        }
    }

    /// <summary>
    /// The strips only wrap the window's memory, so the pixels themselves stay with SDL.
    /// </summary>
    void Free()
    {
        foreach (SKSurface strip in _strips)
            strip.Dispose();
    }

    public override void Dispose()
    {
        Free();
        _recorder.Dispose();
    }
}
