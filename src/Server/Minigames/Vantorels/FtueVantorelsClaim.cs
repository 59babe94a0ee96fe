namespace GameServer;

/// <summary>The player has seen the first climb to its end, which counted it already.</summary>
sealed class FtueVantorelsClaim : Command
{
    protected override void Run()
    {
        if (Me["ftue_vantorels"].Find(Int("ftueVantorelType"))?.Int("claims") is not > 0)
            Refuse("the climb is not over");
    }
}
