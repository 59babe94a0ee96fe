namespace Ridar;

/// <summary>The same, opened by its key: "shop_chain_category" in its row says what it sells, "roll_call" whose end is its own.</summary>
public sealed class ModalShopBOBO : ModalShopBOBOTemplate
{
    protected override int GroupId => data!.GetValueForKey("shop_chain_category", 0);
    protected override int EndTime => data!.GetValueForKey("roll_call", 0) is > 0 and var call && TypeSelect.Select("roll_calls", call)?.getInt("duration") > 0
        ? Game.Me!.getRowSet("roll_calls").getOrCreate(call).getInt("end_time") : 0;

    public static bool IsAvailable(string prefabKey) => Exchanges.Get(Constants.ExchangeIds.ShopChainCategories)
        .getNode(Helpers.GetPrefabData(prefabKey)?.GetValueForKey("shop_chain_category", 0) ?? 0)?.hasExchangeableChild() == true;
}
