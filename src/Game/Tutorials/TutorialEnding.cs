namespace Ridar;

/// <summary>Why a tutorial ends.</summary>
public enum TutorialEnding
{
    /// <summary>The player has come to its end.</summary>
    Seen,

    /// <summary>The player is where it leads, and need not be led there, also when it hasn't begun.</summary>
    Known,

    /// <summary>
    /// The window that plays it has gone. Whoever closed it has seen enough, and gets what there is for it all the same; what a change of
    /// context has cut off was dropped.
    /// </summary>
    Left,

    /// <summary>Nobody goes on with it, and it would hold up others. It may come back, and nobody is told.</summary>
    Dropped,
}
