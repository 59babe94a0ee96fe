/*
 * Leads the rating window from question to question and yields a name while each is on show. The
 * code after a yield runs only when the caller asks for the next name, so the window stays open
 * until then.
 */
namespace GameTests;

static class RatingStops
{
    /// <summary>Every question that it asks.</summary>
    [Stop("modal")]
    static IEnumerable<string> Questions(Play play)
    {
        ModalRating.Make();
        play.Host.Run(2);
        yield return "fun";
        Tap("StateEnjoyingGame/buttons/yes");
        yield return "stars";
        Tap("StateGiveRating/stars/three");
        yield return "feedback";
        MonoModal.OpenModals[^1].close();
        // The state is set through the server before the window is made, since it decides what the
        // window opens with.
        foreach (int state in (int[])[4, 3])
        {
            play.Ask(done => _ = new ServerBase.RatingStateUpdate(state, -1, _ => done()));
            ModalRating.Make();
            play.Host.Run(2);
            yield return state == 4 ? "store" : "thanks";
            MonoModal.OpenModals[^1].close();
            play.Host.Run(1);
        }

        void Tap(string button)
        {
            play.Host.Tap(MonoModal.OpenModals[^1].Object.Find($"panel/{button}")!);
            play.Host.Run(2);
        }
    }
}
