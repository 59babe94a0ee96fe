namespace GameServer;

/// <summary>
/// Gives back the price of a round that was neither finished nor left, as when the computer failed. Nobody can tell that from a game that
/// was ended in time: apart from the price, which comes back once a day, it is as if the player had left.
/// </summary>
sealed class BingoGameReimbursement : Command
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        Reply["paid"] = Pay(Rule(Me.Personal[Round.PriceColumn]));
        if (Round.MayComeBack(Me, round.Begun))
            round.Uncount();
        Me.Personal[Round.LastReturnColumn] = Now;
        BingoGameQuit.Leave(round, Call);
    }
}
