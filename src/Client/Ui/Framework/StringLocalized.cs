using System.Globalization;

namespace Ridar;

/// <summary>
/// A text in the player's language, looked up each time that it is read: <c>new StringLocalized("{0} gems", 20).value</c>.
/// Its key is the English text, or a name where texts are told apart by more than their words.
/// </summary>
public class StringLocalized
{
    readonly List<object> _appended = [];
    object?[] _parameters = [];

    public StringLocalized() { }

    public StringLocalized(string? key, params object?[] parameters) => (this.key, _parameters) = (key, parameters);

    [Field] public string? key { get; set; }

    /// <summary>The text of <see cref="setLocalText"/>.</summary>
    public string? localization { get; private set; }

    public string value
    {
        get
        {
            apply(_parameters);
            return Resolved;
        }
    }

    /// <summary>What the last <see cref="apply"/> has come to.</summary>
    protected string Resolved { get; private set; } = "";

    public void setKey(string key, bool applyChange)
    {
        this.key = key;
        if (applyChange)
            apply();
    }

    /// <summary>Fills in other parameters.</summary>
    public virtual void apply(params object?[]? parameters)
    {
        _parameters = parameters ?? [];
        Resolved = Resolve();
        foreach (object part in _appended)
            Resolved += part is StringLocalized text ? text.value : part;
    }

    public void applyToTexts(IEnumerable<Text> texts, params object?[] parameters)
    {
        apply(parameters);
        foreach (Text text in texts)
            text.SetTextProperties(Resolved);
    }

    /// <summary>Shows that text where the key has none.</summary>
    public void setLocalText(string localText)
    {
        localization = localText;
        apply(localText);
    }

    /// <summary>Goes on with another text from now on.</summary>
    public void appendStringLocalized(StringLocalized other) => _appended.Add(other);

    public void appendString(string extra) => _appended.Add(extra);

    string Resolve()
    {
        if (string.IsNullOrEmpty(key))
            return "";
        string[] parameters = Array.ConvertAll(_parameters, Values.Text);
        string text = Localizations2.LocalizationsMap?.TryGetValue(key, out string? found) == true ? Filled(found, parameters)
            : parameters.Length == 0 ? key
            : key.Contains('{') ? Filled(key, parameters)
            : string.Join(", ", parameters);
        return Game.Me == null ? text
            : Game.Me.getInt("debug_localizations") == 1 ? $"+{text}+"
            : Game.Me.getInt("debug_localization_keys") == 1 ? key
            : text;
    }

    /// <summary>With "{0}" and so on filled in, and "{0:card|cards}" as the number wants it; as it stands where it asks for more than there is.</summary>
    internal static string Filled(string text, string[] parameters)
    {
        try
        {
            return string.Format(Forms.Instance, text, parameters);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    public override string ToString() => value;

    /// <summary>Chooses between one and several.</summary>
    sealed class Forms : IFormatProvider, ICustomFormatter
    {
        public static readonly Forms Instance = new();

        public object? GetFormat(Type? type) => type == typeof(ICustomFormatter) ? this : CultureInfo.InvariantCulture.GetFormat(type);

        public string Format(string? format, object? number, IFormatProvider? provider) =>
            format?.Split('|') is [var one, var several] ? number is "1" ? one : several : (string?)number ?? "";
    }
}
