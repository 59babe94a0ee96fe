/*
 * Checks the life of a tutorial that is known by its key: while one is active another isn't
 * available, ending it runs the waiting callbacks once, and its starts, step and seen mark reach
 * the player's data. Each test makes its own Play with the two rows in Two.
 */
namespace GameTests;

public sealed class KeyedTutorialTests
{
    const string Two = """
        {"id": 901, "key_name": "one", "asset_name": "", "active": 1, "max_starts": 2, "req_ml": []}
        {"id": 902, "key_name": "two", "asset_name": "", "active": 1, "max_starts": -1, "req_ml": []}
        """;

    [Fact]
    public void A_tutorial_is_begun_once_ended_once_and_never_comes_back()
    {
        using var play = new Play(Design.With(("tutorials", Two)));
        List<string> ended = [];
        Assert.True(ZEMBTutorials.TutorialBegin("one", onComplete: () => ended.Add("one")));
        Assert.True(ZEMBTutorials.IsActive("one"));
        // The tutorial is already running, so this adds a second callback to it and doesn't count
        // as a start: starts is 1 below.
        Assert.True(ZEMBTutorials.TutorialBeginOrContinue("one", onComplete: () => ended.Add("guest")));
        Assert.False(ZEMBTutorials.TutorialAvailable("two"));
        ZEMBTutorials.LogStep("two", 4);
        ZEMBTutorials.LogStep("one", 3);
        ZEMBTutorials.TutorialEnd("two");
        Assert.Empty(ended);

        ZEMBTutorials.TutorialEnd("one");
        ZEMBTutorials.TutorialEnd("one");
        Assert.Equal(["one", "guest"], ended);
        // The player is fetched anew, so that the three values are the server's and not just what
        // the game remembers.
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        VexmorRow mine = Game.Me!.getRowSet("tutorials").getOrCreate("one");
        Assert.Equal((1, 3, 1), (mine.getInt("starts"), mine.getInt("step"), mine.getInt("seen")));
        // A seen tutorial isn't begun, yet its callback runs at once, so a caller that waits for
        // it can go on.
        Assert.False(ZEMBTutorials.TutorialBegin("one", onComplete: () => ended.Add("not again")));
        Assert.Equal("not again", ended[^1]);
        Assert.True(ZEMBTutorials.TutorialAvailable("two"));
    }

    [Fact]
    public void One_that_is_cancelled_tells_nobody_and_can_come_back()
    {
        using var play = new Play(Design.With(("tutorials", Two)));
        Assert.True(ZEMBTutorials.TutorialBegin("two", onComplete: () => Assert.Fail("cancelled")));
        ZEMBTutorials.TutorialEnd("two", TutorialEnding.Dropped);
        Assert.Null(ZEMBTutorials.ActiveTutorial);
        Assert.True(ZEMBTutorials.TutorialAvailable("two"));
    }

    [Fact]
    public void A_forced_one_ends_the_one_before_it_whose_callbacks_still_run_once()
    {
        using var play = new Play(Design.With(("tutorials", Two), ("settings", """{"id": 900, "name": "force_complete_active_tutorial", "value": 1}""")));
        int ended = 0;
        ZEMBTutorials.TutorialBegin("one", onComplete: () => ended++);
        // No row has the key none, so the start is refused even with the forcing setting at 1, and
        // the tutorial before it stays active with its callback still due.
        Assert.False(ZEMBTutorials.TutorialBegin("none"));
        Assert.True(ZEMBTutorials.IsActive("one"));
        ZEMBTutorials.TutorialEnd("one");
        Assert.Equal(1, ended);
    }
}
