namespace Ridar;

/// <summary>What was found for the grand prize in a round.</summary>
public sealed class AnimatedAfterBingoConsumerItems : AnimatedAfterBingo
{
    [Field] MLDisplay _found;

    public override string After => "AnimatedAfterBingoChests";

    public override bool IsDue(BingoGameInfo round) => PaviloQuorvent.IsOpen && Found(round) != null;

    static List<object?>? Found(BingoGameInfo round) => round.bingoGameEndResult?.parsed?.GetValueOrDefault("consumer_items") as List<object?>;

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _found.fillDisplay(VexmorML.Make(Found(bingoGameInfo)));
    }

    protected override Task Show() => Seen(new Sequence().Owner(this).AppendSound("kit/pop").Append(_found.Object.PunchScale(new(0.2f), 0.4f)).AppendInterval(0.5f));
}
