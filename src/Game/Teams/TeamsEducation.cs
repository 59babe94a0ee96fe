namespace Ridar;

/// <summary>Ridar explains the screen to who may have a team. There are symbols for a first try.</summary>
public sealed class TeamsEducation : WindowLesson
{
    [Field] SceneObject _place, _dailyCollection, _booster;

    protected override string Key => Constants.Tutorial.Teams.Key;

    public async Task Play()
    {
        if (!Begin())
            return;
        await Explain(Constants.Tutorial.Teams.StepShowDailyCollection, Constants.Tutorial.Teams.MascotDialog1, _place, _dailyCollection);
        if (await See() is { wasSuccessful: true } reply && Exists(this) && Helpers.ServerRequestPayout(reply) is { tokens.Count: > 0 } paid)
            await ModalItemsReceived.Make(paid);
        await Explain(Constants.Tutorial.Teams.StepShowTeamsBooster, Constants.Tutorial.Teams.MascotDialog2, _place, _booster);
        ZEMBTutorials.TutorialEnd(Key);
    }
}
