/*
 * Puts a list of insults and a list of harmless names through ProfanityFilters.hasProfanity within
 * one running game. The first list has to come back whole and the second has to leave nothing. At
 * the end the word list in the game's own settings is exchanged, which shows that the filter goes
 * by that table.
 */
namespace GameTests;

public class ProfanityTests
{
    /// <summary>Insults in English and German, as people spell them who want to get through, and harmless names that look a little like them.</summary>
    [Fact]
    public void Insults_are_found_however_they_are_spelt_and_harmless_names_are_left_alone()
    {
        using var play = new Play();
        string[] insults =
        [
            "fuck", "FUCK you", "f u c k", "f.u.c.k", "fu-ck", "fuuuuck", "fück", "f*ck", "ƒuсk fuсk", "ｆｕｃｋ", "xXfuckerXx", "sh1t", "5h!t",
            "b1tch", "@sshole", "a$$hole", "Nazi88", "n 4 z i",
            "Arschloch", "4rschl0ch", "A r s c h l o c h", "Hurensohn", "hurens0hn", "Wichser", "Fotze", "Scheiße", "Scheisse", "Mißgeburt", "N1gger", "Schwuchtel", "fick dich",
            "f**k", "phuck", "sh*t", "s**t", "Neo Nazi", "H1tler", "suck my dick", "Scheißkerl", "Fotzenkopf", "Hurensöhne", "Judensau", "Kinderficker", "verpiss dich",
        ],
        harmless =
        [
            "", "Scunthorpe", "Has Hit", "Mike Hunt Jr", "Push it", "Dickens", "Hancock", "Assassin", "Class of 99", "Therapist", "Shiitake",
            "Matsushita", "Ignazio", "Nazir", "Nigeria", "Niger", "Schwarzenegger",
            "Fickle", "Essex", "Sussex", "Titania", "Huresh", "Peacock", "Arsenal", "Arschin", "Snigger", "Guest 8773", "Bingo Queen!", "Jörg Weiß",
            "Спутник", "Grapefruit", "Canal 5", "Kick it", "Luck", "Anna & Lisa", "Spaß",
            "Friedrich Flick", "Flicker", "Whittler", "Rappe", "Rapperswil", "Kuntz", "Puzzle Queen", "Puzzles", "Blatch", "Fickenscher", "Arschawin",
            "Penistone", "Shih Tzu", "Yoshi Toad", "Anna who're you", "***Wolf***", "KKKK", "Let's go, ok?", "The pen is red", "Go, Bulls! Hit it!",
            new('*', 10_000), string.Concat(Enumerable.Repeat("******((((((", 1000)),
            .. ((List<object?>)Helpers.settingJson("default_names")!).Select(Values.Text),
        ];
        // Where keeps what the filter finds, so the two are equal only if each insult was found,
        // in order. A failure shows the spelling that got through, which a mere count would not.
        Assert.Equal(insults, insults.Where(Has));
        Assert.Equal([], harmless.Where(Has));
        // One cell holds several words, parted by a bar. The filter has been asked many times by
        // now, so a list remembered from before would fail here. Both words are asked for in
        // another case than the cell has.
        TypeSelect.Select("profanities")!.rows[0].columns["word"] = "Idiot|Blödmann";
        Assert.True(Has("You idiot") && Has("BLÖDMANN"));

        static bool Has(string name) => ProfanityFilters.hasProfanity(name, RuleWorld.Instance);
    }
}
