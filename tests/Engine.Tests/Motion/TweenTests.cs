/*
 * Plays tweens and sequences in a HeadlessHost, which moves time on in frames of a chosen length,
 * and compares values and callbacks with what the timeline promises. Most tests animate the field
 * x through X and collect callbacks through Say in the list seen, whose order is part of the
 * result. The host has to exist before a tween is made, and nothing moves until it runs, apart
 * from calls that act at once, such as From, GoTo and Complete. The last test builds random
 * sequences and compares long frames with short ones.
 */
using System.Numerics;

namespace EngineTests;

public class TweenTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so this list and x start out fresh and need
    /// no cleaning up between tests.
    /// </summary>
    readonly List<string> seen = [];
    float x;

    /// <summary>
    /// Linear, so that a share of the time is the same share of the way and the expected values can
    /// be worked out in the head.
    /// </summary>
    Tween X(float to, float seconds) => Tween.To(() => x, v => x = v, to, seconds).Ease(Ease.Linear);

    /// <summary>
    /// Returns the callback and adds nothing yet; the word is noted when the tween calls it.
    /// </summary>
    Action Say(string what) => () => seen.Add(what);

    [Fact]
    public void Goes_to_its_end_after_its_delay_and_says_each_thing_once()
    {
        using var host = new HeadlessHost();
        Tween tween = X(10, 1).Delay(0.5f).OnStart(Say("start")).OnComplete(Say("complete")).OnEnd(Say("end"));
        // Still within the delay of 0.5, in which not even OnStart may be called.
        host.Run(0.4f, 0.1f);
        Assert.Empty(seen);
        x = 5; // the start is where it is then
        host.Run(0.6f, 0.1f);
        // One second has passed, half of it delay, so x is halfway from 5 to 10.
        Assert.Equal(7.5f, x, 0.001f);
        host.Run(0.5f, 0.1f);
        Assert.Equal(10, x);
        Assert.Equal(["start", "complete", "end"], seen);
        Assert.False(tween.IsAlive);
        host.Run(1);
        Assert.Equal(3, seen.Count);
    }

    [Fact]
    public void From_relative_and_speed_based()
    {
        using var host = new HeadlessHost();
        x = 10;
        // From swaps the ends: x jumps to 50 at once, before any frame, and travels back to the 10
        // it had. Halfway that is 30.
        X(50, 1).From();
        Assert.Equal(50, x);
        host.Run(0.5f, 0.1f);
        Assert.Equal(30, x, 0.01f);
        host.Run(0.5f, 0.1f);
        Assert.Equal(10, x);

        // Each round begins where the last one ended: 10 to 15, 15 to 20, 20 to 25. After 2.5
        // rounds x is 20 + 2.5.
        X(5, 1).Relative().Loops(3, LoopKind.Incremental);
        host.Run(2.5f, 0.1f);
        Assert.Equal(22.5f, x, 0.01f);
        host.Run(0.5f, 0.1f);

        x = 0;
        // The 10 is now units per second and not a duration, so the way to 30 takes 3 seconds and
        // 2 of them lead to 20.
        X(30, 10).SpeedBased();
        host.Run(2, 0.1f);
        Assert.Equal(20, x, 0.01f);
    }

    [Fact]
    public void Appended_tweens_take_over_where_the_last_one_ended_and_find_back()
    {
        using var host = new HeadlessHost();
        x = 1;
        // Timeline: x goes 1 to 10 until 1, rests until 1.5, where "turn" is said, and goes 10 to
        // 4 until 2.5. Join starts together with the tween appended before it, so "late" comes at
        // 1.5 + 0.5 = 2. Without Keep the sequence could not be used again after its end.
        Sequence sequence = new Sequence().Append(X(10, 1)).AppendInterval(0.5f).Append(Say("turn")).Append(X(4, 1)).Join(Say2(0.5f)).Keep().OnComplete(Say("done"));
        host.Run(2.5f, 0.3f);
        Assert.Equal(4, x);
        Assert.Equal(["turn", "late", "done"], seen);

        seen.Clear();
        // Backwards the second tween has to return to 10 and the first to 1, the values they found
        // on the way there, and the callbacks come in reverse order.
        sequence.Restart(backwards: true);
        host.Run(1, 0.3f);
        Assert.Equal(10, x, 0.01f);
        host.Run(1.5f, 0.3f);
        Assert.Equal(1, x, 0.01f);
        Assert.Equal(["late", "turn", "done"], seen);

        seen.Clear();
        // Time 2 is the middle of the way from 10 to 4. GoTo passes over callbacks silently, which
        // the empty list at the end of the test confirms.
        sequence.GoTo(2);
        Assert.Equal(7, x, 0.01f);
        sequence.Loops(3).GoTo(5.5f); // the middle of the third round
        Assert.Equal(5.5f, x, 0.01f);
        // Rewind also stops the sequence: a second later x is still at its start.
        sequence.Rewind();
        Assert.Equal(1, x);
        host.Run(1);
        Assert.Equal(1, x);
        Assert.Empty(seen);

        Tween Say2(float delay) => new Sequence().Insert(delay, Say("late"));
    }

    [Fact]
    public void A_jump_without_length_is_taken_back_too()
    {
        using var host = new HeadlessHost();
        x = 3;
        // The jump lies at 0.2 in a round of 0.4. The way back crosses it at 0.6, so at 0.7 x has
        // to be 3 again, although a tween of length 0 has no stretch of time to be played
        // backwards in.
        new Sequence().AppendInterval(0.2f).Append(X(8, 0)).AppendInterval(0.2f).Loops(2, LoopKind.YoYo);
        host.Run(0.3f, 0.1f);
        Assert.Equal(8, x);
        host.Run(0.4f, 0.1f);
        Assert.Equal(3, x);
    }

    [Fact]
    public void A_nested_sequence_that_goes_back_and_forth_passes_everything_each_way()
    {
        using var host = new HeadlessHost();
        Sequence inner = new Sequence().Append(Say("a")).Append(X(1, 0.2f)).Append(Say("b")).Append(X(2, 0.2f));
        // The inner part takes 0.4 seconds, so the three rounds end at 1.2, inside the 1.3 that
        // are run. Frames of 0.25 fit neither the callbacks nor the turns, so one frame often has
        // to cover a piece of both directions.
        new Sequence().Append(Say("start")).Append(inner).Append(Say("end")).Loops(3, LoopKind.YoYo).OnLoop(Say("|"));
        host.Run(1.3f, 0.25f);
        // What lies right at a turning point is touched once there.
        Assert.Equal("start a b end | b a start | b end |", string.Join(' ', seen));
        Assert.Equal(2, x);
    }

    /// <summary>
    /// These eases reach the end more than once before a round is over, yet "end" may be said just
    /// once. It lies at the turning point, so the way back repeats only "middle".
    /// </summary>
    [Theory]
    [InlineData(Ease.OutElastic)]
    [InlineData(Ease.InOutBack)]
    [InlineData(Ease.OutBounce)]
    public void An_eased_sequence_may_swing_but_tells_everything_once_each_way(Ease ease)
    {
        using var host = new HeadlessHost();
        new Sequence().Append(X(10, 0.5f)).Append(Say("middle")).Append(X(30, 0.5f)).Append(Say("end")).Ease(ease).Loops(2, LoopKind.YoYo).OnLoop(Say("|"));
        host.Run(1, 0.01f);
        Assert.Equal(30, x);
        host.Run(1, 0.01f);
        Assert.Equal(0, x);
        Assert.Equal("middle end | middle |", string.Join(' ', seen));
    }

    [Fact]
    public void Callbacks_may_end_and_move_what_they_belong_to()
    {
        using var host = new HeadlessHost();
        // Assigned first because the callbacks below capture these variables before the sequences
        // exist; by the time they are called, the real handles are in them.
        Sequence killed = default, repeated = default;
        killed = new Sequence().Append(X(1, 0.1f)).Append(() => { seen.Add("kill"); killed.Kill(); }).Append(Say("never")).OnComplete(Say("never")).OnEnd(Say("ended"));
        // A single frame of 0.3 covers the whole sequence, so the kill has to stop the rest of the
        // very frame it happens in. OnEnd still comes, OnComplete does not.
        host.Run(0.6f, 0.3f);
        Assert.Equal(["kill", "ended"], seen);
        Assert.False(killed.IsAlive);

        Sequence part = default;
        part = new Sequence().Append(() => { seen.Add("kill a part"); part.Kill(); }).Append(Say("never")).OnComplete(Say("never"));
        // Killing a part from inside ends that part alone; the sequence around it plays on to "the
        // rest".
        new Sequence().Append(part).Append(X(1, 0.1f)).Append(Say("the rest"));
        host.Run(0.6f, 0.3f);
        Assert.Equal(["kill", "ended", "kill a part", "the rest"], seen);

        seen.Clear();
        int rounds = 0;
        repeated = new Sequence().Append(Say("in")).AppendInterval(0.1f).OnComplete(() =>
        {
            // Restarting from OnComplete has to keep the sequence alive. The third completion does
            // not restart it, so "in" is said three times and the handle is dead afterwards.
            if (++rounds < 3)
                repeated.Restart();
        });
        host.Run(2, 0.3f);
        Assert.Equal(["in", "in", "in"], seen);
        Assert.False(repeated.IsAlive);
    }

    [Fact]
    public void A_ticket_of_the_past_has_no_power_over_what_came_after()
    {
        using var host = new HeadlessHost();
        Tween old = X(1, 0.1f);
        host.Run(0.3f);
        Tween next = X(5, 0.5f); // the same one at work, in its next life
        // The old handle still points to an object that now serves another tween. Kill, Ease and
        // OnComplete through it must do nothing, or the new tween would die, bounce or say
        // "never".
        old.Kill();
        old.Ease(Ease.InBounce).OnComplete(Say("never"));
        Assert.True(next.IsAlive);
        host.Run(0.6f);
        Assert.Equal(5, x);
        Assert.Empty(seen);
        // An empty handle can be killed as well, without an exception.
        default(Tween).Kill();
    }

    [Fact]
    public void Tweens_end_with_what_they_animate_and_with_their_owner()
    {
        using var host = new HeadlessHost();
        SceneObject coin = Scene.Add("coin"), screen = Scene.Add("screen");
        Tween move = coin.MoveTo(new(100, 0, 0), 1).OnComplete(Say("never")).OnEnd(Say("over"));
        // Holds nothing but a tween of the coin and would loop forever, so it has to end with the
        // coin. The flight below also holds a callback and goes on.
        Tween pulse = new Sequence().Append(coin.ScaleTo(2, 0.1f)).Loops(-1, LoopKind.YoYo);
        Sequence flight = new Sequence().Append(coin.TurnTo(90, 0.2f)).Append(Say("landed"));
        Tween count = X(10, 1).Owner(screen);
        host.Step();
        coin.Destroy();
        host.Step();
        Assert.False(move.IsAlive);
        Assert.False(pulse.IsAlive);
        // Losing the target counts as an end but not as a completion: OnEnd is called, OnComplete
        // is not.
        Assert.Equal(["over"], seen);
        Assert.True(flight.IsAlive); // the rest of a sequence still matters to somebody
        host.Run(0.3f);
        Assert.Equal(["over", "landed"], seen);

        Assert.True(count.IsAlive);
        screen.Destroy();
        host.Step();
        Assert.False(count.IsAlive);
    }

    [Fact]
    public void Can_be_found_by_target_owner_and_id()
    {
        using var host = new HeadlessHost();
        SceneObject coin = Scene.Add("coin");
        coin.MoveTo(new(100, 0, 0), 1).OnComplete(Say("moved"));
        new Sequence().Append(X(3, 1)).Append(Say("inside")).OnComplete(Say("outside")).Id("count");
        // It animates x and is found by the coin just because the coin is its owner. With endless
        // loops there is no end to jump to, so Complete leaves it running and Kill is needed.
        Tween endless = X(5, 1).Loops(-1).Owner(coin);
        Tweens.Complete(coin);
        // Without callbacks neither "inside" nor "outside" is said, although the sequence is
        // brought to its end.
        Tweens.Complete("count", callbacks: false);
        Assert.Equal(100, coin.Position.X);
        Assert.Equal(["moved"], seen);
        Assert.Equal([endless], Tweens.Of(coin));
        Tweens.Kill(coin);
        Assert.False(Tweens.Any(coin) || Tweens.Any("count"));
    }

    [Fact]
    public void Runs_at_the_speed_of_the_clock_of_all_tweens_and_its_own()
    {
        using var host = new HeadlessHost();
        float real = 0, inside = 0;
        X(100, 1);
        Tween.To(() => real, v => real = v, 100f, 1).Ease(Ease.Linear).RealTime();
        new Sequence().Append(Tween.To(() => inside, v => inside = v, 100f, 1).Ease(Ease.Linear).Speed(2)).Append(Say("twice as fast"));
        Clock.Scale = 0.5f;
        host.Run(0.2f, 0.1f);
        // At half clock speed 0.2 seconds count as 0.1 for x, which gives 10. RealTime ignores the
        // clock and gives 20, and the nested tween makes up for it with its own double speed.
        Assert.Equal((10, 20, 20), (MathF.Round(x), MathF.Round(real), MathF.Round(inside)));
        Tweens.Speed = 3;
        host.Run(0.2f, 0.1f);
        // Tweens.Speed multiplies all three, the real-time one too: x gains 0.2 * 0.5 * 3 * 100 =
        // 30, the others 60 each.
        Assert.Equal((40, 80, 80), (MathF.Round(x), MathF.Round(real), MathF.Round(inside)));
        host.Run(0.1f, 0.1f);
        Assert.Equal(["twice as fast"], seen);
    }

    [Fact]
    public void Can_be_awaited_and_yielded()
    {
        using var host = new HeadlessHost();
        async Task Play()
        {
            await X(1, 0.1f);
            seen.Add($"completed {Clock.Frame}");
            Tween first = X(1, 0.1f);
            // The sequence lasts 3 seconds longer than its first part, but awaiting the part
            // returns when the part is done. The second await finds it ended already and must not
            // wait for another frame.
            _ = new Sequence().Append(first).AppendInterval(3);
            await first;
            await first;
            seen.Add($"the first of a sequence {Clock.Frame}");
            // A kill ends the wait too; otherwise whoever awaits a killed tween would hang
            // forever.
            await X(1, 5).Id("long");
            seen.Add($"killed {Clock.Frame}");
        }
        // Runs up to its first await before it returns, so the first tween exists before the host
        // makes a frame.
        Task play = Play();
        Waiter waiter = Scene.Add("waiter").Add<Waiter>();
        waiter.Run(waiter.Steps(X(2, 0.2f), seen));
        host.Run(0.5f, 0.1f);
        Tweens.Kill("long");
        host.Step();
        Assert.True(play.IsCompletedSuccessfully, $"It waits after: {string.Join(", ", seen)}");
        Assert.Equal(["completed 1", "the first of a sequence 2", "yielded 3", "killed 5"], seen);
    }

    sealed class Waiter : Component
    {
        public System.Collections.IEnumerator Steps(Tween tween, List<string> seen)
        {
            yield return tween;
            seen.Add($"yielded {Clock.Frame}");
        }
    }

    [Fact]
    public void Swings_hops_and_paths_end_where_they_should()
    {
        using var host = new HeadlessHost();
        SceneObject o = Scene.Add("o");
        o.Position = new(10, 20, 0);
        float highest = 0;
        o.JumpTo(new(110, 20, 0), 50, 0.5f, jumps: 2).OnUpdate(() => highest = MathF.Max(highest, o.Position.Y));
        host.Run(0.5f, 0.01f);
        Assert.Equal(new(110, 20, 0), o.Position);
        // The hops start from a height of 20 and rise 50 above it.
        Assert.Equal(70, highest, 0.5f);

        float widest = 0, least = 0;
        // World.M11 is the scale in x. The kick widens it to 1.2 and the swing back takes it to
        // about 0.92, so least is kept as the distance from 1.
        o.PunchScale(new(0.2f), 0.5f, vibrations: 10, elasticity: 0.5f).OnUpdate(() => (widest, least) = (MathF.Max(widest, o.World.M11), MathF.Min(least, o.World.M11 - 1)));
        o.ShakePosition(new(9, 0, 0), 0.4f).OnUpdate(() => Assert.InRange(o.World.M31, 101, 119));
        host.Run(0.5f, 0.01f);
        // Compared without tolerance: punch and shake have to leave nothing behind, not even a
        // rounding error.
        Assert.Equal(Matrix3x2.CreateTranslation(110, 20), o.World);
        Assert.Equal(1.2f, widest, 0.01f);
        Assert.Equal(-0.08f, least, 0.01f);

        // Kicked again and again on the way back, while it moves, and stopped on the way.
        o.MoveTo(new(50, 0, 0), 0.2f);
        o.ShakePosition(new(30), 5);
        for (int i = 0; i < 5; i++)
        {
            // A new punch starts every 0.1 seconds while the last one of 0.3 is still swinging. If
            // one took the swollen scale for the resting one, the object would not come back to
            // its size.
            o.PunchScale(new(0.3f), 0.3f);
            new Sequence().AppendInterval(0.05f).Append(o.PunchScale(new(0.3f), 0.2f));
            host.Run(0.1f);
        }
        host.Run(0.4f);
        // The shake of 5 seconds is still at work here, so Kill has to take its offset away and
        // leave the place MoveTo reached.
        Tweens.Kill(o);
        Assert.Equal(Matrix3x2.CreateTranslation(50, 0), o.World);

        // A quarter of a circle, at an even pace, looking ahead.
        o.Position = new(100, 0, 0);
        // The object's own position is the first point of the curve. Halfway along a quarter
        // circle of radius 100 x is 100 * cos 45° = 70.7, and the direction of flight is 45 + 90 =
        // 135 degrees.
        o.FlyAlong([new(100, 55.2f, 0), new(55.2f, 100, 0), new(0, 100, 0)], 1, turns: true).Ease(Ease.Linear);
        host.Run(0.5f, 0.1f);
        Assert.Equal(70.7f, o.Position.X, 0.3f);
        Assert.Equal(135, o.Angle, 0.5f);
        host.Run(0.5f, 0.1f);
        Assert.Equal(new(0, 100, 0), o.Position);
    }

    [Fact]
    public void Thousands_at_work_make_no_garbage()
    {
        using var host = new HeadlessHost();
        for (int i = 0; i < 3000; i++)
        {
            SceneObject o = Scene.Add("o");
            if (i % 3 == 0)
                new Sequence().Append(o.ScaleTo(2, 0.11f)).Join(o.TurnTo(90, 0.05f)).Append(() => { }).Append(o.ScaleTo(1, 0.1f)).Loops(-1, LoopKind.YoYo);
            else
                o.MoveTo(new(i, 0, 0), 0.3f).Loops(-1, (LoopKind)(i % 2));
        }
        // Lets everything start and the buffers grow first; the measured second then covers
        // several turns of each sequence, whose round takes 0.21.
        host.Run(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            Loop.Frame(1 / 30f, null);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>Whatever is built of them, a few long frames do exactly what many short ones do.</summary>
    [Fact]
    public void Long_steps_do_what_short_ones_do()
    {
        for (int seed = 0; seed < 500; seed++)
        {
            (List<string> seen, float[] values) = Play(seed, 0.3f);
            (List<string> slowly, float[] exact) = Play(seed, 0.02f);
            Assert.True(seen.SequenceEqual(slowly), $"{seed}: {string.Join(" ", seen)}\n is not {string.Join(" ", slowly)}");
            for (int i = 0; i < values.Length; i++)
                Assert.Equal(exact[i], values[i], 0.01f);
        }
    }

    /// <summary>
    /// Random numbers are drawn while the sequence is built and not in its callbacks, so the same
    /// seed gives the same sequence whatever the step is.
    /// </summary>
    static (List<string>, float[]) Play(int seed, float step)
    {
        using var host = new HeadlessHost();
        var random = new Random(seed);
        List<string> seen = [];
        // Indexed by the number of a part, which starts at 1 and counts nested parts too. Making
        // Make deeper or wider may need more room here.
        float[] values = new float[100];
        int names = 0;
        Make(3).Play();
        host.Run(6, step);
        return (seen, values);

        Sequence Make(int depth)
        {
            Sequence made = new();
            for (int i = random.Next(1, 5); i > 0; i--)
            {
                int name = ++names;
                // At depth 0 no nested sequence is possible, which ends the recursion. Time(8) can
                // be 0, so tweens without length are among the parts.
                Tween part = depth > 0 && random.Next(3) == 0 ? Make(depth - 1)
                    : Tween.To(() => values[name], v => values[name] = v, random.Next(100), Time(8));
                if (random.Next(3) == 0)
                    part.Loops(random.Next(1, 4), (LoopKind)random.Next(3));
                if (random.Next(3) == 0)
                    part.Speed(random.Next(1, 4) * 0.7f);
                part.Delay(Time(3)).OnStart(() => seen.Add($"start{name}")).OnLoop(() => seen.Add($"loop{name}")).OnComplete(() => seen.Add($"end{name}"));
                _ = random.Next(5) switch
                {
                    0 => made.Join(part),
                    1 => made.Insert(Time(10), part),
                    2 => made.Prepend(part),
                    _ => made.Append(part),
                };
                if (random.Next(2) == 0)
                    made.Insert(Time(12), () => seen.Add($"call{name}"));
            }
            return made.Loops(random.Next(1, 4), (LoopKind)random.Next(3));
        }

        // The upper bound is excluded: Time(8) gives 0 to 0.49 in steps of 0.07.
        float Time(int most) => random.Next(most) * 0.07f;
    }
}
