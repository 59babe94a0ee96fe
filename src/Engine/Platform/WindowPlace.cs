using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Opens the window where and as large as the player has left it.</summary>
static unsafe class WindowPlace
{
    const float Narrowest = WindowHost.Narrowest, Widest = WindowHost.Widest;
    const int UsualWidth = 1280, UsualHeight = 720;

    /// <summary>Below this, texts can't be read.</summary>
    const int LeastWidth = 960, LeastHeight = 540;

    /// <summary>Of the window's upper edge, so much has to be in reach of the mouse.</summary>
    const int Handle = 120;

    /// <summary>For the title bar above the window and the edges beside it, which nobody knows before it is there.</summary>
    const int TitleBar = 40, Edge = 8;

    const SDL_WindowFlags Remembered = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    public static SDL_Window* Open(string title, SDL_WindowFlags drawing)
    {
        int left = Preferences.Get("window.left", int.MinValue), top = Preferences.Get("window.top", int.MinValue);
        SDL_DisplayID display = DisplayOf(left, top);
        bool isNew = display == 0;
        if (isNew)
            display = SDL_GetPrimaryDisplay();
        float scale = MathF.Max(1, SDL_GetDisplayContentScale(display));
        SDL_Rect room = RoomOn(display, scale);
        // As large to the eye on every display, and never larger than that, which may be another one today.
        scale = MathF.Min(scale, MathF.Min(room.w / (float)UsualWidth, room.h / (float)UsualHeight));
        int width = Math.Min(Preferences.Get("window.width", (int)(UsualWidth * scale)), room.w);
        int height = Math.Min(Preferences.Get("window.height", (int)(UsualHeight * scale)), room.h);
        (left, top) = isNew ? (room.x + (room.w - width) / 2, room.y + (room.h - height) / 2) : (left, Math.Max(top, room.y));
        var state = (SDL_WindowFlags)Preferences.Get("window.state", 0ul) & Remembered;

        SDL_PropertiesID wishes = SDL_CreateProperties();
        SDL_SetStringProperty(wishes, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_X_NUMBER, left);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_Y_NUMBER, top);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, width);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, height);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_FLAGS_NUMBER,
            (long)(drawing | state | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY));
        SDL_Window* window = SDL_CreateWindowWithProperties(wishes);
        SDL_DestroyProperties(wishes);
        if (window == null)
            return null;
        SDL_SetWindowAspectRatio(window, Narrowest, Widest);
        SDL_SetWindowMinimumSize(window, (int)(LeastWidth * scale), (int)(LeastHeight * scale));
        Device.IsFullScreen = state.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        return window;
    }

    /// <summary>Where the game may lie, so that all of its window is on the display.</summary>
    static SDL_Rect RoomOn(SDL_DisplayID display, float scale)
    {
        SDL_Rect all;
        if (!SDL_GetDisplayUsableBounds(display, &all))
            return new() { w = UsualWidth, h = UsualHeight };
        int above = (int)(TitleBar * scale), beside = (int)(Edge * scale);
        return new() { x = all.x + beside, y = all.y + above, w = all.w - beside * 2, h = all.h - above - beside };
    }

    /// <summary>The display on which the window's upper edge can be taken hold of, if it opens there; 0 for none.</summary>
    static SDL_DisplayID DisplayOf(int left, int top)
    {
        var grip = new SDL_Rect { x = left, y = top, w = Handle, h = 1 };
        SDL_DisplayID display = left == int.MinValue ? 0 : SDL_GetDisplayForRect(&grip);
        SDL_Rect room;
        return display != 0 && SDL_GetDisplayUsableBounds(display, &room) &&
            left >= room.x - Handle && left <= room.x + room.w - Handle && top >= room.y && top <= room.y + room.h - Handle ? display : 0;
    }

    /// <summary>One that fills the display still knows what it was before.</summary>
    public static void Remember(SDL_Window* window)
    {
        SDL_WindowFlags state = SDL_GetWindowFlags(window);
        Preferences.Set("window.state", (ulong)(state & Remembered));
        if ((state & (Remembered | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0)
            return;
        int left, top, width, height;
        SDL_GetWindowPosition(window, &left, &top);
        SDL_GetWindowSize(window, &width, &height);
        Preferences.Set("window.left", left);
        Preferences.Set("window.top", top);
        Preferences.Set("window.width", width);
        Preferences.Set("window.height", height);
    }
}
