/*
 * Checks three ways of bringing text onto the screen: Typewriter, Teletype and
 * VertexWordAnimationCurve. Each test makes the component from markup, starts it, moves the host's
 * clock and compares the letters visible with what is due by then. Completion callbacks are
 * counted too, because a line that is tapped away or cut short must tell once or not at all.
 */
namespace GameTests;

public sealed class TypingTests : KitTest
{
    const string Line = """<text name="t" value="ab. cd"><Typewriter _textBox="." _charactersPerSecond="10" _typingSound="kit/letter"/></text>""";

    /// <summary>How many letters are seen after each tenth of a second, and "!" when the line is told to be over.</summary>
    string Seen(Typewriter line, int tenths)
    {
        string seen = "";
        void Over() => seen += "!";
        line.OnCompleteTextRevealed += Over;
        for (int i = 0; i < tenths; i++)
        {
            host.Step(0.1f);
            // A line that is fully shown can report a huge count, so it is cut to 9 to keep one
            // digit per step. The six letters of Line stay below that.
            seen += Math.Min(9, line.textBox.VisibleCharacters);
        }
        line.OnCompleteTextRevealed -= Over;
        return seen;
    }

    [Fact]
    public void A_line_is_typed_with_breaths_and_stands_for_a_moment()
    {
        Typewriter line = Make<Typewriter>(Line);
        line.typeOutText();
        // The third letter, the full stop, holds for three readings. All six letters then stand
        // for twelve readings before the end is told in the nineteenth step.
        Assert.Equal("23334566666666" + "6666!9", Seen(line, 19));
    }

    [Fact]
    public void A_tap_shows_the_rest_and_tells_once()
    {
        Typewriter line = Make<Typewriter>(Line);
        int told = 0;
        line.OnCompleteTextRevealed += () => told++;
        line.typeOutText();
        host.Step(0.1f);
        Assert.Equal(0, told);
        for (int taps = 0; taps < 2; taps++)
        {
            host.Tap(new System.Numerics.Vector2(300, 300));
            // The event came during the first tap, before Seen listened, so no "!" is in its text.
            // The second tap must not raise the count.
            Assert.Equal((1, "999"), (told, Seen(line, 3)));
        }

        line.setSkipDisabled(true);
        line.typeOutText();
        host.Tap(new System.Numerics.Vector2(300, 300));
        Assert.InRange(line.textBox.VisibleCharacters, 1, 3);
    }

    [Fact]
    public void A_teletype_waits_types_and_calls_back_unless_it_is_cut_short()
    {
        Teletype line = Make<Teletype>("""<text name="t"><Teletype regularPlayDelay="0.5" charactersPerSecond="10"/></text>""");
        int told = 0;
        line.play("Hello", () => told++);
        host.Run(0.4f);
        // Within the delay of 0.5 s it is neither typing nor idle.
        Assert.Equal((0, false, false), (line.text.VisibleCharacters, line.isTyping, line.isIdle));
        host.Run(0.4f);
        Assert.InRange(line.text.VisibleCharacters, 2, 3);
        host.Run(0.5f);
        Assert.Equal((1, true), (told, line.isIdle));
        line.play("Bye", () => told++);
        host.Run(0.6f);
        // Cutting it short shows the whole text but drops the callback, so the count stays at 1.
        line.endNow();
        host.Run(1);
        Assert.Equal((1, "Bye", int.MaxValue), (told, line.text.Value, line.text.VisibleCharacters));
    }

    [Fact]
    public void A_title_appears_letter_by_letter_and_goes_the_same_way()
    {
        VertexWordAnimationCurve title = Make<VertexWordAnimationCurve>("""<text name="t" rect="center 900 100" value="Hurray!"><VertexWordAnimationCurve/></text>""");
        Text text = title.Get<Text>()!;
        string Shown() => string.Concat(Enumerable.Range(0, text.CharacterCount).Select(i => text.Look(i).Alpha > 0 ? "x" : "."));
        int told = 0;
        host.Step();
        Assert.Equal(".......", Shown());
        title.playAnimation(() => told++);
        host.Run(0.45f);
        Assert.Equal("xxxx...", Shown());
        // The first letter is visible but still away from its place; visibility comes before rest.
        Assert.NotEqual(0, text.Look(0).Offset.Y);
        host.Run(1.5f);
        Assert.Equal(("xxxxxxx", 1, 0f), (Shown(), told, text.Look(0).Offset.Y));
        text.Value = "Super!";
        host.Picture().Dispose();
        // New text set after the animation is seen at once, without playing it again.
        Assert.Equal("xxxxxx", Shown());
        title.playReverseAnimation(() => told++);
        host.Run(2);
        Assert.Equal(("......", 2), (Shown(), told));
    }
}
