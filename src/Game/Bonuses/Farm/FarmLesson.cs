/*
 * Opens the hourly farm as a lobby lesson, which lasts as long as that window's task.
 */
namespace Ridar;

sealed class FarmLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.Quessant.Key;

    public override Task Play() => ModalHourlyFarm.Make();
}
