/*
 * Covers starting the game and sending a command while the server is gone or refuses. Each test
 * runs a whole Play, waits for the retry button, takes the cause away and retries.
 */
namespace GameTests;

public class ConnectionTests
{
    [Fact]
    public void The_game_waits_for_a_server_that_is_not_there_yet()
    {
        using var play = new Play();
        play.StopServer();
        Scene.Load("Game");
        play.Host.Step();
        play.Host.Until(() => Play.Retry != null);
        play.Host.Run(1);
        // Escape must not close the window, since its button is tapped next.
        play.Host.Press(Key.Escape);
        play.Host.Tap(Play.Retry!); // still nobody there
        play.Host.Until(() => Play.Retry != null);
        play.Host.Run(1);
        play.StartServer();
        play.Host.Tap(Play.Retry!);
        play.Host.Until(() => BootStrap.Complete);
        Assert.Null(Play.Retry);
    }

    [Fact]
    public void Nobody_starts_without_what_they_have()
    {
        bool refuses = false;
        // The flag is read at each reply, so the running server refuses GetMe or answers it as the
        // test goes along. It is off while Play starts.
        using var play = new Play(options => options with { AlterReply = (command, reply) => refuses && command == "GetMe" ? """{"code": -1}""" : reply });
        refuses = true;
        Scene.Load("Game");
        play.Host.Step();
        play.Host.Until(() => Play.Retry != null);
        play.Host.Run(1);
        refuses = false;
        play.Host.Tap(Play.Retry!);
        play.Host.Until(() => BootStrap.Complete);
    }

    [Fact]
    public void What_was_asked_while_the_server_was_gone_is_asked_again()
    {
        using var play = new Play();
        Scene.Load("Game");
        play.Host.Until(() => BootStrap.Complete);
        play.StopServer();
        List<bool> replies = [];
        _ = new ServerBase.LangSet("de", reply => replies.Add(reply.wasSuccessful));
        play.Host.Until(() => Play.Retry != null);
        play.Host.Run(1);
        play.StartServer();
        play.Host.Press(Key.Enter); // does what the button does
        play.Host.Until(() => replies.Count > 0);
        play.Host.Run(1);
        // One success and nothing before it: the caller isn't told of the attempt that found no
        // server.
        Assert.Equal([true], replies);
        Assert.Equal("de", Localizations2.MyLanguageCode());
    }
}
