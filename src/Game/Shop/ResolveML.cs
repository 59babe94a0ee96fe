using static Common.Constants;

namespace Ridar;

/// <summary>
/// Leads a player who can't pay for something to whatever gives what is missing: the store, an advertisement, the right shelf of the
/// shop. Then one of the two actions runs, once: the first when they can pay now.
/// </summary>
public sealed class ResolveML
{
    /// <summary>A currency that has a window of its own.</summary>
    const int RaceTickets = 62;

    const int ScrolledTo = 32;

    readonly Action? _success, _fail;
    readonly VexmorML _ml;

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
            case ("currencies", Currencies.KeshBucks or Currencies.DuplicatePackCurrency):
                ModalMessage.Refuse(new("resolver_cannot_afford"), message => message.onClose += () => _fail?.Invoke());
                break;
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

    /// <summary>The player waits for the store behind a window of its own.</summary>
    async void Buy(int product, Dictionary<string, string>? data)
    {
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        ModalIAPInProcess? pleaseWait = null;
        bool isOver = false;
        _ = ModalIAPInProcess.Make(modal =>
        {
            pleaseWait = modal;
            if (isOver)
                modal.close();
        });
        PublishingIAP.Outcome outcome = await PublishingIAP.Buy(product, processData: data);
        isOver = true;
        pleaseWait?.close();
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        if (outcome.Reply == null)
        {
            if (outcome.WhyNot.Length > 0)
                await ModalMessage.Refuse(new(outcome.WhyNot));
            _fail?.Invoke();
            return;
        }
        AnalyticsManager.LogTransactionEvent("transaction", new()
        {
            ["iapTypeID"] = product, ["productInfo"] = outcome.Record, ["usd_cost"] = TypeSelect.Select("iaps", product)?.getString("price_usd"),
        }, _ml);
        _success?.Invoke();
    }
}
