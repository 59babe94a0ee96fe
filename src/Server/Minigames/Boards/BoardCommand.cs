namespace GameServer;

/// <summary>A command of a game with a board. Before the first choice of a round it is drawn what lies where.</summary>
abstract class BoardCommand(PrizeBoard board) : EventGameCommand(board.Group)
{
    const string OfRound = "round", Prizes = "prizes";

    protected PrizeBoard Board => board;

    /// <summary>What lies in each thing of the player's round, by their ids.</summary>
    protected Map Deal()
    {
        int round = Round;
        if (Drawn.Int(OfRound) != round)
        {
            object?[] prizes = [.. Design["event_board_prizes"].Where(prize => prize.Int("group") == board.Group && prize.Int("tier") == round)
                .SelectMany(static prize => Enumerable.Repeat<object?>(prize.Id, prize.Int("amount")))];
            Random.Shuffle(prizes);
            (Drawn[OfRound], Drawn[Prizes]) = (round, Design[board.Cells].Where(cell => cell.Int("tier") == round).Zip(prizes)
                .ToDictionary(static pair => pair.First.Key, static pair => pair.Second));
        }
        return (Map)Drawn[Prizes]!;
    }

    /// <summary>Closes everything, for the first round.</summary>
    protected void Close()
    {
        foreach (Row cell in Me[board.Cells])
            cell["unlocked"] = 0;
        Drawn.Remove(OfRound);
    }
}
