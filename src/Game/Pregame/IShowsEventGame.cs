namespace Ridar;

/// <summary>Opens the game of an event for who wants to look at it before a round.</summary>
public interface IShowsEventGame
{
    /// <param name="key">Of its window.</param>
    /// <param name="track">The event's track, if it has one.</param>
    /// <param name="room">What is chosen now, as the number of cards is.</param>
    void Show(string key, PayoutsMilestones? track, ExchangeNode room, int cards);
}
