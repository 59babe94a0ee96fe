/*
 * Trades the collected bucks for packs at one node of an exchange. Make runs SetUp, which fills in
 * balance and packs, before the caller's initialization; tapConversion claims all that is
 * available in one request, shows what came and closes. Open it only when ConversionAvailable is
 * true, since SetUp takes the node as given.
 */
namespace Ridar;

/// <summary>Ridar swaps the bucks that players have collected for prizes, as many as they can pay for.</summary>
public sealed class ModalKeshBucksConversion : MonoModal
{
    const int _exchangeChild = 3;

    [Field] Text _keshCurrency, _packsToGain;

    /// <summary>What one of them holds.</summary>
    [Field] MLDisplay _packDisplay;

    ExchangeNode _conversionNode = null!;
    int _keshCurrencyAmount;

    /// <summary>
    /// Null when the exchange has no row, so that ConversionAvailable answers false.
    /// </summary>
    static ExchangeNode? Node => TypeSelect.Select("exchanges", Constants.ExchangeIds.EventHyperShopItems) == null
        ? null : Exchanges.Get(Constants.ExchangeIds.EventHyperShopItems).getNode(_exchangeChild);

    public static bool ConversionAvailable() => Node?.isClaimable() == true;

    public static Task Make(Action<ModalKeshBucksConversion>? initialization = null, string key = "modal_kesh_buck_conversion") => Make<ModalKeshBucksConversion>(modal =>
    {
        modal.SetUp();
        initialization?.Invoke(modal);
    }, key);

    public async void tapConversion()
    {
        using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        ServerRequest reply = null!;
        using (Hold())
            await Await.Callback(done => _conversionNode.claim(claimAllAvailable: true, null, request =>
            {
                reply = request;
                done();
            }));
        // A refusal leaves the window open for another try.
        if (ModalMessage.TellsRefusal(reply) || IsClosed)
            return;
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), numbers.HandOver(), static modal => modal.setRetainWithNoTokens(true));
        close();
    }

    void SetUp()
    {
        _conversionNode = Node!;
        _keshCurrencyAmount = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.KeshBucks).getInt("amount");
        _keshCurrency.Value = Helpers.Number(_keshCurrencyAmount);
        double price = _conversionNode.getCost().target();
        // 250 bucks at a price of 100 give 2 packs; a price of 0 shows 0 instead of dividing by
        // it.
        _packsToGain.Value = Helpers.Number(price > 0 ? Math.Floor(_keshCurrencyAmount / price) : 0);
        _packDisplay.fillDisplay(_conversionNode.getPayout());
    }
}
