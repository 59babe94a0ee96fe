using System.Numerics;

namespace EngineTests;

public class TweenTests
{
    readonly List<string> seen = [];
    float x;

    Tween X(float to, float seconds) => Tween.To(() => x, v => x = v, to, seconds).Ease(Ease.Linear);

    Action Say(string what) => () => seen.Add(what);

    [Fact]
    public void Goes_to_its_end_after_its_delay_and_says_each_thing_once()
    {
        using var host = new HeadlessHost();
        Tween tween = X(10, 1).Delay(0.5f).OnStart(Say("start")).OnComplete(Say("complete")).OnEnd(Say("end"));
        host.Run(0.4f, 0.1f);
        Assert.Empty(seen);
        x = 5; // the start is where it is then
        host.Run(0.6f, 0.1f);
        Assert.Equal(7.5f, x, 0.001f);
        host.Run(0.5f, 0.1f);
        Assert.Equal(10, x);
        Assert.Equal(["start", "complete", "end"], seen);
        Assert.False(tween.IsAlive);
        host.Run(1);
        Assert.Equal(3, seen.Count);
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

    static (List<string>, float[]) Play(int seed, float step)
    {
        using var host = new HeadlessHost();
        var random = new Random(seed);
        List<string> seen = [];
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
                Tween part = depth > 0 && random.Next(3) == 0 ? Make(depth - 1)
                    : Tween.To(() => values[name], v => values[name] = v, random.Next(100), Time(8));
                if (random.Next(3) == 0)
                    part.Loops(random.Next(1, 4), (LoopKind)random.Next(3));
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

        float Time(int most) => random.Next(most) * 0.07f;
    }
}
