/*
 * Plays a race through the lobby's own windows: it joins a cup, picks three balls and goes back to
 * the lobby. Then it opens the rooms twice with a rising score and looks whether ModalSkelpin
 * comes up, which it should for 70 and not for 71 right after. Leave clears the windows between
 * the phases, and Part finds things in whichever window lies on top.
 */
namespace GameTests;

/// <summary>The race where players meet it.</summary>
public sealed class RaceWayTests
{
    [Fact]
    public void It_is_joined_in_the_lobby_and_told_of_once_before_the_next_round()
    {
        using Play play = new(Give.Allow(Design.With(("new_player", Design.Row(902, "payouts_milestones", "1", """{"claims": 12, "last_claim_target": 1210}""")))));
        play.Time.Advance(TimeSpan.FromDays(4)); // to the Friday of a race
        foreach (TypeRow tutorial in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", tutorial.getString("key_name"), "seen", 1);
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        Leave(play);
        Scene.Root.GetBelow<SharedSkelpinLobbyIcon>()!.tapOpenModal();
        play.Host.Run(2);
        play.Host.Tap(Part("StateCupSelection/cups").Children[0].Find("StateStartingSoon/join")!);
        play.Host.Run(2);
        // Balls are numbered from 1 and children from 0, so ball 5 is child 4.
        foreach (int ball in (ReadOnlySpan<int>)[5, 17, 63])
            play.Host.Tap(Part("StateRatSelection/balls").Children[ball - 1]);
        play.Host.Tap(Part("StateRatSelection/go"));
        play.Host.Run(1);
        Leave(play);
        play.Time.Advance(TimeSpan.FromMinutes(3));

        // The order matters: both calls share one play, and 71 stays quiet only because 70 has
        // been told of.
        Assert.True(ComesAfter(70));
        Assert.False(ComesAfter(71)); // hardly further than before

        bool ComesAfter(int score)
        {
            Give.Cell(play, "tournament_joins", Skelpin.ActiveTournamentId, "score", score);
            Give.Cell(play, "currencies", 57, "amount", score);
            Give.Cell(play, "stats", "games_completed", "c", score); // whatever was new is some rounds ago
            ((ModalLobby)MonoModal.OpenModals[0]).openRooms(Helpers.GetCurrentEpisode()!);
            bool comes = false;
            // Eight half seconds give the window four seconds to come. The answer is gathered at
            // each step, so a window that is covered or gone by the end still counts.
            for (int half = 0; half < 8; half++)
            {
                play.Host.Run(0.5f);
                comes |= MonoModal.OpenModals[^1] is ModalSkelpin;
            }
            Leave(play);
            return comes;
        }
    }

    /// <summary>Back to the lobby, from whatever lies over it.</summary>
    static void Leave(Play play)
    {
        // Calm means three looks in a row with the lobby alone, so a window that opens late starts
        // the count again. After 200 steps, 100 seconds, the test fails and lists what is still
        // open.
        for (int half = 0, calm = 0; calm < 3; half++)
        {
            Assert.True(half < 200, string.Join(", ", MonoModal.OpenModals));
            play.Host.Run(0.5f);
            calm = MonoModal.OpenModals is [ModalLobby] ? calm + 1 : 0;
            // A window that is not interactable yet gets no back input; the loop just waits for
            // it.
            if (MonoModal.OpenModals is [.., not ModalLobby and { isInteractable: true } window])
                window.processBackInput();
        }
    }

    static SceneObject Part(string path) => MonoModal.OpenModals[^1].Object.Find($"panel/paper/{path}")!;
}
