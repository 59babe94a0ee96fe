/*
 * Tests PublishingIAP against an IStore that the test controls. PhoneStore opens when a test
 * completes Opened, and its Offers and Answer decide what can be bought and how a purchase ends.
 * The constructor puts a small product table and this store in place, so a test calls Initialize
 * first, completes Opened and runs the host before it expects the store's prices. Until then, or
 * if opening fails, prices come from the table and purchases are turned down.
 */
using System.Globalization;

namespace GameTests;

/// <summary>The game in front of a platform's own store.</summary>
public sealed class StoreTests : IDisposable
{
    sealed class PhoneStore : IStore
    {
        public IReadOnlyList<IStore.Product> Products { get; private set; } = [];
        public Dictionary<int, IStore.Offer> Offers { get; } = [];
        /// <summary>
        /// Stays pending until a test completes it: null means the store is open, a text is the
        /// reason why it isn't.
        /// </summary>
        public TaskCompletionSource<string?> Opened { get; } = new();

        public Task<string?> Open(IReadOnlyList<IStore.Product> products)
        {
            Products = products;
            return Opened.Task;
        }

        /// <summary>
        /// A product without an entry gives null, which is how the store says that it doesn't know
        /// it.
        /// </summary>
        public IStore.Offer? Find(int typeId) => Offers.GetValueOrDefault(typeId);
        public IStore.Sale? Answer { get; set; }
        /// <summary>
        /// With no Answer set this throws during the call itself and doesn't return a failed task,
        /// so the caller meets the exception at once.
        /// </summary>
        public Task<IStore.Sale> Buy(int typeId, int order) => Task.FromResult(Answer ?? throw new InvalidOperationException("The phone has no network."));
        public Task<IReadOnlyList<string>> Unfinished() => Task.FromResult<IReadOnlyList<string>>([]);
        public void Finish(string receipt) { }
    }

    readonly Play play = new();
    readonly PhoneStore store = new();

    /// <summary>
    /// The field initializers have already made the Play, so its design is there to be changed.
    /// Products 3 and 4 must not reach the store: one is inactive, the other has no package.
    /// </summary>
    public StoreTests()
    {
        Design.Table("iaps", """
            {
                "1": {"active": 1, "price_usd": "1.99", "value_usd": "4.99", "play_package": "coins"},
                "2": {"active": 1, "price_usd": "4.99", "value_usd": "9.99", "play_package": "coins", "itunes_package": "chest"},
                "3": {"active": 0, "price_usd": "9.99", "value_usd": "0", "play_package": "old"},
                "4": {"active": 1, "price_usd": "9.99", "value_usd": "0", "play_package": ""}
            }
            """);
        Config.DistributionPlatform = PublishingEngine.DistributionPlatform.GooglePlay;
        PublishingIAP.Store = store;
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Returns what the buyer heard, joined by commas. The extra 0.2 seconds catch a second word
    /// that follows the first, which would then show up in the comparison.
    /// </summary>
    string Buy(int product)
    {
        PurchaseTests.Buyer buyer = new();
        PublishingIAP.Purchase(product, buyer);
        play.Host.Until(() => buyer.Heard.Count > 0);
        play.Host.Run(0.2f);
        return string.Join(", ", buyer.Heard);
    }

    [Fact]
    public void Prices_are_the_stores_own_once_it_is_open()
    {
        int ready = 0;
        PublishingIAP.Initialize(() => ready++);
        // Product 2 is expected with "chest" alone, as its play_package repeats the "coins" of
        // product 1.
        Assert.Equal(["1: coins", "2: chest"], store.Products.Select(static product => $"{product.TypeId}: {string.Join(", ", product.StoreIds.Values)}"));
        store.Offers[1] = new("1,99\u00a0€", 1.99m, true);
        store.Offers[2] = new("CHF 5.00", 5, false);
        // The offers are filled in, but the store hasn't opened yet, so the table's prices still
        // hold.
        Assert.Equal(("$1.99", "$4.99", "not initialized"), (PublishingIAP.FormattedPrice(1), PublishingIAP.LocalizedValue(1, 4.99f), Buy(1)));

        store.Opened.SetResult(null);
        play.Host.Run(0.2f);
        Assert.Equal(1, ready);
        CultureInfo before = CultureInfo.CurrentCulture;
        // The store's price is written with a comma, so the culture gets the same separator; the
        // finally block restores the old one for the tests that follow.
        CultureInfo.CurrentCulture = new("") { NumberFormat = { NumberDecimalSeparator = "," } };
        try
        {
            Assert.Equal(("1,99\u00a0€", "4,99\u00a0€"), (PublishingIAP.FormattedPrice(1), PublishingIAP.LocalizedValue(1, 4.99f)));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
        // Offer 2 isn't available, so the table's prices are used. The discount is 1 - 4.99 /
        // 9.99, about 50%, and a value of 0 gives no discount.
        Assert.Equal(("$4.99", "$9.99", 50, 0), (PublishingIAP.FormattedPrice(2), PublishingIAP.FormattedPrice(2, PublishingIAP.PriceType.Value),
            PublishingIAP.DiscountPercent(2), PublishingIAP.DiscountPercent(4)));
        store.Offers[2] = store.Offers[2] with { IsAvailable = true };
        // The value is scaled by the store's price over the table's: 9.99 * 5 / 4.99 = 10.01, in
        // the form of the store's own text.
        Assert.Equal("CHF 10.01", PublishingIAP.LocalizedValue(2, 9.99f));
    }

    [Fact]
    public void What_the_store_cant_sell_is_said_and_can_be_tried_again()
    {
        PublishingIAP.Initialize(null);
        store.Opened.SetResult(null);
        play.Host.Run(0.2f);
        store.Offers[2] = new("$4.99", 4.99m, false);
        // Product 1 has no offer at all, while product 2 has one that is marked as unavailable.
        Assert.Equal(("invalid", "not available"), (Buy(1), Buy(2)));
        store.Offers[2] = store.Offers[2] with { IsAvailable = true };
        // The second round shows that a failed purchase doesn't block the product.
        for (int i = 0; i < 2; i++)
        {
            PurchaseTests.Buyer buyer = new();
            PublishingIAP.Purchase(2, buyer);
            // The exception from Buy surfaces in a step, so it is caught there and the stepping
            // goes on until the buyer has been told.
            for (int step = 0; step < 30; step++)
                try { play.Host.Step(); }
                catch (InvalidOperationException) { } // the store's failure is in the log
            Assert.Equal(["failed", "end"], buyer.Heard);
        }
    }

    /// <summary>Only who has cancelled knows it already.</summary>
    [Theory]
    [InlineData("opens", "The store isn't ready. Please try again in a moment.")]
    [InlineData("failed", "The store isn't ready. Please try again in a moment.")]
    [InlineData("unknown", "The store doesn't have this right now.")]
    [InlineData("sold out", "The store doesn't have this right now.")]
    [InlineData("declined", "The purchase didn't go through. Please try again.")]
    [InlineData("later", "Once you've paid, you'll get it the next time you start the game.")]
    [InlineData("cancelled", "")]
    public void Players_are_told_why_they_got_nothing(string answer, string told)
    {
        play.MakeLayers();
        PublishingIAP.Initialize(null);
        // In the "opens" case the store is left pending, so the purchase meets one that is still
        // opening.
        if (answer != "opens")
            store.Opened.SetResult(answer == "failed" ? "BillingUnavailable" : null);
        if (answer != "unknown")
            store.Offers[2] = new("$4.99", 4.99m, answer != "sold out");
        // A pending sale stands for a payment still to come and a WhyNot text for a refusal; with
        // neither, the player has cancelled.
        store.Answer = answer == "later" ? new(null, IsPending: true) : new(null, WhyNot: answer == "declined" ? "card_declined" : "");
        play.Host.Run(0.2f);
        bool ended = false;
        _ = new ResolveML(VexmorML.Make("""[{"type": "iap", "typeId": 2}]"""), null, () => ended = true);
        string seen = "";
        // Notes the message and closes it while waiting, because the purchase may not end before
        // the player has dismissed it. If none appears, the text stays empty, as the cancelled
        // case expects.
        play.Host.Until(() =>
        {
            if (MonoModal.OpenModals is [.., ModalMessage message])
            {
                seen = message.Object.Find("panel/message")!.Get<Text>()!.Value;
                message.close();
            }
            return ended;
        });
        Assert.Equal(told, seen);
    }

    [Fact]
    public void Without_a_store_the_table_has_the_prices()
    {
        PublishingIAP.Initialize(null);
        // A reason instead of null means that opening failed; the price still comes from the
        // table, but buying is refused.
        store.Opened.SetResult("BillingUnavailable");
        play.Host.Run(0.2f);
        Assert.Equal(("$1.99", "failed to initialize"), (PublishingIAP.FormattedPrice(1), Buy(1)));
    }
}
