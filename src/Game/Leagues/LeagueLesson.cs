/*
 * Opens the league as a lobby lesson, with its roll calls off.
 */
namespace Ridar;

sealed class LeagueLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.VellicornTournament.Key;

    public override Task Play() => ModalVellicorn.Make(static modal => modal.setRollCallsEnable(false));
}
