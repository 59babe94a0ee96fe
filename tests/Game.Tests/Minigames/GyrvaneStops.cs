/*
 * Leads the wheel's window from state to state and yields a name at each. The iterator is lazy, so
 * the steps after a yield run only when the caller asks for the next name.
 */
namespace GameTests;

static class GyrvaneStops
{
    /// <summary>Before a spin, with a prize, and with what is offered afterwards.</summary>
    [Stop("modal_gyrvane")]
    static IEnumerable<string> Wheel(Play play)
    {
        if (!ModalGyrvane.canSpinAny) // the offers come behind the last game
            Give.Cell(play, "gyrvanes", 1, "amount", 1);
        _ = ModalGyrvane.Make(1);
        play.Host.Until(static () => MonoModal.OpenModals[^1].Object.GetBelow<GyrvaneArm>() != null);
        play.Host.Run(2);
        yield return "lever";
        MonoModal.OpenModals[^1].close();
        play.Host.Run(1);
        // Set between closing and opening, so that the second window meets a player who has played
        // before.
        Give.Cell(play, "gyrvanes", 1, "claims_lifetime", 9);
        _ = ModalGyrvane.Make(1);
        play.Host.Run(3);
        yield return "spin";
        var wheel = (ModalGyrvane)MonoModal.OpenModals[^1];
        play.Host.Tap(wheel.Object.GetBelow<GyrvaneArm>()!.Object);
        // Ends when the options show or when another window has come on top.
        play.Host.Until(() => wheel.Object.Find("options")!.Active || MonoModal.OpenModals[^1] != wheel);
        play.Host.Run(2);
        yield return "choice";
        wheel.tapStopButton();
        play.Take();
        play.Host.Run(2);
        yield return "offer";
        wheel.processBackInput();
        play.Host.Run(2);
        yield return "golden offer";
    }
}
