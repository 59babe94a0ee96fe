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

    static ExchangeNode? Node => TypeSelect.Select("exchanges", Constants.ExchangeIds.EventHyperShopItems) == null ? null : Exchanges.Get(Constants.ExchangeIds.EventHyperShopItems).getNode(_exchangeChild);

    public static bool ConversionAvailable() => Node?.isClaimable() == true;

    public static Task Make(Action<ModalKeshBucksConversion>? initialization = null, string key = "modal_kesh_buck_conversion") => Make<ModalKeshBucksConversion>(modal =>
    {
        modal.SetUp();
        initialization?.Invoke(modal);
    }, key);

    public async void tapConversion()
    {
        Action release = interactabilityPause(0), resumeCounters = MonoShared.PauseUpdates(-1);
        ServerRequest reply = null!;
        await Await.Callback(done => _conversionNode.claim(claimAllAvailable: true, null, request =>
        {
            reply = request;
            done();
        }));
        release();
        if (ModalMessage.TellsRefusal(reply) || IsClosed)
        {
            resumeCounters();
            return;
        }
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), resumeCounters, static modal => modal.setRetainWithNoTokens(true));
        close();
    }

    void SetUp()
    {
        _conversionNode = Node!;
        _keshCurrencyAmount = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.KeshBucks).getInt("amount");
        _keshCurrency.Value = Helpers.Number(_keshCurrencyAmount);
        double price = _conversionNode.getCost().target();
        _packsToGain.Value = Helpers.Number(price > 0 ? Math.Floor(_keshCurrencyAmount / price) : 0);
        _packDisplay.fillDisplay(_conversionNode.getPayout());
    }
}
