namespace AppTests;

/// <summary>Where somebody plays: its clock, and what the game and the server inside it keep from one run to the next.</summary>
public sealed class Computer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("play").FullName;

    public ManualTime Time { get; init; } = new();

    /// <summary>The two letters of the language that its owner reads.</summary>
    public string Language { get; init; } = "en";

    public string ServerFolder => Path.Combine(folder, "server");
    public string PlayerFolder => Path.Combine(folder, "player");

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
