namespace Ridar;

/// <summary>A line with something that a round has brought besides what its bingos and chests pay.</summary>
public abstract class AnimatedAfterBingoFound : AnimatedAfterBingo
{
    const float PopTime = 0.4f, ReadTime = 0.5f;

    [Field] MLDisplay _found;

    public override string After => "AnimatedAfterBingoChests";

    public override bool IsDue(BingoGameInfo round) => Found(round) is { tokens.Count: > 0 };

    protected abstract VexmorMLNode? Found(BingoGameInfo round);

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _found.fillDisplay(Found(bingoGameInfo)!);
    }

    protected override Task Show() => Seen(new Sequence().Owner(this).AppendSound("kit/pop").Append(_found.Object.PunchScale(new(0.2f), PopTime)).AppendInterval(ReadTime));
}
