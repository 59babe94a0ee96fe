namespace Ridar;

/// <summary>Ridar explains the screen to who may have a team and has none yet. There are symbols for a first try.</summary>
public sealed class TeamsEducation : Component
{
    const string Key = Constants.Tutorial.Teams.Key;

    [Field] TutorialDimAndHighlight _light;
    [Field] SceneObject _mascotLeft, _mascotRight, _dailyCollection, _booster;

    bool _started;

    public bool IsDue => !_started && (ZEMBTutorials.IsActive(Key) || ZEMBTutorials.TutorialAvailable(Key));

    public async Task Play()
    {
        _started = true;
        if (!ZEMBTutorials.IsActive(Key) && !ZEMBTutorials.TutorialBegin(Key, logStart: false))
            return;
        await Explain(_dailyCollection, _mascotLeft, SharedMascot.Facing.Left, Constants.Tutorial.Teams.StepShowDailyCollection, Constants.Tutorial.Teams.MascotDialog1);
        ServerRequest reply = null!;
        await Await.Callback(done => ZEMBTutorials.LogSeen(Key, answer =>
        {
            reply = answer;
            done();
        }));
        if (Exists(this) && reply.wasSuccessful && Helpers.ServerRequestPayout(reply) is { tokens.Count: > 0 } paid)
            await ModalItemsReceived.Make(paid);
        await Explain(_booster, _mascotRight, SharedMascot.Facing.Right, Constants.Tutorial.Teams.StepShowTeamsBooster, Constants.Tutorial.Teams.MascotDialog2);
        ZEMBTutorials.TutorialEnd(Key, logSeen: false);
    }

    async Task Explain(SceneObject part, SceneObject place, SharedMascot.Facing facing, int step, string text)
    {
        if (!Exists(this))
            return;
        ZEMBTutorials.LogStep(Key, step);
        _light.dimAndHightlight(part, null, growShrink: false, setCanvasLayerInstead: true).Interactable = false; // it is only looked at
        SharedMascot ridar = SharedMascot.GetInstance();
        ridar.setData(new(place, CanvasManager.Layer.TopMost, 1, facing));
        _ = ridar.animateOut(immediate: true);
        await Await.Callback(done => ridar.animateIn(() => ridar.PlayLocalizationAbove(text, done)));
        _ = ridar.animateOut(ridar.resetMascot);
        if (Exists(this))
            _light.cleanUpHighlight();
    }

    /// <summary>What was left in the middle comes another time, and holds up no other tutorial until then.</summary>
    protected override void OnDestroy()
    {
        if (_started)
            ZEMBTutorials.TutorialCancel(Key);
    }
}
