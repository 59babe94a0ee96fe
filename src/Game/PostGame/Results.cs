/*
 * Opens the results by handing the room and callback to ModalPostGame.Make.
 */
namespace Ridar;

sealed class Results : IShowsResults
{
    public void Open(ModalBingo room, Action<IResultsScreen> opened) => ModalPostGame.Make(room, null, opened);
}
