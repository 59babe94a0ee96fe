using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The mouse's pointer tells what it is over: a hand for what can be tapped, a line for what can be written in.</summary>
sealed unsafe class MouseCursor : IDisposable
{
    readonly SDL_Cursor* _hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER), _line = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT);
    SDL_Cursor* _shown;

    /// <summary>Called every frame.</summary>
    public void Show()
    {
        SDL_Cursor* cursor = null;
        foreach (Pointer pointer in Input.Pointers)
            if (pointer.Id == 0)
                cursor = Over(pointer);
        if (cursor == _shown)
            return;
        _shown = cursor;
        SDL_SetCursor(cursor == null ? SDL_GetDefaultCursor() : cursor);
    }

    SDL_Cursor* Over(Pointer pointer)
    {
        if (Handlers.Above<IPointerClick>(pointer.Over) is not { } found)
            return null;
        if (found.Get<Control>() is { } control)
            return !control.IsUsable || control.FillsScreen ? null : control is TextField ? _line : _hand;
        return found.Get<TextLinks>() != null && found.Get<Text>()?.LinkAt(pointer.Position) != null ? _hand : null;
    }

    public void Dispose()
    {
        SDL_DestroyCursor(_hand);
        SDL_DestroyCursor(_line);
    }
}
