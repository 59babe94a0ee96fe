namespace Ridar;

public sealed partial class ModalShop
{
    /// <summary>On which part of a shelf an offer stands.</summary>
    public enum ShopItemSize { TallLeft = 0, Small = 1, TallRight = 2, Tall = 3 }

    public enum ShopItemType { IconMLDisplay = 0, IconText = 1, MLDisplay = 2, AdView = 3, Timed = 4, Grid = 5 }

    /// <summary>A place on a shelf: a row of "modal_shop_items".</summary>
    public sealed class ShopItemData(TypeRow place)
    {
        public TypeRow Place => place;

        /// <summary>What is sold there; null for something that the shop doesn't sell, such as the gift box.</summary>
        public TypeRow? Offer { get; } = place.getString("shop_items") is { Length: > 0 } id ? TypeSelect.Select("shop_items", int.Parse(id)) : null;

        /// <summary>A template of its own: a key of "prefabs", or a path.</summary>
        public string Prefab => place.getString("prefab");
        public IReadOnlyList<string> Icons { get; } = [.. (place.getRaw("icon_sprites") as List<object?> ?? []).Select(Values.Text)];
        public ShopItemSize Size { get; } = Enum.Parse<ShopItemSize>(place.getString("size"));
        public ShopItemType Type { get; } = Enum.Parse<ShopItemType>(place.getString("type"));
        public bool IsActive => place.getBool("active");
        public bool IsText => Type is ShopItemType.IconText or ShopItemType.AdView or ShopItemType.Timed;

        /// <summary>"20%" and "more".</summary>
        public string Discount => place.getString("discount_value") is { Length: > 0 } value
            ? $"{value.Replace("%", Localizations2.Numbers.PercentSymbol)} {new StringLocalized(place.getString("discount_text")).value}".TrimEnd() : "";
    }
}
