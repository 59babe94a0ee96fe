/*
 * Takes the first episode that is neither claimed nor locked and fills a grid with the pieces of
 * its picture. Without such an episode, or without pieces for it, the tray isn't filled.
 */
namespace Ridar;

/// <summary>Lets developers have pieces of the present episode's picture.</summary>
public sealed class ModalDevTools : MonoModalAnimated
{
    [Field] MonoTray2 _puzzleTray;
    [Field] GridLayout _puzzleGrid;

    public static Task Make(Action<ModalDevTools>? initialization = null, string prefabKey = "modal_dev_tools") => Make<ModalDevTools>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        if (Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).FirstOrDefault(static episode => !episode.claimed && !episode.isLockedByRules()) is { } present)
            setupPuzzle(present);
    }

    public void setupPuzzle(ExchangeNode episode)
    {
        TypeRow[] pieces = [.. TypeSelect.Select("bingo_episode_items")!.where("episode", "=", episode.typeId)
            .OrderBy(static piece => piece.getInt("index_x")).ThenBy(static piece => piece.getInt("index_y"))];
        if (pieces.Length == 0)
            return;
        // The sort leaves the greatest index_x on the last piece. It counts from zero, so a last
        // index of 4 makes 5 columns.
        _puzzleGrid.Columns = pieces[^1].getInt("index_x") + 1;
        _puzzleTray.fillWith<VuzavoviDevEpisodePiece, TypeRow>(pieces, static (item, piece) => item.initialize(piece));
    }
}
