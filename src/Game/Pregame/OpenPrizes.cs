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
        foreach (LobbyStep step in Features.Of<LobbyStep>().Where(static step => step.Keeps || !step.CanWait && Interlude.WasClosed(step)))
            if (Interlude.Lets(step, static () => Interlude.Windows < Interlude.Enough))
                await Interlude.Run(step);
    }
}
