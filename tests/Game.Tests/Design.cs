using GameServer;

namespace GameTests;

/// <summary>The game's design with tables of a test's own: <c>new Play(Design.With(("bingo_rooms", "…")))</c>.</summary>
static class Design
{
    /// <summary>A text that begins with a line of columns is the whole table; rows alone are added to what there is.</summary>
    public static Func<ServerOptions, ServerOptions> With(params (string Table, string Text)[] tables) => options =>
    {
        string folder = Path.Combine(Path.GetDirectoryName(options.DataFolder)!, "design");
        foreach (string file in Directory.GetFiles(options.DesignFolder, "*.jsonl", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(options.DesignFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        foreach ((string table, string text) in tables)
        {
            string file = Directory.GetFiles(folder, $"{table}.jsonl", SearchOption.AllDirectories).FirstOrDefault() ?? Path.Combine(folder, $"{table}.jsonl");
            if (Json.ParseMap(text.Split('\n')[0])!.ContainsKey("id"))
                File.AppendAllText(file, $"\n{text}");
            else
                File.WriteAllText(file, text);
        }
        return options with { DesignFolder = folder };
    };
}
