/*
 * Checks two services that depend on the distribution platform: scores sent to leaderboards, and
 * the question whether to rate the game in a store. The class is its own IScoreService, so what
 * Submit reports lands in a list that the test compares.
 */
using static Ridar.PublishingRatings;
using Platform = Ridar.PublishingEngine.DistributionPlatform;

namespace GameTests;

/// <summary>What platforms have of their own: leaderboards, and pages where a game is rated.</summary>
public sealed class PlatformTests : IDisposable, IScoreService
{
    readonly Play play = new(Give.Allow());
    readonly List<(string, long)> scores = [];

    public void Dispose() => play.Dispose();

    void IScoreService.Report(string leaderboard, long score) => scores.Add((leaderboard, score));

    void IScoreService.Show() { }

    [Fact]
    public void Scores_are_reported_once_to_the_boards_that_the_platform_has()
    {
        const string coins = """[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": ">="}]""";
        Give.Cell(play, "currencies", 1, "amount", 1234);
        // Only board 1 can report: it belongs to a user, has a rule and has an id for Google Play.
        // Board 2 has an empty rule, board 3 is an alliance's, and board 4 has an empty id.
        TypeSelect.Singleton.append("leaderboards", Json.ParseMap($$$"""
            {"1": {"object": "user", "ml": {{{coins}}}, "google_play": "coins", "game_center": ""}, "2": {"object": "user", "ml": "[]", "google_play": "short"},
             "3": {"object": "alliance", "ml": {{{coins}}}, "google_play": "teams"}, "4": {"object": "user", "ml": {{{coins}}}, "google_play": ""}}
            """)!);
        Config.DistributionPlatform = Platform.GooglePlay;
        PublishingLeaderboards.Service = this;
        PublishingLeaderboards.Submit();
        // Nothing has changed since the first call, so this one must add no second entry.
        PublishingLeaderboards.Submit();
        Assert.Equal([("coins", 1234L)], scores);
    }

    [Fact]
    public void Who_likes_the_game_best_is_asked_to_say_so_in_the_store_and_again_a_day_after_later()
    {
        Config.DistributionPlatform = Platform.AmazonApps;
        int stars = 4, asked = 0;
        ExternalPromptResponse answer = ExternalPromptResponse.Later;
        Start(rate => rate(stars), respond =>
        {
            asked++;
            respond(answer);
        }, null, null, "", "https://store.example/ridar");
        Assert.True(getRatings());
        play.Host.Run(1);
        Assert.False(getRatings());
        play.Ask(done => _ = new ServerBase.PERatingMade(5, _ => done()));
        // Counting starts afresh here, so the 2 at the end are the answers Later and NoThanks.
        asked = 0;
        Assert.True(getRatings());
        play.Host.Run(1);
        Assert.False(getRatings());
        // Just over a day has to pass after Later before the question may return.
        play.Time.Advance(TimeSpan.FromDays(1.01));
        answer = ExternalPromptResponse.NoThanks;
        Assert.True(getRatings());
        play.Host.Run(1);
        // After NoThanks even nine days do not bring it back.
        play.Time.Advance(TimeSpan.FromDays(9));
        Assert.Equal((false, 2), (getRatings(), asked));
    }
}
