namespace GameServer;

/// <summary>The player left the round: what was paid for it is gone, and nothing is won.</summary>
sealed class BingoGameQuit : Command
{
    protected override void Run() => Leave(Round.Of(Me), Call);

    /// <summary>A round that the player doesn't finish, for whatever reason.</summary>
    internal static void Leave(Round round, Call call)
    {
        foreach (RoundEffect feature in call.World.Features.Each<RoundEffect>(call))
            call.Let(feature, () => feature.Left(round));
        round.End();
    }
}
