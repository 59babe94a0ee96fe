/*
 * Passes each request straight to the matching window and returns that window's task.
 */
namespace Ridar;

sealed class EventPictures : IShowsEventPictures
{
    Task IShowsEventPictures.Show(ExchangeNode eventGroup) => ModalEventPuzzleInfo.Make(eventGroup);

    Task IShowsEventPictures.Celebrate(ExchangeNode eventGroup) => ModalEventPuzzleComplete.Make(eventGroup);
}
