namespace GameServer;

/// <summary>Tells what the next chips will win.</summary>
sealed class TeamsZobrikStart : PegBoardCommand
{
    protected override void Run() => DrawAhead();
}
