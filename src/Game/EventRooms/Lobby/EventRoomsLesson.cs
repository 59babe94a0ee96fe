namespace Ridar;

/// <summary>The rooms of events open once more before the eyes of who has turned away from it.</summary>
sealed class EventRoomsLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.PaviloEvents.Key;

    public override Task Play() => Context.Get<LobbyState>()?.modal?.Get<LobbyLessons>() is { } lessons ? Await.Callback(lessons.playEventUnlockAnimation) : Task.CompletedTask;
}
