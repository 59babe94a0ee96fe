/*
 * Sells a row of offers in which a lock covers each one that the rules don't allow yet. The base's
 * make passes the theme to ShowTheme first, because Fill needs the two backgrounds when it sets up
 * the items. When a purchase ends, Purchased either closes the window or refreshes what is still
 * unclaimed, and Unlock plays the lock away where the rules now allow the offer.
 */
using System.Numerics;

namespace Ridar;

/// <summary>One thing is bought, and others come free after it, each when the one before it was taken.</summary>
public class ModalShopBOGXTemplate : ModalOfferGroup
{
    const float LockGrows = 0.5f, LockFades = 0.8f;

    [Field] MonoTray2 _tray;
    [Field] Text? _buyOneGetXText;
    [Field] Sound _unlockSound;

    /// <summary>
    /// Both stay null without a theme, and setItemUI then leaves the item's picture as it is.
    /// </summary>
    object? _paidBackgroundData, _freeBackgroundData;

    protected override int Set => Constants.ExchangeIds.ShopChainCategories;

    public static Task Make(Action<ModalShopBOGXTemplate>? initialization, string prefabKey) => Make<ModalShopBOGXTemplate>(initialization, prefabKey);

    public static bool IsAvailable(int categoryId) => IsAvailable(Constants.ExchangeIds.ShopChainCategories, categoryId);

    static bool IsFree(ExchangeNode offer) => offer.getCost().tokens.Count == 0;

    protected override void ShowTheme(TypeRow theme) =>
        (_paidBackgroundData, _freeBackgroundData) = (theme.getRaw("paid_vuzavovi_background"), theme.getRaw("free_vuzavovi_background"));

    protected override void Fill(IReadOnlyList<ExchangeNode> offers)
    {
        _tray.fillWith<VuzavoviShopItemBOGX, ExchangeNode>(offers, (item, offer) =>
        {
            bool isLocked = offer.isLockedByRules() && !offer.claimed;
            item.setItemUI(IsFree(offer) ? _freeBackgroundData : _paidBackgroundData, isLocked, !isLocked);
            Add(item, offer);
            // The sign stands between neighbours, so three offers get two. The last one exists, as
            // make closes the window before Fill when the group has no children.
            if (offer != offers[^1])
                item.setPlusSignActive();
        });
        int free = offers.Count(IsFree);
        _buyOneGetXText?.Value = (free == 1 ? new StringLocalized("Buy one, and one more comes free!")
            : new StringLocalized("modal_shop_bogx_sale_display", Helpers.Number(free))).value;
    }

    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        // Closes in three cases: a purchase failed before any offer was claimed, nothing can be
        // had any more, or the last item was taken. A failure after the first claim keeps the
        // window open for the rest.
        if (!success && !Group!.children.Any(static offer => offer.claimed) || !Group!.hasExchangeableChild() || Items[^1] == item && success)
        {
            close();
            return;
        }
        // The cast to the derived item holds because Fill adds no other kind.
        foreach (VuzavoviShopItemBOGX other in Items.Where(static other => !other.isClaimed)) // what was taken stays so when the offer is over
        {
            other.determineState();
            if (other.lockImage.Object.Active && !other.shopItemExchange.isLockedByRules())
                Unlock(other);
        }
    }

    /// <summary>
    /// Growing and fading start together, but the fade is longer, so the button works after 0.8
    /// seconds and not after 0.5.
    /// </summary>
    void Unlock(VuzavoviShopItemBOGX item) => new Sequence().Owner(this)
        .Append(() => SoundPlayer.PlaySoundClip(_unlockSound))
        .Append(item.lockImage.Object.ScaleTo(new Vector3(2), LockGrows)).Join(item.lockImage.FadeTo(0, LockFades))
        .Append(() =>
        {
            item.lockImage.Object.Active = false;
            item.buyButton.Interactable = true;
        });
}
