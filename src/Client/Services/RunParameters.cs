namespace Ridar;

/// <summary>What the game was launched with: <c>--source=friend</c> gives "source" the value "friend".</summary>
public static class RunParameters
{
    static readonly Map parameters = [];

    static RunParameters() => Statics.OnReset(parameters.Clear);

    internal static IReadOnlyDictionary<string, object?> All => parameters;

    public static void Read(IEnumerable<string> arguments)
    {
        foreach (string argument in arguments)
            if (argument.StartsWith("--") && argument.IndexOf('=') is > 2 and var at)
                parameters[argument[2..at]] = argument[(at + 1)..];
    }

    public static string? LaunchParam(string name) => parameters.GetValueOrDefault(name) as string;
}
