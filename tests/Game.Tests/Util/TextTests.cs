/*
 * Covers the helpers that turn numbers, times, names and stored texts into what a player reads,
 * along with a few small ones for bags, days and spreading values. Most cases are rows of input
 * and expected text, so a rule shows best in rows that differ in one point. Tests that look up
 * words first fill a table through Design.Table, and those about labels and fields read the
 * component after the helper has changed it.
 */
namespace GameTests;

public class TextTests
{
    readonly HeadlessHost host = new();

    /// <summary>
    /// Time below zero is held at 0:00. Hours do not turn into days: 90000 / 3600 gives 25.
    /// </summary>
    [Theory]
    [InlineData(-5, "0:00")]
    [InlineData(59, "0:59")]
    [InlineData(3600, "1:00:00")]
    [InlineData(86399, "23:59:59")]
    [InlineData(90000, "25:00:00")]
    public void Clocks_count_down(int seconds, string text) => Assert.Equal(text, Helpers.TimeToClock(seconds));

    /// <summary>
    /// Units that are zero are passed over and do not use up the count: 86405 is one day and 5
    /// seconds, so two units give 1d 5s.
    /// </summary>
    [Theory]
    [InlineData(3661, 2, false, "1 Hour 1 Minute")]
    [InlineData(3661, 3, true, "1h 1m 1s")]
    [InlineData(90061, 1, true, "1d")]
    [InlineData(90061, 2, false, "1 Day 1 Hour")]
    [InlineData(86405, 2, true, "1d 5s")]
    [InlineData(0, 2, false, "0s")]
    [InlineData(120, 2, true, "2m")]
    [InlineData(120, 2, false, "2 Minutes")]
    public void Durations_name_their_largest_units(int seconds, int units, bool brief, string text) =>
        Assert.Equal(text, Helpers.TimeToHuman(seconds, units, brief));

    /// <summary>
    /// Unlike in TimeToHuman, an empty unit uses up the count. 86700 is 1 day, 0 hours and 5
    /// minutes, so the minutes appear only with three units.
    /// </summary>
    [Theory]
    [InlineData(7205, 2, "2h")]
    [InlineData(7265, 2, "2h 1m")]
    [InlineData(86700, 2, "1d")]
    [InlineData(86700, 3, "1d 5m")]
    [InlineData(7199, 1, "1h")]
    [InlineData(65, 2, "1m 5s")]
    [InlineData(5, 1, "5s")]
    [InlineData(0, 2, "0s")]
    public void What_is_left_is_told_without_what_is_too_small_beside_it(int seconds, int units, string text) => Assert.Equal(text, Helpers.TimeLeft(seconds, units));

    /// <summary>
    /// 1.25 becomes 1.2 but 1.35 becomes 1.4, and decimals that are zero are dropped, as in 2M.
    /// </summary>
    [Theory]
    [InlineData(999, 1, "999")]
    [InlineData(1250, 1, "1.2K")]
    [InlineData(1350, 1, "1.4K")]
    [InlineData(2000000, 2, "2M")]
    [InlineData(-1500, 1, "-1.5K")]
    public void Large_numbers_are_shortened(long number, int decimals, string text) => Assert.Equal(text, Helpers.KiloFormat(number, decimals));

    [Fact]
    public void Larger_groups_have_words()
    {
        Design.Table("number_groups", """{"1": {"name": "K"}, "2": {"name": " Million"}}""");
        // There is no third group in the table, so 1234000000 stays in millions.
        Assert.Equal(["999", "1.2K", "1.2 Million", "123.5 Million", "1234.0 Million"],
            new double[] { 998.6, 1250, 1234567, 123456789, 1234000000 }.Select(static number => Helpers.NumberToHuman(number)));
        // Seven digits fit the cut-off length and are written in full. Standard puts a space
        // before the group's name, which brings one itself, hence two.
        Assert.Equal(["1,234,567", "1.2  Million", "1.2\n<size=20> Million</size>"], [Helpers.NumberToHuman(1234567, cutOffLength: 7),
            Helpers.NumberToHuman(1234567, Helpers.NumberToHumanFormat.Standard), Helpers.NumberToHuman(1234567, Helpers.NumberToHumanFormat.TwoLine, 20)]);
    }

    /// <summary>
    /// Three digits count in all, before and after the point; only the padded form keeps the zero
    /// of 1.50M.
    /// </summary>
    [Theory]
    [InlineData(999.4f, "999", "999")]
    [InlineData(12345, "12.3K", "12.3K")]
    [InlineData(1500000, "1.5M", "1.50M")]
    [InlineData(-1234567, "-1.23M", "-1.23M")]
    public void Three_digits_say_enough(float number, string text, string padded) =>
        Assert.Equal((text, padded), ($"{Helpers.SigFigs(number)}", Helpers.SigFigs(number).ToStringPadded()));

    [Fact]
    public void Names_are_written_as_their_readers_want_them()
    {
        // A run of capitals gets one underscore, before its first, so MLToken stays together. The
        // first letter of a name stands alone, which makes ABC a_bc.
        Assert.Equal(["camel_case", "a_bc", "vuzavovi_mltoken", "a", ""], new[] { "camelCase", "ABC", "VuzavoviMLToken", "A", "" }.Select(static name => name.CamelToSnake()));
        const string wheel = "big prize  wheel";
        Assert.Equal(["big_prize__wheel", "BigPrizeWheel", "bigPrizeWheel"], [wheel.HumanToSnake(), wheel.HumanToPascal(), wheel.HumanToCamel()]);
        // A name that starts with a digit gets a prefix, and characters other than plain letters
        // and digits are dropped or become underscores, which leaves nothing of the last one.
        Assert.Equal(["fire_1st_Bingo", "Level_Up", ""], new[] { "1st Bingo", "Level Up!", "é" }.Select(Helpers.ToFirebaseSafeName));
        Assert.Equal("Its 5 oclock", "It's 5 o'clock!".StripPunctuation(false));
        Assert.Equal([1, 25], "|1|25|".ToIntArray('|'));
    }

    [Fact]
    public void Texts_can_be_looked_up_by_name()
    {
        // In this raw string the JSON holds a backslash and an n, which Localize turns into a line
        // break. A broken placeholder comes back as it is, and an unknown name stands for itself.
        Design.Table("stringuistics", """{"1": {"name": "won", "text": "You won\\n{0}!"}, "2": {"name": "broken", "text": "{0"}}""");
        Assert.Equal(["You won\n5!", "{0", "other"], [Helpers.Localize("won", 5), Helpers.Localize("broken", 5), Helpers.Localize("other", 5)]);
    }

    /// <summary>
    /// 11, 12 and 13 take th, also after a hundred, so looking at the last digit is not enough.
    /// </summary>
    [Fact]
    public void Ranks_have_their_endings() => Assert.Equal("0 1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 111th 112th",
        string.Join(' ', new[] { 0, 1, 2, 3, 4, 11, 12, 13, 21, 22, 111, 112 }.Select(Helpers.Ordinal)));

    /// <summary>
    /// Hex digits work with or without #, and so do decimal parts with commas; without an alpha the
    /// colour is opaque.
    /// </summary>
    [Fact]
    public void Colours_are_read_as_data_writes_them() => Assert.Equal(["#ff0000ff", "#ff000080", "#0000ffff", "#ff8000ff"],
        new[] { "#FF0000", "ff000080", "0,0,255", "255, 128, 0" }.Select(text => $"{Helpers.stringToColor(text)}"));

    /// <summary>
    /// The last row matters for patterns that end in $, which in .NET also matches before a final
    /// line break.
    /// </summary>
    [Theory]
    [InlineData("ann@example.org", true)]
    [InlineData("ann@example", false)]
    [InlineData("ann @example.org", false)]
    [InlineData("ann@b@example.org", false)]
    [InlineData("ann@example.org\n", false)]
    public void Addresses_are_told_from_other_texts(string text, bool valid) => Assert.Equal(valid, Helpers.isEmailValid(text));

    /// <summary>
    /// Fewest changes do not decide alone: ca lacks one letter of cat, yet dog, as long as the
    /// text, is chosen over it.
    /// </summary>
    [Theory]
    [InlineData("cat", 2, "dog", "catalog", "cart")]
    [InlineData("cat", 1, "ca", "dog")]
    [InlineData("cat", 0, "ca", "do")]
    public void The_most_similar_text_is_found(string text, int index, params string[] candidates) =>
        Assert.Equal(index, Helpers.FindClosestMatchStringIndex(text, candidates));

    [Fact]
    public void A_field_holds_as_many_emojis_as_letters()
    {
        TextField field = new SceneObject("field").Add<TextField>();
        // The emoji is two code points with a joiner between them, five UTF-16 units but one
        // letter to its reader; with b the value has six units.
        field.Value = "👩‍🚀b";
        Assert.Equal(2, Helpers.getTextLength(field.Value));
        Assert.Equal("👩‍🚀!b", Helpers.insertEmojiAtIndex(field.Value, "!", 1));
        Helpers.updateInputLimit(field, 3);
        Assert.Equal(12, field.MaxLength);
        Helpers.updateInputLimit(field, 2);
        // MaxLength counts UTF-16 units. With both letters used up it equals the six in use, so
        // nothing more fits; with one letter left it was 12.
        Assert.Equal(field.Value.Length, field.MaxLength);
    }

    [Fact]
    public void A_bag_is_emptied_before_anything_comes_again()
    {
        var bag = new Bag<int>([1, 2, 3], numCopies: 2);
        // Three items in two copies make six picks, and each six must hold every item twice,
        // whatever their order.
        for (int round = 0; round < 3; round++)
            Assert.Equal([1, 1, 2, 2, 3, 3], Enumerable.Range(0, 6).Select(_ => bag.Pick()).Order());
        Assert.Equal(12, bag.Take(6).Sum());
        Assert.Empty(new Bag<int>());
        Assert.Throws<InvalidOperationException>(() => new Bag<int>([]).Pick());
    }

    /// <summary>
    /// Text that only looks like JSON, such as a list or a placeholder, is shown unchanged. In a
    /// map the key is the language, with or without m_, but en2 is no match.
    /// </summary>
    [Theory]
    [InlineData("two\\nlines", "two\nlines")]
    [InlineData("[1, 2]", "[1, 2]")]
    [InlineData("{0} of {1}", "{0} of {1}")]
    [InlineData(12, "12")]
    [InlineData("""{"en": "Play", "fr": "Jouer"}""", "Play")]
    [InlineData("""{"m_en": "Play\\n", "en2": "No"}""", "Play\n")]
    [InlineData(null, "")]
    public void Labels_show_the_text_for_the_player(object? raw, string shown)
    {
        Text label = new SceneObject("label").Add<Text>();
        label.SetTextProperties(raw);
        Assert.Equal(shown, label.Value);
    }

    [Fact]
    public void Texts_can_bring_their_looks()
    {
        AllFeatures.Begin();
        Text label = new SceneObject("label").Add<Text>();
        label.SetTextProperties("""{"en": "Play", "style": {"font_size": 50, "alignment": "TopLeft", "wrapping": "false", "margins": "1,2,3,4"}}""");
        Assert.Equal((50, Alignment.TopLeft, false, new Edges(1, 2, 3, 4), TextOverflow.Ellipsis), (label.Size, label.Align, label.Wraps, label.Padding, label.Overflow));
        label.SetTextProperties("""
            {"en": "a\\nb", "style": {"font_asset": "Black", "font_material": "headline", "word_spacing": 7, "paragraph_spacing": "8.5",
            "parse_esc_character": "false", "enable_kerning": "true"}}
            """);
        // With parse_esc_character off, the backslash and the n stay two characters.
        Assert.Equal((@"a\nb", FontWeight.Black, 7, 8.5f), (label.Value, label.Weight, label.WordSpacing, label.ParagraphSpacing));
        Assert.NotNull(label.Outline);
        label.SetTextProperties("""{"en": "Play", "style": {"auto_size": "true"}}""");
        Assert.True(label.MinSize > 0);
        // The smallest size counts only with auto_size on, so 20 is ignored here.
        label.SetTextProperties("""{"en": "Play", "style": {"auto_size": "false", "auto_size_min": 20}}""");
        Assert.Equal(0, label.MinSize);
    }

    /// <summary>
    /// The offset counts as whole days rounded down, apart from the hour: added to the time, 86399
    /// would already reach the next day at noon.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(86399, 0)]
    [InlineData(86400, 1)]
    [InlineData(-1, -1)]
    [InlineData(-86401, -2)]
    public void An_offset_moves_the_day_at_any_hour(int offset, int days)
    {
        foreach (int hour in (int[])[0, 12, 23])
            Assert.Equal(20000 + days, Seconds.DayAt(20000 * Seconds.Day + hour * Seconds.Hour, offset));
    }

    /// <summary>
    /// With 5 over three groups and a soft minimum of 2, parts such as 2, 2 and 1 are right: one
    /// part at most may fall short. Nothing to spread gives an empty list.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0, 0)]
    [InlineData(-4, 3, 2, 0)]
    [InlineData(5, 3, 2, 3)]
    [InlineData(7, 3, 2, 3)]
    [InlineData(10, 2, 0, 2)]
    [InlineData(3, 1, 0, 1)]
    public void A_value_is_spread_over_groups(int value, int groups, int softMin, int parts)
    {
        List<int> spread = Helpers.distibuteValue(value, groups, softMin);
        Assert.Equal(Math.Max(0, value), spread.Sum());
        Assert.Equal(parts, spread.Count);
        Assert.True(spread.Count(part => part < softMin) <= 1);
    }
}
