/*
 * Plays pinatas through the client's windows and the server's replies: cards of finished rounds
 * fill them, taps break them, and the reward window has to be dismissed before play goes on. Party
 * makes a player whose feature unlock 9 is already claimed, Rounds earns cards, Tap hits the
 * window and Take closes the reward. The tests string these together as one player's session and
 * compare the stored rows after each stage, so the order of the calls matters.
 */
namespace GameTests;

public class PinataTests
{
    static VexmorRow Mine(int id) => Game.Me!.getRowSet("pinatas").getOrCreate(id);

    static Play Party(params string[] rows)
    {
        Play play = new(Design.With(("new_player", string.Join('\n', [Design.Row(90, "feature_unlocks", "9", """{"claims": 1}"""), .. rows]))));
        play.MakeLayers();
        return play;
    }

    /// <summary>Each has two cards.</summary>
    internal static void Rounds(Play play, int count)
    {
        for (; count > 0; count--)
        {
            play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 2, after: _ => done()));
            play.Host.Run(20);
            play.Ask(done => _ = new Server.BingoGameEnd(2, 1, [], 0, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        }
    }

    static void Tap(Play play, ModalPinata window, int times)
    {
        for (; times > 0; times--)
        {
            play.Host.Tap(window.Object.Find("hit")!);
            play.Host.Run(0.3f);
        }
    }

    static void Take(Play play)
    {
        // The newest window is last in the list, so this waits until the reward lies on top of the
        // others.
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
        play.Host.Run(1);
        MonoModal.OpenModals[^1].processBackInput();
    }

    [Fact]
    public void Cards_fill_the_pinatas_of_the_day_one_after_the_other()
    {
        using Play play = Party();
        Assert.Equal(1, Helpers.findPinata()?.id);
        // Two rounds of two cards make 4, which is too few: the eight taps below claim nothing,
        // yet closing the window still runs the callback.
        Rounds(play, 2);
        int calls = 0;
        ModalPinataParty.Make(1, () => calls++);
        var party = (ModalPinataParty)MonoModal.OpenModals[0];
        Tap(play, party, 8);
        party.close();
        play.Host.Run(0.2f);
        Assert.Equal((1, 4, 0), (calls, Mine(1).getInt("cards"), Mine(1).getInt("claims")));

        Rounds(play, 2);
        ModalPinataParty.Make(1, () => calls++);
        party = (ModalPinataParty)MonoModal.OpenModals[0];
        Tap(play, party, 2 + 3);
        play.Host.Run(4); // who stops tapping begins anew
        Tap(play, party, 3);
        // Three taps since the pause are not enough, although eight were made in all; the fourth
        // breaks the pinata.
        Assert.Equal(0, Mine(1).getInt("claims"));
        Tap(play, party, 1);
        Take(play);
        // Another window follows the party, and the callback stays at 1 until that one is closed
        // too.
        play.Host.Until(() => !Exists(party) && MonoModal.OpenModals.Count > 0);
        Assert.Equal((1, 1, 2), (calls, Mine(1).getInt("claims"), Helpers.findPinata()!.id));
        MonoModal.OpenModals.Single().close();
        play.Host.Run(0.2f);
        Assert.Equal(2, calls);
        // Breaking the pinata has already claimed this node, so a second claim has to be refused.
        play.Ask(done => Exchanges.Get(Constants.ExchangeIds.Pinatas).getNode(1)!.claim(onAfterProcess: reply =>
        {
            Assert.False(reply.wasSuccessful);
            done();
        }));

        Rounds(play, 1);
        play.Host.Step(86400);
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        // The two new cards went to pinata 2 while the first keeps its 8, and a new day does not
        // move the player on.
        Assert.Equal((2, 2, 8), (Helpers.findPinata()!.id, Mine(2).getInt("cards"), Mine(1).getInt("cards"))); // it waits for the next cards
    }

    [Fact]
    public void Pinatas_that_were_won_break_in_one_window()
    {
        using Play play = Party(Design.Row(91, "pinatas", "11", """{"amount": 1}"""), Design.Row(92, "pinatas", "14", """{"amount": 1}"""));
        Task done = ModalPinataReward.Make();
        var window = (ModalPinataReward)MonoModal.OpenModals[0];
        // Five taps use up pinata 11 and leave 14 untouched; eight more in the same window then
        // use up 14.
        Tap(play, window, 1 + 4);
        Take(play);
        play.Host.Until(static () => MonoModal.OpenModals.Count == 1);
        play.Host.Run(0.5f);
        Assert.Equal((0, 1), (Mine(11).getInt("amount"), Mine(14).getInt("amount")));
        Tap(play, window, 1 + 7);
        Take(play);
        play.Host.Until(() => done.IsCompleted);
        Assert.Equal(0, Mine(14).getInt("amount"));
    }

    [Fact]
    public void The_gift_of_the_seventh_day_is_broken_at_once()
    {
        // Six days claimed, the last of them 86400 seconds ago, make the next claim the seventh.
        long yesterday = new ManualTime().GetUtcNow().ToUnixTimeSeconds() - 86400;
        using Play play = Party(Design.Row(91, "payouts_timed", "4", $$"""{"last_claim_index": 6, "last_claim_time": {{yesterday}}}"""));
        int before = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        ServerRequest? reply = null;
        play.Ask(done => PayoutsTimed.Get(Constants.PayoutsTimed.DailyPack).claim(onAfterProcess: request =>
        {
            reply = request;
            done();
        }));
        bool seen = false;
        Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply!), onComplete: () => seen = true);
        Take(play);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalPinataReward);
        play.Host.Run(1);
        Tap(play, (ModalPinata)MonoModal.OpenModals[^1], 1 + 7);
        Take(play);
        play.Host.Until(() => seen);
        // The pinata from the gift is already used up when onComplete runs, hence 0; the 360 is a
        // lower bound.
        Assert.Equal((0, true), (Mine(14).getInt("amount"), Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount") >= before + 360));
    }
}
