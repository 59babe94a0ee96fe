namespace Ridar;

/// <summary>Who writes the news. A messaging service would choose them for each player, and send new ones at any time.</summary>
public interface IContentCardService
{
    /// <summary>Hands over all cards of the player, as JSON with a list "mContentCards".</summary>
    void Refresh(Action<string> deliver);

    void Seen(Map card);

    void Clicked(Map card);

    void Dismissed(Map card);
}
