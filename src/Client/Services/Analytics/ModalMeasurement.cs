using System.Globalization;
using System.Text.RegularExpressions;

namespace Ridar;

/// <summary>
/// Shows players what was recorded of them, day by day and the newest first, in words of the game. Opens from wherever they decide about it:
/// <code>ModalMeasurement.Make();</code>
/// </summary>
public sealed partial class ModalMeasurement : MonoModal
{
    const int MostLines = 200;

    /// <summary>Letters of a record's time that say the day.</summary>
    const int Date = 10;

    /// <summary>A number as large as this is a time.</summary>
    const int Times = 1_000_000_000;

    [Field] Text _lines;
    [Field] StringLocalized _none;

    public static Task Make(Action<ModalMeasurement>? initialization = null, string prefabKey = "modal_measurement") => Make<ModalMeasurement>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        List<string> lines = [];
        foreach (IGrouping<string, (string When, string What)> day in MeasurementFile.Read(MostLines).GroupBy(static record => record.When[..Date]))
        {
            lines.Add($"<color=violet><b>{Helpers.Date(DateTime.Parse(day.Key, CultureInfo.InvariantCulture))}</b></color>");
            lines.AddRange(day.Select(static record => $"<color=violet>{record.When.AsSpan(Date + 1, 5)}</color>  {Text.Literal(Read(record.What))}"));
        }
        _lines.Value = lines.Count == 0 ? _none.value : string.Join('\n', lines);
    }

    /// <summary>"Messages: attribute {"player_level":7}" is "Level: 7". What was cut off stays as it is.</summary>
    static string Read(string record)
    {
        if (Parts.Match(record) is not { Success: true } parts)
            return record;
        string name = parts.Groups["name"].Value, data = parts.Groups["data"].Value;
        if (data.Length == 0)
            return Word(name);
        if (Json.ParseMap(data) is not { } values)
            return $"{Word(name)} {data}";
        string details = string.Join(", ", values.Select(static pair => $"{Word(pair.Key)}: {Value(pair.Value)}"));
        return name == "attribute" ? details : $"{Word(name)} ({details})";
    }

    /// <summary>The services' own names are none for players. One without a text of its own is at least written like one.</summary>
    static string Word(string name)
    {
        string key = $"record_{name}", text = new StringLocalized(key).value;
        if (text != key)
            return text;
        text = Capital.Replace(name, static letter => $" {letter.Value.ToLowerInvariant()}").Replace('_', ' ').Trim();
        return text.Length == 0 ? name : char.ToUpperInvariant(text[0]) + text[1..];
    }

    static string Value(object? value) => value switch
    {
        bool flag => new StringLocalized(flag ? "Yes" : "No").value,
        string text => text,
        _ => Values.TryDouble(value, out double number) ? Number(number) : Json.Write(value),
    };

    static string Number(double number) => number is > Times and < int.MaxValue && Helpers.unixTimeStampToDateTime((int)number) is var time
        ? $"{Helpers.Date(time)} {time:HH:mm}"
        : number.ToString("#,0.##", Localizations2.Numbers);

    [GeneratedRegex("^[^:]+: (?<name>[^ ]+)(?: (?<data>{.*))?$")]
    private static partial Regex Parts { get; }

    [GeneratedRegex("(?<=[a-z])[A-Z]")]
    private static partial Regex Capital { get; }
}
