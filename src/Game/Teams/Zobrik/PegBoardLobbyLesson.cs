/*
 * Opens the teams window as the lobby's part of the lesson.
 */
namespace Ridar;

sealed class PegBoardLobbyLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.Zobrik.Key;

    public override Task Play() => ModalTeams.Make();
}
