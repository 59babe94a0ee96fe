namespace Ridar;

/// <summary>Shows what a <see cref="Dialog"/> has to say.</summary>
public interface ITutorialDialog
{
    /// <param name="callback">The line has been shown.</param>
    /// <param name="dict">What the design says of it.</param>
    void play(string speaker, string text, Action callback, Map dict, Tutorial parent, Dialog dialog);

    /// <summary>Takes it away, and then the view itself.</summary>
    void clear();
}
