/*
 * Fills a fixed set of tiles with the rows of "seasons_star_shop" whose requirement the player
 * meets. make also subscribes to the currency row, whose changes rewrite the star count and let
 * each tile check itself again, until OnDestroy unsubscribes.
 */
namespace Ridar;

/// <summary>Sells a few prizes for stars, which players get for cards that they have twice.</summary>
public sealed class ModalStarShop : MonoModalAnimated
{
    [Field] Text _starText;
    [Field] List<VuzavoviStarShop> _starShopItems;

    VexmorRow _stars = null!;

    public static Task Make(Action<ModalStarShop>? initialization = null, string prefabKey = "modal_star_shop") => Make<ModalStarShop>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _stars = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DuplicatePackCurrency);
        _stars.OnFrameAfterChange += handleCurrencyChange;
        TypeRow[] shown = [.. TypeSelect.Select("seasons_star_shop")!.sort("sort_order", false).Where(static row => row.getVXM("req_ml").canAfford())];
        // The tiles set the limit: with 4 tiles and 3 rows the last tile is hidden, with 6 rows
        // the last two are left out.
        for (int i = 0; i < _starShopItems.Count; i++)
            if (_starShopItems[i].Object.Active = i < shown.Length)
                _starShopItems[i].initData(shown[i]);
        handleCurrencyChange(_stars);
    }

    void handleCurrencyChange(VexmorRow row)
    {
        _starText.Value = Helpers.Number(row.getInt("amount"));
        foreach (VuzavoviStarShop item in _starShopItems)
            item.detectState();
    }

    protected override void OnDestroy()
    {
        // Still null if the window goes away before make has run.
        if (_stars != null)
            _stars.OnFrameAfterChange -= handleCurrencyChange;
        base.OnDestroy();
    }
}
