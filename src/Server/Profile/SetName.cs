/*
 * Sets the player's name together with the method it came by, after checks of its length and
 * content. Run trims what was sent; Take does the rest and is open to derived classes.
 */
using System.Globalization;

namespace GameServer;

class SetName : Command
{
    private protected const int ChosenByPlayer = 2;
    const int TooShort = -2, TooLong = -3, NotAllowed = -6;

    /// <summary>A letter may be made of several characters, such as its accents, but not of any number.</summary>
    const int MostCharacters = 8;

    protected override void Run() => Take(Text("name").Trim(), Int("method"));

    private protected void Take(string name, int method)
    {
        int length = new StringInfo(name).LengthInTextElements;
        if (length < Math.Max(1, Design.Setting("username_min")?.Int("value") ?? 0))
            Refuse("the name is too short", TooShort);
        // With a maximum of 20, a name may have 20 letters and 160 characters; without the setting
        // there is no upper limit.
        if (Design.Setting("username_max")?.Int("value") is { } most && (length > most || name.Length > most * MostCharacters))
            Refuse("the name is too long", TooLong);
        // After a choice by the player (2), method 1 is refused, while 2 may replace it.
        if (name != PlayerTexts.OneLine(name) || !PlayerTexts.IsVisible(name) || ProfanityFilters.hasProfanity(name, Rules) ||
            method < Me.Main.Int("name_method") && Me.Main.Int("name_method") == ChosenByPlayer)
            Refuse("the name is not allowed, or would replace one that the player chose", NotAllowed);
        Me.Main["name"] = name;
        Me.Main["name_method"] = method;
    }
}
