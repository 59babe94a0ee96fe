namespace Ridar;

/// <summary>
/// A window with several offers that belong together, such as three sizes of one thing, or one that is bought and others that come free.
/// A roll call opens it and says which group it is: a node of the set <see cref="Set"/>, whose children are the offers.
/// </summary>
public abstract class ModalOfferGroup : AbstractModalLTO, IRollCallModal
{
    [Field] Text? _titleText;
    [Field] Image? _titleImage, _backgroundImage;

    /// <summary>For developers: which offer it is.</summary>
    [Field] Text? _devText;

    readonly List<VuzavoviShopItem> _chicklets = [];
    RollCallOffer? _offer;
    Action? _pause;

    protected abstract int Set { get; }

    /// <summary>The group; null while nothing is on offer.</summary>
    protected ExchangeNode? Group { get; private set; }
    protected IReadOnlyList<VuzavoviShopItem> Items => _chicklets;

    /// <summary>Where the group's id comes from, and until when it is on offer.</summary>
    protected virtual int GroupId => _offer?.ShopId ?? 0;
    protected virtual int EndTime => _offer?.EndTime ?? 0;

    /// <summary>Whether something of a group can be had, and the whole not too often yet.</summary>
    protected static bool IsAvailable(int set, int group) =>
        Exchanges.Get(set).getNode(group) is { } node && node.hasExchangeableChild() && (node.maxClaims == -1 || node.claims < node.maxClaims);

    /// <summary>Places the offers: each goes through <see cref="Add"/>.</summary>
    protected abstract void Fill(IReadOnlyList<ExchangeNode> offers);

    /// <summary>A purchase has ended, well or not.</summary>
    protected abstract void Purchased(VuzavoviShopItem item, bool success);

    public void setRollCallData(int rollCallId, Map rollCallData, int triggerLocation) => _offer = new(rollCallId, triggerLocation);

    public override void make()
    {
        base.make();
        Group = Exchanges.Get(Set).getNode(GroupId);
        if (Group is not { children.Count: > 0 } group)
        {
            Log.Error($"'{type?.getString("key")}' has nothing to offer.");
            close();
            return;
        }
        if (_offer?.Theme is { } theme)
        {
            ShowTheme(theme);
            if (_titleImage != null)
                Helpers.SetContent(_titleImage, theme.getRaw("title_sprite"));
            if (_backgroundImage != null && theme.hasColumn("background_sprite"))
                Helpers.SetContent(_backgroundImage, theme.getRaw("background_sprite"));
        }
        _titleText?.Value = group.typeRow.getStringLocalized("name");
        _devText?.Object.Active = Game.Me!.isDev();
        _devText?.Value = _offer?.Label ?? "";
        SetCloseButtonInactive();
        Fill(group.children);
        setEndTime(EndTime, Ended);
        checkLTOTrackerEnabled(group);
        updateSaleTracker(group.claims, group.maxClaims);
        ShopDelayX();
    }

    protected virtual void ShowTheme(TypeRow theme) { }

    protected void Add(VuzavoviShopItem item, ExchangeNode offer)
    {
        item.setItem(offer.typeRow, false, false);
        item.setModalPrefabKey(type!.getString("key"));
        item.onPurchaseBegin += _ => _pause ??= interactabilityPause(0);
        item.onPurchaseComplete += (item, success) =>
        {
            _pause?.Invoke();
            _pause = null;
            updateSaleTracker(Group!.claims, Group.maxClaims);
            Purchased(item, success);
        };
        _chicklets.Add(item);
    }

    /// <summary>Its time is over. What comes free with something that the player has bought is still theirs.</summary>
    protected virtual void Ended() => _chicklets.ForEach(static item => item.Expire());
}
