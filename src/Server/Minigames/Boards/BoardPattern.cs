namespace GameServer;

/// <summary>Chooses how the board of the player's round is laid out, once.</summary>
/// <param name="column">Where the player's layout is kept.</param>
abstract class BoardPattern(PrizeBoard board, string layouts, string column) : BoardCommand(board)
{
    protected override void Run()
    {
        Row mine = Me.Personal;
        if (Design[layouts][mine.Int(column)]?.Int("tier") == Round)
            return;
        DesignRow[] fitting = [.. Design[layouts].Where(layout => layout.Int("tier") == Round)];
        mine[column] = fitting[Random.Next(fitting.Length)].Id;
    }
}
