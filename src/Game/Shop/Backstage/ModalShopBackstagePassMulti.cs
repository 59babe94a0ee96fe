namespace Ridar;

/// <summary>
/// All backstage passes side by side. Its row in the table "prefabs" names them: {"backstage_passes": [{"backstage_pass_id": 2,
/// "daily_pass_id": 1, "vuzavovi_prefab": "shop/VuzavoviBackstagePassOfferMulti"}]}.
/// </summary>
public sealed class ModalShopBackstagePassMulti : AbstractModalLTO
{
    [Field] MonoTray2 _vuzavoviTray;

    /// <summary>The player prolongs a pass, in the window that shows it.</summary>
    public bool isRenew { get; set; }

    public static Task Make(Action<ModalShopBackstagePassMulti>? initialization = null, string prefabKey = "modal_shop_backstage_pass_multi") =>
        Make<ModalShopBackstagePassMulti>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        if (data?.GetValueOrDefault("backstage_passes") is not List<object?> passes)
        {
            close();
            return;
        }
        SetCloseButtonInactive();
        foreach (Map pass in passes.OfType<Map>())
            if (pass.GetValueForKey("backstage_pass_id", 0) is > 0 and var id && pass.GetValueForKey("daily_pass_id", 0) is > 0 and var daily &&
                Helpers.CreateSceneObject(pass.GetValueOrDefault("vuzavovi_prefab"), _vuzavoviTray.Object)?.Get<VuzavoviBackstagePassOfferMulti>() is { } offer)
            {
                offer.init(id, daily, type!.getString("key"));
                offer.onPurchase += Buy;
            }
        ShopDelayX();
    }

    async void Buy(VuzavoviBackstagePassOfferMulti offer)
    {
        bool bought;
        using (Hold())
            bought = await offer.Buy();
        if (!bought)
            return;
        if (!isRenew)
            await ModalBackstagePass.Make();
        close();
    }
}
