namespace Ridar;

sealed class GyrvaneLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.DailyReward.Key;

    public override Task Play() => Helpers.TryPopGyrvanes();
}
