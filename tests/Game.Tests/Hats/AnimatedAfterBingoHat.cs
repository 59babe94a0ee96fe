namespace Ridar;

/// <summary>Among the results of a round: whoever wears a hat takes a bow.</summary>
sealed class AnimatedAfterBingoHat : AnimatedAfterBingo
{
    public override string After => "AnimatedAfterBingoChests";

    public override bool IsDue(BingoGameInfo round) => Game.Me!.getRowSet("hats").getOrCreate(1).getBool("worn");

    protected override Task Show() => Seen(new Sequence().Owner(this).Append(Object.TurnTo(30, 0.5f)).Append(Object.TurnTo(0, 0.5f)));
}
