namespace GameServer;

/// <summary>The first bingo of a card wins the pieces of the puzzle that lie on it.</summary>
sealed class GivePieces : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        string pieces = RoomPuzzle.TableOf(Exchange(report.Round.Exchange)[report.Round.Room], Call);
        for (int card = 0; card < report.Bingos.Count; card++)
            if (report.Bingos[card] > 0)
                foreach (int piece in report.Round.Pieces[card])
                {
                    Me[pieces][piece].Add("amount", 1);
                    Count("pieces");
                }
    }
}
