/*
 * Plays the game's opening as a player without progress, by loading the Game scene and tapping
 * what is on the screen. Welcome and Invitation look up the tap targets of the first two windows
 * and give null until these are live, so the tests wait for them before they tap. BeginRound leads
 * from the invitation into the bingo window, and a RoomPlayer plays the round from there. IsLed
 * tells whether the first tutorial is still active.
 */
namespace GameTests;

/// <summary>The way of a new player: the welcome, the curtain, a round that is explained, and the lobby.</summary>
public sealed class NewPlayerTests
{
    /// <summary>
    /// An open window whose target isn't live yet gives null too, so waiting for this waits for
    /// something that can be tapped.
    /// </summary>
    static SceneObject? Welcome => RoomPlayer.Open<ModalWelcome>()?.Object.Find("StatePlay") is { IsLive: true } tap ? tap : null;
    static SceneObject? Invitation => RoomPlayer.Open<ModalMainFTUEIntro>()?.Object.Find("place/SharedMascot/button/button") is { IsLive: true } tap ? tap : null;

    static bool IsLed => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    /// <summary>A first round that was broken off begins anew, also when the server isn't there at first.</summary>
    [Fact]
    public void Everyone_is_led_through_a_first_round_until_it_was_played()
    {
        // Both plays get this folder, which lets the second go on from where the first was broken
        // off: it waits for the invitation without a welcome before it.
        string folder = Directory.CreateTempSubdirectory("new").FullName;
        using (Play first = new(folder: folder))
        {
            Scene.Load("Game");
            first.Host.Until(static () => Welcome != null);
            first.Host.Tap(Welcome!);
            BeginRound(first);
            first.Host.Until(static () => RoomPlayer.Open<ModalBingo>()?.Object.GetBelow<SharedMascot>()?.Object.GetBelow<Button>() != null);
            Assert.True(IsLed);
            first.Host.Run(3);
            first.Host.Press(Key.Escape);
            first.Host.Run(1);
            ModalConfirm question = RoomPlayer.Open<ModalConfirm>()!;
            // What lies on top at the centre of each text has to belong to the question. A mascot
            // drawn over it would be found instead, and fail here.
            Assert.All(question.Object.GetAllBelow<Text>(), text => // whatever Ridar is saying
                Assert.True(Input.ObjectAt(text.Object.WorldRect.Center)!.IsWithin(question.Object)));
        }
        using (Play second = new(folder: folder))
        {
            Scene.Load("Game");
            second.Host.Until(static () => Invitation != null);
            second.Host.Run(1);
            second.Host.Press(Key.Escape); // there is no way around it but out of the game
            second.Host.Run(1);
            second.Host.Tap(RoomPlayer.Open<ModalConfirm>()!.Object.Find("panel/buttons/no")!);
            // The server goes before the tap, so the round can't begin and Retry appears. It has
            // to be back before Retry is tapped.
            second.StopServer();
            second.Host.Tap(Invitation!);
            second.Host.Until(static () => Play.Retry != null);
            second.Host.Run(1);
            second.StartServer();
            second.Host.Tap(Play.Retry!);
            second.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null && !SharedLoadingScreenController.hasOpenScreen);

            var player = new RoomPlayer(second) { UsesPowerups = true };
            player.Listen();
            player.PlayTo<BingoState.StatePostGame>(longest: 120);
            Assert.All(RoomPlayer.Cards.bingoCards, static card => Assert.True(card.bingosClaimed > 0));
            player.PlayOut();
            Assert.False(IsLed);
            second.Host.Until(static () => RoomPlayer.Open<ModalPregame1>() is { isInteractable: true });
            Game.loadContext(Constants.Contexts.Lobby);
            // The queue has to be completed first: as long as it runs, a missing invitation would
            // prove nothing, for it could still come up.
            second.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
            Assert.Null(RoomPlayer.Open<ModalMainFTUEIntro>());
        }
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_first_round_goes_on_whatever_they_look_at_first(int seed)
    {
        using Play play = new(options => options with { Seed = seed });
        Scene.Load("Game");
        play.Host.Until(static () => Welcome != null);
        play.Host.Tap(Welcome!);
        BeginRound(play);
        // One seed drives both the game and the whims, so a failing case can be repeated.
        var player = new RoomPlayer(play) { UsesPowerups = true, Whims = new(seed) };
        player.Listen();
        // Nothing is asserted after this; the test passes when PlayOut comes to an end without
        // throwing.
        player.PlayOut();
    }

    /// <summary>The design may let new players begin with a climb.</summary>
    [Fact]
    public void The_first_round_may_come_after_a_climb()
    {
        using Play play = new(Design.With(("settings", """{"id": 900, "name": "main_ftue_vantorels_on", "value": 1}""")));
        Scene.Load("Game");
        play.Host.Until(static () => Welcome != null);
        play.Host.Tap(Welcome!);
        play.Host.Until(static () => Invitation != null);
        play.Host.Run(1);
        play.Host.Tap(Invitation!);
        play.Host.Until(static () => RoomPlayer.Open<ModalEventMinigameVantorels1>() != null);
        // Three hundred passes of half a second allow about 150 seconds of play before the test
        // fails and names the open windows.
        for (int i = 0; RoomPlayer.Open<ModalBingo>() == null; i++)
        {
            Assert.True(i < 300, $"the climb doesn't end: {string.Join(", ", MonoModal.OpenModals)}");
            play.Host.Run(0.5f, 0.1f);
            // Only the last opened window is served, and only while it takes input. The climb gets
            // a roll of the dice, others are agreed to, but the invitation and the bingo window
            // are left alone.
            if (MonoModal.OpenModals.LastOrDefault() is ModalEventMinigameVantorels1 { isInteractable: true } climb)
                climb.tapDice();
            else if (MonoModal.OpenModals.LastOrDefault() is { isInteractable: true } window and not (ModalMainFTUEIntro or ModalBingo))
                play.Agree(window);
        }
        Assert.True(IsLed);
    }

    /// <summary>
    /// Expects that the welcome was tapped before, since it starts by waiting for the invitation.
    /// An open bingo window isn't enough to go on; the loading screen must be gone as well.
    /// </summary>
    static void BeginRound(Play play)
    {
        play.Host.Until(static () => Invitation != null);
        play.Host.Run(1);
        play.Host.Tap(Invitation!);
        play.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null && !SharedLoadingScreenController.hasOpenScreen);
    }
}
