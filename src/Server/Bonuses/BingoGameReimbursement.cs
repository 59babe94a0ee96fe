namespace GameServer;

/// <summary>Gives back the price of a round that was neither finished nor left. It can't be won any more.</summary>
sealed class BingoGameReimbursement : Command
{
    protected override void Run()
    {
        Reply["paid"] = Pay(Rule(Me.Personal[Round.PriceColumn]));
        Round.Of(Me).End();
    }
}
