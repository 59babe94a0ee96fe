using System.Text.Json;
using Engine;
using GameServer;

namespace App;

/// <summary>
/// What the player is told when the game can't start, in the language of this machine. Nobody has brought the words yet, so they are taken
/// from the design beside the program.
/// </summary>
static class StartProblem
{
    /// <summary>False when the player gives up.</summary>
    public static bool Ask(Exception error)
    {
        string message = error is StoreException store ? $"{string.Format(Say("Your game can't be saved: {0}."), Say(store.Reason))}\n\n{store.Folder}" : error.Message;
        message = message.Replace(" '", "\n'").Replace("' ", "'\n"); // the system quotes paths, and these windows break no lines
        return WindowHost.Ask(Say("ZEMB: Ridar! can't start"), message, Say("Try again"), Say("Quit"));
    }

    static string Say(string english)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "content", "design");
        try
        {
            foreach (string file in Directory.EnumerateFiles(folder, "localizations_2.jsonl", SearchOption.AllDirectories))
                foreach (string line in File.ReadLines(file))
                    if (line.Contains(english, StringComparison.Ordinal) && JsonSerializer.Deserialize<Dictionary<string, string>>(line) is { } row &&
                        row.GetValueOrDefault("key") == english && row.TryGetValue(Device.Language, out string? said))
                        return said;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException) { }
        return english;
    }
}
