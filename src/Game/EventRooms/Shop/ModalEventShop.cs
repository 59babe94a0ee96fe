/*
 * Fills the window of the active event shop from its type row, lists the children of its root node
 * as things to buy, and gives out the root's own payout once that can be claimed. make does the
 * setup and follows the currency row for the balance. Each item reports a purchase to
 * handlePurchaseItemComplete, which does nothing until the root is claimable; then it claims,
 * shows frames and the other gifts, and closes the window. The end time closes it too, so the code
 * checks IsClosed after waiting.
 */
namespace Ridar;

/// <summary>Sells for what the rounds of events bring. When all is bought, the great gift opens, and the shop closes.</summary>
public sealed class ModalEventShop : AbstractModalLTO
{
    const float Pause = 1;

    [Field] MonoTray2 _shopItemTray;
    [Field] Image _background, _logo;

    /// <summary>As many as the shop has.</summary>
    [Field] List<Image> _ornaments;
    [Field] Text _name;
    [Field] Text _balance;

    /// <summary>The great gift, and what is in it.</summary>
    [Field] SceneObject _largeRewardHolder;
    [Field] MLDisplay _largeReward;

    /// <summary>Where its box is opened, in front of everything else.</summary>
    [Field] SceneObject _giftboxArea, _giftboxAnchor;
    [Field] Sound _giftboxIntroSFX, _giftboxOpenSFX;

    VexmorRow _eventShopPRow = null!;
    ExchangeNode _eventShopRoot = null!;
    VexmorRow? _currency;

    /// <summary>
    /// Opens nothing without an active shop, because make relies on there being one.
    /// </summary>
    public static Task Make(Action<ModalEventShop>? initialization = null) =>
        EventShops.GetActiveShop == null ? Task.CompletedTask : Make<ModalEventShop>(initialization, "modal_event_shop");

    public override void make()
    {
        _eventShopPRow = EventShops.GetActiveShop!;
        _eventShopRoot = EventShops.RootOf(_eventShopPRow)!;
        TypeRow shop = _eventShopPRow.type!;
        base.make();
        SetCloseButtonInactive();
        _name.Value = new StringLocalized(shop.getString("name")).value;
        Helpers.SetContent(_background, shop.getString("background"));
        Helpers.SetContent(_logo, shop.getString("logo"));
        List<object?> ornaments = shop.getJsonList("ornaments") ?? [];
        // Pictures without an entry in the shop's list are hidden, and entries beyond the number
        // of pictures are ignored.
        for (int i = 0; i < _ornaments.Count; i++)
        {
            _ornaments[i].Object.Active = i < ornaments.Count;
            if (i < ornaments.Count)
                Helpers.SetContent(_ornaments[i], ornaments[i]);
        }
        // The same payout fills both the shop's own large reward and the general display, so the
        // two agree.
        VexmorMLNode gift = _eventShopRoot.getPayout(Multiplier);
        Helpers.CreateSceneObject(shop.getRaw("large_reward_prefab"), _largeRewardHolder)?.Get<EventShopsLargeReward>()?.initialize(gift);
        _largeReward.fillDisplay(gift);
        _giftboxArea.Active = false;
        if (Helpers.Create<Template>(shop.getRaw("shop_item_vuzavovi")) is { } tile)
            _shopItemTray.setVuzavoviPrefabDefault(tile);
        // Each item reports here, since any of them may be the last one that the great gift waits
        // for.
        _shopItemTray.fillWith<VuzavoviEventShopItem, ExchangeNode>(_eventShopRoot.children, (item, node) =>
        {
            item.initialize(node);
            item.onPurchaseComplete += handlePurchaseItemComplete;
        });
        setEndTime(_eventShopPRow.getInt("end_time"), close);
        _currency = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.EventShopCurrency);
        _currency.OnFrameAfterChange += ShowBalance;
        // The event only tells of later changes, so the first amount is shown by hand.
        ShowBalance(_currency);
        // Opens by itself only while it is unseen and below the limit: with a limit of 3, counts
        // of 0, 1 and 2 open it, and 3 doesn't.
        if (_eventShopPRow.getInt("education_seen") == 0 && _eventShopPRow.getInt("education_pops") < Helpers.settingInt("event_room_education_max_pops"))
        {
            _ = new Server.EventShopsEducationSeen(shop.id);
            tapInfo();
        }
        // Either a pending alert or a launch not yet seen is enough to tell the server that the
        // shop was opened.
        if (Game.Me.personal.getInt("event_shop_alert") > 0 || _eventShopPRow.getInt("launch_seen") == 0)
            _ = new Server.EventShopsOpened();
        ShopDelayX();
        handlePurchaseItemComplete(); // who lost the game right after the last purchase has the gift still to come
    }

    /// <summary>
    /// The launch window uses it as well, so both promise the same amounts.
    /// </summary>
    internal static float Multiplier => Helpers.GetEconomyMultiplier("event_shop_multiplier");

    void ShowBalance(VexmorRow row) => _balance.Value = Helpers.Number(row.getInt("amount"));

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_event_shop");

    /// <summary>
    /// Runs after each successful purchase and once from make. Until the root can be claimed, it
    /// returns without touching anything.
    /// </summary>
    async void handlePurchaseItemComplete()
    {
        if (!_eventShopRoot.isClaimable())
            return;
        using Held taps = Hold(), numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        // The holds on taps and on number updates are taken before the claim, so that the player
        // can't buy meanwhile and the balances don't give the gift away before it is shown.
        ServerRequest reply = await _eventShopRoot.claim();
        // The shop may have ended during the claim, and a window that is closed must not play the
        // gift.
        if (!ModalMessage.TellsRefusal(reply) && !IsClosed)
        {
            await new Sequence().Owner(this).AppendInterval(Pause); // what was bought last has landed by then, or opens
            await inFront();
            // Gathers what isn't a frame. Frames each get a window of their own, one after
            // another, and are left out here so that they aren't shown twice.
            VexmorMLNode rest = VexmorML.Make("[]");
            foreach (VexmorML token in Helpers.ServerRequestPayout(reply).tokens)
                if (token is VexmorMLLeafCell { rowSet: "frames" } frame)
                    await ModalFrameUnlock.Make(Values.IntOrZero(frame.rowKey));
                else
                    rest.merge(token);
            // Made only now, from the shop's own prefab; the one object plays intro, open and
            // outro.
            AnimationSequenceSkeleton giftbox = Helpers.CreateSceneObject(_eventShopPRow.type!.getRaw("giftbox_prefab"), _giftboxAnchor)!.Get<AnimationSequenceSkeleton>()!;
            await playGiftboxOpenAnimation(giftbox);
            await ModalItemsReceived.Make(rest, numbers.HandOver(), static modal => modal.setTitleText(new("You bought everything!")));
            await playGiftboxCloseAnimation(giftbox);
        }
        // Reached after a refusal as well, so the window closes then too, only without the gift.
        if (!IsClosed)
            close();
    }

    Sequence playGiftboxOpenAnimation(AnimationSequenceSkeleton giftbox)
    {
        // Set when the method is called and not as a step, so the area is there before the intro
        // starts.
        _giftboxArea.Active = true;
        return new Sequence().Owner(this).AppendSound(_giftboxIntroSFX).Append(giftbox.play("intro")).AppendSound(_giftboxOpenSFX).Append(giftbox.play("open"));
    }

    /// <summary>The player sees the empty box for a moment, and then the empty shop.</summary>
    Sequence playGiftboxCloseAnimation(AnimationSequenceSkeleton giftbox) => new Sequence().Owner(this)
        .AppendInterval(Pause).Append(giftbox.play("outro")).Append(() => _giftboxArea.Active = false).AppendInterval(Pause);

    protected override void OnDestroy()
    {
        // Null if the window goes before make has reached the currency.
        if (_currency != null)
            _currency.OnFrameAfterChange -= ShowBalance;
        base.OnDestroy();
    }
}
