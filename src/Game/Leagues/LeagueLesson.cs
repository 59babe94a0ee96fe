namespace Ridar;

sealed class LeagueLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.VellicornTournament.Key;

    public override Task Play()
    {
        ZEMBTutorials.LogStart(Key, new(reply =>
        {
            if (reply.wasSuccessful)
                ZEMBTutorials.LogSeen(Key);
        }));
        return ModalVellicorn.Make(static modal => modal.setRollCallsEnable(false));
    }
}
