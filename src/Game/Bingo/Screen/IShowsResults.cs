namespace Ridar;

/// <summary>Shows what a round has brought.</summary>
public interface IShowsResults
{
    /// <summary>Opens over the room, which waits for the server to count the round.</summary>
    void Open(ModalBingo room, Action<IResultsScreen> opened);
}

public interface IResultsScreen
{
    /// <summary>The round is counted. The end leads out of the room.</summary>
    void playPostGame(ModalBingo modalBingo, Action? callback);
    void close();
}
