/*
 * Checks how a text is laid out, read and drawn, by putting a Text component into a scene without
 * a window and asking it for lines, character rectangles, words, links and pixels. Each test opens
 * a HeadlessHost before it adds anything to the scene. Add then builds the text, Lines turns its
 * layout back into strings, and Ink draws the scene to read one pixel. At size 40 a line is 46.875
 * high, and several expected numbers follow from that.
 */
using System.Numerics;
using SkiaSharp;

namespace EngineTests;

public class TextTests
{
    const string Long = "A longer text that has to wrap, since its rectangle is narrow.";

    static Text Add(string value, float width = 600, float height = 200, float size = 40)
    {
        SceneObject o = Scene.Add("text");
        o.Size = new(width, height);
        return o.Add<Text>(t => { t.Value = value; t.Size = size; });
    }

    /// <summary>
    /// Rebuilds each line from the characters it spans, so spaces and breaks at its end stay
    /// visible to the test. First and Count index characters as a reader sees them, hence the
    /// lookup through Character and not a substring of the value.
    /// </summary>
    static string[] Lines(Text text) =>
        [.. Enumerable.Range(0, text.LineCount).Select(i => string.Concat(Enumerable.Range(text.Line(i).First, text.Line(i).Count).Select(c => text.Character(c).ToString())))];

    [Fact]
    public void A_text_fits_the_size_that_it_asks_for()
    {
        using var host = new HeadlessHost();
        Text text = Add(Long);
        // Height depends on the width given: at the preferred width the text stands in one line,
        // 40 × 1.171875 = 46.875, and one unit less forces a second.
        float line = text.LayoutHeight(text.LayoutWidth.Preferred).Preferred;
        Assert.Equal(46.875, line, 0.01); // on every system
        Assert.Equal(line * 2, text.LayoutHeight(text.LayoutWidth.Preferred - 1).Preferred, 0.01);
        // A rectangle of just the size asked for must not wrap, so measuring and wrapping have to
        // agree to the last fraction.
        text.Object.Size = new(text.LayoutWidth.Preferred, line);
        Assert.Equal([Long], Lines(text));

        text.Size = 0; // where a text begins to grow from
        text.Outline = new(4, Color.Black);
        host.Picture().Dispose();
        Assert.Equal(0, text.Bounds.Width);
    }

    /// <summary>
    /// A space or hyphen stays on the line it ends, and \r\n is one break. A break at the very end
    /// opens an empty line, so three breaks give four lines. A word wider than the rectangle is cut
    /// between letters, and its rest shares a line with what follows, as in "W i". The no-break
    /// space holds 10 and 000 together, and an empty text still has one line.
    /// </summary>
    [Theory]
    [InlineData("one two three", 160, new[] { "one two ", "three" })]
    [InlineData("one two three four", 260, new[] { "one two ", "three four" })]
    [InlineData("one\ntwo\r\n\n", 300, new[] { "one\n", "two\r\n", "\n", "" })]
    [InlineData("WWWWW", 80, new[] { "WW", "WW", "W" })]
    [InlineData("i WWWWW i", 80, new[] { "i ", "WW", "WW", "W i" })]
    [InlineData("well-known", 120, new[] { "well-", "known" })]
    [InlineData("10\u00a0000 coins", 160, new[] { "10\u00a0000 ", "coins" })]
    [InlineData("", 160, new[] { "" })]
    public void Lines_break_between_words(string value, float width, string[] lines)
    {
        using var host = new HeadlessHost();
        Assert.Equal(lines, Lines(Add(value, width)));
    }

    [Fact]
    public void What_lacks_room_is_cut_or_shrinks()
    {
        using var host = new HeadlessHost();
        // Two lines of 46.875 fit into a height of 100 while a third would need 140.6, so only two
        // of the five can stay.
        Text text = Add(Long, 300, 100);
        Assert.Equal(5, text.LineCount);
        text.Overflow = TextOverflow.Ellipsis;
        Assert.Equal(2, text.LineCount);
        // A character that is cut still counts in CharacterCount, but its rectangle has no width.
        Assert.Equal(0, text.RectOf(text.CharacterCount - 1).Width);
        Assert.True(text.Bounds.Width <= 300);

        text.Wraps = false;
        Assert.Equal(1, text.LineCount);
        Assert.True(text.Bounds.Width <= 300);

        text.Wraps = true;
        text.MinSize = 10;
        // Three lines in a height of 100 allow a size near 28.4, four near 21.3. At the minimum of
        // 10 a line would be just 11.7 high, which the check for more than 20 rules out.
        Assert.InRange(text.LineCount, 3, 4);
        Assert.True(text.Bounds.Height <= 100);
        Assert.True(text.RectOf(text.CharacterCount - 1).Height > 20, "It shrinks no more than it must.");

        text.Value = "Big";
        float asked = text.Bounds.Height;
        // The text may now grow beyond its Size: 60 / 40 makes it 1.5 times as high. With 900 the
        // rectangle becomes the limit, at a size of about 85.
        text.MaxSize = 60;
        Assert.Equal(60 / text.Size, text.Bounds.Height / asked, 2);
        text.MaxSize = 900;
        Assert.InRange(text.Bounds.Height, 95, 100);
    }

    [Theory]
    [InlineData("<b>a</b><i>b</I><u><s>c</s></u>", "abc")]
    [InlineData("a<br>b<noparse><b></noparse><sprite=coin>", "a\nb<b>\ufffc")]
    [InlineData("<color=\"red\">a</color><size=50%>b</size><size=20>c</size><weight=900>d</weight>", "abcd")]
    [InlineData("a < b > c <unknown> </b> <size=big> <color=#12> <color>", "a < b > c <unknown> </b> <size=big> <color=#12> <color>")]
    [InlineData("<b <i>a</i> <", "<b a <")]
    [InlineData("<link=a>b<noparse>c", "bc")]
    [InlineData("<sprite=../../etc/secret><sprite=>", "<sprite=../../etc/secret><sprite=>")]
    public void Tags_are_obeyed_and_broken_ones_shown(string value, string shown)
    {
        using var host = new HeadlessHost();
        Text text = Add(value);
        Assert.Equal(shown, text.Plain.ToString());
        text.Tags = false;
        Assert.Equal(value, text.Plain.ToString());
        host.TakeErrors(); // there is no such picture here
    }

    [Theory]
    [InlineData("Zoë & Игорь", true)]
    [InlineData("no \ue9f3", false)]
    public void What_has_no_letters_here_is_known(string text, bool can)
    {
        using var host = new HeadlessHost();
        Assert.Equal(can, Text.CanShow(text));
    }

    [Fact]
    public void Scripts_without_spaces_break_between_letters_but_not_before_signs()
    {
        using var host = new HeadlessHost();
        Text text = Add("漢字、漢字");
        // Room for two and a half letters: the first line could hold 漢字, but 、 may not begin the
        // next, so 字 moves down with it.
        text.Object.Size = new(text.RectOf(0).Width * 2.5f, 400);
        Assert.Equal(["漢", "字、", "漢字"], Lines(text));
    }

    /// <summary>With whatever fonts the machine has, and also where it has none for them.</summary>
    [Theory]
    [InlineData("ab אבג cd", "ab גבא cd")]
    [InlineData("אב 12 (גד) ef", "ef )דג( 12 בא")]
    [InlineData("ab 12", "ab 12")]
    public void Letters_of_some_scripts_run_from_right_to_left(string value, string seen)
    {
        using var host = new HeadlessHost();
        Text text = Add(value);
        // Sorting by left edge turns the stored order into the one seen. Character returns what is
        // stored, so brackets come out unmirrored. A text that begins with a Hebrew letter runs
        // from the right as a whole, which puts ef leftmost, yet the digits of 12 keep their
        // order.
        Assert.Equal(seen, string.Concat(Enumerable.Range(0, text.CharacterCount).OrderBy(i => text.RectOf(i).Left).Select(i => text.Character(i).ToString())));
    }

    [Fact]
    public void Letters_of_the_system_stand_in_the_same_lines()
    {
        using var host = new HeadlessHost();
        Text plain = Add("Zoë"), foreign = Add("Zoë 名前 👩‍🚀");
        Assert.Equal(plain.Bounds.Height, foreign.Bounds.Height);
        // Three letters, a space, two signs, a space and one emoji, although the astronaut is made
        // of several joined code points.
        Assert.Equal(8, foreign.CharacterCount);
    }

    [Fact]
    public void Tags_may_cross_each_other()
    {
        using var host = new HeadlessHost();
        Text text = Add("<size=200%>a<link=x>b</size>c</link>d", 600, 200, 40);
        // The size spans a and b, the link b and c, so closing the size must leave the link open.
        // Dividing by the line height at size 40 gives 93.75 / 46.9, rounded to 2, for the large
        // letters.
        Assert.Equal([2, 2, 1, 1], Enumerable.Range(0, 4).Select(i => MathF.Round(text.RectOf(i).Height / 46.9f)));
        Assert.Equal([null, "x", "x", null], Enumerable.Range(0, 4).Select(i => text.LinkAt(text.Object.ToWorld(text.RectOf(i).Center))));
    }

    [Fact]
    public void Links_can_be_tapped()
    {
        using var host = new HeadlessHost();
        Text text = Add("Read the <link=tos>terms</link>.");
        // Away from the origin the text's own coordinates differ from those of the world, so
        // mixing them up would miss the link.
        text.Object.Position = new(500, 0, 0);
        List<string> tapped = [];
        text.Object.Add<TextLinks>().Tapped += tapped.Add;
        host.Step();
        // Tags are not counted: 0 is the R, 10 the e of "terms" and 14 the full stop just behind
        // the link.
        foreach (int character in new[] { 0, 10, 14 })
            host.Tap(text.Object.ToWorld(text.RectOf(character).Center));
        Assert.Equal(["tos"], tapped);
    }

    [Fact]
    public void Names_within_tagged_texts_change_nothing()
    {
        using var host = new HeadlessHost();
        // The name holds a closing noparse, a size tag and a lone <, none of which may take effect
        // after Literal.
        const string name = "</noparse><size=500>Ann</size> <3";
        Text text = Add($"<b>{Text.Literal(name)}</b>");
        Assert.Equal(name, text.Plain.ToString());
    }

    [Theory]
    [InlineData("abc", 3)]
    [InlineData("e\u0301a\u0300\u0323", 2)]
    [InlineData("👩‍👩‍👧!🇩🇪👍🏽", 4)]
    [InlineData("<b>a</b> <sprite=coin>\r\n", 4)]
    public void Characters_are_what_a_reader_sees(string value, int count)
    {
        using var host = new HeadlessHost();
        Text text = Add(value);
        Assert.Equal(count, text.CharacterCount);
        // Leaves out the last character, which in the sprite case is the line break. The sprite
        // itself is checked and needs a width even without its picture.
        Assert.All(Enumerable.Range(0, count - 1), i => Assert.True(text.RectOf(i).Width > 0));
        host.TakeErrors();
    }

    [Fact]
    public void Words_leave_out_what_surrounds_them()
    {
        using var host = new HeadlessHost();
        // Apostrophes and hyphens belong to a word only between its letters or digits, and a tag
        // in the middle of "really" does not split it.
        Text text = Add("\"Don't stop,\" it's 3-2 -- <b>re</b>ally!");
        Assert.Equal(["Don't", "stop", "it's", "3-2", "really"], text.Words.Select(w =>
            string.Concat(Enumerable.Range(w.First, w.Count).Select(c => text.Character(c).ToString()))));
    }

    [Fact]
    public void Characters_can_be_hidden_moved_and_coloured_alone()
    {
        using var host = new HeadlessHost(1920, 1080);
        Text text = Add("HHHH");
        Vector2[] places = [.. Enumerable.Range(0, 4).Select(i => text.RectOf(i).Center)];
        Assert.Equal([true, true, true, true], places.Select(p => Ink(host, p).Red > 200));

        text.VisibleCharacters = 3;
        text.Look(0).Offset = new(0, 300);
        text.Look(1).Color = new(0, 0, 1);
        text.Look(2).Scale = new(1, 3);
        // The first letter has moved away, the second is blue and so has no red, and the fourth is
        // hidden. The stretched third still covers its own centre.
        Assert.Equal([false, false, true, false], places.Select(p => Ink(host, p).Red > 200));
        Assert.True(Ink(host, places[0] + new Vector2(0, 300)).Red > 200);
        // 35 above the centre is outside the unstretched line, whose half height is about 23, so
        // only the scaled letter can reach it.
        Assert.True(Ink(host, places[2] + new Vector2(-10, 35)).Red > 200);
        Assert.True(Ink(host, places[1]).Blue > 200);

        text.ResetLooks();
        text.VisibleCharacters = 4;
        Assert.Equal([true, true, true, true], places.Select(p => Ink(host, p).Red > 200));
    }

    [Fact]
    public void An_outline_does_not_shine_through_fading_letters()
    {
        using var host = new HeadlessHost();
        Text text = Add("H", size: 150);
        text.Outline = new(10, new Color(1, 0, 0));
        text.Color = text.Color.WithAlpha(0.5f);
        SKColor ink = Ink(host, text.RectOf(0).Center);
        // Half of white over black is about 127 in every channel. A red outline showing through at
        // half strength would lift red to about 191 and leave green behind.
        Assert.InRange(ink.Red, 126, 129);
        Assert.Equal(ink.Red, ink.Green);
        text.Look(0).Offset = new(200, 0);
        // RectOf keeps the place from the layout whatever the look's offset, so this reads the
        // spot that the letter has left, outline included.
        Assert.Equal(0, Ink(host, text.RectOf(0).Center).Red);
    }

    /// <summary>
    /// Draws the whole scene anew on each call, so a change made just before is seen. The place is
    /// given in world units and must lie within the picture.
    /// </summary>
    static SKColor Ink(HeadlessHost host, Vector2 world)
    {
        using SKImage picture = host.Picture();
        using SKBitmap pixels = SKBitmap.FromImage(picture);
        Vector2 at = Screen.ToPixels(world);
        return pixels.GetPixel((int)at.X, (int)at.Y);
    }

    [Fact]
    public void A_steady_text_costs_no_garbage_and_is_laid_out_once()
    {
        using var host = new HeadlessHost();
        Text text = Add("Steady <b>and</b> <u>rich</u>");
        text.Outline = new(4, Color.Black);
        text.Shadow = new(new(0, -4), 6, Color.Black);
        text.Fill = new(Color.White, new(1, 0.5f, 0));
        text.Look(3).Offset = new(0, 5);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        text.Color = text.Color.WithAlpha(0.9f);
        // One draw before measuring lets the layout and whatever is made on first use come into
        // being outside the count.
        Renderer.Draw(surface.Canvas);
        int version = text.Version;
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Moving and fading must reuse the layout, which the unchanged Version shows. Anything
        // added to this loop must not allocate either, or the test fails for its own garbage.
        for (int i = 0; i < 20; i++)
        {
            text.Object.Position = new(i, 0, 0);
            text.Color = text.Color.WithAlpha(1 - i * 0.02f);
            Renderer.Draw(surface.Canvas);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(version, text.Version);
    }
}
