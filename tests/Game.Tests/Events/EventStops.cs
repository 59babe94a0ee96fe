/*
 * Brings up the windows of events, one method for each Stop. Each sets the player's rows with
 * Give.Cell first and makes the window after that, so the window finds them as they should be. The
 * methods that return strings are iterators: they yield a label while a view stands, and what
 * follows a yield runs only when the caller asks for the next one. The rounds of the games share
 * Round, which opens the event with Begin and plays in its room.
 */
namespace GameTests;

static class EventStops
{
    /// <summary>
    /// Looked up at each use, so it comes from the exchanges as they are at that moment.
    /// </summary>
    static ExchangeNode Castle => Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(5)!;

    [Stop("modal_event_launch")]
    static void Launch(Play play)
    {
        // The time is in seconds, so the event has a little over two days left.
        Give.Cell(play, "event_bingo_groups", 5, "end_time", ServerTime.Now + 200_000);
        ModalEventLaunch.Make(5, "modal_event_launch");
    }

    /// <summary>
    /// Shows the open shop twice, with one thing left and with full shelves, then each other shop.
    /// First throws if no shop is open at the start.
    /// </summary>
    [Stop("modal_event_shop")]
    static IEnumerable<string> Shop(Play play)
    {
        VexmorRow open = Game.Me!.getRowSet(EventShops.RowSet).First(static shop => shop.getInt("end_time") > ServerTime.Now);
        TypeRow shop = open.type!;
        // Kept because the loop below overwrites it; it is put back at the very end, which needs a
        // caller who goes through all the labels.
        int end = open.getInt("end_time");
        foreach ((string side, bool isLast) in new[] { ("last of them", true), ("shelves", false) }) // who buys the last one gets the gift
        {
            OpenShop(play, shop, isLast);
            yield return side;
        }
        foreach (TypeRow other in TypeSelect.Select("event_shops")!.rows.Where(row => row.id != shop.id)) // each has its own look
        {
            // One shop is open at a time: this one is closed before the other opens, and the other
            // is closed again after its label.
            Give.Cell(play, EventShops.RowSet, shop.id, "end_time", 0);
            Give.Cell(play, EventShops.RowSet, other.id, "end_time", ServerTime.Now + 200_000);
            OpenShop(play, other, isLast: false);
            yield return other.getString("name");
            Give.Cell(play, EventShops.RowSet, other.id, "end_time", 0);
        }
        Give.Cell(play, EventShops.RowSet, shop.id, "end_time", end);
    }

    /// <param name="isLast">All but one thing is bought, and that can be paid.</param>
    static void OpenShop(Play play, TypeRow shop, bool isLast)
    {
        // The window of the view before is removed, or two shops would lie over each other.
        RoomPlayer.Open<ModalEventShop>()?.Object.Destroy();
        ExchangeNode gift = Exchanges.Get(Constants.ExchangeIds.EventShop).getNode(shop.getInt("event_shops_item_root"))!;
        Give.Cell(play, EventShops.RowSet, shop.id, "education_seen", 1);
        Give.Cell(play, "event_shop_items", gift.typeId, "claims", 0); // or it would be closed
        // With isLast, an item that can be bought 3 times gets 2 claims in the first place and 3
        // in the others, so a single purchase is left. Otherwise all start at 0.
        foreach ((int place, ExchangeNode item) in gift.children.Index())
            Give.Cell(play, "event_shop_items", item.typeId, "claims", !isLast ? 0 : place == 0 ? item.maxClaims - 1 : item.maxClaims);
        // Exactly the price of that last purchase, or nothing at all for full shelves.
        Give.Cell(play, "currencies", Constants.Currencies.EventShopCurrency, "amount", isLast ? (int)gift.children[0].getCost().target() : 0);
        ModalEventShop.Make();
        play.Host.Run(2);
    }

    [Stop("modal_event_shop_launch")]
    static void ShopLaunch() => ModalEventShopLaunch.Make();

    [Stop("modal_event_puzzle_info")]
    static void Pictures() => ModalEventPuzzleInfo.Make(Castle);

    [Stop("modal_event_puzzle_complete")]
    static void Picture() => ModalEventPuzzleComplete.Make(Castle);

    [Stop("modal_puzzle_prestige_up")]
    static IEnumerable<string> Rank(Play play)
    {
        ModalPuzzlePrestigeUp.Make(Castle);
        play.Host.Run(1.8f, 0.1f); // it leaves by itself
        yield return "up";
    }

    [Stop("modal_bingo_bowling")]
    static IEnumerable<string> BowlingRound(Play play) => Round(play, 3);

    [Stop("modal_bingo_castle")]
    static IEnumerable<string> CastleRound(Play play) => Round(play, 5);

    [Stop("modal_bingo_market")]
    static IEnumerable<string> MarketRound(Play play) => Round(play, 7);

    [Stop("modal_bingo_magic")]
    static IEnumerable<string> MagicRound(Play play) => Round(play, 9);

    /// <summary>
    /// Opens a group's event for the player: the feature is claimed, the start lies in the past,
    /// the end ahead, and both introductions count as seen, so that they don't come up in front of
    /// the room.
    /// </summary>
    public static void Begin(Play play, int group)
    {
        Give.Cell(play, "feature_unlocks", 7, "claims", 1);
        Give.Cell(play, "event_bingo_groups", group, "theme", group);
        Give.Cell(play, "event_bingo_groups", group, "start_time", 1);
        Give.Cell(play, "event_bingo_groups", group, "launch_seen", 1);
        Give.Cell(play, "event_bingo_groups", group, "education_seen", 1);
        Give.Cell(play, "event_bingo_groups", group, "end_time", ServerTime.Now + 200_000);
    }

    static IEnumerable<string> Round(Play play, int group)
    {
        Begin(play, group);
        var player = new RoomPlayer(play);
        player.Enter(group, 2, Constants.ExchangeIds.EventBingoRooms);
        player.PlayFor(12);
        yield return "2";
        // Runs after the view was used. It leaves the room, so that whatever comes next starts
        // from the lobby.
        Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby("the room");
    }
}
