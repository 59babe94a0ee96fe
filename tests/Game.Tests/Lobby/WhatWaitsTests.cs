/*
 * Lets a player with many prizes waiting collect them by different ways and compares what they end
 * up owning. The commands at the end run on the server and put the prizes into the player's rows;
 * Sent asks for them by class name. Live prepares such a player and then plays round after round,
 * with Go walking through the windows and Take acting on the front one, until no PlayerStep is
 * due. The second test instead runs a single step by hand, leaves it halfway, and asks Interlude
 * when it may come back.
 */
using GameServer;

namespace GameTests;

/// <summary>Somebody for whom one of everything waits that needs neither the lobby nor the cards.</summary>
public sealed class WhatWaitsTests
{
    static MonoModal? Front => MonoModal.OpenModals.LastOrDefault();

    /// <summary>
    /// Evaluated anew at each enumeration, so the loop in Live sees what the last round has left.
    /// </summary>
    static IEnumerable<PlayerStep> Due => Ridar.Features.Of<PlayerStep>().Where(static step => step.IsDue);

    /// <summary>However they come there, and whether they close each window first: they get the same, and see nothing twice on the way to the next round.</summary>
    [Fact]
    public void Each_prize_comes_once_with_the_lobby_and_without()
    {
        // The plainest way is the yardstick for the other three. It must not be empty, as four
        // empty gains would also be equal.
        Dictionary<string, int> all = Live(playsOn: false, closes: false);
        Assert.NotEmpty(all);
        Assert.Equal(all, Live(playsOn: true, closes: false));
        Assert.Equal(all, Live(playsOn: true, closes: true));
        Assert.Equal(all, Live(playsOn: false, closes: true));
    }

    /// <summary>Who has seen that there is another one needn't be told at once.</summary>
    [Theory]
    [InlineData("finishTiles")]
    [InlineData("checkExtraPinatas")]
    [InlineData("finishClimb")]
    public void Who_plays_the_first_of_two_and_leaves_finds_the_second_after_the_next_round(string name)
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        play.Ask(static done => _ = new Sent("WaitsTwice", _ => done()));
        PlayerStep step = Ridar.Features.Of<PlayerStep>().Single(step => step.Name == name);
        Task left = Interlude.Run(step);
        // WaitsTwice leaves 6 to be won, so 5 means that the first is taken. The loop also waits
        // until a game's window is in front and takes input, which is when the second can be left.
        for (int taps = 0; Won != 5 || Front is not (ModalKrandel or ModalPinata or ModalEventMinigameVantorels1) || !Front.isInteractable; taps++)
        {
            Assert.True(taps < 200, $"{Front} doesn't end");
            if (Front is { isInteractable: true } window)
                Take(play, window);
            play.Host.Run(0.5f);
        }
        Front.processBackInput();
        play.Host.Until(() => left.IsCompleted);
        // Leaving has not used up the second, yet it is held back until games_completed changes.
        Assert.True(step.IsDue);
        Assert.False(Interlude.Lets(step, static () => true));
        Give.Cell(play, "stats", "games_completed", "c", 1);
        Assert.True(Interlude.Lets(step, static () => true));
    }

    /// <summary>
    /// Counts what is still left, not what was taken. The division rounds down: twice MostBingos
    /// plays count as 2, one play fewer as 1.
    /// </summary>
    static int Won => Game.Me!.getRowSet("krandel").Count() + Game.Me.getRowSet("pinatas").Sum(static row => row.getInt("amount")) +
        Game.Me.getRowSet("ftue_vantorels").getOrCreate(1).getInt("plays") / Mountain.MostBingos;

    /// <summary>
    /// Returns what was gained between the arrival of the prizes and the round after which none is
    /// due.
    /// </summary>
    static Dictionary<string, int> Live(bool playsOn, bool closes)
    {
        using Play play = Regular.Come();
        // Kept across all rounds, so a kind of window is closed at its first appearance and taken
        // at its next.
        HashSet<string> closed = [];
        List<string> opened = [];
        // This visit goes to the lobby in all variants and takes what comes there, so that they
        // start alike before the prizes are put in.
        Go(play, playsOn: false, closed: null);
        play.Time.Advance(TimeSpan.FromDays(1));
        Wait(play);
        // There are no baskets, and the event's game comes after the climb.
        Assert.Equal(["checkTindrelBasketsAvailable", "finishEventGame"], Ridar.Features.Of<PlayerStep>().Except(Due).Select(static step => step.Name));
        Assert.DoesNotContain(Due, static step => step.CanWait); // like mere news
        // What is gone soon needs no room.
        Assert.Equal(["checkBackstagePass", "checkForDailyLoginReward", "checkGyrvane", "payEndedLevelUpChallenge"],
            Due.Where(static step => step is { CanWait: false, Keeps: false }).Select(static step => step.Name).Order());
        // Read after Wait, so that what Wait itself hands out doesn't count as gain.
        Dictionary<string, int> before = Owned();
        MonoModal.OnModalOpen += window =>
        {
            if (window is not (ModalItemsReceived or ModalLobby or ModalPregame1))
                opened.Add(window.GetType().Name);
        };
        for (int round = 1; Due.Any(); round++)
        {
            Assert.True(round < 25, $"still due: {string.Join(", ", Due.Select(static step => step.Name))}");
            // Windows may come back in a later round, just not twice in one. The list is cleared,
            // not replaced, because the handler above adds to it.
            opened.Clear();
            Interlude.Begin();
            Give.Cell(play, "stats", "games_completed", "c", 1000 + round);
            Go(play, playsOn, closes ? closed : null);
            Assert.Equal(opened.Distinct(), opened);
        }
        // With 5 before and 12 after, the gain is 7. What is new counts from 0, and what hasn't
        // changed is left out.
        return Owned().Select(thing => (thing.Key, thing.Value - before.GetValueOrDefault(thing.Key))).Where(static gain => gain.Item2 != 0).ToDictionary();
    }

    /// <summary>
    /// The table's name is part of the key, since both tables may use the same row keys.
    /// </summary>
    static Dictionary<string, int> Owned() => Game.Me!.getRowSet("currencies").Concat(Game.Me.getRowSet("power_ups"))
        .ToDictionary(static row => $"{row.rowSet.name} {row.rowKey()}", static row => row.getInt("amount"));

    static void Wait(Play play)
    {
        // The league has to be joined before Waits is sent, because its letters name the first row
        // of tournament_joins.
        Task league = JoinLeague();
        play.Host.Until(() => league.IsCompleted);
        play.Ask(static done => _ = new Sent("Waits", _ => done()));
        foreach (TypeRow piece in PuzzleDisplay.PiecesOf(EventPuzzles.Current(Exchanges.GetRootNodes(Constants.ExchangeIds.EventBingoGroups)[0])!))
            Give.Cell(play, piece.table.name, piece.id, "amount", 1);
        EarnPlaysNow.Send(play, Constants.EventBingoRoomGroups.Corvadi, bingos: 1);
        RaceStops.Finish(play);
        Give.Cell(play, "skelpin", 1, "active_tournament_end", ServerTime.Now + Seconds.Day); // the others still run
        Give.Cell(play, "currencies", TypeSelect.Select("tournaments", Skelpin.SkelpinRow!.getInt("active_tournament_type"))!.getString("score_rowkey"), "amount", 300);
        Luck.Fix(play);
    }

    static async Task JoinLeague()
    {
        await TournamentSync.SyncTournaments();
        await TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.Vellicorn)!.joinTournament();
    }

    /// <summary>To the lobby, or to the next cards, and on until nothing opens any more.</summary>
    /// <param name="closed">What they have closed before; everything else is closed now. Null for who takes all at once.</param>
    static void Go(Play play, bool playsOn, HashSet<string>? closed)
    {
        if (playsOn)
            Game.loadContext(Constants.Contexts.Pregame, new ContextPregame.PregameContextData(Helpers.GetCurrentEpisode()!, null));
        else
            Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Run(1);
        // Ends after eight quiet half seconds in a row. A busy turn sets quiet to 0 and the loop
        // raises it to 1, so seven more quiet turns are needed after it.
        for (int quiet = 0, all = 0; quiet < 8; quiet++, all++)
        {
            Assert.True(all < 2000, $"{Front} doesn't end");
            play.Host.Run(0.5f);
            // The cards count as quiet by themselves, the lobby only once its queue is completed.
            if (Front is ModalPregame1 || Front is ModalLobby && Context.Get<LobbyMainQueue>() is { completed: true })
                continue;
            quiet = 0;
            // A window that doesn't take input yet is waited for, and counts as busy.
            if (Front is not { isInteractable: true } window)
                continue;
            // Add is true just for a kind not met before. With null the comparison fails, and the
            // window is taken.
            if (closed?.Add(window.GetType().Name) == true)
                window.processBackInput();
            else
                Take(play, window);
        }
    }

    /// <summary>
    /// Mostly makes a single move and leaves it to the caller's loop to come again; the wheel is
    /// played to its end at once.
    /// </summary>
    static void Take(Play play, MonoModal window)
    {
        switch (window)
        {
            case ModalPinata pinata: pinata.tapThatPinata(); break;
            case ModalGyrvane wheel: PrizeWheelTests.PlayToEnd(play, Await.Callback(done => wheel.onClose += done), again: 0); break;
            case ModalKrandel game: game.Object.GetAllBelow<VuzavoviKrandelTile>().Find(static tile => !tile.isRevealed)?.tapTile(); break;
            case ModalEventMinigameBase game:
                // Leaves out what would close or explain the game, and the tokens. The move then
                // depends on the clock: at second 17 with three moves it is the one at index 2, so
                // the choice changes as time goes on.
                List<Control> moves = Usable(game, static control => control.Object.Name is not ("close" or "education") && control.Get<VuzavoviMLToken>() == null);
                if (moves.Count > 0)
                    play.Host.Tap(moves[play.Time.GetUtcNow().Second % moves.Count].Object);
                break;
            case var _ when Usable(window, static control => control.Object.Name is "claim" or "continue") is [var takes, ..]: play.Host.Tap(takes.Object); break;
            default: window.processBackInput(); break;
        }
    }

    static List<Control> Usable(MonoModal window, Predicate<Control> isMeant) => window.Object.GetAllBelow<Control>().FindAll(control => control.IsWithinReach && isMeant(control));

    sealed class Sent(string command, Action<ServerRequest> after) : ServerBase.ServerCommand(command, null, after);
}

/// <summary>
/// Run on the server by Wait. Live checks which steps are due afterwards, so a row changed here may
/// change the lists expected there.
/// </summary>
sealed class Waits : Command
{
    protected override void Run()
    {
        List<object?> coins = Json.ParseList($"[{GameTests.Design.Coins(10)}]")!;
        Me["krandel"].Add()["reward"] = 1;
        Me["pinatas"][11]["amount"] = 1;
        // Days are counted by whole division, so the pass expires on the day after the present
        // one.
        Me["backstage_passes"][1]["expire_day"] = Now / Seconds.Day + 1;
        Me["scheduler_data"][999]["left_over"] = coins;
        Me["reward_milestones"][1]["left_over"] = new List<object?> { 1 };
        Me["payouts_milestones"][PassTrack.Pairs[0].Premium]["left_over"] = coins;
        foreach (int folder in (ReadOnlySpan<int>)[Constants.Messages.Folders.SeasonsTournamentResults, Constants.Messages.Folders.VellicornResults])
        {
            // Unopened and with coins attached, one letter in each folder.
            Row letter = Me["messages"].Add();
            (letter["folder"], letter["send_time"], letter["att_opened"], letter["attachment"]) = (folder, Now, 0, Json.Write(coins));
            letter["metadata"] = $$"""{"tournament_id": {{Me["tournament_joins"].First().Key}}}""";
        }
        foreach (Row gift in Me["login_reward_groups_2"])
            gift["next_claim_time"] = Now;
        Me["event_bingo_groups"][Constants.EventBingoRoomGroups.Corvadi]["theme"] = Constants.EventBingoRoomGroups.Corvadi;
        Row climb = Me["ftue_vantorels"][1];
        (climb["plays"], climb["boost"], climb["price"]) = (1, 1, 10);
        // Still runs for a day, with a streak of 10 of which 9 is confirmed.
        Row road = Me["mirrendo"][1];
        (road["type"], road["current_timeline_id"], road["end_time"], road["launch_seen"], road["cached_avatar_ids"]) = (1, 1, Now + Seconds.Day, 1, new List<object?>());
        (road["streak_confirmed"], road["current_streak"]) = (9, 10);
        // Was opened and seen, and ended a second ago.
        Row race = Me["payouts_milestones"][61];
        (race["open"], race["seen"], race["end_time"]) = (1, 1, Now - 1);
        Me["payouts_milestones"][1].Add("claims", 1);
    }
}

/// <summary>
/// Two of each kind, which makes Won 2 + 2 + 2 = 6. Whoever changes an amount here must also change
/// the 5 that the test waits for.
/// </summary>
sealed class WaitsTwice : Command
{
    protected override void Run()
    {
        (Me["krandel"].Add()["reward"], Me["krandel"].Add()["reward"]) = (1, 1);
        Me["pinatas"][11]["amount"] = Me["pinatas"][12]["amount"] = 1;
        Row climb = Me["ftue_vantorels"][1];
        (climb["plays"], climb["boost"], climb["price"]) = (2 * Mountain.MostBingos, 1, 10);
    }
}
