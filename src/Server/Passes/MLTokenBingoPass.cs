namespace GameServer;

/// <summary>The bingo pass that runs (0), or all three in a row (1).</summary>
sealed class MLTokenBingoPass : AbstractPayout
{
    protected override void Pay() => new BingoPasses(Call).Own(Values.Int(Construct[0]) == 1);
}
