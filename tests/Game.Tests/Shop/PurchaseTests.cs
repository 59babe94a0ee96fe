namespace GameTests;

public sealed class PurchaseTests : IDisposable
{
    const int Purse = 2;

    readonly Play play = new();

    public PurchaseTests() => play.MakeLayers();

    public void Dispose() => play.Dispose();

    sealed class Buyer : PublishingIAP.IIAPDelegate
    {
        public List<string> Heard { get; } = [];

        public void onFailedToInitialize() => Heard.Add("failed to initialize");
        public void onInvalidProduct() => Heard.Add("invalid");
        public void onNotInitialized() => Heard.Add("not initialized");
        public void onProductNotAvailable() => Heard.Add("not available");
        public void onTransactionFailed(string reason) => Heard.Add("failed");
        public void onTranscationAlreadyInProgress() => Heard.Add("in progress");
        public void onTransactionPending() => Heard.Add("pending");
        public void onServerSuccess(ServerRequest reply, Map purchase) => Heard.Add("credited");
        public void onServerFailed(ServerRequest reply) => Heard.Add("refused");
        public void onTranscationEnd() => Heard.Add("end");
    }

    int Unused => Game.Me!.getRowSet("iaps").getOrCreate(Purse) is var row ? row.getInt("buys") - row.getInt("uses") : 0;

    void Choose(string button)
    {
        play.Host.Until(() => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find($"panel/paper/{button}")!);
    }

    [Theory]
    [InlineData("first", "credited, end", 1)]
    [InlineData("more/second", "pending, end", 0)]
    [InlineData("more/third", "failed, end", 0)]
    [InlineData("more/last", "failed, end", 0)]
    public void The_player_chooses_how_a_purchase_goes(string button, string outcome, int credited)
    {
        Buyer buyer = new(), hasty = new();
        PublishingIAP.Purchase(Purse, buyer);
        PublishingIAP.Purchase(Purse, hasty);
        Choose(button);
        play.Host.Until(() => buyer.Heard.Count == 2);
        play.Host.Run(1);
        Assert.Equal((outcome, "in progress", credited), (string.Join(", ", buyer.Heard), string.Join(", ", hasty.Heard), Unused));
    }
}
