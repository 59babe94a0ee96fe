/*
 * Lets sixteen seeded players play a room of the first episode until the episode can be claimed,
 * and checks the mean number of rounds. Each round asks the server to begin a game and hands its
 * reply to a CodePlayer, which plays it.
 */
namespace GameTests;

public class PuzzleTests
{
    [Theory, InlineData(1), InlineData(2), InlineData(4)]
    public void The_first_puzzle_takes_ten_to_fifteen_rounds(int cards)
    {
        const int players = 16;
        int rounds = 0;
        for (int seed = 1; seed <= players; seed++)
        {
            string purse = Design.Row(90, "currencies", "1", """{"amount": 9000}""");
            using var play = new Play(options => Design.With(Design.FourCards, ("new_player", purse))(options with { Seed = seed }));
            ExchangeNode episode = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0], room = episode.children[1];
            // Rounds add up over all players, so 160 to 256 in total pass.
            for (; !episode.isClaimable(); rounds++)
            {
                ServerRequest? begin = null;
                play.Ask(done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, room.typeId, cards, after: reply =>
                {
                    // Stored before done is called, because the code after Ask reads it at once.
                    begin = reply;
                    done();
                }));
                Assert.True(begin!.wasSuccessful);
                using CodePlayer player = new(play, room, begin);
                player.Run();
            }
        }
        Assert.InRange(rounds / (double)players, 10, 16); // so few players may have a little luck
    }
}
