/*
 * Lets a player with one finished round come to the lobby and follows the tutorial that begins
 * there by its step number, from 0 to 3. The constructor brings each test through the welcome
 * window into the lobby, the tests then finish or interrupt the tutorial, and AssertFree checks
 * that input works again and that a second visit stays quiet.
 */
namespace GameTests;

/// <summary>The tutorial of the lobby's first quiet moment, for somebody who has played a round.</summary>
public sealed class FirstPictureTests : IDisposable
{
    readonly Play play = new(Design.With(("new_player", string.Join('\n',
        Design.Row(901, "tutorials", Constants.Tutorial.MainFtue.Key, """{"seen": 1}"""), Design.Row(902, "stats", "games_completed", """{"c": 1}""")))));

    public FirstPictureTests()
    {
        Scene.Load("Game");
        play.Host.Until(static () => RoomPlayer.Open<ModalWelcome>()?.Object.Find("StatePlay") is { IsLive: true });
        play.Host.Tap(RoomPlayer.Open<ModalWelcome>()!.Object.Find("StatePlay")!);
        play.ToLobby("the welcome");
    }

    [Lesson("first_picture")]
    static void AfterFirstRound(Play play)
    {
        Give.Cell(play, "stats", "games_completed", "c", 1);
        Game.loadContext(Constants.Contexts.Lobby);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Null before the tutorial begins and after it has gone, so the first wait for a step has to
    /// allow for null.
    /// </summary>
    static Tutorial? Playing => Scene.Root.GetBelow<Tutorial>();

    static SceneObject Lobby(string path) => RoomPlayer.Open<ModalLobby>()!.Object.Find(path)!;

    /// <summary>Everything can be tapped again, and it doesn't begin anew.</summary>
    void AssertFree()
    {
        play.Host.Run(1);
        Assert.Null(Playing);
        Assert.False(AdPlayer.Paused);
        Assert.Null(Scene.Root.GetBelow<SharedTutorialBlock>());
        // This mark must be set however the tutorial was left; the return to the lobby below then
        // shows that it doesn't start again.
        Assert.Equal("1", Game.Me!.personal.getString("seen_first_picture"));
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Run(1);
        play.ToLobby("a way back");
        play.Host.Run(3);
        Assert.Null(Playing);
        play.Host.Tap(Lobby("content/shop"));
    }

    [Fact]
    public void Ridar_shows_what_the_picture_is_for_and_one_tap_opens_the_map()
    {
        play.Host.Until(static () => Playing?.playingStep == 2, within: 5);
        play.Host.Until(static () => Playing!.playingStep == 3, within: 5);
        play.Host.Run(1);
        play.Host.Tap(Lobby("content/map"));
        play.Host.Run(1);
        Assert.NotNull(RoomPlayer.Open<ModalEpisodeMap>());
        play.Host.Press(Key.Escape);
        play.Host.Run(1);
        Assert.Null(RoomPlayer.Open<ModalEpisodeMap>());
        AssertFree();
    }

    /// <summary>The screen goes, a window opens, or the player doesn't want to hear it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void It_can_be_left_at_each_step_and_never_comes_back(int step)
    {
        // Each step is left in another way: 0 by a window on top, 1 by a change of screen, 2 by
        // Escape, 3 by five taps at the shop's place. Those taps go to a point and not to the
        // shop's object.
        play.Host.Until(() => Playing?.playingStep == step, within: 15);
        if (step == 1)
            Game.loadContext(Constants.Contexts.Welcome);
        else if (step == 2)
            play.Host.Press(Key.Escape);
        else if (step == 0)
        {
            // The window is closed again, since AssertFree needs the lobby with nothing over it.
            ModalMessage.Make(new("Something else!"));
            play.Host.Run(1);
            play.Host.Press(Key.Escape);
        }
        else
            for (int i = 0; i < 5; i++)
                play.Host.Tap(Lobby("content/shop").WorldRect.Center);
        AssertFree();
    }
}
