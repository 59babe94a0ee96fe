namespace GameServer;

/// <summary>
/// Gives back the price of a round that was neither finished nor left, as when the computer failed. Nobody can tell that from a game that
/// was ended in time: apart from the price, which comes back once a day, it is as if the player had left.
/// </summary>
sealed class BingoGameReimbursement : Command
{
    public const string LastReturnColumn = "last_reimbursement";

    protected override void Run()
    {
        Round round = Round.Of(Me);
        bool comesBack = round.Begun - Me.Personal.Int(LastReturnColumn) is >= Seconds.Day or < 0;
        Reply["paid"] = comesBack ? Pay(Rule(Me.Personal[Round.PriceColumn])) : [];
        if (comesBack)
        {
            round.Uncount();
            Me.Personal[LastReturnColumn] = Now;
        }
        BingoGameQuit.Leave(round, Call);
    }
}
