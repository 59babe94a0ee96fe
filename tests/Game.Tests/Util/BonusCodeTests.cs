/*
 * Redeems bonus codes through the whole game and checks the result code, the message and the
 * coins. Redeem does the work for each code: it sends the code, runs the host and closes the
 * window that comes up. The order matters, since the second try of the same code must find it
 * used.
 */
namespace GameTests;

public class BonusCodeTests
{
    [Fact]
    public void A_code_pays_once_and_says_why_it_does_not()
    {
        using var play = new Play(Design.With(("bonus_codes", $$"""{"id": 9001, "code": "SUMMER", "end_time": 1000, "payout_ml": [{{Design.Coins(40)}}]}""")));
        play.MakeLayers();
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken);
        int before = coins.getInt("amount");

        // The code is matched without regard to case or the space at its end.
        Assert.Equal((1, null), Redeem("helloridar "));
        Assert.Equal(before + 100, coins.getInt("amount"));
        Assert.Equal((-5, "You've already used this bonus code."), Redeem("HELLORIDAR"));
        Assert.Equal((-3, "This bonus code has expired."), Redeem("SUMMER"));
        Assert.Equal((0, "That bonus code doesn't exist."), Redeem("GIVEMEALL"));
        Assert.Equal(before + 100, coins.getInt("amount"));

        (int, string?) Redeem(string code)
        {
            string? told = null;
            // 99 stands for no answer yet. The condition below also reads and closes the open
            // modal each time it is checked.
            int result = 99;
            Helpers.ApplyBonusCode(code, request => result = request.code);
            play.Host.Until(() =>
            {
                if (MonoModal.OpenModals is [ModalMessage message])
                {
                    told = message.Object.GetAllBelow<Text>().Find(text => text.Value.Contains("code"))?.Value;
                    message.forceClose();
                }
                else if (MonoModal.OpenModals is [ModalItemsReceived received] && Promise.Things(received.Object) is { Count: > 0 } said)
                {
                    Assert.Equal([100], said.Values);
                    received.close();
                }
                return result != 99;
            });
            play.Host.Step();
            return (result, told);
        }
    }
}
