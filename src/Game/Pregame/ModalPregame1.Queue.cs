namespace Ridar;

// What happens when the window has come in: one thing after the other, and the player can tap as soon as the important ones are over.
public sealed partial class ModalPregame1
{
    /// <summary>Who comes when. Each of them is a <see cref="PregameStep"/> in the folder of its feature.</summary>
    static readonly string[] _order =
    [
        "checkEventPuzzleReady", "checkLevelUp", "openQueueFeatureUnlocks", "openQueueRaceToPavilo", "playCurrencyUpdateHop", "playCurrencyUpdateScaleOut",
        "openProgressStreaks", "openMirrendo", UnpauseStep, "openQueueEventEducation", "openSkelpin", "openBingoStreaks", "openQueueDuzAdade", "openLevelUpChallenge",
        "openQueuePinataParty", "openQueueGumball", "openQueueRollCalls", "openLuckyShotRepeatingOffers", "openKrandelEducation",
    ];

    /// <summary>These never wait. Of the others one is enough before a round.</summary>
    static readonly string[] _always =
    [
        "checkEventPuzzleReady", "checkLevelUp", "openQueueFeatureUnlocks", "playCurrencyUpdateHop", "playCurrencyUpdateScaleOut", UnpauseStep, "openQueueDuzAdade",
    ];

    const string UnpauseStep = "unpausePostGameInteraction";

    Action? _pause, _pregameMilestonePause;

    /// <summary>Raised when the queue begins anew, so that an older one stops.</summary>
    int _queue;

    int _windowsSeen;

    void CountWindow(MonoModal window) => _windowsSeen++;

    public async void playQueue()
    {
        int queue = ++_queue;
        Lessons.playPregameTutorials();
        if (ZEMBTutorials.ActiveTutorial != null)
            gains.closeIcons();
        else
        {
            bool hasNews = ZEMBTutorials.HasTaught;
            foreach (PregameStep step in Step.InOrder<PregameStep>(_order))
            {
                bool isNews = !_always.Contains(step.Name);
                try
                {
                    if (!(isNews && hasNews) && step.IsNew)
                    {
                        int before = _windowsSeen;
                        await step.Come();
                        hasNews |= isNews && _windowsSeen > before;
                    }
                }
                catch (Exception error)
                {
                    Log.Error(error, $"The step '{step.Name}'");
                }
                if (IsClosed || queue != _queue)
                    return;
            }
        }
        unpausePostGameInteraction();
    }

    /// <summary>A tutorial takes over; what is left of the queue waits for another time.</summary>
    public void clearQueue()
    {
        _queue++;
        unpausePostGameInteraction();
    }

    public void unpausePostGameInteraction()
    {
        _pause?.Invoke();
        _pause = null;
    }

    void handlePregameMilestoneClaimStart() => _pregameMilestonePause ??= interactabilityPause(0);

    void handlePregameMilestoneClaimEnd()
    {
        _pregameMilestonePause?.Invoke();
        _pregameMilestonePause = null;
    }

    sealed class Unpause : PregameStep
    {
        public override string Name => UnpauseStep;

        public override Task Run()
        {
            Pregame.unpausePostGameInteraction();
            return Task.CompletedTask;
        }
    }
}
