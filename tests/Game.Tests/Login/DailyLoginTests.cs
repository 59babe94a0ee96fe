/*
 * Checks the reward for a day's first visit, from the bare claim up to its window in the lobby. A
 * test starts a Play, mostly with a player made by Taken who has claimed a given number of days.
 * It then either moves the clock with Later and claims with Take, or runs the due step and works
 * the window by key and tap. Coins, Window, Step and Claim read the running game afresh at each
 * use, so they need a live Play and show the state after the latest action. The last test restarts
 * on the same folder to see an older store carried over.
 */
using Microsoft.Data.Sqlite;

namespace GameTests;

/// <summary>The calendar of rewards for coming back. Tests begin at noon.</summary>
public sealed class DailyLoginTests
{
    const int Hour = 3600, Day = 24 * Hour;

    static PayoutsTimed Login => PayoutsTimed.Get(Constants.PayoutsTimed.DailyLoginReward);
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    /// <summary>
    /// Null while no such window is open. Two at once would throw, so each use also checks that
    /// there is at most one.
    /// </summary>
    static ModalDailyLogin? Window => MonoModal.OpenModals.OfType<ModalDailyLogin>().SingleOrDefault();
    static Step Step => Ridar.Features.Of<Step>().Single(static step => step.Name == "checkForDailyLoginReward");

    /// <summary>A player who has taken so many rewards, the last one long ago.</summary>
    static string Taken(int days) => string.Join('\n',
        Design.Row(901, "payouts_timed", "1", $$"""{"last_claim_index": {{days}}, "claims_lifetime": {{days}}, "last_claim_time": 1000}"""),
        Design.Row(902, "feature_unlocks", "1", """{"claims": 1}"""));

    /// <summary>
    /// Null without a window, and also when the window is there but its button is no longer live.
    /// Tests use the second case to see that a claim can't be tapped again.
    /// </summary>
    static SceneObject? Claim => Window?.Object.GetAllBelow<Button>().SingleOrDefault(static button => button.Object is { Name: "claim", IsLive: true })?.Object;

    /// <summary>
    /// Moves the clock, then fetches the player again and waits for the answer, so that the next
    /// check sees the game as it stands at the new time.
    /// </summary>
    static void Later(Play play, int seconds)
    {
        play.Host.Step(seconds);
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
    }

    /// <summary>
    /// Claims without a window and waits for the reply. The day is read after the reply, so a
    /// refused claim returns the index that was there before, such as (false, 27) for a second try
    /// on day 27.
    /// </summary>
    static (bool Paid, int Day) Take(Play play)
    {
        ServerRequest? reply = null;
        play.Ask(done => Login.claim(onAfterProcess: answer =>
        {
            reply = answer;
            done();
        }));
        return (reply!.wasSuccessful, Login._lastClaimIndex);
    }

    [Fact]
    public void A_new_day_begins_at_midnight_and_a_missed_one_costs_nothing_else()
    {
        using Play play = new(Design.With(("new_player", Taken(26))));
        // Noon plus 12 hours less a minute is 23:59:00, so day 27 is claimed in the last minute of
        // its day.
        Later(play, 12 * Hour - 60);
        Assert.Equal((true, 27), Take(play));
        Assert.Equal((false, 27), Take(play));
        Assert.False(Login.claimable);
        // 90 seconds after 23:59:00 it is 00:00:30. The date decides, not the time since the last
        // claim.
        Later(play, 90);
        Assert.True(Login.claimable);
        Assert.Equal((true, 28), Take(play));
        // A day less two minutes leads from 00:00:30 to 23:58:30 of the same date, so even this
        // long wait brings nothing.
        Later(play, Day - 120);
        Assert.Equal((false, 28), Take(play));
        // Nine days away move the index from 28 to 29 only: missed days are neither counted nor do
        // they send the player back to the start.
        Later(play, 9 * Day);
        Assert.Equal((true, 29), Take(play));
        // Day 29 is the last of the calendar, so the next claim is day 1 again.
        Later(play, Day);
        Assert.Equal((true, 1), Take(play));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(28)] // the last day stands apart
    public void Enter_takes_the_reward_of_the_day(int days)
    {
        using Play play = new(Design.With(("new_player", Taken(days))));
        play.MakeLayers();
        // The task is dropped, not awaited, because the window needs the frames that the test
        // itself runs below.
        _ = Step.Run();
        play.Host.Run(2);
        play.Host.Press(Key.Enter);
        play.Host.Run(1);
        // The step is due until the reward is claimed, so this proves that Enter reached the claim
        // and didn't merely close something.
        Assert.False(Step.IsDue);
    }

    [Fact]
    public void The_first_visit_of_a_day_pays_its_reward_and_what_the_days_bring_together()
    {
        using Play play = new(Design.With(("new_player", Taken(2))));
        play.MakeLayers();
        int before = Coins;
        Assert.True(Step.IsDue);
        bool over = false;
        // The flag is set by whichever thread ends the step, without a detour through the thread
        // pool, so the wait at the end sees it in the same frame.
        Step.Run().ContinueWith(_ => over = true, TaskContinuationOptions.ExecuteSynchronously);
        play.Host.Run(1);
        play.Host.Tap(Claim!);
        // The pattern wants exactly two windows with the received items on top.
        play.Host.Until(static () => MonoModal.OpenModals is [_, ModalItemsReceived]);
        Assert.Null(Claim);
        play.Host.Run(2);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("collect")!);
        play.Host.Until(() => over);
        // Two payments of one visit: the reward of day 3, and the milestone which the third day
        // reaches.
        Assert.Equal(before + 150 + 100, Coins);
        Assert.Equal(3, PayoutsMilestones.Get(Constants.PayoutsMilestones.DailyLoginMilestone).lastClaimedMilestone!.target);
        Assert.False(Step.IsDue);
    }

    [Fact]
    public void Who_closes_it_twice_gets_what_the_days_bring_together_too()
    {
        using Play play = new(Design.With(("new_player", Taken(2))));
        play.MakeLayers();
        int before = Coins;
        _ = Step.Run();
        play.Host.Run(1);
        // Eight tries, a quarter of a second apart, give the window two seconds to take the back
        // input as often as it needs.
        for (int tap = 0; tap < 8; tap++)
        {
            // Matches only while the daily window is the single one open, so no further tap can
            // close the window of received items that the test waits for.
            if (MonoModal.OpenModals is [ModalDailyLogin window])
                window.processBackInput();
            play.Host.Run(0.25f);
        }
        play.Host.Until(static () => MonoModal.OpenModals is [_, ModalItemsReceived]);
        Assert.Equal(before + 150 + 100, Coins);
    }

    /// <summary>Neither a lesson nor many windows in front of it may cost players the gift of a day.</summary>
    [Theory]
    [InlineData("ftue_piggy_bank")]
    [InlineData("ftue_pavilo_events")]
    [InlineData("")]
    public void It_comes_on_busy_days_too(string lesson)
    {
        using Play play = new(Give.Allow(Design.With(("new_player", Taken(2)))));
        // All lessons count as seen except the one under test. With an empty name no key is
        // spared, and the case is about many windows instead.
        foreach (string key in TypeSelect.Select("tutorials")!.rows.Select(static row => row.getString("key_name")))
            Give.Cell(play, "tutorials", key, "seen", key == lesson ? 0 : 1);
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms, "seen_unlock", lesson == Constants.Tutorial.PaviloEvents.Key ? 0 : 1);
        Give.Cell(play, "personal", "", "last_pavilo_claimed", 1);
        Give.Cell(play, "personal", "", "seen_first_picture", 1);
        Give.Cell(play, "payouts_milestones", 1, "claims", 4);
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        bool isGiven = false;
        // The window may come and go while GoToLobby runs, so its opening is noted here rather
        // than looked for afterwards.
        MonoModal.OnModalOpen += window =>
        {
            isGiven |= window is ModalDailyLogin;
            // Three messages open in front of the lobby, in the case without a lesson. They aren't
            // lobby windows themselves, so they don't set off more of them.
            for (int i = 0; lesson.Length == 0 && window is ModalLobby && i < 3; i++)
                ModalMessage.Make(new("News"));
        };
        play.GoToLobby();
        Assert.True(isGiven);
        play.GoToLobby(); // a lesson may wait until then
        Assert.True(lesson.Length == 0 || Game.Me!.getRowSet("tutorials").getOrCreate(lesson).getInt("starts") > 0);
    }

    /// <summary>The player has taken it somewhere else, which this game doesn't know.</summary>
    [Fact]
    public void A_refused_claim_shows_no_reward_and_can_be_tried_again()
    {
        using Play play = new(options => Give.Allow(Design.With(("new_player", Taken(0))))(options) with
        {
            AlterReply = static (command, reply) => command == "Give" ? """{"code": 1}""" : reply,
        });
        play.MakeLayers();
        _ = ModalDailyLogin.Make();
        // The reply to Give is replaced by a bare code, so the server now holds a claim of today
        // while the open window still offers the reward.
        Give.Cell(play, "payouts_timed", 1, "last_claim_time", ServerTime.Now);
        play.Host.Run(1);
        int before = Coins;
        play.Host.Tap(Claim!);
        play.Host.Run(4);
        // Neither coins nor index may move before the server agrees.
        Assert.Equal((before, 0), (Coins, Login._lastClaimIndex));
        // Single also checks that the refusal is told in exactly one message. It has to go before
        // the button below can be tapped.
        MonoModal.OpenModals.OfType<ModalMessage>().Single().close();
        play.Host.Run(1);

        // A last claim at time 0 makes the reward due again on the server.
        Give.Cell(play, "payouts_timed", 1, "last_claim_time", 0);
        // What the window shows for the day is noted before the tap, since the window is gone by
        // the time it is compared with what was paid.
        Promise day = Promise.Of(Claim!.Parent!);
        Assert.Equal(1, Promise.NumberAt(Claim.Parent!.Find("day")!));
        play.Host.Tap(Claim!);
        play.Host.Until(static () => Window == null);
        day.AssertKept();
        Assert.Equal((before + 120, 1), (Coins, Login._lastClaimIndex));
    }

    /// <summary>Once the wheel had the place of the daily login.</summary>
    [Fact]
    public void Who_has_spun_the_wheel_of_an_older_version_neither_spins_again_nor_loses_a_day()
    {
        // Both starts share this folder, so the second finds the store that the first has left.
        string folder = Directory.CreateTempSubdirectory("older").FullName;
        using (Play play = new(Design.With(("new_player", Design.Row(901, "payouts_milestones", "1", """{"claims": 2}"""))), folder))
            play.Ask(static done => PayoutsTimed.Get(Constants.PayoutsTimed.GyrvanePayouts).claim(onAfterProcess: _ => done()));
        // The first Play has ended by now, so the store can be changed from outside. Without
        // pooling the file is let go when the connection closes, which the next start and the
        // deletion of the folder rely on.
        using (SqliteConnection store = new($"Data Source={Path.Combine(folder, "server", "players.db")};Pooling=False"))
        {
            store.Open();
            using SqliteCommand age = store.CreateCommand();
            // Puts the wheel's claim where the daily login has its own row, under key 1 with type
            // 1, and sets the store's version to 0, so that the next start meets it as an older
            // one.
            age.CommandText = "update rows set key = '1', data = json_set(data, '$.type', 1) where row_set = 'payouts_timed'; pragma user_version = 0";
            age.ExecuteNonQuery();
        }
        using (Play play = new(folder: folder))
        {
            Assert.False(PayoutsTimed.Get(Constants.PayoutsTimed.GyrvanePayouts).claimable);
            // The wheel's claim must not pass for one of the calendar: the login is due, begins
            // with day 1 and counts no claims.
            Assert.Equal((true, 1, 0), (Login.claimable, Login.nextPayout!.id, Login.claimsLifetime));
        }
        Directory.Delete(folder, recursive: true);
    }
}
