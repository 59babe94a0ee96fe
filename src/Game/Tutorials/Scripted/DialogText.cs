namespace Ridar;

/// <summary>A line of a <see cref="Dialog"/>.</summary>
public sealed class DialogText
{
    /// <summary>When the next one comes: as soon as this one stands there, some seconds later, with a tap, or when the view says so.</summary>
    public enum EndingMode { None = 0, Duration = 1, WaitForTap = 2, Custom = 3 }

    [Field] public string text { get; private set; } = "";

    /// <summary>Where texts are told apart by more than their words.</summary>
    [Field] public string localizationKey { get; private set; } = "";
    [Field] public EndingMode endingMode { get; private set; } = EndingMode.Duration;
    [Field] public float endingDelay { get; private set; } = 0.5f;

    /// <param name="columns">Columns of the player's row that fill the text's gaps.</param>
    public string Localized(IEnumerable<object?> columns)
    {
        string key = Localizations2.LocalizationsMap?.ContainsKey(localizationKey) == true ? localizationKey : text;
        return new StringLocalized(key, [.. columns.Select(static column => Game.Me!.val(Values.Text(column)))]).value;
    }
}
