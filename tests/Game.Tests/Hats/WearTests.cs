/*
 * Tests what a hat brings: 100 tokens for putting it on, and a line of 5 among the results of a
 * round.
 */
namespace GameTests;

public class WearTests
{
    [Fact]
    public void Who_has_earned_a_hat_is_paid_for_wearing_it()
    {
        using var play = HatTests.Begin(Give.Allow());
        play.MakeLayers();
        // Stands in for a played round, which HatWear asks for before it pays.
        Give.Cell(play, "hats", 1, "rounds", 1);
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken);
        int before = coins.getInt("amount");
        ModalHat.Make(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/buttons/wear")!);
        // The window closes only after a reply that was not refused, so the payout can be checked
        // then.
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        Assert.Equal(before + 100, coins.getInt("amount"));
    }

    [Fact]
    public void Who_wears_one_finds_coins_among_the_results_of_a_round()
    {
        using var player = HatTests.Enter(Give.Allow());
        // With this set, EarnHats adds hat_paid to the reply at the round's end.
        Give.Cell(player.Play, "hats", 1, "worn", 1);
        player.Enter(room: 1, cards: 2);
        player.PlayTo<BingoState.StatePostGame>();
        player.Host.Until(static () => RoomPlayer.Open<ModalPostGame>()?.Object.GetBelow<AnimatedAfterBingoHat>() != null);
        SceneObject line = RoomPlayer.Open<ModalPostGame>()!.Object.GetBelow<AnimatedAfterBingoHat>()!.Object;
        Assert.Equal("5", line.GetBelow<VuzavoviMLToken>()!.Object.GetBelow<Text>()!.Value);
    }
}
