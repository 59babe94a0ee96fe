namespace Ridar;

/// <summary>Closes an episode whose puzzle is complete, which opens the rooms of the next one.</summary>
sealed class CheckEpisodeComplete : LobbyStep
{
    public override string Name => "checkEpisodeComplete";

    public override async Task Run()
    {
        if (Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).FirstOrDefault(static episode => episode.isClaimable()) is not { } done)
            return;
        ServerRequest request = await done.claim();
        Lobby.modal?.showRooms();
        if (request.wasSuccessful)
            RidarVoice.Say("well-done");
        await Show(request, new("{0} is complete!", new StringLocalized(done.typeRow.getString("display_name"))));
    }
}
