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
    static void Shop() => ModalEventShop.Make();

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
}
