namespace Engine;

/// <summary>A component that takes keys and written text while its object is <see cref="Input.Focus"/>.</summary>
public interface IKeyboard
{
    void OnFocus(bool has);

    /// <summary>Whether the key was of use; if not, the game gets it.</summary>
    bool OnKey(KeyPress key);

    void OnWrite(string text);
}
