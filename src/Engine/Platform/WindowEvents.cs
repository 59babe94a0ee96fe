/*
 * Empties SDL's event queue once a frame and turns each event it knows into a call on Input,
 * Device, SoundDevice or WindowPlace. WindowHost calls Handle before the game's frame runs, so
 * input and pauses count in that same frame, and fits the picture anew when it returns true. Mouse
 * and fingers share one stream of numbered pointers, 0 for the mouse and 1 to 10 for fingers, and
 * their positions go through InWindow. That needs Place, which the host sets in Fit. Keys go
 * through Press, while typed text comes as an event of its own.
 */
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Hands what the player and the system do to the window over to <see cref="Input"/> and <see cref="Device"/>.</summary>
sealed unsafe class WindowEvents(SDL_Window* window)
{
    /// <summary>
    /// Far outside any picture, so that a mouse that has left the window points at nothing.
    /// </summary>
    static readonly Vector2 Nowhere = new(-100000);

    /// <summary>
    /// A finger's index here plus 1 is its pointer number for as long as it touches; null marks a
    /// free place.
    /// </summary>
    readonly SDL_FingerID?[] _fingers = new SDL_FingerID?[10];
    /// <summary>
    /// Whether the left button is held. A drag that leaves the window then keeps its last position
    /// instead of jumping to Nowhere.
    /// </summary>
    bool _pressed;

    /// <summary>Where the game lies in the window, in pixels from the top left.</summary>
    public SKRectI Place { get; set; }

    /// <summary>True when the window has another size or display than before.</summary>
    public bool Handle()
    {
        // Gathered over the whole queue, so that many size events in one frame lead to a single
        // refit.
        bool resized = false;
        SDL_Event e;
        while (SDL_PollEvent(&e))
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Device.Close();
                    break;
                case SDL_EventType.SDL_EVENT_TERMINATING:
                    Device.Quit();
                    break;
                case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                    Device.TellLowMemory();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                    resized = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN or SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                    Device.SetPaused(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN
                    or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                    Device.SetPaused(false);
                    break;
                // Only the position is noted: the picture still fits, so the host needn't hear of
                // it.
                case SDL_EventType.SDL_EVENT_WINDOW_MOVED:
                    WindowPlace.Remember(window);
                    break;
                // F11 only flips the flag, and the host acts on it later in the frame. These two
                // events keep the flag true to the window when the system changes it.
                case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
                    Device.IsFullScreen = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                    Device.IsFullScreen = false;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    Device.SetFocus(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    Device.SetFocus(false);
                    break;
                case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                    SoundDevice.Open();
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN:
                    Press(e.key);
                    break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                    Input.Write(System.Runtime.InteropServices.Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                    Input.Pointer(0, PointerPhase.Move, InWindow(e.motion.x, e.motion.y));
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button is SDLButton.SDL_BUTTON_LEFT:
                    _pressed = true;
                    Input.Pointer(0, PointerPhase.Down, InWindow(e.button.x, e.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button is SDLButton.SDL_BUTTON_LEFT:
                    _pressed = false;
                    Input.Pointer(0, PointerPhase.Up, InWindow(e.button.x, e.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                    Input.Wheel(InWindow(e.wheel.mouse_x, e.wheel.mouse_y), new(e.wheel.x, e.wheel.y));
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !_pressed:
                    Input.Pointer(0, PointerPhase.Move, Nowhere);
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                    Touch(e.tfinger, PointerPhase.Down);
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                    Touch(e.tfinger, PointerPhase.Move);
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_UP:
                    Touch(e.tfinger, PointerPhase.Up);
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                    Touch(e.tfinger, PointerPhase.Cancel);
                    break;
            }
        return resized;
    }

    /// <summary>
    /// From window units to pixels of the game. With a density of 2 and Place at (100, 0), (300,
    /// 50) becomes (500, 100). Over the bars the result is negative or beyond the game's size.
    /// </summary>
    Vector2 InWindow(float x, float y) => new Vector2(x, y) * SDL_GetWindowPixelDensity(window) - new Vector2(Place.Left, Place.Top);

    /// <summary>Fingers come with long ids and a share of the window; the game counts them from 1.</summary>
    void Touch(in SDL_TouchFingerEvent touch, PointerPhase phase)
    {
        int at = Array.IndexOf(_fingers, touch.fingerID);
        // Only a touch that begins gets a place. With all ten taken, a further finger is ignored
        // until it is lifted and put down again.
        if (at < 0 && phase is PointerPhase.Down)
            at = Array.IndexOf(_fingers, null);
        if (at < 0)
            return;
        // The place is freed here, but its number still goes out with this last event; the next
        // finger may get it again.
        _fingers[at] = phase is PointerPhase.Up or PointerPhase.Cancel ? null : touch.fingerID;
        int width, height;
        // Window units, not pixels, because InWindow multiplies by the density: 0.5 of a width of
        // 800 is 400, at density 2 pixel 800 before Place is taken off.
        SDL_GetWindowSize(window, &width, &height);
        Input.Pointer(at + 1, phase, InWindow(touch.x * width, touch.y * height));
    }

    void Press(in SDL_KeyboardEvent press)
    {
        Key key = Named(press.key);
        bool again = press.repeat;
        // F11 alone, or Enter with the left Alt. Neither reaches the game, and repeats are
        // swallowed too, or holding the keys would flip the window back and forth.
        if (key is Key.F11 || key is Key.Enter && press.mod.HasFlag(SDL_Keymod.SDL_KMOD_LALT))
        {
            if (!again)
                Device.IsFullScreen = !Device.IsFullScreen;
            return;
        }
        // The repeat test covers all four keys of the pattern; arrows, Backspace and the others go
        // on repeating.
        if (key is Key.None || again && key is Key.Escape or Key.Enter or Key.Space or Key.BackQuote) // a key held down must not close one window after another
            return;
        // Either of the two is enough, hence the test against 0 and not HasFlag, which would ask
        // for all.
        const SDL_Keymod control = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;
        Input.Press(key, (press.mod & control) != 0, (press.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0);
    }

    /// <summary>
    /// Goes by the keycode, which follows the keyboard layout. A key missing here becomes None and
    /// is dropped by Press, though its text still arrives. The F keys are counted from F1, so F3 is
    /// Key.F1 + 2, and Key must keep them in an unbroken row.
    /// </summary>
    static Key Named(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        SDL_Keycode.SDLK_Y => Key.Y,
        SDL_Keycode.SDLK_Z => Key.Z,
        SDL_Keycode.SDLK_GRAVE => Key.BackQuote,
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(key - SDL_Keycode.SDLK_F1),
        _ => Key.None,
    };
}
