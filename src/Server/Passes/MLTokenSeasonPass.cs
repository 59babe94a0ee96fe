namespace GameServer;

/// <summary>The premium pass of the season, by itself (0) or with all that goes with it (1).</summary>
sealed class MLTokenSeasonPass : AbstractPayout
{
    protected override void Pay() => new SeasonPass(Call).Own(Values.Int(Construct[0]) == 1);
}
