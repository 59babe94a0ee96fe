namespace Ridar;

/// <summary>Shows what the daub highlighter does, and where there are some.</summary>
public sealed class ModalShopDaubHighlight : MonoModalAnimated
{
    public static Task Make(Action<ModalShopDaubHighlight>? initialization = null, string prefabKey = "modal_shop_daub_highlight") =>
        Make<ModalShopDaubHighlight>(initialization, prefabKey);

    public async void tapShop()
    {
        await ModalShop.Make(static shop => shop.initStartTab(Constants.Shop.BoostsStartTabID, 0));
        close();
    }
}
