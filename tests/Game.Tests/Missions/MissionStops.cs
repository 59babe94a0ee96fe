/*
 * Opens the missions window and yields on the daily list, then again once the weekly tab is shown.
 */
namespace GameTests;

static class MissionStops
{
    [Stop("modal_player_missions")]
    static IEnumerable<string> Lists(Play play)
    {
        ModalPlayerMissions.Make();
        play.Host.Run(3);
        yield return "day";
        ((ModalPlayerMissions)MonoModal.OpenModals[^1]).tabWeeklyMissions();
        play.Host.Run(1);
        yield return "week";
    }
}
