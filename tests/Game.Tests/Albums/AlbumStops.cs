/*
 * Brings up the windows around the card album, one state at a time, for whoever runs the stops. A
 * stop either opens its window and returns, or yields a name whenever the screen is in a state of
 * its own. Such a stop sets up the player's rows for the next state, removes the window before it
 * and goes on. What the set's details change about the season is put back at the end.
 */
namespace GameTests;

static class AlbumStops
{
    static ExchangeNode Set => Exchanges.Get(CardAlbum.Running(RuleWorld.Instance).Sets)!.rootNodes[0];

    [Stop("modal_seasons_set_details")]
    static IEnumerable<string> Details(Play play)
    {
        ModalSeasonsSetDetails.Make(Set);
        play.Host.Run(2);
        yield return "first album";
        MonoModal.OpenModals[^1].Object.Destroy();
        // Kept so that the season can end when it did before, once the golden album was shown.
        int end = Game.Me!.getRowSet("seasons").getOrCreate(1).getInt("end_time");
        Give.Cell(play, "seasons", 1, "end_time", ServerTime.Now + 500_000);
        Give.Cell(play, "seasons", 1, "has_prestiged", 1);
        ModalSeasonsSetDetails.Make(Set);
        play.Host.Run(2);
        yield return "golden album";
        Give.Cell(play, "seasons", 1, "has_prestiged", 0);
        Give.Cell(play, "seasons", 1, "end_time", end);
    }

    [Stop("modal_convert_wild_card")]
    static void WildCard() => ModalConvertWildCard.Make(TypeSelect.Select("seasons_collectables", 706)!, Scene.Root);

    /// <summary>
    /// Uses the first feature that can convert wild pieces. Both callbacks do nothing, so the
    /// window is there to be looked at.
    /// </summary>
    [Stop("modal_convert_wild_puzzle_piece")]
    static void WildPiece() => Features.Of<IConvertsWildPieces>()[0].Convert(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0],
        TypeSelect.Select("bingo_episode_items")!.rows[0], "modal_convert_wild_puzzle_piece", static _ => { }, static () => { });

    [Stop("modal_season_end")]
    static IEnumerable<string> End(Play play)
    {
        PassStops.Begin(play, Constants.Currencies.SeasonPassPoints, 900);
        // The continuation runs when the task ends, also when it failed, so the host doesn't wait
        // in vain. The tournament is looked up afterwards because it comes with this sync.
        play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        TournamentSync.Tournament ranking = TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament)!;
        play.Ask(done => ranking.joinTournament().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        // The score belongs to the row of the joined tournament, so joining comes first.
        Give.Cell(play, "tournament_joins", ranking.id, "score", 99_999);
        string tag = Design.Cell("name_tags", 4, "+=", 1, more: ", \"hideAmount\": 1");
        foreach ((string name, string reward) in new[] { ("prizes", $"[{Design.Coins(5000)}, {tag}]"), ("no prize", "[]") })
        {
            // The window takes its content from a message: metadata names the tournament and
            // attachment holds the prizes, which are an empty list in the second case.
            ModalSeasonEnd.Make(Game.Me!.getRowSet("messages").create(new()
            {
                ["id"] = 1, ["folder"] = Constants.Messages.Folders.SeasonsTournamentResults,
                ["metadata"] = $$"""{"tournament_id": {{ranking.id}}}""", ["attachment"] = reward,
            }, 1));
            play.Host.Run(2);
            yield return name;
            MonoModal.OpenModals[^1].close();
            play.Host.Run(1);
        }
    }
}
