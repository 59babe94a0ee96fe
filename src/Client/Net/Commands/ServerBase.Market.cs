/*
 * Sends gifts and telegrams, trades on the commodity market and syncs or mints vessels. Most
 * commands pass their arguments to ServerCommand unchanged, with a callback that runs after the
 * reply is applied. A few first reduce objects to what the server needs: users to their ids, rows
 * to their id column. Lists are not all sent alike, since some are handed over as lists and one is
 * joined with commas, so keep the form each request uses.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class GiftingSendRow(int giftingType, int recipient, List<string> rowKeys, Reply? callback = null)
        : ServerCommand("GiftingSendRow", null, callback, ("giftingType", giftingType), ("recipient", recipient), ("rowKeys", rowKeys));

    public sealed class TelegramOpen(int telegramId, Reply? callback = null)
        : ServerCommand("TelegramOpen", null, callback, ("telegramId", telegramId));

    public sealed class TelegramGiveaway(int telegramId, Reply? callback = null)
        : ServerCommand("TelegramGiveaway", null, callback, ("telegramId", telegramId));

    public sealed class TelegramFreebie(int freebieType, Reply? callback = null)
        : ServerCommand("TelegramFreebie", null, callback, ("freebieType", freebieType));

    public sealed class CommodityMarketGet(Reply? callback = null) : ServerCommand("CommodityMarketGet", null, callback);

    public sealed class CommodityMarketGetFor(int typeId, Reply? callback = null)
        : ServerCommand("CommodityMarketGetFor", null, callback, ("commodityMarketType", typeId));

    public sealed class CommodityMarketListings(Reply? callback = null) : ServerCommand("CommodityMarketListings", null, callback);

    /// <summary>
    /// The market type travels as commodityMarketType here but as typeId in CommodityMarketBuy, and
    /// the order of price and amount differs as well. All three are ints, so the compiler won't
    /// notice swapped arguments.
    /// </summary>
    public sealed class CommodityMarketListAmount(int typeId, int price, int amount, Reply? callback = null)
        : ServerCommand("CommodityMarketListAmount", null, callback, ("price", price), ("commodityMarketType", typeId), ("amount", amount));

    /// <summary>
    /// Takes the id of a listing, not the market type that listing and buying use.
    /// </summary>
    public sealed class CommodityMarketDelist(int marketId, int amount, Reply? callback = null)
        : ServerCommand("CommodityMarketDelist", null, callback, ("marketId", marketId), ("amount", amount));

    public sealed class CommodityMarketBuy(int typeId, int amount, int price, Reply? callback = null)
        : ServerCommand("CommodityMarketBuy", null, callback, ("typeId", typeId), ("amount", amount), ("price", price));

    public sealed class VesselSync(string walletAddress, Reply? callback = null)
        : ServerCommand("VesselSync", null, callback, ("walletAddress", walletAddress));

    public sealed class VesselMint(string fqtn, Reply? callback = null) : ServerCommand("VesselMint", null, callback, ("fqtn", fqtn));

    public sealed class GiftingSendAmount : ServerCommand
    {
        public GiftingSendAmount(int giftingType, int recipient, int amount, Reply? callback = null, string? rowKey = null)
        {
            // Form returns an ordinary dictionary, which can still be extended until it is passed
            // to syncRequest.
            Dictionary<string, string> form = Form(null, ("giftingType", giftingType), ("recipient", recipient), ("amount", amount));
            // Leaves the field out altogether when there is no row, so the server sees a missing
            // rowKey and not an empty one.
            if (!string.IsNullOrEmpty(rowKey))
                form["rowKey"] = rowKey;
            syncRequest("GiftingSendAmount", null, callback, form);
        }
    }

    /// <summary>
    /// Only the ids of the users are sent, as a list. Neither the list nor an entry may be null,
    /// since each user's id is read before the request is made.
    /// </summary>
    public sealed class TelegramSend(int telegramType, int telegramCardType, List<User> who, string message, Reply? callback = null)
        : ServerCommand("TelegramSend", null, callback, ("telegramType", telegramType), ("telegramCardType", telegramCardType),
            ("who", who.ConvertAll(user => user.id)), ("message", message));

    /// <summary>
    /// Joins the row ids into one string: rows with the ids 12 and 15 give "12,15". An empty list
    /// gives an empty string and is still sent, so check for it beforehand.
    /// </summary>
    public sealed class CommodityMarketListRow(int typeId, int price, List<VexmorRow> toSell, Reply? callback = null)
        : ServerCommand("CommodityMarketListRow", null, callback, ("price", price), ("commodityMarketType", typeId),
            ("rowKeys", string.Join(',', toSell.ConvertAll(row => row.getString("id")))));
}
