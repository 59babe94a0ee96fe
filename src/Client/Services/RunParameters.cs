namespace Ridar;

/// <summary>What the game was launched with: <c>--source=friend</c> gives "source" the value "friend".</summary>
public static class RunParameters
{
    static readonly Map _parameters = [];

    static RunParameters() => Statics.OnReset(_parameters.Clear);

    internal static IReadOnlyDictionary<string, object?> All => _parameters;

    public static void Read(IEnumerable<string> arguments)
    {
        foreach (string argument in arguments)
            if (argument.StartsWith("--") && argument.IndexOf('=') is > 2 and var at)
                _parameters[argument[2..at]] = argument[(at + 1)..];
    }

    public static string? LaunchParam(string name) => _parameters.GetValueOrDefault(name) as string;
}
