namespace GameServer;

/// <summary>The player left the round: what was paid for it is gone, and nothing is won.</summary>
sealed class BingoGameQuit : Command
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        foreach (RoundEffect feature in World.Features.Each<RoundEffect>(Call))
            feature.Left(round);
        round.End();
    }
}
