/*
 * Checks when the game shows advertisements of its own accord: behind a round, before one, on the
 * return to the game and on the way from the welcome to the lobby. Start prepares a player and
 * puts Notes in as the service, which records the placement of each advertisement it is asked to
 * show. The tests then play rounds, move the clock or take the focus away, and compare that record
 * with what the rules of the game allow. Notes is always ready, so an advertisement that doesn't
 * come was held back by the game.
 */
using static Common.Constants;

namespace GameTests;

/// <summary>Advertisements that nobody has asked for: between rounds, and for who comes back to the game.</summary>
public sealed class BreakTests
{
    const string Lesson = "ftue_last_puzzle_piece";

    /// <summary>Shows nothing, and notes when it was asked to.</summary>
    sealed class Notes : IAdService
    {
        public List<string> Shown { get; } = [];

        public bool IsReady(AdPlayer.AdType type, string unit) => true;

        public Task<bool> Load(AdPlayer.AdType type, string unit) => Task.FromResult(true);

        public Task<IAdService.Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned)
        {
            Shown.Add(placement);
            return Task.FromResult(new IAdService.Showing(AdPlayer.ViewResult.Failed)); // also one that fails was a break
        }
    }

    /// <summary>Somebody who has played before, and whom no new level will interrupt.</summary>
    static Play Start(out Notes ads, params (string, string)[] tables)
    {
        // Design rows are text with one JSON object to a line, hence the joined lines. The level's
        // target of 9000 with an empty payout keeps rewards for a new level out of the rounds.
        string played = string.Join('\n', Design.Row(905, "tutorials", "ftue_second_game", """{"seen": 1}"""),
            Design.Row(907, "tutorials", "ftue_main", """{"seen": 1}"""), Design.Row(906, "stats", "games_played", """{"c": 10}"""));
        Play play = PostGameTests.Start(Give.Allow(), [("new_player", played),
            ("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n{\"id\": 1, \"target\": 9000, \"payout_ml\": []}"), .. tables]);
        // The test and AdPlayer get the same object, so what the game shows can be read from
        // ads.Shown.
        AdPlayer.Service = ads = new();
        return play;
    }

    /// <summary>
    /// Plays one round with a single card and returns when the game has left the bingo context. The
    /// callback gets the state once the round exists, early enough to listen to its later states.
    /// </summary>
    static void PlayRound(Play play, Action<BingoState>? begun = null)
    {
        ModalPostGame results = PostGameTests.Round(play, cards: 1);
        begun?.Invoke(Context.Get<BingoState>()!);
        for (int half = 0; Game.CurrentContext == Contexts.Bingo; half++)
        {
            // 200 halves make 100 seconds, after which a round that hangs fails here instead of
            // looping forever.
            Assert.True(half < 200, "the round doesn't end");
            play.Host.Run(0.5f, 0.1f);
            // The results window can be gone before the context changes, so it is tapped just
            // while it exists.
            if (Exists(results))
                results.tapHurry();
            // A prize on top of the other windows waits for the player and would hold up the end
            // of the round.
            if (MonoModal.OpenModals is [.., ModalItemsReceived prize])
                prize.processBackInput();
        }
    }

    [Fact]
    public void In_a_row_of_rounds_they_keep_their_distance_and_end_with_the_second_purchase()
    {
        using Play play = Start(out Notes ads);
        List<int> counts = [];
        // The first four rounds give 0, 1, 1, 2: none just after the start, one after ten minutes,
        // none right behind it, and one more after another ten minutes.
        Follow(0); // the game has just been started
        Follow(600);
        Follow(0);
        Follow(600);
        // The wait was long enough, but an advertisement watched for a reward a moment ago counts
        // as a break too, so the total stays at 2.
        Follow(600, () => Give.Cell(play, "ad_placements", AdPlacements.FreeTokens, "last_used", ServerTime.Now)); // one that was watched for a reward
        // A tutorial that runs during the round holds the advertisement back, again after a full
        // pause.
        Follow(600, begun: static _ => Assert.True(ZEMBTutorials.TutorialBegin(Lesson)));
        // The tutorial is dropped first, so that here the celebration behind the round is what
        // holds the advertisement back.
        Follow(0, static () =>
        {
            if (ZEMBTutorials.IsActive(Lesson))
                ZEMBTutorials.TutorialEnd(Lesson, TutorialEnding.Dropped);
        }, static round => round.onSetStateThreads += () => Celebrate(round));
        // No further wait is needed: the last one shown is long enough ago and nothing stands in
        // the way, so the total goes to 3.
        Follow(0);
        // With two purchases the next round brings none although ten minutes have passed.
        Give.Cell(play, "iaps", 1, "buys", 2);
        Follow(600);
        Assert.Equal([0, 1, 1, 2, 2, 2, 2, 3, 3], counts);
        // The player's own count for the day has to agree with the three that the service was
        // asked for.
        Assert.Equal(3, Game.Me!.getRowSet("ad_placements").getOrCreate(AdPlacements.PostGameInterstital).getInt("used_today"));
        play.Host.Until(static () => !SharedLoadingScreenController.hasOpenScreen);
        AbstractInterOpenAdController.Instance!.handleWelcomeScreenSeen();
        Assert.True(AbstractInterOpenAdController.Instance.allowWarmInterOpenAds); // every round has let go of it

        // Order matters: the pause passes first, so what before writes is fresh when the round
        // begins. The number noted is the total so far, not what this round added.
        void Follow(float pause, Action? before = null, Action<BingoState>? begun = null)
        {
            play.Host.Run(pause, 1);
            before?.Invoke();
            PlayRound(play, begun);
            counts.Add(ads.Shown.Count);
        }

        static void Celebrate(BingoState round)
        {
            // Adds a thread to the state behind the round and ends it two seconds later, which is
            // how something else on the screen keeps that state busy.
            if (round.state is BingoState.StatePostInterstitial state)
                Helpers.DelayedCallback(round, state.addThread(), 2);
        }
    }

    /// <summary>All places for advertisements, with those that the design has switched off.</summary>
    static readonly (string, string) Everywhere = ("ad_placements", string.Join('\n',
        File.ReadLines(Path.Combine(AppContext.BaseDirectory, "content", "design", "ads", "ad_placements.jsonl"))
        .Where(static line => line.StartsWith('{')).Select(static line => line.Replace("\"active\": 0", "\"active\": 1"))));

    [Fact]
    public void One_before_a_round_takes_the_place_of_the_one_behind_it()
    {
        using Play play = Start(out Notes ads, Everywhere);
        // This round shows none, as the game has just been started. It brings the player to the
        // lobby with the pause still to wait.
        PlayRound(play);
        play.Host.Until(static () => !SharedLoadingScreenController.hasOpenScreen);
        play.Host.Run(600, 1);
        MonoModal.OpenModals.OfType<ModalPregame1>().Single().Object.GetBelow<PregamePlay>()!.tapPlay();
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        Assert.Equal(["3"], ads.Shown);
        play.Host.Until(static () => Game.CurrentContext != Contexts.Bingo, within: 600);
        // The round's end would be a place for one as well, but the one before the round has used
        // up the break.
        Assert.Single(ads.Shown);
    }

    [Fact]
    public void Who_comes_back_after_a_while_sees_one_unless_something_else_is_going_on()
    {
        using Play play = Start(out Notes ads);
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()?.completed == true);
        play.Host.Run(600, 1);
        AbstractInterOpenAdController.Instance!.handleWelcomeScreenSeen();
        Return(3600); // the first time is for nothing
        Return(10);
        Helpers.OpenUrl("https://ridar.example/help"); // the game itself sends the player away
        Return(10);
        Return(3600);
        Return(3600);
        // Five returns have brought one advertisement in all. The list is compared here for the
        // first time, so the test doesn't tell which return it was.
        Assert.Equal(["12"], ads.Shown);

        ads.Shown.Clear();
        play.Time.Advance(TimeSpan.FromDays(1));
        ModalConfirm.Make(new("Buy it?"), null, null);
        play.Host.Run(1);
        // Takes a pause on the open question and keeps the action that ends it. Until that is
        // called, a return after an hour must show nothing.
        Action asked = MonoModal.OpenModals[^1].interactabilityPause(0);
        Return(3600);
        asked();
        Assert.Empty(ads.Shown);
        Return(3600);
        Return(3600);
        Assert.Equal(["12"], ads.Shown); // the next one takes its time
        Assert.True(AbstractInterOpenAdController.Instance.allowWarmInterOpenAds);

        // The focus goes before the clock jumps, so that the jump counts as time away. The wait at
        // the end lets a loading screen finish before the next return.
        void Return(int after)
        {
            Device.SetFocus(false);
            play.Host.Run(1);
            play.Time.Advance(TimeSpan.FromSeconds(after));
            Device.SetFocus(true);
            play.Host.Run(1);
            play.Host.Until(static () => !SharedLoadingScreenController.hasOpenScreen);
        }
    }

    [Fact]
    public void The_way_from_the_welcome_to_the_lobby_has_one_where_that_is_wanted()
    {
        using Play play = Start(out Notes ads);
        // The number is both the setting and the expected total. With 0 nothing is shown, the
        // first 1 brings one, and the second leaves the total at 1.
        foreach (int wanted in (int[])[0, 1, 1]) // once a day
        {
            TypeSelect.Select("settings")!.firstWith("name", "enable_cold_inter_open_ads")!.columns["value"] = wanted;
            play.Host.Until(static () => Context.Get<LobbyMainQueue>()?.completed == true);
            // Waits until the welcome context is loaded, since its window is made right after.
            play.Ask(static there => Game.loadContext(Contexts.Welcome, onAfterLoad: there));
            ModalWelcome.Make(static welcome => welcome.forceWelcome = true);
            play.Host.Run(1);
            ((ModalWelcome)MonoModal.OpenModals[0]).tapPlayAsGuest();
            play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalLobby>().Any() && !SharedLoadingScreenController.hasOpenScreen);
            Assert.Equal(wanted, ads.Shown.Count);
        }
        Assert.Equal(["13"], ads.Shown);
    }
}
