/*
 * Hosts the peg board, blocks the window's input while a play runs, and starts or ends the lesson
 * whenever the board becomes ready.
 */
namespace Ridar;

/// <summary>The window of the peg board. It stays open while chips fall.</summary>
public sealed class ModalTeamsZobrik : MonoModalAnimated
{
    [Field] SharedTeamsZobrik _zobrik;
    [Field] PegBoardLesson _lesson;

    public static bool IsUnlocked => Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik).getInt("claims") > 0;

    public static Task Make(Action<ModalTeamsZobrik>? initialization = null, string prefabKey = "modal_teams_zobrik") => Make<ModalTeamsZobrik>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        Action? release = null;
        // Holds at most one pause, however often the board asks, so one release is enough.
        _zobrik.onRequestPause += () => release ??= interactabilityPause();
        _zobrik.onReleasePause += () =>
        {
            release?.Invoke();
            release = null;
            // The board also releases the pause when loading fails; it is not ready then, and the
            // lesson must wait.
            if (_zobrik.state is not SharedTeamsZobrik.StateReady)
                return;
            if (_lesson.HasTried)
                _ = _lesson.End();
            else
                _ = _lesson.Play();
        };
    }

    public void tapEducation() => ModalWexlinEducation.Make();
}
