namespace Ridar;

/// <summary>The texts of the game in the player's language.</summary>
public static partial class Localizations2
{
    /// <summary>The player chose another language; receives its number.</summary>
    public static event Action<int>? OnLanguageChanged;

    static Localizations2() => Statics.OnReset(() => OnLanguageChanged = null);

    public static void Initialize(Action callback) => callback(); // LATER

    internal static void TellLanguageChanged(int language) => OnLanguageChanged?.Invoke(language);

    /// <summary>The code of the player's language.</summary>
    public static string MyLanguageCode() => "en"; // LATER: by the player's choice

    // LATER: from the texts of the language.
    public static string textTimeDay => "day";
    public static string textTimeDays => "days";
    public static string textTimeHour => "hour";
    public static string textTimeHours => "hours";
    public static string textTimeMinute => "minute";
    public static string textTimeMinutes => "minutes";
    public static string textTimeSecond => "second";
    public static string textTimeSeconds => "seconds";
}
