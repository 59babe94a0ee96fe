/*
 * Checks number texts that count towards a value, their formatting, the panel that hides with
 * them, and texts that take turns. A test sets a value, lets simulated time pass and compares the
 * text with the callbacks told. The rule behind several of them is that a newer value replaces a
 * running count without losing the older callback.
 */
using Mode = Ridar.PolishingTextTween.AnimationMode;

namespace GameTests;

public sealed class CounterTests : KitTest
{
    [Fact]
    public void A_number_counts_to_its_latest_value_and_tells_everybody_once()
    {
        PolishingTextTween counter = Make<PolishingTextTween>("""<text name="n"><PolishingTextTween _suffix=" xp"/></text>""");
        string Shown() => counter.Get<Text>()!.Value;
        List<string> told = [];
        counter.setValue(1500, callback: () => told.Add("a"));
        // Without _tweenFirst the first value is shown and told at once, before any time passes.
        Assert.Equal(("1,500 xp", 1), (Shown(), told.Count));

        counter.setValue(9000, 1, () => told.Add("b"));
        host.Run(0.5f);
        // Halfway from 1500 to 9000 is 5250; the wide range leaves room for easing.
        Assert.InRange(counter.value, 4000, 6500);
        counter.setValue(2000, callback: () => told.Add("c"));
        host.Run(0.3f);
        Assert.Equal(("2,000 xp", "a b c"), (Shown(), string.Join(' ', told)));
        host.Run(0.5f);
        Assert.Equal(2000, counter.value);

        counter.setValue(5000, 1, () => told.Add("d"));
        host.Run(0.5f);
        counter.setValue(7, Mode.Never);
        host.Run(1);
        // Mode.Never jumps to 7 in the middle of a count, and the interrupted count still tells d.
        Assert.Equal(("7 xp", "a b c d"), (Shown(), string.Join(' ', told)));
    }

    [Fact]
    public void Counts_in_a_sequence_wait_for_their_turn()
    {
        PolishingTextTween counter = Make<PolishingTextTween>("""<text name="n"><PolishingTextTween _tweenFirst="true"/></text>""");
        // Both setValue calls run while the sequence is being built, yet neither may start or cut
        // off the other before its turn: 10 is reached at 0.5 s and 30 at 1.5 s.
        _ = new Sequence().Append(counter.setValue(10, 0.5f)).AppendInterval(0.5f).Append(counter.setValue(30, 0.5f));
        host.Run(0.6f);
        Assert.Equal(10, counter.value);
        host.Run(1);
        Assert.Equal(30, counter.value);
        counter.Object.Destroy();
        host.Step();
        // Setting a value on a destroyed counter must not throw; the test passes by getting here.
        counter.setValue(5);
    }

    [Theory]
    [InlineData("", 1234.5, "1,234")]
    [InlineData("""_decimalPlaces="2" """, 1234.5, "1,234.50")]
    [InlineData("""_decimalPlaces="2" _thousandSeparator="false" """, 1234.5, "1234.50")]
    [InlineData("""_prefix="+" _suffix="!" """, 7, "+7!")]
    public void A_number_is_written_as_its_template_says(string attributes, double value, string text) =>
        Assert.Equal(text, Make<PolishingTextTween>($"<text name=\"n\"><PolishingTextTween {attributes}/></text>").format(value));

    [Fact]
    public void A_panel_hides_at_zero_and_shows_above()
    {
        SceneObject panel = Make("""<object name="panel"><Group/><text name="n"><PolishingTextTween _hideCanvasGroupIfZero="true"/></text></object>""");
        PolishingTextTween counter = panel.GetBelow<PolishingTextTween>()!;
        float After(double value)
        {
            counter.setValue(value, Mode.Never);
            host.Run(0.4f);
            return panel.Get<Group>()!.Alpha;
        }
        host.Step();
        Assert.Equal(0, panel.Get<Group>()!.Alpha);
        // The values run in this order on one counter, each from the state the last one left.
        // Negative numbers hide the panel like zero.
        Assert.Equal([0, 1, 0, 0, 1], new double[] { 0, 3, 0, -1, 2 }.Select(After));
    }

    [Fact]
    public void Texts_take_turns_as_often_as_they_should()
    {
        PolishingTextLoop loop = Make<PolishingTextLoop>("""<text name="n"><PolishingTextLoop _text="."/></text>""");
        loop.setText(["1", "2", "3"], 4, 1, randomOrder: false);
        loop.loopText();
        string shown = loop.Get<Text>()!.Value;
        for (int i = 0; i < 6; i++)
        {
            host.Run(1);
            shown += loop.Get<Text>()!.Value;
        }
        // The change to 2 comes at once in loopText. The moves 2, 3, 1, 2 use up the 4, after
        // which the text stays.
        Assert.Equal("2312222", shown);
    }
}
