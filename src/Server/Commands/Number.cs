using System.Globalization;

namespace GameServer;

/// <summary>
/// The numbers of requests. Each has one spelling, the shortest: whoever could write a player's number in two ways would be two players
/// in others' lists, and one of a million zeros would be stored with all of them.
/// </summary>
static class Number
{
    /// <summary>The letters of the longest.</summary>
    const int Longest = 11;

    public static bool TryRead(string text, out int number)
    {
        number = 0;
        return text.Length <= Longest && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number) && Values.Text(number) == text;
    }
}
