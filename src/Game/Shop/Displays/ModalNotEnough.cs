namespace Ridar;

/// <summary>
/// Tells what the player lacks, and offers what helps. Its row in the table "prefabs" has the offers of each currency, as a
/// <see cref="ShopDisplay"/> takes them, and under "_other" those of which there is room for one. It closes by itself when the player has bought enough.
/// </summary>
public sealed class ModalNotEnough : MonoModalAnimated
{
    const string Key = "modal_not_enough";

    [Field] Text _message;
    [Field] Image _picture;
    [Field] ShopTrayClosestOffer _offers;

    /// <summary>Something else, another one each time.</summary>
    [Field] ShopQueue _other;

    VexmorML _cost = null!;

    static Map? Offers(VexmorML cost) => cost.tokens is [VexmorMLLeafCell { rowSet: "currencies" } lacking]
        ? Helpers.GetPrefabData(Key)?.GetValueOrDefault(lacking.rowKey) as Map : null;

    /// <summary>Whether there is something to offer to who can't pay that.</summary>
    public static bool CanHelp(VexmorML cost) => Offers(cost) != null;

    public static Task Make(VexmorML cost, Action<ModalNotEnough>? initialization = null) => Make<ModalNotEnough>(modal =>
    {
        modal._cost = cost;
        initialization?.Invoke(modal);
    }, Key);

    public override void make()
    {
        base.make();
        var lacking = (VexmorMLLeafCell)_cost.tokens[0];
        TellHowMuch();
        Helpers.SetContent(_picture, Helpers.GetSprite(lacking));
        Map missing = new(lacking.data) { ["target"] = _cost.target() - _cost.progress() - 1 }; // what gives just enough helps too
        _offers.setTarget(VexmorML.Make(new List<object?> { missing }));
        Map offers = Offers(_cost)!;
        _offers.onItemBought += Recount;
        _offers.fillWith(offers);
        _other.onItemBought += Recount;
        _other.onNoShopItemsAvailable += () => _other.Object.Active = false;
        _other.fillWith(offers.GetValueOrDefault("_other") as Map ?? []);
    }

    public async void tapShop()
    {
        await ModalShop.Make(static shop =>
        {
            shop.initStartTab(Constants.Shop.TokensStartTabID, 0);
            shop.onItemPurchased += shop.close;
        });
        Recount();
    }

    void Recount()
    {
        if (IsClosed)
            return;
        if (_cost.canAfford())
            close();
        else
            TellHowMuch();
    }

    void TellHowMuch() => _message.Value = new StringLocalized("You need {0} more.", Helpers.Number(_cost.target() - _cost.progress())).value;
}
