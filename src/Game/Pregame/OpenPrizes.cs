namespace Ridar;

/// <summary>
/// Who goes on from one round to the next doesn't come to the lobby. What was won and waits there, or was closed there and left undone, has its turn here
/// as well.
/// </summary>
sealed class OpenPrizes : PregameStep
{
    public override string Name => "openPrizes";
    public override string After => "openQueueRaceToPavilo";
    public override bool IsDue => Game.CurrentContext == Constants.Contexts.Pregame;

    public override async Task Run()
    {
        foreach (Step step in Features.Of<Step>().Where(static step => step is not PregameStep && (step.Keeps || !step.CanWait && Interlude.WasClosed(step))))
            if (Interlude.Lets(step, static () => Interlude.Windows < Interlude.Enough))
                await Interlude.Run(step);
    }
}
