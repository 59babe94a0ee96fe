namespace GameTests;

static class PostGameStops
{
    /// <summary>Second by second, as the results of a round with four cards come in.</summary>
    [Stop("modal_post_game")]
    static IEnumerable<string> Results(Play play)
    {
        Give.Cell(play, "stats", "games_completed", "c", 3); // for the level road
        var player = new RoomPlayer(play) { Skips = true };
        player.Enter(1, 4);
        player.PlayTo<BingoState.StatePostGame>();
        for (int second = 0; second < 40 && MonoModal.OpenModals.LastOrDefault() is ModalPostGame; second++)
        {
            yield return $"{second:00}";
            play.Host.Run(1);
        }
        play.Host.Until(static () => !SharedLoadingScreenController.hasOpenScreen); // the curtain has the sound of what comes next
    }
}
