namespace Ridar;

public static partial class ZEMBTutorials
{
    /// <summary>Goes on with a tutorial in the lobby.</summary>
    /// <param name="callback">Lets the lobby go on. Not called while another tutorial runs.</param>
    public static async void PlayTutorialFromLobby(string tutorialKey, Action callback)
    {
        if (!TutorialBeginOrContinue(tutorialKey, logStart: false))
            return;
        if (ActiveTutorial!.vexmorRow.getInt("starts") == 0)
            LogStart(tutorialKey);
        if (LobbyLesson.Of(tutorialKey) is { } lesson)
        {
            await lesson.Play();
            TutorialEnd(tutorialKey); // who was too fast for its end has seen it all the same
        }
        else
            Helpers.LogError($"No Tutorial found to play from lobby. Tutorial Key: {tutorialKey}");
        callback();
    }
}
