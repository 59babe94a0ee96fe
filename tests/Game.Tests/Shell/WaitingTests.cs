/*
 * Checks when, how often and in what order callbacks come from frame callbacks, a timer, a counter
 * of claims, a queue of steps and a lock with few places. Most results are gathered in told, which
 * starts empty because xUnit makes a new instance of the class for each test. Time moves only when
 * a test steps or runs the host, so the code between two such calls happens within one frame.
 */
namespace GameTests;

/// <summary>What waits, takes turns and ticks.</summary>
public sealed class WaitingTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> told = [];

    public WaitingTests() => AllFeatures.Begin();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_callback_asked_for_while_others_run_waits_for_the_next_frame()
    {
        // Again asks for itself with no delay. If that ran in the same frame, Step would never
        // return.
        void Again()
        {
            told.Add("again");
            Game.DelayedCallback(Again, 0);
        }
        Game.WaitOneFrame(() =>
        {
            told.Add("first");
            Game.WaitOneFrame(() => told.Add("second"));
        });
        Game.DelayedCallback(Again, 0);
        host.Step();
        Assert.Equal(["again", "first"], told);
        host.Step();
        Assert.Equal(["again", "first", "again", "second"], told);
    }

    [Fact]
    public void A_timer_ticks_in_its_rhythm_also_after_a_pause_and_ends_by_itself()
    {
        int ticks = 0, ends = 0;
        var timer = new TickingTimer(1, () => ticks++, 3, () => ends++);
        // The first tick comes at 1 s. The pause lasts from 1.1 s to 3.6 s, and at 4.1 s the
        // second tick is there although only 1.6 s ran unpaused: the beat stays on whole seconds
        // from the start.
        host.Run(1.1f);
        timer.pause();
        host.Run(2.5f);
        timer.unpause();
        Assert.Equal(1, ticks);
        host.Run(0.5f);
        Assert.Equal(2, ticks);
        host.Run(5);
        Assert.Equal((3, 1), (ticks, ends));
    }

    [Fact]
    public void The_last_release_counts_unless_a_listener_claims_again()
    {
        var threader = new Threader(2, () => told.Add("clear"));
        bool claims = true;
        // The second release brings the count to 0, but the listener claims again before the
        // release returns, so it gives false. The third reaches 0 unhindered, gives true and
        // clears; the fourth finds nothing left to release.
        threader.onThreadCountUpdate += left =>
        {
            if (left == 0 && claims)
            {
                claims = false;
                threader.claim();
            }
        };
        Assert.False(threader.release());
        Assert.False(threader.release());
        Assert.True(threader.release());
        Assert.False(threader.release());
        Assert.Equal(["clear"], told);
    }

    [Fact]
    public void An_action_queue_runs_step_by_step_and_each_step_ends_once()
    {
        Action? endOfSecond = null;
        // Step "two" hands its done to the test, so the queue stands still until the test calls
        // it.
        var queue = new ActionQueue([new("one", static done => done()), new("two", done => endOfSecond = done), new("three", static done => done())]);
        queue.afterStepCompleted += told.Add;
        queue.onQueueComplete += () => told.Add("complete");
        queue.start();
        Assert.Equal(["one"], told);
        endOfSecond!();
        endOfSecond();
        Assert.Equal(["one", "two", "three", "complete"], told);
        Assert.Equal("The step 'two' ended more than once.", Assert.Single(host.TakeErrors()));
    }

    [Theory]
    [InlineData("1:0 2:0", 0, "1 gone")]
    [InlineData("1:5 2:5", 3, "no")]
    [InlineData("1:5 2:1", 1, "2 gone")]
    public void A_place_is_taken_from_the_least_important_holder(string holders, float priority, string expected)
    {
        var places = new ResourceLock(2);
        foreach (string[] holder in holders.Split(' ').Select(static h => h.Split(':')))
            places.obtain(key => key.onInvalidated += () =>
            {
                told.Add($"{holder[0]} gone");
                key.release();
            }, Values.Float(holder[1]));
        if (places.obtainImmediate(priority) == null)
            told.Add("no");
        Assert.Equal([expected], told);
    }

    [Fact]
    public void A_free_place_goes_to_the_most_important_who_waits()
    {
        var places = new ResourceLock();
        ResourceLock.Key first = places.obtainImmediate(5)!;
        Action<ResourceLock.Key> left = _ => told.Add("left");
        // The callback is kept in a variable because stopWaiting finds the waiting one by it.
        // After that "high" with 4 comes before "low" with 3, and "low" gets its turn because
        // "high" releases inside its own callback.
        places.obtain(left, 4);
        places.obtain(_ => told.Add("low"), 3);
        places.obtain(key =>
        {
            told.Add("high");
            key.release();
        }, 4);
        places.stopWaiting(left);
        first.release();
        Assert.False(places.acceptsKey(first));
        Assert.Equal(["high", "low"], told);
    }
}
