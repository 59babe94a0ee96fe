namespace GameTests;

/// <summary>The way of a new player: the welcome, the curtain, a round that is explained, and the lobby.</summary>
public sealed class NewPlayerTests
{
    static SceneObject? Welcome => RoomPlayer.Open<ModalWelcome>()?.Object.Find("StatePlay") is { IsLive: true } tap ? tap : null;
    static SceneObject? Invitation => RoomPlayer.Open<ModalMainFTUEIntro>()?.Object.Find("place/SharedMascot/button/button") is { IsLive: true } tap ? tap : null;

    static bool IsLed => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    /// <summary>A first round that was broken off begins anew, also when the server isn't there at first.</summary>
    [Fact]
    public void Everyone_is_led_through_a_first_round_until_it_was_played()
    {
        string folder = Directory.CreateTempSubdirectory("new").FullName;
        using (Play first = new(folder: folder))
        {
            Scene.Load("Game");
            first.Host.Until(static () => Welcome != null);
            first.Host.Tap(Welcome!);
            BeginRound(first);
            first.Host.Run(5);
            Assert.True(IsLed);
        }
        using (Play second = new(folder: folder))
        {
            Scene.Load("Game");
            second.Host.Until(static () => Invitation != null);
            second.Host.Run(1);
            second.Host.Press(Key.Escape);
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
            second.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
            Assert.Null(RoomPlayer.Open<ModalMainFTUEIntro>());
        }
        Directory.Delete(folder, recursive: true);
    }

    static void BeginRound(Play play)
    {
        play.Host.Until(static () => Invitation != null);
        play.Host.Run(1);
        play.Host.Tap(Invitation!);
        play.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null && !SharedLoadingScreenController.hasOpenScreen);
    }
}
