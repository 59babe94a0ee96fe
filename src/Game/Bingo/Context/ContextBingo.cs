namespace Ridar;

/// <summary>The root of a round.</summary>
public sealed class ContextBingo : ZEMBContext
{
    /// <param name="transitionAudio">The sound of the way here, which goes on until the room takes over.</param>
    public sealed record BingoContextData(ExchangeNode bingoRoomExchange, ServerRequest bingoGameStartResponse, Playback? transitionAudio = null) : IContextData;
}
