namespace Ridar;

/// <summary>
/// Sells one thing of the shop by itself. Its row in the table "prefabs" names it: {"shop_item": 301}, or a list of which the first
/// that the player can buy is taken. A new offer is such a row:
/// <code>{"key": "modal_shop_tickets", "path": "shop/ModalShopItem", "data": {"shop_item": 301, "icon_sprites": ["kit/ticket"]}}</code>
/// </summary>
public class ModalShopItem : ModalOffer
{
    public static Task Make(Action<ModalShopItem>? initialization, string prefabKey) => Make<ModalShopItem>(initialization, prefabKey);

    /// <summary>Whoever doesn't buy the first is offered the second.</summary>
    public static async Task MakeInTurn(string firstKey, string secondKey)
    {
        ExchangeNode? first = FirstOf(firstKey);
        int claims = first?.claims ?? 0;
        await Make(null, firstKey);
        if ((first?.claims ?? 0) == claims && IsAvailable(secondKey))
            await Make(null, secondKey);
    }

    /// <summary>The key of the window that has the bingo pass for this player.</summary>
    public static string BingoPassShop =>
        IsSold(Constants.ExchangeNodeIds.ShopItems.BingoPassFTUE) ? "modal_shop_bingo_pass_ftue" :
        IsSold(Constants.ExchangeNodeIds.ShopItems.BingoPassPack) && PassTrack.HasSecondVersion(RuleWorld.Instance) ? "modal_shop_bingo_pass_pack" :
        "modal_shop_bingo_pass";

    public static Task MakeBingoPassShop(Action<ModalShopItem>? initialization = null) => Make(initialization, BingoPassShop);

    public static Task MakeBingoPassPackShop(Action<ModalShopItem>? initialization = null) => Make(initialization, "modal_shop_bingo_pass_pack");

    static bool IsSold(int shopItem) => TypeSelect.Select(Constants.Shop.TypeTableName, shopItem)?.getVXM("req_ml").canAfford() == true;

    public static List<int> getShopItemIds(string prefabKey) => Helpers.GetPrefabData(prefabKey)?.GetValueOrDefault("shop_item") switch
    {
        null => [],
        List<object?> ids => [.. ids.Select(Values.IntOrZero)],
        var id => [Values.IntOrZero(id)],
    };

    /// <summary>Whether the window of that key has something to sell to the player.</summary>
    public static bool IsAvailable(string prefabKey) => FirstOf(prefabKey) != null;

    static ExchangeNode? FirstOf(string prefabKey) =>
        getShopItemIds(prefabKey).Select(Exchanges.Get(Constants.ExchangeIds.ShopItems).getNode).FirstOrDefault(static node => node?.isExchangeable() == true);

    public override void make()
    {
        base.make();
        int call = data?.GetValueForKey("roll_call", 0) ?? 0;
        setEndTime(TypeSelect.Select("roll_calls", call)?.getInt("duration") > 0 ? Game.Me!.getRowSet("roll_calls").getOrCreate(call).getInt("end_time") : 0, Ended);
        Show(FirstOf(type!.getString("key")));
    }
}
