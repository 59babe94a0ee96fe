namespace Ridar;

sealed class TeamsLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.Teams.Key;

    /// <summary>Whoever was led there before is left in peace, and sees what the level road has meanwhile.</summary>
    public override Task Play()
    {
        if (ZEMBTutorials.ActiveTutorial!.vexmorRow.getInt("starts") == 0)
            return ModalTeams.Make();
        ZEMBTutorials.TutorialEnd(Key, TutorialEnding.Dropped);
        return LevelRoad.PrizesDue > 0 ? ModalRaceToPavilo.Make() : Task.CompletedTask;
    }
}
