/*
 * Checks Curve and Ease against known values. Curves are parsed from text, sampled, written down
 * and parsed again, and bad text has to be refused with a message that shows a good example.
 * Easings are walked in small steps to find jumps.
 */
namespace EngineTests;

public class CurveTests
{
    /// <summary>
    /// Between keys runs a cubic shaped by the slopes at both ends. In "0 0 0 3, 1 1 0 0" the first
    /// key is left with slope 3, so halfway the value is 0.5 + 0.125 * 3 = 0.875. Outside the keys
    /// the nearest value holds.
    /// </summary>
    [Theory]
    [InlineData("0 0 linear, 1 10 linear", 0.25f, 2.5f)]
    [InlineData("0 0 flat, 1 10 flat", 0.25f, 1.5625f)]
    [InlineData("0 0 step, 1 10", 0.99f, 0)]
    [InlineData("0 0, 0.5 2, 1 0", 0.5f, 2)]
    [InlineData("0 0, 0.5 2, 1 0", 0.25f, 1.25f)] // at rest at the top, where it turns
    [InlineData("0 0 0 3, 1 1 0 0", 0.5f, 0.875f)]
    [InlineData("1 5, 2 6", 0, 5)]
    [InlineData("1 5, 2 6", 9, 6)]
    public void Runs_through_its_keys(string text, float time, float value) =>
        Assert.Equal(value, Curve.Parse(text).At(time), 1e-5f);

    [Fact]
    public void Is_the_same_to_the_last_bit_everywhere_and_after_writing_it_down()
    {
        Curve curve = Curve.Parse("0 0, 0.13 1.37, 0.6 -0.2 flat, 0.61 0.5 step, 1 1 0.3 0.7");
        int sum = 17;
        // The sum depends on the order and the exact bits of the samples and wraps on overflow, so
        // even a last-bit change in the arithmetic fails the test.
        for (int i = 0; i <= 1000; i++)
            sum = sum * 31 + BitConverter.SingleToInt32Bits(curve.At(i / 1000f));
        Assert.Equal(703243784, sum);
        Curve again = Curve.Parse(curve.ToString());
        for (int i = 0; i <= 100; i++)
            Assert.Equal(curve.At(i / 100f), again.At(i / 100f));
    }

    [Theory]
    [InlineData("")]
    [InlineData("0")]
    [InlineData("0 0, 0 1")]
    [InlineData("0 0 flatt")]
    [InlineData("0 0 1 x")]
    public void Refuses_what_is_no_curve(string text) => Assert.Contains("0 0, 0.3 1.2", Assert.Throws<FormatException>(() => Curve.Parse(text)).Message);

    [Fact]
    public void Every_easing_begins_at_0_and_ends_at_1_without_a_jump()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            float before = ease.At(0);
            Assert.Equal((0, 1), (before, ease.At(1)));
            // In 1/2000 of the time the value has to change by less than 0.04: steep easings pass,
            // a leap does not.
            for (int i = 1; i <= 2000; i++)
            {
                float now = ease.At(i / 2000f);
                Assert.True(MathF.Abs(now - before) < 0.04f, $"{ease} jumps at {i / 2000f}");
                before = now;
            }
        }
        Assert.Equal(1.1f, Highest(null));
        Assert.Equal(1.4f, Highest(4), 0.05f);

        static float Highest(float? overshoot) => MathF.Round(Enumerable.Range(0, 1000).Max(i => Ease.OutBack.At(i / 1000f, overshoot)), 2);
    }
}
