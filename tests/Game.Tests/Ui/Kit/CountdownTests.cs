/*
 * Runs one countdown through its life in simulated time: empty before it starts, counting,
 * followed by another from its own callback, over, stopped, and started with an end already past.
 * Shown reads the text and calls collects the callbacks, so each stage compares both.
 */
using System.Text;

namespace GameTests;

public sealed class CountdownTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Tells_how_long_and_says_once_that_it_is_over()
    {
        AllFeatures.Begin();
        Countdown countdown = Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes("""
            <template><text name="time" value=""><Countdown _running="Ends in {0}"/></text></template>
            """))).Create(Scene.Root).Get<Countdown>()!;
        string Shown() => countdown.Get<Text>()!.Value;
        List<string> calls = [];
        host.Step();
        Assert.Equal("", Shown());

        // Whoever is called may count on to the next end.
        countdown.countTo(ServerTime.Now + 62, () => { calls.Add("first"); countdown.countTo(ServerTime.Now + 3, () => calls.Add("second")); });
        Assert.Equal("Ends in 1m 2s", Shown());
        host.Run(59.5f);
        Assert.Empty(calls);
        host.Run(3);
        // The first end came at 62 s and started 3 s more; at 62.5 s about 2.5 s are left, shown
        // as 3s.
        Assert.Equal(("first", "Ends in 3s"), (string.Join(' ', calls), Shown()));
        host.Run(10);
        Assert.Equal(("first second", "It's over"), (string.Join(' ', calls), Shown()));

        countdown.countTo(ServerTime.Now + 5, () => calls.Add("never"));
        host.Step();
        countdown.stop();
        host.Run(10);
        // Stopping empties the text and drops the callback, even after its end has passed.
        Assert.Equal((2, ""), (calls.Count, Shown()));
        countdown.countTo(ServerTime.Now - 5, () => calls.Add("late"));
        // An end in the past is not told inside countTo but in the next step.
        Assert.Equal(2, calls.Count);
        host.Step();
        Assert.Equal("late", calls[^1]);
    }
}
