namespace Engine;

/// <summary>What the game hears from the machine that it runs on, and what it asks of it.</summary>
public static class Device
{
    /// <summary>The window went out of sight (minimised, or the app into the background), and came back.</summary>
    public static event Action? Paused, Resumed;

    /// <summary>Another program got the keyboard, or this one got it back.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>The player has followed a link that leads into the running game.</summary>
    public static event Action<string>? LinkOpened;

    /// <summary>Memory is short: let go of what can be loaded again.</summary>
    public static event Action? LowMemory;

    /// <summary>The game wants to show something that is not its own: a web page, a new letter.</summary>
    public static event Action<Uri>? Shown;

    /// <summary>
    /// The game wants the player to choose a file: what it says above, the endings that will do, who is called with the path or null, and
    /// who when the system has no window for that.
    /// </summary>
    public static event Action<string, string, Action<string?>, Action>? FileAsked;

    /// <summary>The player closes the window. Who answers true has a question first, and ends the game with <see cref="Quit"/>.</summary>
    public static event Func<bool>? Closing;

    /// <summary>The last moment to save something. Nothing is drawn any more.</summary>
    public static event Action? Quitting;

    static Device() => Statics.OnReset(() =>
    {
        Paused = Resumed = LowMemory = Quitting = null;
        FocusChanged = null;
        Closing = null;
        LinkOpened = null;
        Shown = null;
        FileAsked = null;
        IsPaused = IsQuitting = KeepsAwake = false;
        HasFocus = true;
        FrameRate = 60;
        FullScreenChanged = null;
        HasWindow = IsFullScreen = IsHeardUnseen = false;
        Language = "en";
        Link = "";
    });

    public static bool IsPaused { get; private set; }
    public static bool HasFocus { get; private set; } = true;

    /// <summary>The two letters of the language that the player reads the system in.</summary>
    public static string Language { get; internal set; } = "en";

    /// <summary>The link that has started the game; empty for none.</summary>
    public static string Link { get; internal set; } = "";

    /// <summary>
    /// Frames a second that the game is content with. A window draws more where the machine has time to spare, because
    /// movement looks smoother; it never goes below on purpose.
    /// </summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>Whether there is a window whose size the player can choose.</summary>
    public static bool HasWindow { get; internal set; }

    /// <summary>Whether the window fills the display. The player can change that by a key, too.</summary>
    public static bool IsFullScreen
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            if (FullScreenChanged is { } changed)
                Guard.Run(() => changed(value));
        }
    }

    public static event Action<bool>? FullScreenChanged;

    /// <summary>Whether the game is heard although the window is out of sight: something goes on there that the player would miss.</summary>
    public static bool IsHeardUnseen { get; set; }

    /// <summary>Whether the display stays on although nobody touches anything.</summary>
    public static bool KeepsAwake { get; set; }

    public static bool IsQuitting { get; private set; }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>What the button of the window does.</summary>
    internal static void Close()
    {
        bool asks = false;
        if (Closing is { } closing)
            Guard.Run(() => asks = closing());
        if (!asks)
            Quit();
    }

    /// <summary>Opens an address in the program that the player has for it.</summary>
    public static void Show(Uri address) => Shown?.Invoke(address);

    /// <summary>Lets the player choose a file. False where there is nobody to ask.</summary>
    /// <param name="endings">Such as "png;jpg".</param>
    /// <param name="failed">Called in place of the other one when it turns out that nobody can be asked.</param>
    public static bool AskForFile(string title, string endings, Action<string?> chosen, Action failed)
    {
        FileAsked?.Invoke(title, endings, chosen, failed);
        return FileAsked != null;
    }

    internal static void SetPaused(bool paused)
    {
        if (paused == IsPaused)
            return;
        IsPaused = paused;
        Tell(paused ? Paused : Resumed);
    }

    internal static void SetFocus(bool focus)
    {
        if (focus == HasFocus)
            return;
        HasFocus = focus;
        if (FocusChanged is { } changed)
            Guard.Run(() => changed(focus));
    }

    internal static void TellLink(string link)
    {
        if (LinkOpened is { } opened)
            Guard.Run(() => opened(link));
    }

    internal static void TellLowMemory() => Tell(LowMemory);

    internal static void TellQuitting() => Tell(Quitting);

    static void Tell(Action? listeners)
    {
        if (listeners != null)
            Guard.Run(listeners);
    }
}
