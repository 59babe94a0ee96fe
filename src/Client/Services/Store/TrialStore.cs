/*
 * Sells through a dialog and the game's server instead of a real shop. Buy asks how the purchase
 * should go, and Sell has the server record it and returns a receipt, a pending sale or a reason
 * for failure. Receipts listed by Unfinished or returned by Buy are handed back through Finish,
 * which sends them to the server without waiting for a reply.
 */
namespace Ridar;

/// <summary>
/// Stands in for the shop of a platform where there is none: it takes no money, says so, and lets developers choose how the
/// purchase goes. The game's own server keeps its books and signs the receipts.
/// </summary>
public sealed class TrialStore : IStore
{
    sealed class TrialStoreBuy(int typeId, int order, bool later) : ServerBase.ServerCommand("TrialStoreBuy", null, null, ("typeId", typeId), ("order", order), ("later", later));

    sealed class TrialStoreUnfinished() : ServerBase.ServerCommand("TrialStoreUnfinished", null, null);

    sealed class TrialStoreFinish(string receipt) : ServerBase.ServerCommand("TrialStoreFinish", null, null, ("receipt", receipt));

    public Task<string?> Open(IReadOnlyList<IStore.Product> products) => Task.FromResult<string?>(null);

    public IStore.Offer? Find(int typeId) => null;

    public async Task<IStore.Sale> Buy(int typeId, int order)
    {
        string price = PublishingIAP.FormattedPrice(typeId);
        // These go between Buy and Cancel, so they shift Cancel's index from 1 to 3 for
        // developers.
        StringLocalized[] trials = Game.Me!.isDev() ? [new("Pay later"), new("Card declined")] : [];
        switch (await ModalInPlaceOf.Ask(new("Demo store"), new(price), new("Just a demo: you won't be charged."), [new("Buy"), .. trials, new("Cancel")]))
        {
            case 0: return await Sell(later: false);
            // Without the guard, a player's Cancel, which is also button 1, would buy with later
            // payment. It falls to the default instead, an empty sale with no reason.
            case 1 when trials.Length > 0: return await Sell(later: true);
            case 2: return new(null, WhyNot: "The payment was declined.");
            default: return new(null);
        }

        async Task<IStore.Sale> Sell(bool later)
        {
            ServerRequest reply = await new TrialStoreBuy(typeId, order, later);
            // The order matters: the receipt is read only from a successful reply to a purchase
            // that isn't pending.
            return !reply.wasSuccessful ? new(null, WhyNot: "The store is closed.")
                : later ? new(null, IsPending: true)
                : new(Values.Text(reply.parsed!.GetValueOrDefault("receipt")));
        }
    }

    public async Task<IReadOnlyList<string>> Unfinished() =>
        (await new TrialStoreUnfinished()).parsed?.GetValueOrDefault("receipts") is List<object?> receipts ? receipts.ConvertAll(Values.Text) : [];

    public void Finish(string receipt) => _ = new TrialStoreFinish(receipt);
}
