namespace Ridar;

/// <summary>Stands in for a social network: shows what friends would read, and tells nobody.</summary>
public sealed class TrialFeed : IFeedService
{
    public Task Share(string toId, Uri link, string linkName) => ModalInPlaceOf.Ask(new("In place of {0}", new StringLocalized("a social network")), new(linkName),
        new("This is what your friends would read. Nothing leaves your computer."), new("Share"), new("Back"));
}
