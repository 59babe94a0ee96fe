namespace Ridar;

// What happens when the window has come in: one window after the other, and the player can tap as soon as the important ones are over.
// What is only shown comes last, beside the choice.
public sealed partial class ModalPregame1
{
    /// <summary>
    /// What rounds lead to, wherever the player comes from. All else that has its turn in the lobby comes here only to who plays on without it, and new
    /// players meet it there first.
    /// </summary>
    static readonly string[] _ofRounds = ["checkRaceToPavilo", "checkMirrendoLaunch", "checkSkelpinResult"];

    /// <summary>
    /// Who comes when. Each of them is a <see cref="PregameStep"/> or a <see cref="PlayerStep"/> in the folder of its feature. The design may limit those
    /// that can wait: a lesson counts as one of them, and none comes when the player has seen enough windows since the last round.
    /// </summary>
    static readonly string[] _order =
    [
        "checkEventPuzzleReady", "checkLevelUp", "openQueueFeatureUnlocks", "checkRaceToPavilo",
        "checkEventPuzzles", "payEndedLevelUpChallenge", "finishClimb", "finishTiles", "checkVellicornResult", "checkForDailyLoginReward", "checkGyrvane",
        "checkEventRewards", "checkPassRewards", "checkExtraPinatas", "checkBackstagePass", "checkTindrelBasketsAvailable",
        "openQueueEventLaunch", "openQueueEventEducation", "teach", "openProgressStreaks", "checkMirrendoLaunch",
        UnpauseStep, "checkSkelpinResult", "openBingoStreaks", "openLevelUpChallenge", "openQueuePinataParty", "openQueueGumball", "openQueueRollCalls",
        "openLuckyShotRepeatingOffers", "openKrandelEducation", "playCurrencyUpdateHop", "openQueueDuzAdade", "playCurrencyUpdateScaleOut",
    ];

    const string UnpauseStep = "unpausePostGameInteraction";

    Action? _pause, _pregameMilestonePause;

    /// <summary>Raised when the queue begins anew, so that an older one stops.</summary>
    int _queue;

    int _windowsSeen;
    bool _isLeaving;

    void CountWindow(MonoModal window)
    {
        _windowsSeen++;
        Interlude.Count(window);
    }

    public async void playQueue()
    {
        int queue = ++_queue;
        if (_isLeaving)
            return;
        if (ZEMBTutorials.ActiveTutorial != null || ZEMBTutorials.TutorialAvailable(Constants.Tutorial.SecondGame.Key))
        {
            // The player has come here in its middle, or is led to the second round: all else is for the third.
            Lessons.playPregameTutorials();
            gains.closeIcons();
            unpausePostGameInteraction();
            return;
        }
        bool playsOn = Game.CurrentContext == Constants.Contexts.Pregame && !ZEMBTutorials.TutorialAvailable(Constants.Tutorial.DailyReward.Key);
        int news = 0, most = Helpers.settingInt("news_before_round", int.MaxValue);
        foreach (Step step in Step.InOrder(Features.Of<Step>().Where(static step => step is PregameStep or PlayerStep), _order))
        {
            if (IsClosed || queue != _queue)
                return;
            try
            {
                bool isNews = step.CanWait;
                if (step is PlayerStep && !playsOn && !_ofRounds.Contains(step.Name) ||
                    !Interlude.Lets(step, () => Interlude.Windows < Interlude.Enough && !(isNews && news + (ZEMBTutorials.HasTaught ? 1 : 0) >= most)))
                    continue;
                int before = _windowsSeen;
                await Interlude.Run(step);
                if (isNews && _windowsSeen > before)
                    news++;
            }
            catch (Exception error)
            {
                Log.Error(error, $"The step '{step.Name}'");
            }
        }
        unpausePostGameInteraction();
    }

    /// <summary>Nothing begins any more while it moves out.</summary>
    public override void close()
    {
        _isLeaving = true;
        _queue++;
        base.close();
    }

    /// <summary>What is left of the queue waits for another time.</summary>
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
