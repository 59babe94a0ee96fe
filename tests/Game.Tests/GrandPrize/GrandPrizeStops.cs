/*
 * Opens the grand prize window with time left and three items to pay with, shows its rooms, then
 * taps the first place to show the prizes in it.
 */
namespace GameTests;

static class GrandPrizeStops
{
    [Stop("modal_pavilo_quorvent")]
    static IEnumerable<string> Rooms(Play play)
    {
        Give.Cell(play, "pavilo_quorvents", 1, "end_time", ServerTime.Now + 5 * 86400);
        Give.Cell(play, "pavilo_quorvent_consumer_items", 1, "amount", 3);
        ModalPaviloQuorvent.Make();
        play.Host.Run(3);
        yield return "rooms";
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/place1")!.Children[0].Find("zoom/tap")!);
        play.Host.Run(3);
        yield return "prizes";
    }
}
