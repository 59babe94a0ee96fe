namespace Common;

/// <summary>The words that a program was started with: names such as "--port", each with a value behind it.</summary>
public sealed class CommandLine
{
    readonly Dictionary<string, string> _values = [];

    /// <param name="about">What "--help" says first.</param>
    /// <param name="options">Each as it is written, such as "--port NUMBER", and what it does.</param>
    public CommandLine(string[] words, string about, params (string Option, string Does)[] options)
    {
        string[] names = [.. options.Select(static one => one.Option.Split(' ')[0])];
        if (words.Any(static word => word is "--help" or "-h" or "-?" or "/?"))
        {
            int width = options.Max(static one => one.Option.Length) + 2;
            Console.WriteLine($"{about}\n\n{string.Join('\n', options.Select(one => $"  {one.Option.PadRight(width)}{one.Does}"))}");
            ExitCode = 0;
            return;
        }
        for (int i = 0; i < words.Length && ExitCode == null; i++)
            if (!names.Contains(words[i]))
                Refuse($"There is no option '{words[i]}'.");
            else if (i + 1 == words.Length || words[i + 1] == "" || names.Contains(words[i + 1]))
                Refuse($"{options[Array.IndexOf(names, words[i])].Option}: the value is missing.");
            else
                _values[words[i]] = words[++i];
    }

    /// <summary>What the program ends with, when that was all or the words were wrong; null lets it go on.</summary>
    public int? ExitCode { get; private set; }

    public string? this[string name] => _values.GetValueOrDefault(name);

    /// <summary>The address of a server, as the value of that option.</summary>
    public static Uri? Address(string name, string? value) => value == null ? null
        : Uri.TryCreate(value, UriKind.Absolute, out Uri? address) && address.Scheme is "http" or "https" ? address
        : throw new FormatException($"{name} takes an address such as http://127.0.0.1:8420/, not '{value}'.");

    void Refuse(string why)
    {
        Console.Error.WriteLine($"{why} --help lists what there is.");
        ExitCode = 2;
    }
}
