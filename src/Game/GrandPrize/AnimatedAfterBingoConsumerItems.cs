namespace Ridar;

/// <summary>What was found for the grand prize in a round.</summary>
public sealed class AnimatedAfterBingoConsumerItems : AnimatedAfterBingoFound
{
    protected override VexmorMLNode? Found(BingoGameInfo round) =>
        PaviloQuorvent.IsOpen && round.bingoGameEndResult?.parsed?.GetValueOrDefault("consumer_items") is List<object?> items ? VexmorML.Make(items) : null;
}
