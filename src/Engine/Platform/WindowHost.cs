using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Runs the game in a window, at the rhythm of the display, until the player closes it: make one, build the first scene,
/// then <see cref="Run"/>.
/// </summary>
public sealed unsafe class WindowHost : IInputHost, IDisposable
{
    const float Narrowest = 4 / 3f, Widest = 21 / 9f;

    /// <summary>Milliseconds from one frame to the next while nobody sees them.</summary>
    const int Unseen = 100;

    /// <summary>Seconds that no frame counts more than where others are quick.</summary>
    const float Hitch = 1 / 30f;

    const int UsualWidth = 1280, UsualHeight = 720;
    static readonly TimeSpan _lastWords = TimeSpan.FromSeconds(1);

    const SDL_WindowFlags Remembered = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    readonly OnlyWindow _only;
    readonly SDL_Window* _window;
    readonly WindowSurface _surface;
    readonly WindowEvents _events;
    readonly FramePacer _pacer = new();
    readonly PosixSignalRegistration[] _signals;
    readonly Action _draw;
    float _refreshRate;
    bool _keepsAwake;

    /// <summary>
    /// Opens the window; throws <see cref="NoDisplayException"/> where there is no display, and
    /// <see cref="AlreadyOpenException"/> where the game has a window, which then comes to the front. <paramref name="folder"/>
    /// names the folder among the player's application data that belongs to this game. What can start while the window opens
    /// is called on another thread, and has returned when the window is there. A link that the player has followed leads into
    /// the game, whichever window that has.
    /// </summary>
    public WindowHost(string title, string folder, Action? meanwhile = null, string link = "")
    {
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetAppMetadata(title, "", folder);
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") == null)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8); // Wayland cannot work then, and would say so on the console
        SystemMemory.Prepare();
        Loop.Begin(TimeProvider.System);
        Scene.Changed += SystemMemory.Return;
        UserFolder.Path = UserFolder.Of(folder);
        Device.Link = link;
        _only = OnlyWindow.Claim(UserFolder.Path, link) ?? throw new AlreadyOpenException();
        Preferences.ReadAhead();
        _ = Task.Run(static () => Picture.Placeholder); // the first picture takes longest
        Task other = Task.Run(() => meanwhile?.Invoke());
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoDisplayException("There is no display to open a window on.");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8); // shapes are clipped with it
        _window = Open(title, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        WindowSurface? fast = _window == null ? null : OpenGlSurface.Open(_window);
        if (fast == null)
        {
            Log.Info("OpenGL is missing here, so the processor draws.");
            if (_window != null)
                SDL_DestroyWindow(_window);
            _window = Open(title, 0);
            if (_window == null)
                throw new NoDisplayException($"The window could not be opened: {SDL_GetError()}.");
        }
        _surface = fast ?? new MemorySurface(_window);
        _surface.HoldFor(_pacer.Refreshes);
        _draw = () => Renderer.Draw(_surface.Begin().Canvas);
        _refreshRate = RefreshRate();
        _events = new(_window);
        _signals = [PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInstead), PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInstead)];
        Input.Host = this;
        Device.Shown += static address => SDL_OpenURL(address.AbsoluteUri);
        Device.FileAsked += AskForFile;
        Device.Language = ReadLanguage();
        SoundDevice.Open();
        Fit();
        other.GetAwaiter().GetResult();
    }

    /// <summary>Tells the player something in a small window of the system, when the game has none of its own.</summary>
    public static void Tell(string title, string message) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);

    /// <summary>Shows a square picture wherever the system lists the game, as soon as it is drawn.</summary>
    public void SetIcon(string picture) => Task.Run(() =>
    {
        byte[] png = Assets.Get<Picture>(picture).ToPng(128, 128);
        Loop.Post(() =>
        {
            fixed (byte* start = png)
            {
                SDL_Surface* icon = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)start, (nuint)png.Length), true);
                SDL_SetWindowIcon(_window, icon);
                SDL_DestroySurface(icon);
            }
        });
    });

    /// <summary>The system's own window, which may answer from another thread.</summary>
    void AskForFile(string title, string endings, Action<string?> chosen, Action failed)
    {
        nint name = Marshal.StringToCoTaskMemUTF8(title), pattern = Marshal.StringToCoTaskMemUTF8(endings);
        var filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = (byte*)name;
        filter->pattern = (byte*)pattern;
        SDL_ShowOpenFileDialog(&Chosen, GCHandle.ToIntPtr(GCHandle.Alloc((Action<bool, string?>)Answer)), _window, filter, 1, (byte*)null, false);

        void Answer(bool isAsked, string? path)
        {
            NativeMemory.Free(filter);
            Marshal.FreeCoTaskMem(name);
            Marshal.FreeCoTaskMem(pattern);
            Loop.Post(() =>
            {
                if (isAsked)
                    chosen(path);
                else
                    failed();
            });
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Chosen(nint answer, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(answer);
        var call = (Action<bool, string?>)handle.Target!;
        handle.Free();
        call(files != null, files == null ? null : Marshal.PtrToStringUTF8((nint)(*files)));
    }

    static string ReadLanguage()
    {
        int count;
        SDL_Locale** all = SDL_GetPreferredLocales(&count);
        string? language = all != null && count > 0 ? Marshal.PtrToStringUTF8((nint)all[0]->language) : null;
        SDL_free(all);
        return language switch
        {
            null or "" => "en",
            "nb" or "nn" => "no",
            _ => language,
        };
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public void BeginWriting(Rect pixels)
    {
        float density = SDL_GetWindowPixelDensity(_window);
        var area = new SDL_Rect
        {
            x = (int)((pixels.Left + _events.Place.Left) / density), y = (int)((pixels.Bottom + _events.Place.Top) / density),
            w = (int)(pixels.Width / density), h = (int)(pixels.Height / density),
        };
        SDL_SetTextInputArea(_window, &area, 0);
        SDL_StartTextInput(_window);
    }

    public void EndWriting() => SDL_StopTextInput(_window);

    /// <summary>Plays until the window is closed or the game quits.</summary>
    public void Run()
    {
        _pacer.Begin();
        while (!Device.IsQuitting)
            RunFrame();
        Device.TellQuitting();
        long closed = Stopwatch.GetTimestamp();
        do
            RunFrame(); // what was said last goes out
        while (Pending.Count > 0 && Stopwatch.GetElapsedTime(closed) < _lastWords);
        Scene.Load(static () => { });
        Scene.EndFrame();
        Preferences.Save();
    }

    /// <summary>One frame. The first one takes longest, so it can be run while something else is not ready yet.</summary>
    public void RunFrame()
    {
        if (Device.IsPaused)
            SDL_WaitEventTimeout(null, Unseen);
        float seconds = _pacer.Begin(isSeen: !Device.IsPaused);
        Clock.LongestDelta = Device.IsPaused ? Clock.VeryLong : Math.Clamp(_pacer.Usual * 2, Hitch, Clock.VeryLong);
        if (_events.Handle())
        {
            Fit();
            Remember();
            _refreshRate = RefreshRate();
        }
        Loop.Frame(seconds, Device.IsPaused ? null : _draw);
        if (!Device.IsPaused)
            _surface.Show();
        KeepAwake();
        if (_only.Called() is { } followed)
        {
            ComeToFront();
            if (followed.Length > 0)
                Device.TellLink(followed);
        }
        if (_pacer.Rest(_refreshRate, Device.FrameRate))
            _surface.HoldFor(_pacer.Refreshes);
    }

    /// <summary>Saves what the last frame showed as a PNG file.</summary>
    public void Save(string path)
    {
        using SKImage picture = _surface.Begin().Snapshot();
        picture.SavePng(path);
    }

    /// <summary>Somebody wants to end the process: the game ends as if its window was closed.</summary>
    static void QuitInstead(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Device.Quit();
    }

    public void Dispose()
    {
        Input.Host = null;
        foreach (PosixSignalRegistration signal in _signals)
            signal.Dispose();
        SoundDevice.Close();
        _surface.Dispose();
        SDL_DestroyWindow(_window);
        SDL_Quit();
        _only.Dispose();
    }

    static SDL_Window* Open(string title, SDL_WindowFlags drawing)
    {
        (int width, int height) = Size();
        var state = (SDL_WindowFlags)Preferences.Get("window.state", 0ul) & Remembered;
        SDL_Window* window = SDL_CreateWindow(title, width, height,
            drawing | state | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window != null)
            SDL_SetWindowAspectRatio(window, Narrowest, Widest);
        return window;
    }

    /// <summary>The last one, or as large to the eye on every display; and never larger than the display, which may be another one today.</summary>
    static (int Width, int Height) Size()
    {
        SDL_DisplayID display = SDL_GetPrimaryDisplay();
        float scale = MathF.Max(1, SDL_GetDisplayContentScale(display));
        SDL_Rect room;
        bool known = SDL_GetDisplayUsableBounds(display, &room);
        if (known)
            scale = MathF.Min(scale, MathF.Min(room.w / (float)UsualWidth, room.h / (float)UsualHeight));
        int width = Preferences.Get("window.width", (int)(UsualWidth * scale)), height = Preferences.Get("window.height", (int)(UsualHeight * scale));
        return known ? (Math.Min(width, room.w), Math.Min(height, room.h)) : (width, height);
    }

    float RefreshRate()
    {
        SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        return mode == null || mode->refresh_rate < 20 ? 60 : mode->refresh_rate;
    }

    /// <summary>Gives the game the largest place in the window that it can fill; what is left over becomes bars.</summary>
    void Fit()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        int w = Math.Min(width, (int)MathF.Ceiling(height * Widest)), h = Math.Min(height, (int)MathF.Ceiling(width / Narrowest));
        var place = SKRectI.Create((width - w) / 2, (height - h) / 2, w, h);
        _events.Place = place;
        _surface.Resize(new(width, height), place);
        Screen.Resize(w, h);
    }

    void Remember()
    {
        SDL_WindowFlags state = SDL_GetWindowFlags(_window) & Remembered;
        Preferences.Set("window.state", (ulong)state);
        if (state != 0)
            return;
        int width, height;
        SDL_GetWindowSize(_window, &width, &height);
        Preferences.Set("window.width", width);
        Preferences.Set("window.height", height);
    }

    void ComeToFront()
    {
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
    }

    void KeepAwake()
    {
        if (_keepsAwake == Device.KeepsAwake)
            return;
        _keepsAwake = Device.KeepsAwake;
        if (_keepsAwake)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }
}
