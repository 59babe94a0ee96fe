namespace Ridar;

/// <summary>How far a round has brought the player's racer, which stops at the finish.</summary>
public sealed class SkelpinBalances : BalancesBefore
{
    int _scoreBefore;

    public int won { get; private set; }

    public override void cacheStartGame() => Skelpin.countsRound = Skelpin.checkActiveSkelpinEvent();

    public override void cacheEndGameBeforeProcess(ExchangeNode room) => _scoreBefore = Skelpin.Score;

    public override void cacheEndGameAfterProcess(ServerRequest result) => won = Skelpin.Score - _scoreBefore;
}
