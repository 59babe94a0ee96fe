/*
 * Plays the welcome-back advertisement from the running game and yields a name at each moment
 * worth a look, then taps its first button so that the window goes away.
 */
namespace GameTests;

static class AdStops
{
    /// <summary>The curtain that greets who comes back to the game, and what plays behind it.</summary>
    [Stop("back_in_the_game")]
    static IEnumerable<string> Back(Play play)
    {
        AbstractInterOpenAdController.Instance!.handleWelcomeScreenSeen();
        // The rows are copied first, because writing cells while walking the live set could
        // disturb the walk.
        foreach (VexmorRow bought in Game.Me!.getRowSet("iaps").ToArray())
            Give.Cell(play, "iaps", bought.getString("id"), "buys", 0);
        Give.Cell(play, "stats", "games_played", "c", 10);
        play.Host.Run(600, 1);
        AbstractInterOpenAdController.Instance.playInteropAd();
        play.Host.Run(1);
        yield return "curtain";
        play.Host.Run(3);
        yield return "show";
        play.Host.Run(5);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/buttons/first")!);
        play.Host.Run(4);
    }
}
