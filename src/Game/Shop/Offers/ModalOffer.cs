namespace Ridar;

/// <summary>
/// A window that sells one thing: what is in it, the greatest part of it large, what it costs, and until when. It closes when the
/// player has bought it.
/// </summary>
public abstract class ModalOffer : AbstractModalLTO
{
    const float PauseAfterPurchase = 0.5f;

    [Field] Text? _titleText, _descriptionText;
    [Field] OfferPrice _price;

    /// <summary>A few words that praise it, on a tag that hides without them.</summary>
    [Field] Text? _redTagText;

    /// <summary>What stands out, and the rest.</summary>
    [Field] protected MLDisplay? _payoutMlDisplayPremier, _payoutMLDisplay;

    /// <summary>How much the player has of the first thing.</summary>
    [Field] SceneObject? _inventoryObject;
    [Field] Image? _inventoryIcon;
    [Field] Text? _inventoryText;

    /// <summary>Decoration that the offer chooses.</summary>
    [Field] List<Image> _icons = [];
    /// <summary>What it is worth is struck through before the player's eyes, and the price takes its place.</summary>
    [Field] bool _playCrossAnimation = true;
    [Field] string _mirPrefab = "modal_items_received";
    [Field] bool _showMascotMir = true;

    protected ExchangeNode? shopItem { get; private set; }
    protected OfferPrice price => _price;

    /// <summary>What the store's records and the statistics are told about a purchase.</summary>
    protected virtual Dictionary<string, string> getPurchaseAnalyticsData() => Helpers.CreatePurchaseLogData(type!.getString("key"), shopItem!);

    /// <summary>The player has got it.</summary>
    protected virtual void onShopItemPurchased(VexmorML paid) { }

    /// <summary>Shows it, or closes when there is nothing to sell. The window's row in "prefabs" has the words on the tag, and the decoration.</summary>
    protected void Show(ExchangeNode? offer)
    {
        shopItem = offer;
        if (offer == null)
        {
            close();
            return;
        }
        SetCloseButtonInactive();
        checkLTOTrackerEnabled(offer);
        updateSaleTracker(offer.claims, offer.maxClaims);
        _titleText?.Value = offer.typeRow.getStringLocalized("name");
        _descriptionText?.Value = offer.typeRow.getStringLocalized("description");
        StringLocalized? redTag = RedTag;
        _redTagText?.Object.Parent!.Active = redTag != null;
        _redTagText?.Value = redTag?.value ?? "";
        _price.Show(offer);
        VexmorMLNode payout = Helpers.ParseExpirableTokens(offer.Payout);
        fillTray(payout);
        ShowInventory(payout);
        List<object?> pictures = Pictures;
        for (int i = 0; i < _icons.Count; i++)
            if (_icons[i].Object.Active = i < pictures.Count && pictures[i] is not (null or ""))
                Helpers.SetContent(_icons[i], pictures[i]);
        toState<StateIdle>();
        ShopDelayX();
    }

    StringLocalized? RedTag =>
        Row.GetValueForKey("red_tag_text", "") is { Length: > 0 } text ? new(text) :
        Row.GetValueForKey("red_tag_localized", "") is { Length: > 0 } key && Row.TryGetValue("red_tag_localized_value", out object? value) ? new(key, value) :
        null;

    /// <summary>Those of the event that the window belongs to go before its own.</summary>
    List<object?> Pictures =>
        Row.GetValueForKey("event_theme_sprite_overrides_column", "") is { Length: > 0 } column &&
        TypeSelect.Select("event_bingo_groups", Row.GetValueForKey("event_bingo_group", 0)) is { } group &&
        TypeSelect.Select(group.getString("theme_table"), Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group.id).getInt("theme")) is { } theme &&
        theme.hasColumn(column)
            ? theme.getJsonList(column) ?? []
            : Row.GetValueOrDefault("icon_sprites") as List<object?> ?? [];

    Map Row => data ?? [];

    /// <summary>Its time is over. The window stays, and so does a price that the shop still takes.</summary>
    protected void Ended()
    {
        if (shopItem?.getReq().canAfford() == false)
            _price.Dim();
    }

    /// <summary>Things that are marked as "premier" stand out, where the window has room for that.</summary>
    protected virtual void fillTray(VexmorMLNode payout)
    {
        VexmorMLNode premier = VexmorML.Make("[]"), normal = VexmorML.Make("[]");
        foreach (VexmorML token in payout.tokens)
            (_payoutMlDisplayPremier != null && IsPremier(token) ? premier : normal).merge(token);
        _payoutMLDisplay?.fillDisplay(normal);
        _payoutMlDisplayPremier?.fillDisplay(premier);
    }

    protected static bool IsPremier(VexmorML token) => token is VexmorMLLeaf leaf && leaf.data.ContainsKey("premier");

    static string Remaining(int end) => end - ServerTime.Now is > 0 and var left ? Helpers.TimeLeft(left) : Constants.StringConstants.EmptyTimerString;

    void ShowInventory(VexmorMLNode payout)
    {
        if (_inventoryObject == null || _inventoryIcon == null || _inventoryText == null)
            return;
        var first = payout.tokens.FirstOrDefault() as VexmorMLLeafCell;
        _inventoryObject.Active = first != null;
        if (first == null)
            return;
        Helpers.SetContent(_inventoryIcon, Helpers.GetSprite(first));
        int owned = (int)first.progress();
        _inventoryText.Value = first.data.GetValueOrDefault("operator") is "time_extend" ? Remaining(owned) : Helpers.Number(owned);
    }

    protected override Sequence intro()
    {
        Sequence sequence = base.intro();
        return _playCrossAnimation ? sequence.Insert(0.1f, _price.PrepareStrike) : sequence;
    }

    protected override void afterIntroAnimation()
    {
        if (_playCrossAnimation)
            _price.Strike();
        base.afterIntroAnimation();
    }

    /// <summary>Buys it. Who has yet to pay comes back here afterwards.</summary>
    public async void tapBuy()
    {
        if (shopItem is not { } offer || state is not StateIdle || !offer.getReq().canAfford())
            return;
        toState<StateProcessing>();
        Action release = interactabilityPause(0);
        VexmorMLNode? paid = await offer.Buy(getPurchaseAnalyticsData());
        if (paid == null)
        {
            release();
            toState<StateIdle>();
            return;
        }
        updateSaleTracker(offer.claims, offer.maxClaims);
        onShopItemPurchased(paid);
        await ModalItemsReceived.Make(paid, MonoShared.PauseUpdates(), modal => modal.mascotAppears = _showMascotMir, _mirPrefab);
        await Helpers.AfterPurchase(offer);
        toState<StateIdle>();
        Game.DelayedCallback(close, PauseAfterPurchase);
    }

    protected sealed class StateIdle : MonoState;

    /// <summary>The player pays, or the server is asked.</summary>
    protected sealed class StateProcessing : MonoState;
}
