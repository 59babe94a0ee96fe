namespace Ridar;

/// <summary>Sells for what the rounds of events bring. When all is bought, the great gift opens, and rarer things take the shelves.</summary>
public sealed class ModalEventShop : AbstractModalLTO
{
    [Field] MonoTray2 _shopItemTray;
    [Field] Image _background;
    [Field] Text _name;
    [Field] Text _balance;

    /// <summary>The great gift, and what is in it.</summary>
    [Field] SceneObject _largeRewardHolder;
    [Field] MLDisplay _largeReward;
    [Field] Text _largeRewardText;
    [Field] RigPlayer _giftbox;
    [Field] Sound _giftboxIntroSFX, _giftboxOpenSFX;

    VexmorRow _eventShopPRow = null!;
    ExchangeNode _eventShopRoot = null!;
    VexmorRow? _currency;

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
        ShowGoods();
        setEndTime(_eventShopPRow.getInt("end_time"), close);
        _currency = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.EventShopCurrency);
        _currency.OnFrameAfterChange += ShowBalance;
        ShowBalance(_currency);
        if (_eventShopPRow.getInt("education_seen") == 0 && _eventShopPRow.getInt("education_pops") < Helpers.settingInt("event_room_education_max_pops"))
        {
            _ = new Server.EventShopsEducationSeen(shop.id);
            tapInfo();
        }
        if (Game.Me.personal.getInt("event_shop_alert") > 0 || _eventShopPRow.getInt("launch_seen") == 0)
            _ = new Server.EventShopsOpened();
        ShopDelayX();
    }

    void ShowGoods()
    {
        _shopItemTray.refillWith<VuzavoviEventShopItem, ExchangeNode>([.. EventShops.Goods(_eventShopRoot)], (item, node) =>
        {
            item.initialize(node);
            item.onPurchaseComplete += handlePurchaseItemComplete;
        });
        _largeReward.fillDisplay(_eventShopRoot.getPayout(Multiplier));
        if (!_eventShopRoot.claimed)
            return;
        _largeRewardText.Value = new StringLocalized("The gift is yours! Now you get to see the rare things.").value;
        _giftbox.Play("open");
    }

    internal static float Multiplier => Helpers.GetEconomyMultiplier("event_shop_multiplier");

    void ShowBalance(VexmorRow row) => _balance.Value = Helpers.Number(row.getInt("amount"));

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_event_shop");

    async void handlePurchaseItemComplete()
    {
        if (EventShops.GetActiveShop == null)
            close();
        if (!_eventShopRoot.isClaimable())
            return;
        using Held taps = Hold();
        ServerRequest reply = await _eventShopRoot.claim();
        if (!ModalMessage.TellsRefusal(reply) && !IsClosed)
        {
            VexmorMLNode rest = VexmorML.Make("[]");
            foreach (VexmorML token in Helpers.ServerRequestPayout(reply).tokens)
                if (token is not VexmorMLLeafCell { rowSet: "frames" } frame)
                    rest.merge(token);
                else if (Game.Me!.getRowSet("frames").getOrCreate(frame.rowKey).getInt("amount") == 1) // the shop may have been here before
                    await ModalFrameUnlock.Make(Values.IntOrZero(frame.rowKey));
            await playGiftboxOpenAnimation();
            await ModalItemsReceived.Make(rest, static modal => modal.setTitleText(new("You bought everything!")));
        }
        if (reply.wasSuccessful && !IsClosed)
            ShowGoods();
    }

    Sequence playGiftboxOpenAnimation() => new Sequence().Owner(this).AppendSound(_giftboxIntroSFX).Append(_largeRewardHolder.ScaleTo(1.25f, 0.4f).Ease(Ease.OutBack))
        .Append(() => _giftbox.Play("open")).AppendSound(_giftboxOpenSFX).AppendInterval(1)
        .Append(_largeRewardHolder.ScaleTo(1, 0.2f)); // or it would stand on its text

    protected override void OnDestroy()
    {
        if (_currency != null)
            _currency.OnFrameAfterChange -= ShowBalance;
        base.OnDestroy();
    }
}
