/*
 * Checks that rewards are presented to the player before the counters include them. The first test
 * plays a payout over a bare lobby, claims the window if one opens and compares the coin label
 * before and after; the second boots the whole game and reads the window for a new level.
 */
namespace GameTests;

public class PayoutTests
{
    const string Coins = """{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 40}""",
        Magnet = """{"type": "row", "rowSet": "expirables", "operation": "insert", "key": {}, "data": {"type": 2}}""";

    [Theory]
    [InlineData("[]", "")]
    [InlineData($"[{Coins}]", "")]
    [InlineData($"[{Magnet}]", "Magnet ball 1")]
    [InlineData($"[{Coins}, {Magnet}, {Magnet}]", "Coins 40, Magnet ball 2")]
    public void What_was_paid_is_seen_before_it_is_counted(string tokens, string inWindow)
    {
        using var play = new Play();
        play.MakeLayers();
        ModalLobby.Make();
        Text coins = MonoModal.OpenModals[0].Object.Find("coins/amount")!.Get<Text>()!;
        play.Host.Step();

        VexmorMLNode paid = VexmorML.Make(tokens);
        // Stands in for the server having paid: the row holds 540 already, while the label must go
        // on showing 500 until the animation has brought the coins.
        if (tokens.Contains("currencies"))
            Game.Me!.getRowSet("currencies").getOrCreate(1)["amount"] = 540;
        string seen = "";
        bool done = false;
        Helpers.AnimatePayout(paid, onComplete: () => done = true);
        play.Host.Run(0.4f);
        Assert.Equal("500", coins.Value);
        play.Host.Until(() =>
        {
            // The pattern wants exactly two windows, the lobby and the rewards on top. With coins
            // alone none opens, and seen stays empty.
            if (MonoModal.OpenModals is [_, ModalItemsReceived window] && window.Object.Find("claim") is { IsLive: true })
            {
                // Two rows of the same kind come as one entry: two magnets read "Magnet ball 2".
                seen = string.Join(", ", window.Object.GetAllBelow<VuzavoviMLToken>().Select(static item => $"{Text(item, "name")} {Text(item, "reward/amount")}"));
                window.tapClaim();
            }
            return done;
        });
        play.Host.Run(1);
        Assert.Equal((inWindow, tokens.Contains("currencies") ? "540" : "500"), (seen, coins.Value));

        static string Text(Component item, string path) => item.Object.Find(path)!.Get<Text>()!.Value;
    }

    [Fact]
    public void Levels_are_rewarded_when_the_player_comes_to_the_lobby()
    {
        using var play = new Play(Design.With(("new_player", """{"id": 90, "row_set": "currencies", "key": "2", "data": {"amount": 90}}""")));
        Scene.Load("Game");
        // The lobby is loaded only once booting is complete.
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        ModalItemsReceived? window = null;
        play.Host.Until(() => (window = MonoModal.OpenModals.OfType<ModalItemsReceived>().FirstOrDefault()) != null);
        Assert.Equal(("Level 3!", "130"), (window!.Object.Find("ribbon/label")!.Get<Text>()!.Value, window.Object.GetBelow<VuzavoviMLToken>()!.Object.Find("reward/amount")!.Get<Text>()!.Value));
    }
}
