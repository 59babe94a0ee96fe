/*
 * Answers open_race with the race window while EndTime lies ahead or a tournament is active,
 * otherwise with a notice.
 */
namespace Ridar;

sealed class GoToRace : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_race";

    void IPlaceToGo.Go(TypeRow asking)
    {
        if (Skelpin.EndTime > ServerTime.Now || Skelpin.ActiveTournamentId > 0)
            ModalSkelpin.Make();
        else
            PregameLock.Tell("The great race", PregameLock.NotYet);
    }
}
