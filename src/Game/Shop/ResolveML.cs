using static Ridar.Constants;

namespace Ridar;

/// <summary>
/// Leads a player who can't pay for something to whatever gives what is missing: the store, an advertisement, the right shelf of the
/// shop. Then one of the two actions runs, once: the first when they can pay now.
/// </summary>
public sealed class ResolveML : PublishingIAP.IIAPDelegate
{
    /// <summary>A currency that has a window of its own.</summary>
    const int RaceTickets = 62;

    const int ScrolledTo = 32;

    readonly Action? _success, _fail;
    readonly VexmorML _ml;
    int _iapInProgressId = -1;
    ModalIAPInProcess? _m;
    bool _isDone;

    /// <param name="additionalData">What it is for: <see cref="Helpers.CreatePurchaseLogData"/>.</param>
    public ResolveML(VexmorML ml, Action? success, Action? fail, Dictionary<string, string>? additionalData = null)
    {
        (_ml, _success, _fail) = (ml, success, fail);
        switch (ml.tokens)
        {
            case [VexmorMLLeafIAP product]: Buy(product.typeId, additionalData); break;
            case [VexmorMLLeafCell cell]: Resolve(cell.rowSet, Values.IntOrZero(cell.rowKey), additionalData); break;
            default: _fail?.Invoke(); break;
        }
    }

    void Resolve(string rowSet, int key, Dictionary<string, string>? data)
    {
        switch (rowSet, key)
        {
            case ("wexlins", 1): Visit<MonoModal>("modal_shop_zobrik_tokens"); break;
            case ("wexlins", 2): Visit<MonoModal>("modal_shop_vantorel_tokens"); break;
            case ("ad_placements", _): Watch(key, data); break;
            case ("currencies", Currencies.KeshBucks or Currencies.DuplicatePackCurrency): ModalMessage.Make(new("resolver_cannot_afford"), message => message.onClose += () => _fail?.Invoke()); break;
            case ("currencies", RaceTickets): Visit<ModalShopItem>("modal_shop_skelpin_tickets"); break;
            case ("currencies", Currencies.BingoToken) when ModalNotEnough.CanHelp(_ml): ModalNotEnough.Make(_ml, offers => offers.onClose += recheck); break;
            default: OpenShop(rowSet == "currencies" ? key : 0); break;
        }
    }

    /// <summary>At the shelf of that currency. It closes as soon as something was bought.</summary>
    void OpenShop(int currency) => ModalShop.Make(shop =>
    {
        if (currency is Currencies.LuckyShot or Currencies.Gems)
            shop.initStartTab(currency == Currencies.Gems ? Shop.GemsStartTabID : Shop.LuckyShotTabID, ScrolledTo);
        shop.onItemPurchased += shop.close;
        shop.onClose += recheck;
    });

    /// <summary>A window that sells what is missing.</summary>
    void Visit<T>(string prefabKey) where T : MonoModal
    {
        if (Helpers.GetPrefabRow(prefabKey) == null)
            _fail?.Invoke();
        else
            MonoModal.Make<T>(shop => shop.onClose += recheck, prefabKey);
    }

    void Watch(int placement, Dictionary<string, string>? data)
    {
        if (AdPlayer.GetPlacement(placement) is { } found)
            found.play(result => (result == AdPlayer.ViewResult.Watched ? _success : _fail)?.Invoke(), watchData: data);
        else
            _fail?.Invoke();
    }

    void recheck() => (_ml.canAfford() ? _success : _fail)?.Invoke();

    void Buy(int product, Dictionary<string, string>? data)
    {
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        ModalIAPInProcess.Make(modal =>
        {
            _m = modal;
            if (_isDone)
                closePleaseWait();
        });
        _iapInProgressId = product;
        PublishingIAP.Purchase(product, this, null, data);
    }

    /// <summary>The store has answered.</summary>
    public void closePleaseWait()
    {
        if (!_isDone)
            AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        _isDone = true;
        _m?.close();
        _m = null;
    }

    void Failed()
    {
        closePleaseWait();
        _fail?.Invoke();
    }

    public void onFailedToInitialize() => Failed();
    public void onInvalidProduct() => Failed();
    public void onNotInitialized() => Failed();
    public void onProductNotAvailable() => Failed();
    public void onTransactionFailed(string reason) => Failed();
    public void onTranscationAlreadyInProgress() => Failed();
    public void onTransactionPending() => Failed();
    public void onServerFailed(ServerRequest reply) => Failed();

    public void onServerSuccess(ServerRequest reply, Map purchase)
    {
        AnalyticsManager.LogEvent("transaction", new()
        {
            ["iapTypeID"] = _iapInProgressId, ["productInfo"] = purchase, ["usd_cost"] = TypeSelect.Select("iaps", _iapInProgressId)?.getString("price_usd"),
        });
        closePleaseWait();
        _success?.Invoke();
    }
}
