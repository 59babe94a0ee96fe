/*
 * Plays the purchase of a joker or a wild card from the very window that lacks it, and its use
 * right after. xUnit makes a new instance for each test, so the constructor prepares a fresh Play
 * and Dispose ends it. Each test opens its window and hands it to Buy, which goes through the shop
 * and returns once that has closed. The test then taps the bought thing into place and waits for
 * the progress label.
 */
namespace GameTests;

/// <summary>What gems buy where the player sees that it is missing.</summary>
public sealed class OfferWayTests : IDisposable
{
    const int WildCard = 300052, Joker = 300053;

    readonly Play play = new(Give.Allow());

    public OfferWayTests()
    {
        play.MakeLayers();
        Give.Cell(play, "tutorials", Constants.Tutorial.WildPuzzlePiece.Key, "seen", 1);
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.Collections, "claims", 1);
        // The season has to end after the server's present time, or it would be over when the
        // windows open.
        Give.Cell(play, "seasons", 1, "end_time", ServerTime.Now + 100_000);
        Give.Cell(play, "bingo_episodes", 1, "claims", 1);
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_joker_fills_the_puzzle_before_a_round()
    {
        ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[1]);
        play.Host.Run(3);
        SceneObject puzzle = Assert.IsType<ModalPregame1>(MonoModal.OpenModals[^1]).Object.Find("content/area/left/panel")!;
        Buy(puzzle, Joker);
        play.Host.Tap(puzzle.GetAllBelow<VuzavoviPuzzlePieceUI>().First(static piece => piece.Object.Find("wild")!.Active).Object);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalConvertWildPuzzlePiece>().Single().Object.Find("panel/paper/yes")!);
        // One filled piece makes the label start with 1/, whatever the total behind the slash.
        play.Host.Until(() => puzzle.Find("paper/bar/label")!.Get<Text>()!.Value.StartsWith("1/"));
        Assert.DoesNotContain(puzzle.GetAllBelow<VuzavoviPuzzlePieceUI>(), static piece => piece.Object.Find("wild")!.Active);
    }

    [Fact]
    public void A_wild_card_fills_a_set()
    {
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.PlayerLevel, "claims", 12);
        ExchangeNode set = Exchanges.Get(CardAlbum.Season.Sets)!.rootNodes[0];
        ModalSeasonsSetDetails.Make(set);
        play.Host.Run(2);
        SceneObject window = MonoModal.OpenModals[^1].Object;
        Buy(window, WildCard);
        play.Host.Tap(window.GetBelow<VuzavoviEventHyperFrameDetails>()!.Object);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalConvertWildCard>().Single().Object.Find("panel/paper/yes")!);
        play.Host.Until(() => window.Find("panel/paper/side/bar/label")!.Get<Text>()!.Value.StartsWith("1/"));
    }

    /// <summary>Nobody is led to what they can't pay for. The shop closes when it was bought.</summary>
    void Buy(SceneObject here, int offer)
    {
        SceneObject way = here.GetBelow<OfferWay>()!.Object.Find("buy")!;
        VexmorRow gems = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.Gems);
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", 1000);
        // With 1000 gems the way is on show, so its price can be read from the label before the
        // amount is cut.
        play.Host.Run(0.5f);
        int price = Promise.Things(way.Find("cost")!).Values.Single();
        // One gem too few must hide the way. With a price of 20 the player has 19 here, then 27
        // for the purchase, and 7 at the end.
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", price - 1);
        play.Host.Run(0.5f);
        Assert.False(way.Active);
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", price + 7);
        play.Host.Run(0.5f);
        play.Host.Tap(way);
        play.Host.Run(2);
        SceneObject shelf = MonoModal.OpenModals.OfType<ModalShop>().Single().Object;
        play.Host.Tap(shelf.GetAllBelow<VuzavoviShopItem>().First(item => item.shopItemExchange.typeId == offer).Object.Find("tile/buy")!);
        play.Take();
        play.Host.Until(static () => !MonoModal.OpenModals.OfType<ModalShop>().Any());
        // Exactly the price shown on the way was paid, and once.
        Assert.Equal(7, gems.getInt("amount"));
    }
}
