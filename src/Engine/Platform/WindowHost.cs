using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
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
    internal const float Narrowest = 4 / 3f, Widest = 21 / 9f;

    /// <summary>Milliseconds from one frame to the next while nobody sees them.</summary>
    const int Unseen = 100;

    /// <summary>Seconds without a touch after which the player only looks on.</summary>
    const double Calm = 2;

    /// <summary>Seconds after which nobody minds a frame that takes longer.</summary>
    const double Away = 20;

    /// <summary>Seconds that no frame counts more than where others are quick.</summary>
    const float Hitch = 1 / 30f;

    static readonly TimeSpan _lastWords = TimeSpan.FromSeconds(1);

    /// <summary>Windows waits five seconds for a program that has to end.</summary>
    static readonly TimeSpan _grace = TimeSpan.FromSeconds(4.5);

    readonly OnlyWindow _only;
    readonly SDL_Window* _window;
    readonly WindowSurface _surface;
    readonly WindowEvents _events;
    readonly FramePacer _pacer = new();
    readonly PosixSignalRegistration[] _signals;
    readonly ManualResetEventSlim _closed = new();
    readonly Action _draw;
    float _refreshRate;
    readonly MouseCursor _cursor;
    bool _keepsAwake, _fillsScreen, _isTidy;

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
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8); // the click that brings the window to the front counts
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8); // where the processor draws, the window would be made anew, with its title bar off the screen
        SDL_SetAppMetadata(title, "", folder);
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") == null)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8); // Wayland cannot work then, and would say so on the console
        SystemMemory.Prepare();
        Loop.Begin(TimeProvider.System);
        Scene.Changed += SystemMemory.Return;
        UserFolder.Path = UserFolder.Of(folder);
        Device.Link = link;
        Device.Language = ReadLanguage();
        _only = OnlyWindow.Claim(UserFolder.Path, link) ?? throw new AlreadyOpenException();
        Preferences.ReadAhead();
        _ = Task.Run(static () => Picture.Placeholder); // the first picture takes longest
        Task other = Task.Run(() => meanwhile?.Invoke());
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoDisplayException("There is no display to open a window on.");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8); // shapes are clipped with it
        _window = OpenGlSurface.IsWorthTrying ? WindowPlace.Open(title, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN) : null;
        WindowSurface? fast = _window == null ? null : OpenGlSurface.Open(_window);
        if (fast != null)
            SDL_ShowWindow(_window);
        else
        {
            Log.Info("No graphics card can be used here, so the processor draws.");
            if (_window != null)
                SDL_DestroyWindow(_window);
            _window = WindowPlace.Open(title, 0);
            if (_window == null)
                throw new NoDisplayException($"The window could not be opened: {SDL_GetError()}.");
        }
        _surface = fast ?? new MemorySurface(_window);
        _surface.HoldFor(_pacer.Refreshes);
        _draw = () => _surface.Draw(Renderer.Draw);
        _refreshRate = RefreshRate();
        _events = new(_window);
        _cursor = new();
        Device.HasWindow = true;
        _fillsScreen = Device.IsFullScreen;
        _signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, QuitInstead))];
        Input.Host = this;
        Device.Shown += static address => SDL_OpenURL(address.AbsoluteUri);
        Device.FileAsked += AskForFile;
        SoundDevice.Open();
        Fit();
        other.GetAwaiter().GetResult();
    }

    /// <summary>Asks the player in a small window of the system, when the game has none of its own. False also where nobody can be asked.</summary>
    public static bool Ask(string title, string message, string yes, string no)
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out nint x11) && NativeLibrary.TryGetExport(x11, "XSetErrorHandler", out nint handle))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)handle)(&Ignore);
        byte[][] texts = [.. new[] { title, message, yes, no }.Select(static text => Encoding.UTF8.GetBytes(text + '\0'))];
        fixed (byte* top = texts[0], body = texts[1], first = texts[2], second = texts[3])
        {
            SDL_MessageBoxButtonData* buttons = stackalloc SDL_MessageBoxButtonData[]
            {
                new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, buttonID = 0, text = second },
                new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, buttonID = 1, text = first },
            };
            SDL_MessageBoxData question = new() { flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title = top, message = body, numbuttons = 2, buttons = buttons };
            int answer = 0;
            return SDL_ShowMessageBox(&question, &answer) && answer == 1;
        }
    }

    /// <summary>An error of the display, such as a focus for what isn't in sight yet, would end the program before it has asked.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, nint error) => 0;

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
        KeptFile.SaveAll();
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
            WindowPlace.Remember(_window);
            _refreshRate = RefreshRate();
        }
        Loop.Frame(seconds, Device.IsPaused ? null : _draw);
        if (!Device.IsPaused)
            _surface.Show();
        if (Clock.Real - Input.HeardTime < Away)
            _isTidy = false;
        else if (!_isTidy)
        {
            _isTidy = true;
            SystemMemory.Return();
        }
        KeepAwake();
        FillScreen();
        _cursor.Show();
        if (_only.Called() is { } followed)
        {
            ComeToFront();
            if (followed.Length > 0)
                Device.TellLink(followed);
        }
        if (_pacer.Rest(_refreshRate, Device.FrameRate, isCalm: !_surface.HasCard && Clock.Real - Input.HeardTime > Calm))
            _surface.HoldFor(_pacer.Refreshes);
    }

    /// <summary>What the last frame showed.</summary>
    public SKImage Snapshot() => _surface.Snapshot();

    /// <summary>Somebody wants to end the process, or closes the terminal that it was started from: the game ends as if its window was closed.</summary>
    void QuitInstead(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Device.Quit();
        if (OperatingSystem.IsWindows() && signal.Signal is not PosixSignal.SIGINT)
            _closed.Wait(_grace); // Windows ends the process as soon as this returns
    }

    public void Dispose()
    {
        Input.Host = null;
        foreach (PosixSignalRegistration signal in _signals)
            signal.Dispose();
        SoundDevice.Close();
        _cursor.Dispose();
        _surface.Dispose();
        SDL_DestroyWindow(_window);
        SDL_Quit();
        _only.Dispose();
        _closed.Set();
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

    void ComeToFront()
    {
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
    }

    void FillScreen()
    {
        if (_fillsScreen == Device.IsFullScreen)
            return;
        _fillsScreen = Device.IsFullScreen;
        if (!SDL_SetWindowFullscreen(_window, _fillsScreen))
            Device.IsFullScreen = _fillsScreen = !_fillsScreen;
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
