namespace Ridar;

/// <summary>A social network that players tell their friends something in.</summary>
public interface IFeedService
{
    /// <summary>Lets the player put a link into a feed: their own, or that of the friend with this id.</summary>
    Task Share(string toId, Uri link, string linkName);
}
