namespace Ridar;

/// <summary>Shows what a round has brought, when the room has nothing more to show. Its end leads out of the room.</summary>
public interface IShowsResults
{
    void Show(BingoGameInfo round, Action complete);
}
