/*
 * Checks two ways in which one possession is turned into another: the conversion that opens its
 * window by itself in the lobby, and the exchange the player asks for in a shop window. Both tests
 * plant their own design or player rows, drive the windows through the host, and compare the
 * amounts left in the row sets with what the windows showed.
 */
namespace GameTests;

public class ConversionTests
{
    /// <summary>
    /// Uses getOrCreate, so a row the player does not have yet can be asked for as well.
    /// </summary>
    static int Amount(string set, int key) => Game.Me!.getRowSet(set).getOrCreate(key).getInt("amount");

    [Fact]
    public void Too_much_of_something_becomes_something_else()
    {
        using var play = new Play(Design.With(
            ("item_conversion_groups", """{"id": 1, "client_trigger": 1, "active": 1, "req_ml": [], "payout_mode": "Modal", "payout_info": "modal_items_converted"}"""),
            ("item_conversions", $$"""
                {"id": 1, "group": 1, "active": 1, "req_ml": [], "cost": [{{Design.Cell("power_ups", 4, ">=", 2)}}], "active_ml": [],
                "payout_ml": [{{Design.Coins(70)}}]}
                """)));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsConverted>().Any());
        ModalItemsConverted window = MonoModal.OpenModals.OfType<ModalItemsConverted>().Single();
        play.Host.Run(1);
        // A conversion costs 2 and brings 70 coins. Three of them take 6 items and add 210, so
        // 1210 means the player had 1000. The balances are checked before the tap on collect: the
        // window reports a conversion already made.
        Assert.Equal((3, 0, 1210), (window.itemsConverted, Amount("power_ups", 4), Amount("currencies", 1)));
        Assert.Equal([6, 210], Promise.Things(window.Object).Values); // what has gone, and then what has come for it
        window.tapCollect();
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()!.completed);
        Assert.False(ItemConversionSync.ConversionGroupAvailable(1));
    }

    [Fact]
    public void Ridar_takes_as_many_bucks_as_he_can()
    {
        using var play = new Play(Design.With(("new_player", """{"id": 90, "row_set": "currencies", "key": "21", "data": {"amount": 250}}""")));
        play.MakeLayers();
        int before = Amount("currencies", 1);
        Task done = ModalKeshBucksConversion.Make();
        var shop = (ModalKeshBucksConversion)MonoModal.OpenModals[0];
        play.Host.Run(1);
        Assert.Equal("2", shop.Object.Find("panel/paper/packs/amount")!.Get<Text>()!.Value);
        play.Host.Tap(shop.Object.Find("panel/paper/swap")!);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalItemsReceived);
        play.Host.Run(1);
        MonoModal.OpenModals[^1].processBackInput();
        play.Host.Until(() => done.IsCompleted);
        // Of 250 bucks two packs of 100 are swapped, which leaves 50, too few for another pack, so
        // no conversion is available. The two packs bring 800 coins, 400 for each.
        Assert.Equal((50, before + 800, false), (Amount("currencies", 21), Amount("currencies", 1), ModalKeshBucksConversion.ConversionAvailable()));
    }
}
