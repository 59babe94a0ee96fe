namespace GameTests;

public class WearTests
{
    [Fact]
    public void Who_has_earned_a_hat_is_paid_for_wearing_it()
    {
        using var play = HatTests.Begin(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, "hats", 1, "rounds", 1);
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken);
        int before = coins.getInt("amount");
        ModalHat.Make(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/buttons/wear")!);
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        Assert.Equal(before + 100, coins.getInt("amount"));
    }
}
