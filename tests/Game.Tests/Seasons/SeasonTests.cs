/*
 * Plays the game against a test server whose clock can be moved, and checks which season is
 * current, what starts from zero with a new one and when a season can be completed. Two tests
 * bootstrap the scheduler, then take turns between running the host and moving the clock, so that
 * the game has to notice the change by itself. The third writes the player's rows through Mine and
 * reads the outcome from Seasons.
 */
namespace GameTests;

/// <summary>Which season runs, and what counts for it.</summary>
public class SeasonTests
{
    const int Day = 86400;

    static VexmorRow Mine(string rowSet, int key = 1) => Game.Me!.getRowSet(rowSet).getOrCreate(key);

    [Fact]
    public void The_two_kinds_take_turns_and_each_begins_anew()
    {
        using Play play = new();
        Scene.Add("lobby").Add<LiveOpsSync>();
        play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        HashSet<string> names = [];
        List<bool> kinds = [];
        for (int day = 0; day < 42; day++, play.Time.Advance(TimeSpan.FromDays(1)))
        {
            play.Host.Run(61, 0.3f);
            Assert.InRange(Seasons.SeasonsPRow.getInt("end_time"), ServerTime.Now, ServerTime.Now + 28 * Day);
            // The pattern also fails on an empty list, so the first day counts as a beginning and
            // is checked for zero points like a later change.
            if (kinds is not [.., var last] || last != Seasons.IsNewStyleSeason)
            {
                Assert.Equal(0, Mine("currencies", Constants.Currencies.SeasonPassPoints).getInt("amount"));
                kinds.Add(Seasons.IsNewStyleSeason);
            }
            names.Add(Seasons.SeasonsTheme!.getString("name"));
            Assert.Equal(Seasons.IsNewStyleSeason ? "seasons" : "event_seasons", Seasons.SeasonsTRow!.table.name);
        }
        // With seasons of 28 days, a start 10 days before an end gives three stretches, of 10, 28
        // and 4 days; a start on the first day gives two.
        Assert.InRange(kinds.Count, 2, 3);
        Assert.InRange(names.Count, 2, 3);
    }

    [Fact]
    public void A_collection_begins_anew_and_ends_with_a_row_of_its_own()
    {
        using Play play = new(Design.With(
            ("calendar", """{"id": 990, "thread": 30, "every": 2, "from": 0, "days": 1, "data": {"hyper_event": 1}}"""),
            ("new_player", Design.Row(990, "event_hyper_collectables", "1", """{"amount": 3}"""))));
        Scene.Add("lobby").Add<LiveOpsSync>();
        play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        List<string> told = [];
        for (int hours = 0; hours <= 72; hours += 12, play.Time.Advance(TimeSpan.FromHours(12)))
        {
            play.Posts.Clear();
            play.Host.Run(61, 0.3f);
            told.AddRange(play.Posts.Where(static post => post.StartsWith("HyperEvents")));
        }
        Assert.Contains("HyperEventsCollectionStart", told);
        Assert.Contains("HyperEventsCollectionEnd", told);
        // The design gives a new player 3 of these, so zero shows a reset and not an untouched
        // row.
        Assert.Equal(0, Mine("event_hyper_collectables").getInt("amount"));
        Assert.DoesNotContain(play.Lines, static line => line.Contains("refused"));
    }

    [Fact]
    public void The_season_can_be_completed_with_the_cards_of_the_open_sets_once()
    {
        using Play play = new();
        Assert.Equal((0, false), (Seasons.TotalTarget, Seasons.CanCompleteSeason));
        foreach (TypeRow card in TypeSelect.Select("seasons_collectables")!.rows)
            Mine("seasons_collectables", card.id)["amount"] = card.id == 101 ? 0 : 2;
        Assert.Equal(0, Seasons.CurrentProgress);

        Mine("feature_unlocks", 21)["claims"] = 1;
        // With the feature claimed, 72 cards count. The player has two of 71 and none of card 101,
        // which makes 71 and not 142: duplicates add nothing.
        Assert.Equal((72, 71, false), (Seasons.TotalTarget, Seasons.CurrentProgress, Seasons.CanCompleteSeason));
        Mine("seasons_collectables", 101)["amount"] = 1;
        Assert.True(Seasons.CanCompleteSeason);
        Mine("event_seasons")["completed"] = 1;
        Assert.False(Seasons.CanCompleteSeason);
        // A season that ends in the present second is over; with one second more, as set next, it
        // runs.
        Mine("seasons")["end_time"] = ServerTime.Now;
        Assert.False(Seasons.IsNewStyleSeason);
        Mine("seasons")["end_time"] = ServerTime.Now + 1;
        (Mine("seasons")["theme"], Mine("seasons")["has_prestiged"]) = (0, 2);
        // The completed mark went to the event_seasons row, so it doesn't bar this season. Theme 0
        // falls back to theme 1, and 2 in has_prestiged counts as prestiged.
        Assert.Equal((true, true, true, 1), (Seasons.IsNewStyleSeason, Seasons.CanCompleteSeason, Seasons.IsPrestiged, Seasons.SeasonsTheme!.id));
    }
}
