namespace Ridar;

/// <summary>Opens the choice of rooms of the episode or event that the player comes from.</summary>
public sealed class PregameQueue : ContextQueue
{
    protected override void addSteps()
    {
        addStep(new("Make Pregame Modal", makePregameModal));
        addStep(new("Close Loading Screen", SharedLoadingScreenController.CloseLoadingScreen));
    }

    void makePregameModal(Action onComplete)
    {
        ModalPregame1.Make(((IPostBingoContextData)Get<Context>()!.contextData!).bingoGameNode!, skipPregameOpenAnimations: true);
        Game.WaitTillEndOfFrame(onComplete);
    }
}
