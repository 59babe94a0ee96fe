namespace GameTests;

public class ReimbursementTests
{
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>The game ends in the middle of a round, and is started again.</summary>
    [Fact]
    public void A_round_that_was_cut_off_costs_nothing()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        int before;
        using (var play = new Play(folder: folder))
        {
            before = Coins;
            play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 2, null, _ => done()));
            Assert.True(Coins < before);
        }
        using (var play = new Play(folder: folder))
        {
            play.MakeLayers();
            LobbyStep step = Features.Of<LobbyStep>().Single(static step => step.Name == "checkForGameReimbursement");
            Assert.True(step.IsDue);
            Task done = step.Run();
            play.Host.Until(static () => MonoModal.OpenModals.Count > 0);
            play.Host.Run(1);
            play.Host.Tap(MonoModal.OpenModals[0].Object.Find("StateReturn/panel/buttons/take")!);
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
            play.Host.Run(1);
            MonoModal.OpenModals[^1].processBackInput();
            play.Host.Until(() => done.IsCompleted);
            Assert.Equal((before, false), (Coins, step.IsDue));
            play.Ask(answered => _ = new Server.BingoGameReimbursement(after: reply =>
            {
                Assert.False(reply.wasSuccessful);
                answered();
            }));
            foreach (bool comesBack in (ReadOnlySpan<bool>)[false, true]) // nobody's computer fails in every round that goes badly
            {
                play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 1, null, _ => done()));
                Assert.Equal(comesBack, step.IsDue);
                play.Time.Advance(TimeSpan.FromDays(1));
            }
        }
        Directory.Delete(folder, recursive: true);
    }
}
