/*
 * Tests when particles come and go, and where they are drawn, by stepping a headless host through
 * known times. Make puts an emitter into the scene of the host created before it, so the host has
 * to come first. Counts follow from delay, rate, bursts and life.
 */
namespace EngineTests;

public class ParticlesTests
{
    static Particles Make(Action<Particles> prepare) => Stage.Put(0, 0, 200, 100, prepare);

    [Fact]
    public void They_come_by_rate_and_in_bursts_and_go_after_their_life()
    {
        using var host = new HeadlessHost();
        // Time runs from the delay: after 0.7 s it is at 0.2, with a burst of 5 and 0.2 * 20 = 4
        // by rate. After 1.7 s the duration is over with 5 + 7 + 20. The last come at 1.5 s and
        // are gone by 3.5. The ranges allow one less for rounding.
        Particles p = Make(p => (p.Delay, p.Duration, p.Rate, p.Bursts, p.Life) = (0.5f, 1, 20, [new(0, 5), new(0.5f, 7)], 2));
        host.Run(0.45f, 0.05f);
        Assert.Equal(0, p.Count);
        host.Run(0.25f, 0.05f);
        Assert.InRange(p.Count, 5 + 3, 5 + 4);
        host.Run(1, 0.05f);
        Assert.InRange(p.Count, 5 + 7 + 19, 5 + 7 + 20);
        host.Run(2, 0.05f);
        Assert.False(p.IsAlive);
    }

    [Fact]
    public void They_restart_from_time_0_pause_and_loop()
    {
        using var host = new HeadlessHost();
        Particles p = Make(p => (p.PlaysAtStart, p.Duration, p.Loops, p.Bursts, p.Life) = (false, 1, true, [new(0, 10)], 0.6f));
        host.Run(2);
        Assert.False(p.IsAlive);
        p.Restart();
        host.Run(0.3f);
        Assert.Equal(10, p.Count);
        p.Restart();
        Assert.Equal(0, p.Count);
        p.IsPaused = true;
        host.Run(3);
        Assert.Equal(0, p.Count);
        p.IsPaused = false;
        // Paused time did not count: this is 0.5 s into the round, before the burst's life of 0.6
        // ends. At 0.8 it is gone.
        host.Run(0.5f);
        Assert.Equal(10, p.Count);
        host.Run(0.3f);
        Assert.Equal(0, p.Count);
        host.Run(0.5f); // the second round
        Assert.Equal(10, p.Count);
        p.Object.Active = false;
        Assert.Equal(0, p.Count);
    }

    [Theory]
    [InlineData(true, "ffffff 000000")]
    [InlineData(false, "000000 ffffff")]
    public void They_stay_in_the_world_or_follow_the_object(bool inWorld, string seen)
    {
        using var stage = new Stage();
        Particles p = Make(p => (p.InWorld, p.Pictures, p.Speed, p.Size, p.Life, p.Bursts) =
            (inWorld, [Stage.Svg("""<rect width="20" height="20" fill="#fff"/>""")], 0, 40, 9, [new(0, 1)]));
        stage.Host.Step();
        // Moved only after the particle has come, so its place tells whether it belongs to the
        // world or to the object.
        p.Object.Position = new(300, 100, 0);
        stage.Host.Step();
        Assert.Equal(seen, stage.At(new(0, 0), new(300, 100)));
    }

    [Fact]
    public void Those_over_the_limit_do_not_come()
    {
        using var host = new HeadlessHost();
        Particles p = Make(p => (p.Most, p.Rate, p.Loops, p.Life) = (50, 1000, true, 1));
        // Without the limit about 1000 would live at once.
        host.Run(3);
        Assert.Equal(50, p.Count);
    }
}
