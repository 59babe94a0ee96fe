/*
 * Starts the game against a stopped server and checks that a bootstrap operation over its time
 * limit is reported twice: as taking too long and again when it completes.
 */
namespace GameTests;

public class SlowStartTests
{
    [Fact]
    public void Operations_that_take_long_are_reported()
    {
        using var play = new Play(Design.With(("settings", """
            {"id": 901, "name": "enable_bootstrap_monitor", "value": 1}
            {"id": 902, "name": "bootstrap_monitor_long_step_threshold", "value": 20}
            """)));
        play.StopServer();
        Scene.Load("Game");
        // 40 seconds passes the threshold of 20 set above, and the retry completes the operation
        // then, hence the 40 in the second report.
        play.Host.Run(40);
        play.StartServer();
        play.Host.Tap(Play.Retry!);
        play.Host.Until(static () => BootStrap.Complete);
        play.Host.Run(1);
        Assert.Equal([
            "[C] [Boostrap]: Bootstrap Operation ServerAuthorityAuth is taking longer than 20 seconds.",
            "[C] [Bootstrap]: Operation ServerAuthorityAuth was flagged for a long step but did complete in 40 seconds.",
        ], play.Lines.Where(static line => line.Contains("reports: ")).Select(static line => line[(line.IndexOf("reports: ") + 9)..]).Order()); // sent at the same time
    }
}
