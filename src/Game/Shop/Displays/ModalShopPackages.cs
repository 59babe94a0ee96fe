namespace Ridar;

/// <summary>Packages to swipe through. Its row in the table "prefabs" names them, as a <see cref="ShopDisplay"/> takes them.</summary>
public sealed class ModalShopPackages : MonoModalAnimated
{
    [Field] ShopCarousel _offers;

    public override void make()
    {
        base.make();
        _offers.onNoShopItemsAvailable += close;
        _offers.fillWith(data ?? []);
    }
}
