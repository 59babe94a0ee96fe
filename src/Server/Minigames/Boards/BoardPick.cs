namespace GameServer;

/// <summary>Opens one thing on a board, for the price of a pick.</summary>
/// <param name="field">Names it in the form.</param>
abstract class BoardPick(PrizeBoard board, string field) : BoardCommand(board)
{
    protected override void Run()
    {
        if (IsPrizeWaiting)
            Refuse("the prize of the round is to be claimed before");
        int cell = Int(field);
        if (!Deal().TryGetValue(Values.Text(cell), out object? prize))
            Refuse("it belongs to another round");
        Row mine = Me[Board.Cells][cell];
        if (mine.Int("unlocked") != 0)
            Refuse("it is open already");
        if (Exchange(Board.Pulls).Claim(1) == null)
            Refuse("the player has no pick left", ReplyCode.CantAfford);
        mine["unlocked"] = 1;
        Reply["paid"] = Win(Design["event_board_prizes"][Values.Int(prize)]!["payout_ml"]);
    }
}
