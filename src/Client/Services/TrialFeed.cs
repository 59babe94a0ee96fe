namespace Ridar;

/// <summary>Stands in for a social network: shows what friends would read, and tells nobody.</summary>
public sealed class TrialFeed : IFeedService
{
    public Task Share(string toId, Uri link, string linkName) => ModalInPlaceOf.Ask(new("Standing in for {0}", new StringLocalized("a social network")), new("Tell your friends?"),
        new("“{0}”\nNothing leaves your computer, so only you can read this.", linkName), new("Share"), new("Back"));
}
