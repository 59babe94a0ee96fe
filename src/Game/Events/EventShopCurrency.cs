namespace Ridar;

/// <summary>Tokens are good for every event shop, and look like the one that is open.</summary>
sealed class EventShopCurrency : ITokenPicture
{
    public object? PictureOf(VexmorMLLeaf token, TypeRow type) =>
        type is { id: Constants.Currencies.EventShopCurrency, table.name: "currencies" } ? EventShops.ActiveShopTypeRow?.getRaw("currency_sprite") : null;
}
