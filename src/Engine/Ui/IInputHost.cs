namespace Engine;

/// <summary>What a window does for text fields.</summary>
public interface IInputHost
{
    string Clipboard { get; set; }

    /// <summary>
    /// A text field begins to take written text; its place in pixels from the top left lets an on-screen keyboard or a
    /// window of suggestions keep clear of it.
    /// </summary>
    void BeginWriting(Rect pixels);

    void EndWriting();
}
