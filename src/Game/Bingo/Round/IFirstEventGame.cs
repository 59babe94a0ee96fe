namespace Ridar;

/// <summary>The game of an event that players meet for the first time by playing an ordinary round.</summary>
public interface IFirstEventGame
{
    /// <summary>Whether the round that begins leads to it.</summary>
    bool IsReady { get; }

    /// <summary>Which of its boards the round has led to.</summary>
    int Board { get; }
}
