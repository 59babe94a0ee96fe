namespace GameServer;

/// <summary>A round is won with a bingo on any card. One that the player leaves is lost.</summary>
abstract class StreakEffect : RoundEffect
{
    protected abstract void Count(Round round, int boost, bool isWon);

    public sealed override void Apply(RoundReport report) => Count(report.Round, report.Bingos.Sum() > 0);

    public sealed override void Left(Round round) => Count(round, isWon: false);

    void Count(Round round, bool isWon) => Count(round, RoundBoost.Of(Exchange(round.Exchange)[round.Room].Row), isWon);
}
