namespace Ridar;

public static class ShopHelpers
{
    extension(Helpers)
    {
        /// <summary>
        /// What a display of the shop is to offer, from lists of ids under "_sale_themes", "_sale_ids", "_shop_items" and
        /// "_shop_categories": the sales first, then the rest in the order of the lists.
        /// </summary>
        public static List<ShopItem> ParseShopData(Map data)
        {
            List<ShopItem> items = Sales(data.GetList<int>("_sale_themes"), data.GetList<int>("_sale_ids"));
            items.AddRange(data.GetList<int>("_shop_items").Concat(InCategories(data.GetList<int>("_shop_categories"))).Select(static id => new ShopItem(id)));
            return items;
        }

        /// <summary>The same under keys without the leading line, and one more id under "shop_item"; only what can be bought, the most important first.</summary>
        public static List<ShopItem> ParseShopData1(Map data)
        {
            List<int> ids = data.GetList<int>("shop_items");
            if (data.ContainsKey("shop_item"))
                ids = [.. ids, data.GetValueForKey("shop_item", 0)];
            return [.. Sales(data.GetList<int>("sale_themes"), data.GetList<int>("sale_ids"))
                .Concat(ids.Concat(InCategories(data.GetList<int>("shop_categories"))).Select(static id => new ShopItem(id)).Where(static item => item.available))
                .OrderByDescending(static item => item.priority == -1 ? int.MaxValue : item.priority)];
        }

        static List<ShopItem> Sales(List<int> themes, List<int> ids) => [.. (Context.Get<SalePackages>()?.salePackagesSorted ?? [])
            .Where(sale => sale.theme != 0 && themes.Contains(sale.theme) || ids.Contains(sale.id)).Select(static sale => new ShopItem(sale))];

        static IEnumerable<int> InCategories(List<int> categories) => categories.SelectMany(static category =>
            TypeSelect.Select("shop_items")?.where("active", "=", 1).where("category", "=", category).rows.Select(static row => row.id) ?? []);
    }
}
