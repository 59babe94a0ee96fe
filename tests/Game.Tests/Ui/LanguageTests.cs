/*
 * Checks the translations themselves and then the code that serves them. The first tests go over
 * the English and German pairs in _texts, read once from the localizations_2 table, and compare
 * numbers, words, end signs and repeated translations; AssertNone lists the pairs that break a
 * rule, and the sets of exceptions are matched by key or by German text. The later tests start a
 * Play, initialize Localizations2 and look at labels, number formats, the choice of language and
 * the filling in of keys.
 */
using System.Text.RegularExpressions;

namespace GameTests;

public partial class LanguageTests
{
    /// <summary>They leave it out, or have no words.</summary>
    static readonly string[] _others = ["{0} is open to pass holders", "localizations_number_ordinal", "Strike!"];

    /// <summary>Numbers are told by the beginnings of their words.</summary>
    static readonly string[][] _numbers =
    [
        ["three", "third", "triple", "drei", "dritt"], ["four", "forty", "vier"], ["five", "fifth", "fifty", "fünf"], ["six", "sechs"],
        ["seven", "sieben"], ["eight", "acht"], ["nine", "neun"],
    ];

    /// <summary>Where one language has the first, the other has the second, but for texts that go around it.</summary>
    static readonly (string English, string German)[] _words =
    [
        ("albums?", "album|alben"), ("avatars?", "avatar"), ("bingos?", "bingo"), ("boosters?", "booster"), ("cards?", "karte"), ("charms?", "glücksbringer"),
        ("chests?", "truhe"), ("chips?", "chip"), ("coins?", "münz"), ("daubs?", "tupf"), ("events?", "event"), ("frames?", "rahmen"), ("gems?", "edelstein"),
        ("gifts?", "schenk"), ("jackpot", "jackpot"), ("messages?", "nachricht"), ("missions?", "mission"), ("pieces?", "teil|stück"), ("piñatas?", "piñata"),
        ("power-ups?", "power-up"), ("rounds?", "runde"), ("season", "saison"), ("stars?", "stern"), ("teams?", "team"), ("weeks?", "woche"),
    ];

    /// <summary>
    /// These are keys of the table, not English texts, and they are excused from the word
    /// comparison only; numbers and end signs are still compared.
    /// </summary>
    static readonly HashSet<string> _around =
    [
        "Special balls for the last shot of a round. They last a week.", "Daub the whole card!", "Event game", "Look for team members",
        "Leave the round? You'll lose what you've paid and won.",
        "Leave the round? You'll lose what you've paid and won, and your streak ends.",
    ];

    /// <summary>A call in one language, and a name, a question or a sign in the other.</summary>
    static readonly HashSet<string> _calls =
        ["Like us", "localizations_number_thousands", "localizations_number_fraction", "localizations_number_ordinal", "Complete", "Tee time", "ftue_main_mascot_end"];

    /// <summary>Letters of the longest name, which may be the same for one and for several. What is longer says something of its own.</summary>
    const int Name = 25;

    /// <summary>Different words that are one in German.</summary>
    static readonly string[] _same = ["Ansehen", "Los geht’s!", "Schenken", "Geschafft!"];

    /// <summary>
    /// A row without English uses its key, and one without German uses the English, so a missing
    /// translation is compared with itself. Every row needs a key.
    /// </summary>
    static readonly (string Key, string English, string German)[] _texts =
    [
        .. from row in Design.Rows("localizations_2")
           let key = (string)row.Row["key"]!
           let english = row.Row.GetValueOrDefault("en") as string ?? key
           select (key, english, row.Row.GetValueOrDefault("de") as string ?? english),
    ];

    /// <summary>What is filled in, too.</summary>
    [Fact]
    public void Both_languages_say_the_same_numbers() => AssertNone(static text => !_others.Contains(text.Key) && !Numbers(text.English).SetEquals(Numbers(text.German)));

    /// <summary>As far as words can tell, none has that of its neighbour.</summary>
    [Fact]
    public void Both_languages_speak_of_the_same()
    {
        // English must match as a whole word, German anywhere, since German joins words: "karte"
        // is found in "Bingokarten". The check goes one way, so a German text may use a word of
        // the list that the English lacks.
        AssertNone(static text => !_around.Contains(text.Key) && Array.Exists(_words, word =>
            Regex.IsMatch(text.English, $@"\b{word.English}\b", RegexOptions.IgnoreCase) && !Regex.IsMatch(text.German, word.German, RegexOptions.IgnoreCase)));
        // Closing quotes and spaces are cut off before the last character is looked at, so a text
        // needs at least one other character.
        AssertNone(static text => !_calls.Contains(text.Key) && EndOf(text.English) != EndOf(text.German));
        // Texts with the same German must have a word beginning in common across the whole group.
        // "Pin" and "Pins" share "pin" and pass; "Send" and "Give" share nothing, so their German
        // would be reported unless it is in _same.
        HashSet<string> shared = [.. _texts.GroupBy(static text => text.German, static text => Beginnings(text.English))
            .Where(static same => !_same.Contains(same.Key) && !same.Aggregate(static (one, other) => one.Intersect(other)).Any()).Select(static same => same.Key)];
        AssertNone(text => shared.Contains(text.German));
        // Beyond 25 letters the rule is stricter: one German text may stand for one English text
        // only, however alike the words are. A group is reported once it holds two different
        // English texts.
        HashSet<string> copied = [.. _texts.Where(static text => text.German.Length > Name).GroupBy(static text => text.German, static text => text.English)
            .Where(static same => same.Distinct().Count() > 1).Select(static same => same.Key)];
        AssertNone(text => copied.Contains(text.German));
    }

    /// <summary>
    /// On failure the message holds the offending pairs, which is why the filters select texts
    /// instead of asserting one by one.
    /// </summary>
    static void AssertNone(Func<(string Key, string English, string German), bool> isWrong) =>
        Assert.Empty(_texts.Where(isWrong).Select(static text => $"{text.English} => {text.German}"));

    /// <summary>By which "Pin" and "Pins" are the same.</summary>
    static IEnumerable<string> Beginnings(string text) => text.ToLowerInvariant().Split(' ').Select(static word => word[..Math.Min(3, word.Length)]);

    /// <summary>Whether it asks, says something or is a name.</summary>
    static char EndOf(string text) => text.TrimEnd('”', '“', ' ')[^1..] switch { "?" => '?', "." or "!" or ":" or "…" => '.', _ => ' ' };

    /// <summary>
    /// Both ways of writing a number end up the same: "1,500" and "1.500" become "1500". A word
    /// counts by its row plus 3, so "drei" in the first row gives "3", and "fourteen" and
    /// "vierzehn" both give "4" because only the beginning must match. Placeholders keep their
    /// brace, as "{0", and so differ from a plain 0. It is a set, so order and repetition do not
    /// matter.
    /// </summary>
    static HashSet<string> Numbers(string text) =>
    [
        .. Number().Matches(text).Select(static number => number.Value.Replace(",", "").Replace(".", "")).Where(static number => number != "1"), // "an hour"
        .. _numbers.Index().Where(number => Array.Exists(number.Item, word => Regex.IsMatch(text, $@"\b{word}", RegexOptions.IgnoreCase)))
            .Select(static number => $"{number.Index + 3}"),
    ];

    /// <summary>
    /// The first half takes a plain placeholder without its closing brace, the second a number with
    /// its separators. "{0} of 1,500" gives "{0" and "1,500", while the "0" in "{0:gem|gems}" fits
    /// neither half and is not compared.
    /// </summary>
    [GeneratedRegex(@"\{\d+(?=\})|(?<!\{)\d+([.,]\d+)*")]
    private static partial Regex Number();

    [Fact]
    public void A_player_changes_the_language_and_what_has_no_translation_stays_english()
    {
        using var play = new Play();
        Text early = Scene.Add("early").Add<Text>(static text => text.Value = "Yes");
        early.Object.Size = new(200, 60);
        early.Object.Add<MonoTextLocalized>().FillDefaults();
        // The label gets a step before the languages are loaded, so it has to be translated later
        // by the change of language.
        play.Host.Step();
        play.Ask(Localizations2.Initialize);
        Assert.Equal(("en", "Yes", "8 days ago", "40th"), (Localizations2.MyLanguageCode(), early.Value, Helpers.TimeAgo(8 * 86400), Helpers.Ordinal(40)));

        List<int> changes = [];
        Localizations2.OnLanguageChanged += changes.Add;
        play.Ask(done => Localizations2.SetLanguage(2, done));
        Assert.Equal(("de", "vor 8 Tagen"), (Localizations2.MyLanguageCode(), Helpers.TimeAgo(8 * 86400)));
        // German swaps the separators and puts a full stop after an ordinal. Minutes are left out
        // when they are zero: 18003 seconds are 5 hours and 3 seconds.
        Assert.Equal(("12.500", "1,5K", "5h 3s", "40."), (Helpers.Number(12500), Helpers.KiloFormat(1500, 1), Helpers.TimeToHuman(5 * 3600 + 3), Helpers.Ordinal(40)));
        // Single also proves that the change was told once, with the number of the language.
        Assert.Equal((2, "Ja"), (changes.Single(), early.Value));
        bool refused = false;
        Localizations2.SetLanguage(99, null, () => refused = true);
        // A number that no language has is refused at once, through the second callback and
        // without a step.
        Assert.True(refused);

        // What a template wrote is translated when it comes into view, what the game wrote is not.
        (Text Label, string Text)[] labels = [.. new[] { "Yes", "Fig", "Ann" }.Select(static text => (Scene.Add(text).Add<Text>(made => made.Value = text), text))];
        foreach ((Text label, _) in labels)
        {
            label.Object.Size = new(200, 60);
            label.Object.Add<MonoTextLocalized>().FillDefaults();
        }
        // The text is replaced after FillDefaults and before the first step, so the label no
        // longer shows what the component was filled with.
        labels[2].Label.Value = "No";
        play.Host.Step();
        Assert.Equal(["Ja", "Fig", "No"], labels.Select(static label => label.Label.Value));
        Text late = Template.Load("templates/late.xml", new MemoryStream("""
            <template><text name="late" rect="center 300 60" style="body" value="Yes"/></template>
            """u8.ToArray())).Create(Scene.Root).Get<Text>()!;
        Assert.Equal("Ja", late.Value); // nobody sees it in English for a frame
    }

    [Theory]
    [InlineData("de", "de")]
    [InlineData("fi", "en")]
    public void A_player_without_a_known_language_gets_the_machines_or_english(string machines, string gets)
    {
        using var play = new Play();
        Device.Language = machines;
        // The stored language must be an unknown one before Initialize runs, or the machine's
        // language would not be asked for.
        Game.Me!.defaultRow["lang"] = "xx";
        play.Ask(Localizations2.Initialize);
        // The choice is written back to the player's row: "de" is taken from the machine, "fi" has
        // no translation and becomes "en".
        Assert.Equal(gets, Game.Me.val("lang"));
        bool again = false;
        Localizations2.Initialize(() => again = true);
        // Initializing again calls back before it returns, so nobody has to wait for it twice.
        Assert.True(again);
    }

    [Fact]
    public void Keys_are_filled_in_and_unknown_ones_say_what_they_were_given()
    {
        using var play = new Play();
        play.Ask(Localizations2.Initialize);
        (string? Key, object[] With, string Text)[] cases =
        [
            (null, [], ""),
            ("Hello", [], "Hello"),
            ("hello_name", ["Ann", 2], "Ann, 2"),
            ("{0} gems for {1}", [20, "Ann"], "20 gems for Ann"),
            ("{0} of {1}", [1], "{0} of {1}"),
            ("Level road", [2], "Level road"),
            ("{0} {0:gem|gems}", [1], "1 gem"),
            ("{0} {0:gem|gems}", [2], "2 gems"),
        ];
        // Null gives an empty text, and a pattern with too few values stays as it is instead of
        // throwing. "hello_name" shows only its values, joined by a comma, while "Level road"
        // keeps its words and drops the 2. The plural form is picked by the number: 1 takes "gem",
        // 2 takes "gems".
        foreach ((string? key, object[] with, string text) in cases)
            Assert.Equal(text, new StringLocalized(key, with).value);

        var question = new StringLocalized("Buy it?");
        question.appendStringLocalized(new(" {0} left.", 3));
        question.appendString(" Hurry!");
        Assert.Equal("Buy it? 3 left. Hurry!", question.value);
        // Read twice on purpose: reading must not append the added parts again.
        Assert.Equal("Buy it? 3 left. Hurry!", question.value);

        var own = new StringLocalized("unknown");
        own.setLocalText("Mine");
        Assert.Equal("Mine", own.value);

        // Set last, because from here on values are marked with plus signs and the cases above
        // expect plain text.
        Game.Me!.defaultRow["debug_localizations"] = 1;
        Assert.Equal("+Hello+", new StringLocalized("Hello").value);
    }
}
