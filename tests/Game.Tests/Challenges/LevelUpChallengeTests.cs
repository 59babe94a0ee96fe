/*
 * Walks a player through level-up races and checks what they pay, how long they last and when
 * their window opens. Begin sets up the world, Reach brings experience and claims the player
 * level, and only then can Claim, the window or PayEnded pay the levels of the race. TakeAll
 * clears the reward windows that follow and counts them. The helpers read Game.Me and the open
 * windows, which are static, so they need a living Play.
 */
namespace GameTests;

/// <summary>The race of a player who begins at level 6: levels 7, 8 and 9 within four days, and a day more for each of the first two.</summary>
public class LevelUpChallengeTests
{
    /// <summary>
    /// Race and Completed are rows of payouts_milestones. Row 61 is the race expected at levels 6
    /// and 15, while levels 16 and 30 get rows 62 and 63.
    /// </summary>
    const int Day = 86400, Race = 61, Completed = 23;

    /// <summary>
    /// Experience for level n stands at index n - 1: level 6 has 350, level 8 has 780. There are
    /// thirteen entries, so Reach can't go beyond level 13.
    /// </summary>
    static readonly int[] _experience = [0, 35, 85, 150, 230, 350, 540, 780, 1080, 1440, 1860, 2480, 3460];

    static VexmorRow Mine => Game.Me!.getRowSet("payouts_milestones").getOrCreate(Race);
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    static int EconomyLevel => Game.Me!.personal.getInt("economy_level");
    static MonoModal Front => MonoModal.OpenModals[^1];

    /// <summary>
    /// Claimed level, last target and experience agree at the start, so no player level is waiting.
    /// The index is capped: level 30 begins with the last entry, 3460. Room 91, which the rounds
    /// are played in, takes its odds from row 90.
    /// </summary>
    static Play Begin(int level = 6) => new(Give.Allow(Design.With(
        ("new_player", $$"""
            {"id": 990, "row_set": "payouts_milestones", "key": "1", "data": {"claims": {{level}}, "last_claim_target": {{_experience[Math.Min(level, _experience.Length) - 1]}} } }
            {"id": 991, "row_set": "currencies", "key": "2", "data": {"amount": {{_experience[Math.Min(level, _experience.Length) - 1]}} } }
            """),
        ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""),
        ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}"""))));

    /// <summary>Lets the player reach a level, and claims it as the lobby does.</summary>
    static void Reach(Play play, int level)
    {
        // One claim may carry the player over several levels: going from 6 to 8 sets 780, and the
        // check below wants level 8 after a single request.
        Give.Cell(play, "currencies", 2, "amount", _experience[level - 1]);
        play.Ask(static done => PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).claim(onAfterProcess: _ => done()));
        Assert.Equal(level, Game.Me!.playerLevel);
    }

    /// <summary>
    /// Uses room 91, which Begin has added; EndRound has to name the same one.
    /// </summary>
    static void BeginRound(Play play) => play.Ask(static done => _ = new Server.BingoGameBegin(2, 91, 1, after: _ => done()));

    static void EndRound(Play play)
    {
        play.Host.Run(20);
        play.Ask(static done => _ = new Server.BingoGameEnd(2, 91, [new() { ["bingos"] = 1 }], 0, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
    }

    /// <summary>What the server pays for the race, in coins; nothing when it refuses.</summary>
    static int Claim(Play play)
    {
        // The pay is measured as the change of the balance around the request, so a refusal comes
        // out as 0 and needs no error handling.
        int before = Coins;
        play.Ask(static done => PayoutsMilestones.Get(Race).claim(onAfterProcess: _ => done()));
        return Coins - before;
    }

    /// <summary>Takes what is shown until the lobby or the race lies open.</summary>
    static int TakeAll(Play play, List<string>? titles = null)
    {
        // Looks every half second for 20 seconds, but taps only when i is 7, 15, 23, 31 or 39, and
        // only if a reward window is in front and can be used. So five windows at most are taken,
        // and a window of another kind on top stays untouched.
        int windows = 0;
        for (int i = 0; i < 40; i++)
        {
            play.Host.Run(0.5f);
            if (MonoModal.OpenModals.LastOrDefault() is not ModalItemsReceived { isInteractable: true } received || i % 8 != 7)
                continue;
            windows++;
            titles?.Add(received.Object.Find("ribbon/label")!.Get<Text>()!.Value);
            received.tapClaim();
        }
        return windows;
    }

    [Fact]
    public void A_race_begins_once_a_week_and_counts_from_there()
    {
        // Level 5 is one too low for a race. This play is disposed before the next one begins,
        // since both would use the same static Game.
        using (Play early = Begin(level: 5))
            Assert.Empty(LevelUpChallenges.Running);
        using Play play = Begin();
        Assert.Equal(Race, LevelUpChallenges.Running.Single().type!.id);
        Assert.Equal(4 * Day, Mine.getInt("end_time") - Mine.getInt("start_time"));
        Assert.Equal(0, Claim(play));
        Reach(play, 8);
        // Levels 7 and 8 pay 50 and 80 coins, times the economy level, in one claim. The repeated
        // claim pays nothing, and the two levels add a day each: 4 + 2 = 6 days.
        Assert.Equal(EconomyLevel * (50 + 80), Claim(play));
        Assert.Equal(0, Claim(play));
        Assert.Equal(6 * Day, Mine.getInt("end_time") - Mine.getInt("start_time"));

        // Half a day past the end on day 6, but still within the week, so the round closes this
        // race and begins no other. Level 9 then comes too late to be paid.
        play.Time.Advance(TimeSpan.FromDays(6.5));
        BeginRound(play);
        EndRound(play); // which closes it
        Reach(play, 9);
        Assert.Equal(0, Claim(play));
        Give.Cell(play, "currencies", 2, "amount", _experience[9]); // level 10 waits, and must not count for the next race
        // Now 7.1 days have passed since the start. The week is over, yet no race begins while
        // level 10 is unclaimed; the round after claiming it brings the new one.
        play.Time.Advance(TimeSpan.FromDays(0.6));
        BeginRound(play);
        EndRound(play);
        Assert.Empty(LevelUpChallenges.Running);
        Reach(play, 10);
        BeginRound(play);
        EndRound(play);
        Assert.Equal(Mine, ModalLevelUpChallenge.PendingNewChallenge);
        // The same row is used again, so both its progress and its last target must be back at
        // zero.
        Assert.Equal((0, 0), (PayoutsMilestones.Get(Race).progress, Mine.getInt("last_claim_target")));
    }

    /// <summary>When it begins, and when a level of it can be claimed, which is done there.</summary>
    [Fact]
    public void The_race_comes_up_before_a_round()
    {
        using Play play = Begin();
        play.MakeLayers();
        PregameStep step = Ridar.Features.Of<PregameStep>().Single(static step => step.Name == "openLevelUpChallenge");
        List<int> claimable = [];
        for (int round = 0; round < 3; round++)
        {
            if (round == 1)
                Reach(play, 8);
            Task over = step.Run();
            play.Host.Run(2);
            // Minus one means that the step was over without a window. The first round shows the
            // new race with nothing to claim, the second levels 7 and 8, and the third has no
            // reason to open it.
            claimable.Add(over.IsCompleted ? -1 : Front.Object.GetAllBelow<VuzavoviLevelUpChallengeVuzavovi>().Count(static level => level.Object.Find("StateClaimable")!.IsLive));
            (MonoModal.OpenModals.LastOrDefault() as ModalLevelUpChallenge)?.close();
            // The step's task is checked only after the window is closed and the prizes are taken,
            // as it may still be waiting for them before.
            TakeAll(play);
            Assert.True(over.IsCompleted);
        }
        Assert.Equal([0, 2, -1], claimable);
    }

    /// <summary>
    /// Levels 15 and 16 lie on both sides of the border between the first two races.
    /// </summary>
    [Theory]
    [InlineData(15, 61)]
    [InlineData(16, 62)]
    [InlineData(30, 63)]
    public void The_race_is_the_one_for_the_players_level(int level, int race)
    {
        using Play play = Begin(level);
        play.MakeLayers();
        VexmorRow running = LevelUpChallenges.Running.Single();
        Assert.Equal(race, running.type!.id);
        // Raises the claimed level directly, because the experience table above ends long before
        // level 30.
        Give.Cell(play, "payouts_milestones", 1, "claims", level + 1);
        _ = ModalLevelUpChallenge.Make(running);
        play.Host.Run(2);
        // The window lists the highest level first, so the last item is the first level of the
        // race, the one just reached.
        SceneObject next = Front.Object.GetAllBelow<VuzavoviLevelUpChallengeVuzavovi>()[^1].Object;
        Assert.Equal(level + 1, Promise.NumberAt(next.Find("medal/text")!));
        Promise prize = Promise.Of(next);
        // Both are read before the tap: the end must move by exactly the time that the item
        // promised.
        int end = running.getInt("end_time"), more = TimeCheck.SecondsAt(next.Find("prizes/more")!);
        play.Host.Tap(next.Find("StateClaimable/claim")!);
        Assert.Equal(1, TakeAll(play));
        prize.AssertKept();
        Assert.Equal(end + more, running.getInt("end_time"));
    }

    /// <summary>Its icon, which Ridar's bubble hangs on, lies behind the window then.</summary>
    [Fact]
    public void The_race_opens_when_what_is_said_of_another_feature_was_read()
    {
        using Play play = Begin();
        play.MakeLayers();
        Reach(play, 7);
        for (int prize = 1; prize <= 7; prize++)
            Give.Cell(play, "race_to_pavilo", prize, "claims", 1); // the level road has been walked
        // Leaves the lesson on progress streaks as the only one unseen, so that its text is what
        // the race has to wait for.
        foreach (TypeRow lesson in TypeSelect.Select("tutorials")!)
            Give.Cell(play, "tutorials", lesson.getString("key_name"), "seen", lesson.id == Constants.Tutorial.ProgressStreaks.ID ? 0 : 1);
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        play.Host.Until(static () => Scene.Root.GetBelow<TooltipText>() != null);
        // The text is still up here, and the pregame window must stay in front for these 2.5
        // seconds; the race may follow only afterwards.
        play.Host.Run(2.5f);
        Assert.IsType<ModalPregame1>(Front);
        play.Host.Until(static () => Front is ModalLevelUpChallenge);
        play.Host.Run(0.5f);
        Assert.Null(Scene.Root.GetBelow<TooltipText>());
    }

    /// <summary>In a round that began in time, with the window open, or while the computer slept.</summary>
    [Theory]
    [InlineData("round")]
    [InlineData("window")]
    [InlineData("sleep")]
    public void What_was_reached_in_time_is_paid_once(string meanwhile)
    {
        using Play play = Begin();
        play.MakeLayers();
        // Taken before any level is claimed, since a claim in the race would move the end.
        int left = Mine.getInt("end_time") - ServerTime.Now;
        if (meanwhile == "round")
            BeginRound(play);
        else
            Reach(play, 8);
        if (meanwhile == "window")
        {
            _ = ModalLevelUpChallenge.Make(Mine);
            play.Host.Run(2);
        }
        // Five seconds late, the two days that levels 7 and 8 add bring the race back to life.
        // Nine days late, they are not enough, and it stays over.
        play.Time.Advance(TimeSpan.FromSeconds(left + (meanwhile == "sleep" ? 9 * Day : 5)));
        if (meanwhile == "round")
        {
            // The level is claimed after the end here, but counts because the round began before
            // it.
            EndRound(play);
            Reach(play, 8);
        }
        int before = Coins;
        // An open window has to pay by itself, so only the other two cases ask for it.
        if (meanwhile != "window")
            _ = LevelUpChallenges.PayEnded();
        Assert.Equal(1, TakeAll(play));
        Assert.Equal(before + EconomyLevel * (50 + 80), Coins);
        Assert.Empty(MonoModal.OpenModals);
        Assert.Equal(meanwhile != "sleep", LevelUpChallenges.Running.Any()); // it has paid with more time as well
        // Asking again must bring no second window.
        _ = LevelUpChallenges.PayEnded();
        Assert.Equal(0, TakeAll(play));
    }

    [Fact]
    public void Who_has_never_looked_at_the_race_has_its_levels_paid_with_the_next_round()
    {
        using Play play = Begin();
        Reach(play, 8);
        // One second past the end, with levels 7 and 8 reached and neither claimed from the race.
        play.Time.Advance(TimeSpan.FromSeconds(Mine.getInt("end_time") - ServerTime.Now + 1));
        BeginRound(play);
        EndRound(play);
        // Two levels are marked as paid although the race was never seen.
        Assert.Equal((0, 2), (Mine.getInt("seen"), Mine.getInt("last_claim_target")));
    }

    [Fact]
    public void The_window_pays_levels_and_completed_races()
    {
        using Play play = Begin();
        play.MakeLayers();
        // Three races are completed and claimed up to the third, so the one played here is the
        // fourth and completes the set.
        Give.Cell(play, "payouts_milestones", Completed, "completed", 3);
        Give.Cell(play, "payouts_milestones", Completed, "last_claim_target", 3);
        SharedLevelUpChallengeIcon icon = Template.Create("challenges/SharedLevelUpChallengeIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI))
            .Get<SharedLevelUpChallengeIcon>()!;
        Reach(play, 8);
        // (780 + 1080) / 2 + 1 = 931, which fills 151 of the 300 points between levels 8 and 9 and
        // is shown as 0.5.
        Give.Cell(play, "currencies", 2, "amount", (_experience[7] + _experience[8]) / 2 + 1); // half way to level 9
        play.Host.Run(1.5f);
        Assert.True(icon.Object.Find("StateActive/alert")!.IsLive);
        play.Host.Tap(icon.Object.Find("StateActive")!);
        play.Host.Run(2);
        VuzavoviLevelUpChallengeVuzavovi[] levels = [.. Front.Object.GetAllBelow<VuzavoviLevelUpChallengeVuzavovi>()];
        Assert.Equal(["9 0.5", "8 1", "7 1"], levels.Select(static level =>
            $"{level.Object.Find("medal/text")!.Get<Text>()!.Value} {level.Object.Find("bar/fill")!.Get<Image>()!.Filled:0.#}"));
        play.Host.Tap(Front.Object.Find("panel/paper/about/boost/StateClaimable/claim")!);
        play.Host.Run(2);
        Assert.Equal(1, Mine.getInt("seen"));
        // The boost goes to the player level, not to the race, and lasts half an hour. The range
        // allows 100 seconds to have passed.
        Assert.InRange(PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).vexmorRow.getInt("doubler_end_time") - ServerTime.Now, 1700, 1800);
        // A tap on level 8 pays level 7 as well, so the promises and the added times of both items
        // are summed before it.
        Promise prizes = Promise.Of(levels[1].Object, levels[2].Object);
        int end = Mine.getInt("end_time"), more = levels.Skip(1).Sum(static level => TimeCheck.SecondsAt(level.Object.Find("prizes/more")!));
        play.Host.Tap(levels[1].Object.Find("StateClaimable/claim")!);
        List<string> titles = [];
        TakeAll(play, titles);
        prizes.AssertKept();
        Assert.Equal(end + more, Mine.getInt("end_time"));
        Assert.True(levels.Skip(1).All(static level => level.Object.Find("StateClaimed")!.Active));
        // The label may show up to an hour less than what is left, with one second of tolerance.
        Assert.InRange(end + more - ServerTime.Now - TimeCheck.SecondsAt(Front.Object.Find("panel/time")!), 0, 3601);

        // The last level completes the fourth race, and both pay at once.
        Reach(play, 9);
        // The fourth race is complete but not claimed yet, so its trophy is still open. Once it's
        // paid, the window starts over with four open ones.
        Assert.Equal("1110", Trophies());
        Front.processBackInput(); // what is left there comes all the same
        Assert.Equal(1, TakeAll(play));
        Assert.True(icon.Object.Find("StateInactive")!.Active);
        _ = ModalLevelUpChallenge.Make(Mine);
        play.Host.Run(2);
        Assert.Equal("0000", Trophies());
        Assert.Equal((0, 0), (LevelUpChallenges.Completed.progress, TakeAll(play)));
        Front.close();
        PlayerStep left = Ridar.Features.Of<PlayerStep>().Single(static step => step.Name == "payEndedLevelUpChallenge");
        Assert.False(left.IsDue);
        // One completed race against a claim target that began anew makes the step due again.
        Give.Cell(play, "payouts_milestones", Completed, "completed", 1);
        Assert.True(left.IsDue); // for who doesn't come back to the window
        _ = ModalLevelUpChallenge.Make(Mine);
        TakeAll(play, titles);
        // The window for level 9 is missing here because TakeAll was given no list when it was
        // taken.
        Assert.Equal(["Level 8!", "Races completed: 1"], titles);

        static string Trophies() => string.Concat(Front.Object.GetAllBelow<VuzavoviLevelUpChallengeMilestone>()
            .Select(static race => race.Object.Find("StateClaimed")!.Active ? "1" : "0"));
    }
}
