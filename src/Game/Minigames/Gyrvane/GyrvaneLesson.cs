namespace Ridar;

sealed class GyrvaneLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.DailyReward.Key;

    /// <summary>Whoever knows now that something waits each day may want to be told.</summary>
    public override async Task Play()
    {
        await Helpers.TryPopGyrvanes();
        await RollCall.Attempt(Constants.RollCalls.NotificationsPrompt);
    }
}
