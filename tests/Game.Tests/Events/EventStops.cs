namespace GameTests;

static class EventStops
{
    static ExchangeNode Castle => Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(5)!;

    [Stop("modal_event_launch")]
    static void Launch(Play play)
    {
        Give.Cell(play, "event_bingo_groups", 5, "end_time", ServerTime.Now + 200_000);
        ModalEventLaunch.Make(5, "modal_event_launch");
    }

    [Stop("modal_event_shop")]
    static IEnumerable<string> Shop(Play play)
    {
        VexmorRow shop = EventShops.GetActiveShop!;
        ExchangeNode gift = EventShops.RootOf(shop)!;
        Give.Cell(play, EventShops.RowSet, shop.type!.id, "education_seen", 1);
        IReadOnlyList<ExchangeNode> goods = gift.children;
        Give.Cell(play, "event_shop_items", gift.typeId, "claims", 0);
        foreach ((string side, int left) in new[] { ("last of them", 1), ("shelves", goods.Count) }) // who buys the last one gets the gift
        {
            for (int i = 0; i < goods.Count; i++)
                Give.Cell(play, "event_shop_items", goods[i].typeId, "claims", i >= left ? goods[i].maxClaims : left > 1 ? 0 : goods[i].maxClaims - 1);
            Give.Cell(play, "currencies", Constants.Currencies.EventShopCurrency, "amount", left == 1 ? (int)goods[0].getCost().target() : 0);
            ModalEventShop.Make();
            play.Host.Run(2);
            yield return side;
            if (left == 1)
                MonoModal.OpenModals[^1].Object.Destroy();
        }
        foreach (TypeRow other in TypeSelect.Select("event_shops")!.rows.Where(row => row.id != shop.type.id)) // each has its own look
        {
            MonoModal.OpenModals[^1].Object.Destroy();
            Give.Cell(play, EventShops.RowSet, EventShops.ActiveShopTypeRow!.id, "end_time", 0);
            Give.Cell(play, EventShops.RowSet, other.id, "education_seen", 1);
            Give.Cell(play, EventShops.RowSet, other.id, "end_time", ServerTime.Now + 200_000);
            ModalEventShop.Make();
            play.Host.Run(2);
            yield return other.getString("name");
        }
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
        Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby("the room");
    }
}
