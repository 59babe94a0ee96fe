/*
 * Tests how the game loop drives routines, awaited work and failing components. The component Host
 * records the frame in which each step of its routine ran, and the tests compare that record after
 * running a headless host. Two tests concern Pending, whose work is done elsewhere while the clock
 * waits. The last one lets a component throw beside a healthy one.
 */
using System.Collections;

namespace EngineTests;

public class LoopTests
{
    sealed class Host : Component
    {
        public readonly List<string> Seen = [];

        /// <summary>
        /// One full pass adds five entries, which the counts in the test below rely on. The first
        /// is added as soon as the routine is run, before any frame.
        /// </summary>
        public IEnumerator Steps()
        {
            Seen.Add($"first {Clock.Frame}");
            yield return null;
            Seen.Add($"next {Clock.Frame}");
            yield return Inner();
            Seen.Add($"after inner {Clock.Frame}");
            yield return Wait.Seconds(0.1f);
            Seen.Add($"waited {Clock.Frame}");
        }

        IEnumerator Inner()
        {
            yield return Wait.EndOfFrame;
            Seen.Add($"end {Clock.Frame}");
        }
    }

    [Fact]
    public void Routines_go_on_frame_by_frame_wait_while_their_object_is_off_and_end_with_it()
    {
        using var host = new HeadlessHost();
        Host component = Scene.Add("host").Add<Host>();
        Routine routine = component.Run(component.Steps());
        host.Run(1, 0.05f);
        // Waiting for the end of the frame and returning from the inner routine cost no frame. The
        // 0.1 seconds take two frames of 0.05, from 1 to 3.
        Assert.Equal(["first 0", "next 1", "end 1", "after inner 1", "waited 3"], component.Seen);
        Assert.True(routine.IsDone);

        component.Seen.Clear();
        component.Run(component.Steps());
        component.Object.Active = false;
        component.Run(component.Steps()); // begins when it is seen again
        host.Run(1);
        // Just the first routine's opening entry: it began before the object was switched off, the
        // second one not at all.
        Assert.Single(component.Seen);
        component.Object.Active = true;
        host.Run(1);
        // Both routines have now finished, with five entries each.
        Assert.Equal(10, component.Seen.Count);

        routine = component.Run(component.Steps());
        component.Object.Destroy();
        host.Run(1);
        Assert.True(routine.IsDone);
        Assert.DoesNotContain("waited", component.Seen[^1]);
    }

    [Fact]
    public void Time_stands_still_while_something_is_awaited()
    {
        using var host = new HeadlessHost();
        // -1 tells a continuation that never ran from one that ran at time 0.
        double resumedAt = -1;
        async void Load()
        {
            await Pending.Run(async () =>
            {
                await Task.Delay(60, TestContext.Current.CancellationToken);
                return true;
            });
            resumedAt = Clock.Now;
        }
        // Not awaited, so it is the step below that has to bring the work to its end. That step
        // asks for a whole second, yet the continuation still sees time 0.
        Load();
        host.Step(1);
        Assert.Equal(0, resumedAt);
    }

    /// <summary>On a busy machine the other thread may be done before this one looks at it.</summary>
    [Fact]
    public void What_is_awaited_never_goes_on_in_the_same_frame()
    {
        using var host = new HeadlessHost();
        // The work is done at once, so over many rounds the other thread will sometimes win the
        // race; even then the result may not count as completed yet.
        for (int i = 0; i < 100_000; i++)
            Assert.False(Pending.Run(static () => 1).IsCompleted);
        host.Settle();
    }

    [Fact]
    public void An_error_in_a_component_fails_the_step_and_stops_nobody_else()
    {
        using var host = new HeadlessHost();
        Scene.Add("bad").Add<Broken>();
        Host good = Scene.Add("good").Add<Host>();
        good.Run(good.Steps());
        Assert.Contains("Broken on 'bad'", Assert.Throws<InvalidOperationException>(() => host.Step()).Message);
        // The healthy routine got on in the very step that threw, so the error is held back until
        // the others have had their turn.
        Assert.Contains("next 1", good.Seen);
    }

    sealed class Broken : Component
    {
        protected override void Update() => throw new NotSupportedException("no");
    }
}
