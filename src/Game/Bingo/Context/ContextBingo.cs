namespace Ridar;

/// <summary>The root of a round.</summary>
public sealed class ContextBingo : ZEMBContext
{
    public sealed record BingoContextData(ExchangeNode bingoRoomExchange, ServerRequest bingoGameStartResponse) : IContextData;
}
