namespace GameServer;

/// <summary>After the last prize, everything is closed and the first round begins again.</summary>
abstract class BoardReset(PrizeBoard board) : BoardCommand(board)
{
    protected override void Run()
    {
        Restart();
        Close();
    }
}
