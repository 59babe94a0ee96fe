/*
 * Checks that PlayerCachedBalances keeps what a player had before a round's rewards. The test
 * writes known amounts into the player's rows, caches them in two steps, changes one of them and
 * then compares the cached values. At the end it adds pieces to the cached puzzle to see when it
 * is complete.
 */
namespace GameTests;

public class BalanceTests
{
    [Fact]
    public void A_round_knows_what_the_player_had_before_it()
    {
        using var play = new Play(Design.With(
            ("payouts_season_pass", """
                {"track": "int", "target": "int", "payout_ml": "rule"}
                {"id": 1, "track": 34, "target": 50, "payout_ml": []}
                {"id": 2, "track": 34, "target": 100, "payout_ml": []}
                {"id": 3, "track": 34, "target": 200, "payout_ml": []}
                """)));
        User me = Game.Me!;
        ExchangeNode room = Exchanges.Get(Constants.ExchangeIds.BingoRooms).getNode(2)!;
        TypeRow[] pieces = [.. TypeSelect.Select("bingo_episode_items")!.where("episode", "=", room.parentNode).rows];
        // All pieces of the episode but the first are owned, so the puzzle is exactly one short.
        foreach (TypeRow piece in pieces[1..])
            me.getRowSet("bingo_episode_items").getOrCreate(piece.id)["amount"] = 1;
        me.getRowSet("currencies").getOrCreate(66)["amount"] = 240;
        me.getRowSet("payouts_milestones").getOrCreate(34)["claims"] = 5;
        me.getRowSet("piggy_banks").create(new() { ["type"] = 1, ["amount"] = 30, ["amount_max"] = 40, ["end_time"] = ServerTime.Now + 60 }, 1);

        var before = new PlayerCachedBalances();
        before.cacheStartGame();
        before.cacheEndGameBeforeProcess(room);
        // Changed only after caching, so a balance read live would give 999 and not the 1000
        // expected below.
        me.getRowSet("currencies").getOrCreate(1)["amount"] = 999;
        Assert.Equal((1000, me.playerLevel, 21), (before.tokenBalance, before.playerLevel, before.powerupBalance));
        // Five claims stand against three milestones: the number stops at 3, and the two claims
        // beyond it add 100 each, which makes 340.
        Assert.Equal((3, 140 + 100 * (5 - 3)), (before.Of<SeasonPassBalances>().seasonsMilestoneNumber, before.Of<SeasonPassBalances>().seasonPassProgressAmountOnly));
        // The piggy bank holds 30 of 40, hence 0.75.
        Assert.Equal((30, 0.75f), (before.Of<PiggyBankBalances>().piggyBankBalence, before.Of<PiggyBankBalances>().piggyBankProgressBefore));
        PuzzleBalances puzzle = before.Of<PuzzleBalances>();
        Assert.False(puzzle.isPuzzleComplete());
        // Pieces of the next episode must not fill the gap; only the missing piece of this one
        // does.
        puzzle.addAqcuiredPuzzlePieces(TypeSelect.Select("bingo_episode_items")!.where("episode", "=", room.parentNode + 1).rows.Select(static row => new PuzzlePiece(row)));
        Assert.False(puzzle.isPuzzleComplete());
        puzzle.addAqcuiredPuzzlePieces([new(pieces[0])]);
        Assert.True(puzzle.isPuzzleComplete());
        Assert.Empty(play.Host.TakeErrors());
    }
}
