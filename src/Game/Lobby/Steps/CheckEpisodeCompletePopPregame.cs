namespace Ridar;

/// <summary>After a finished episode the rooms of the next one open.</summary>
sealed class CheckEpisodeCompletePopPregame : LobbyStep
{
    public override string Name => "checkEpisodeCompletePopPregame";

    public override async Task Run()
    {
        if (LobbyMainQueue.TakePregame() is not { } episode || MonoModal.OpenModals.OfType<ModalPregame1>().Any())
            return; // the player has chosen an event meanwhile
        if (Helpers.settingFloat("auto_pop_pregame_delay") is > 0 and var delay)
            await Await.Callback(done => Game.DelayedCallback(done, delay));
        Lobby.modal?.openRooms(episode);
    }
}
