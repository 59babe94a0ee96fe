namespace GameServer;

/// <summary>
/// Gives back the price of a round that was neither finished nor left, as when the computer failed. Nobody can tell that from a game that
/// was ended in time: apart from the price, which comes back once a day, it is as if the player had left.
/// </summary>
sealed class BingoGameReimbursement : Command
{
    const string Last = "last_reimbursement";
    const int Day = 86400;

    /// <summary>Whether the price of a round that begins now would come back.</summary>
    internal static bool IsDue(Call call) => call.World.Now - call.Me.Personal.Int(Last) is >= Day or < 0;

    protected override void Run()
    {
        Round round = Round.Of(Me);
        Reply["paid"] = Pay(Rule(Me.Personal[Round.PriceColumn]));
        Me.Personal[Last] = Now;
        BingoGameQuit.Leave(round, Call);
    }
}
