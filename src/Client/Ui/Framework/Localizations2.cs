using System.Globalization;

namespace Ridar;

/// <summary>
/// The player's language and its texts, from the table "localizations_2": a row for each text, a column for each language.
/// Texts without a translation stay English.
/// </summary>
public static class Localizations2
{
    internal const string English = "en";

    static readonly Dictionary<string, string> _texts = [];

    /// <summary>The texts are there.</summary>
    public static event Action? OnInitialized;

    /// <summary>The player chose another language; receives its number.</summary>
    public static event Action<int>? OnLanguageChanged;

    static Localizations2() => Statics.OnReset(() =>
    {
        _texts.Clear();
        Numbers = NumberFormatInfo.InvariantInfo;
        Initialized = false;
        OnInitialized = null;
        OnLanguageChanged = null;
    });

    public static bool Initialized { get; private set; }

    /// <summary>The texts of the language by their keys; null until there are any.</summary>
    public static IReadOnlyDictionary<string, string>? LocalizationsMap => Initialized ? _texts : null;

    public static string textTimeDay => Word("localizations_time_day", "day");
    public static string textTimeDays => Word("localizations_time_days", "days");

    /// <summary>In German it is "3 Tage", but "vor 3 Tagen".</summary>
    public static string textTimeDaysAgo => Word("localizations_time_days_ago", textTimeDays);
    public static string textTimeHour => Word("localizations_time_hour", "hour");
    public static string textTimeHours => Word("localizations_time_hours", "hours");
    public static string textTimeMinute => Word("localizations_time_minute", "minute");
    public static string textTimeMinutes => Word("localizations_time_minutes", "minutes");
    public static string textTimeSecond => Word("localizations_time_second", "second");
    public static string textTimeSeconds => Word("localizations_time_seconds", "seconds");

    /// <summary>
    /// What stands for days, hours, minutes and seconds in short: the first letters of their names, unless the language says otherwise.
    /// In German those of hours and seconds would be the same.
    /// </summary>
    public static string textTimeLetters =>
        Word("localizations_time_letters", $"{textTimeDays[0]}{textTimeHours[0]}{textTimeMinutes[0]}{textTimeSeconds[0]}".ToLower());

    /// <summary>How the language writes numbers, for formats with more than one of them; a single one is <see cref="Helpers.Number"/>.</summary>
    public static NumberFormatInfo Numbers { get; private set; } = NumberFormatInfo.InvariantInfo;

    /// <summary>The text of the key, or nothing.</summary>
    public static string Get(string key) => _texts.GetValueOrDefault(key, "");

    /// <summary>The number of the player's language.</summary>
    public static int MyLanguage() => MyRow?.id ?? 1;

    /// <summary>The code of the player's language.</summary>
    public static string MyLanguageCode() =>
        TypeDataLoader.LoadComplete && TypeSelect.Select("languages", MyLanguage()) is { } mine ? mine.getString("code") : English;

    /// <summary>The language of this machine where the game offers it, otherwise English.</summary>
    public static int AutoDetectLanguage() =>
        (Language(Device.Language) is { } found && found.getInt("active") != 0 ? found : Language(English))?.id ?? 1;

    /// <summary>Brings the texts of the player's language, or finds them one first. Once for each run of the game.</summary>
    public static void Initialize(Action? callback)
    {
        if (Initialized)
            callback?.Invoke();
        else
            Follow(callback);
    }

    /// <summary>The same for whoever plays from now on.</summary>
    public static void Follow(Action? callback)
    {
        if (MyRow?.getInt("active") is not (null or 0))
        {
            Show(callback);
            return;
        }
        SetLanguage(AutoDetectLanguage(), callback, () =>
        {
            UpdateLocalizationMap(); // playable in English, whatever the server says
            callback?.Invoke();
        });
    }

    /// <summary>Brings the texts in line with the player's language.</summary>
    public static void UpdateLocalizationMap()
    {
        string code = MyLanguageCode();
        _texts.Clear();
        foreach (TypeRow row in TypeSelect.Select("localizations_2")?.rows ?? [])
            _texts[row.getString("key")] = Translation(row, code) ?? Translation(row, English) ?? row.getString("key");
        string thousands = Word("localizations_number_thousands", ","), fraction = Word("localizations_number_fraction", ".");
        Numbers = new()
        {
            NumberGroupSeparator = thousands, PercentGroupSeparator = thousands, NumberDecimalSeparator = fraction, PercentDecimalSeparator = fraction,
            PercentSymbol = Word("localizations_number_percent", "%"), PercentPositivePattern = 1, // the sign comes with its own space
        };
        bool first = !Initialized;
        Initialized = true;
        if (first)
            OnInitialized?.Invoke();
    }

    /// <summary>Changes the player's language, also in what is on the screen already, see <see cref="ILocalized"/>.</summary>
    public static void SetLanguage(int id, Action? callback, Action? onLangNotAvailable = null)
    {
        if (TypeSelect.Select("languages", id) is not { } language || language.getInt("active") == 0)
        {
            Log.Info($"Language id code {id} is not {(TypeSelect.Select("languages", id) == null ? "valid" : "active")}");
            onLangNotAvailable?.Invoke();
            return;
        }
        _ = new ServerBase.LangSet(language.getString("code"), request =>
        {
            if (!request.wasSuccessful)
            {
                onLangNotAvailable?.Invoke();
                return;
            }
            Show(() =>
            {
                callback?.Invoke();
                OnLanguageChanged?.Invoke(MyLanguage());
            });
        });
    }

    static void Show(Action? callback)
    {
        UpdateLocalizationMap();
        AssetBundleLoader.LoadForLanguage(MyLanguageCode(), () =>
        {
            foreach (ILocalized shown in Scene.Root.GetAllBelow<ILocalized>(inactiveToo: true))
                shown.updateLanguage();
            callback?.Invoke();
        });
    }

    static TypeRow? MyRow => Language(Values.Text(Game.PreferredMe?.val("lang")));

    static TypeRow? Language(string code) => TypeSelect.Select("languages")?.firstWith("code", code);

    static string? Translation(TypeRow row, string code) => row.hasColumn(code) && row.getString(code) is { Length: > 0 } text ? text : null;

    static string Word(string key, string english) => _texts.GetValueOrDefault(key, english);
}
