/*
 * Measures how long a player waits between the end of a plain round and a play button that can be
 * pressed, once without taps and once with them. The test first clears away what the lobby
 * announces, then plays rounds until it has a time for both ways. Return plays one round and steps
 * frames until CanPlay holds, and SeeNews asks the same property whether the lobby's windows are
 * out of the way. Times are differences of Clock.Now, in seconds.
 */
using System.Numerics;
using static Common.Constants;

namespace GameTests;

/// <summary>How soon somebody at level 12, with all features open, can begin another round.</summary>
public sealed class BackToPlayTests
{
    const float WithoutTap = 23.5f, WithTaps = 4.2f, BetweenTaps = 0.4f;

    /// <summary>Daubs and claims by itself, but at the pace of players. No level is near.</summary>
    static readonly (string, string)[] _regular =
    [
        ("new_player", """
            {"id": 920, "row_set": "personal", "key": "", "data": {"dev_auto_daub": 1, "dev_auto_bingo": 1, "dev_auto_powerup": 1}}
            {"id": 921, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}
            {"id": 922, "row_set": "stats", "key": "games_completed", "data": {"c": 60}}
            """),
        ("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n" + string.Join('\n', Enumerable.Range(1, 13)
            .Select(static level => $$"""{"id": {{level}}, "target": {{(level == 13 ? 90000 : level * 100)}}, "payout_ml": []}"""))),
        ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100, 0, 0], "items": {"1": {"amount": 1, "forced": 1}}}"""),
        ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""),
        Design.FourCards,
    ];

    [Fact]
    public void Play_is_never_far()
    {
        using Play play = Regular.Come(static options => options with { IsDeveloper = static _ => true }, _regular);
        // A window that opened after a round would make Return give null, so the announcements
        // have to be gone before the first round.
        SeeNews(play);
        float? waited = null, hurried = null;
        // A round that gave null leaves its variable null, so the next one tries the same way
        // again.
        for (int round = 0; waited == null || hurried == null; round++)
        {
            Assert.True(round < 8, "something special happens in each round");
            if (waited == null)
                waited = Return(play, hurries: false);
            else
                hurried = Return(play, hurries: true);
        }
        Assert.True(waited <= WithoutTap && hurried <= WithTaps, $"{waited} s without a tap, {hurried} s with taps");
    }

    /// <summary>What has begun today is announced before the first round.</summary>
    static void SeeNews(Play play)
    {
        for (int visit = 0; visit < 3; visit++)
        {
            play.GoToLobby();
            _ = ModalPregame1.MakeActive(afterGame: false);
            // Agrees to the topmost window once a second, until the choice of cards lies on top
            // and its button can be reached.
            for (play.Host.Run(1); !CanPlay; play.Host.Run(1))
                play.Agree(MonoModal.OpenModals[^1]);
        }
    }

    /// <summary>
    /// Seconds from the last ball; for who taps, from the moment when there is nothing left to daub. Null when the round was no plain one, and a
    /// window has opened.
    /// </summary>
    static float? Return(Play play, bool hurries)
    {
        BingoAdditionalDaubs.Open = null;
        Helpers.StartBingoGame(BingoGameTypes.Episodic, 90, 3);
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        double begun = 0, tapped = 0;
        // Each ball overwrites the time, so that of the last one remains. The caller is looked up
        // only after StateGame has begun.
        Context.Get<BingoBallCaller>()!.onBallCalled += _ => begun = Clock.Now;
        play.Host.Until(static () => Context.Get<BingoState>()!.state is not BingoState.StateGame, within: 300);
        if (hurries)
            begun = Clock.Now;
        bool isPlain = true;
        while (!CanPlay)
        {
            play.Host.Step(1 / 30f);
            // Only the topmost window counts. The three kinds named here belong to a plain round
            // and are left alone.
            if (MonoModal.OpenModals is [.., not (ModalPostGame or ModalPregame1 or ModalBingo) and var window])
            {
                // The loop goes on although the time is lost, so that the next round starts from
                // the choice of cards.
                isPlain = false;
                play.Host.Run(1);
                play.Agree(window);
            }
            else if (hurries && Clock.Now - tapped > BetweenTaps)
            {
                play.Host.Tap(new Vector2(0, -Screen.Size.Y * 0.47f));
                tapped = Clock.Now;
            }
        }
        return isPlain ? (float)(Clock.Now - begun) : null;
    }

    /// <summary>
    /// A usable button isn't enough: what input finds at its centre must be the button or lie
    /// within it, so anything that covers it makes this false.
    /// </summary>
    static bool CanPlay => MonoModal.OpenModals is [.., ModalPregame1 choice] && choice.Object.Find("content/deck/play")!.GetBelow<Control>() is { IsUsable: true } play &&
        Input.ObjectAt(play.Object.WorldRect.Center)?.IsWithin(play.Object) == true;
}
