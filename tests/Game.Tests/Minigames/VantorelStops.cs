/*
 * Opens two Vantorel windows for the stops named in their attributes. The cells of bingo group 4
 * are written before the window is made, so that it opens on that state, and the host then runs
 * before the stop ends.
 */
namespace GameTests;

static class VantorelStops
{
    /// <summary>With a climb that the player has bingos for, and before a round.</summary>
    [Stop("modal_event_minigame_vantorels")]
    static IEnumerable<string> Mountain(Play play)
    {
        Give.Cell(play, "event_bingo_groups", 4, "plays", 2);
        Give.Cell(play, "event_bingo_groups", 4, "price", 340);
        _ = ModalEventMinigameBase.Make("modal_event_minigame_vantorels", null, null, 1, canUserClose: true);
        play.Host.Run(6);
        // Being an iterator, the method does nothing until it is enumerated.
        yield return "play";
    }

    [Stop("modal_event_minigame_vantorels_rounds")]
    static void Rounds(Play play)
    {
        Give.Cell(play, "event_bingo_groups", 4, "plays", 12);
        Give.Cell(play, "event_bingo_groups", 4, "last_position", 5);
        _ = ModalEventMinigameBase.Make("modal_event_minigame_vantorels_rounds", null, null, 1, canUserClose: true);
        play.Host.Run(6);
    }
}
