/*
 * Opens the first-time missions while the "ftue_missions" setting is on, else the daily ones.
 */
namespace Ridar;

sealed class MissionsLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.Missions.Key;

    public override Task Play() => Helpers.settingBool("ftue_missions") ? ModalFTUEMissions.Make() : ModalPlayerMissions.Make();
}
