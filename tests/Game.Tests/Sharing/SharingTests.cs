/*
 * Checks what reaches the feed when a moment is shared, either directly or by the button on a
 * prize. The constructor makes the layers and puts Feed in as the service, so that a share is
 * written to a list instead of leaving the game. Each test then reads the recipient, the link and
 * its name from that list.
 */
using System.Web;

namespace GameTests;

public sealed class SharingTests : IDisposable
{
    readonly Play play = new(Design.With(("shareable_moments", """
        {"like": 1, "id": 91, "type_table": "tournament_leagues", "link": "https://ridar.example/?a=1&b=2", "title": "%name% and %friend%, not %other%",
        "caption": "50% & more", "attachment_url": "%friend%.png", "attachment_type": "Image", "method": "FacebookStory"}
        {"like": 1, "id": 92, "link": "default", "title": "Only written down", "caption": "", "method": "Log"}
        """)));
    readonly Feed feed = new();

    public SharingTests()
    {
        play.MakeLayers();
        ShareableMoments.Service = feed;
    }

    public void Dispose() => play.Dispose();

    sealed class Feed : IFeedService
    {
        public List<(string To, Uri Link, string Name)> Shared { get; } = [];

        public Task Share(string toId, Uri link, string linkName)
        {
            Shared.Add((toId, link, linkName));
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void A_moment_is_told_with_what_it_is_about()
    {
        // Row 91 points to tournament_leagues, so 3 selects the league Gold. Its name wins over
        // the "somebody" passed in, "Ada" fills %friend%, and %other% stays because nothing gives
        // it a value.
        _ = ShareableMoments.Share(91, 3, new() { ["friend"] = "Ada", ["name"] = "somebody" });
        (string to, Uri link, string name) = feed.Shared.Single();
        Assert.Equal(("", "Gold and Ada, not %other%"), (to, name));
        var query = HttpUtility.ParseQueryString(link.Query);
        // The moment's own link contains "&b=2" and the caption "% &"; both come back whole only
        // if they were escaped in the query.
        Assert.Equal(["https://ridar.example/?a=1&b=2", name, "50% & more", "Ada.png"], ((string[])["url", "title", "description", "image"]).Select(key => query[key]!));

        // None of these three may reach the feed: this one has the method Log, the next has no
        // row, and the last is meant for somebody who is no friend. The list therefore still holds
        // the one share from above.
        _ = ShareableMoments.Share(92, 0);
        _ = ShareableMoments.Share(93, 0); // there is none
        _ = ShareableMoments.Share(91, 3, recipient: VexmorAuthorityServer.Singleton.get<User>("7")); // no friend of the player's there
        play.Host.Run(1);
        Assert.Single(feed.Shared);
    }

    [Fact]
    public void A_great_prize_has_a_button_for_it()
    {
        ModalItemsReceived.Make(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 500}]"""),
            static modal => modal.setTitleText(new("A jackpot!")), prefabKey: "modal_super_items_received");
        play.Host.Run(4);
        ModalItemsReceived prize = Assert.IsType<ModalItemsReceived>(MonoModal.OpenModals[^1]);
        play.Host.Tap(prize.Object.GetBelow<ShareableMoments>()!.Object);
        play.Host.Run(0.5f);
        // The button shares moment 1, and ref carries the id of the player who shares.
        Assert.EndsWith($"?shareable=1&ref={Game.Me!.id}", HttpUtility.ParseQueryString(feed.Shared.Single().Link.Query)["url"]);
        Assert.Contains("A jackpot!", feed.Shared[0].Name);
        // Sharing must leave the prize open, so that it can still be collected.
        Assert.False(prize.IsClosed);
    }
}
