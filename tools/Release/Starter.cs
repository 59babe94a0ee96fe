using System.Text;

namespace Release;

/// <summary>What players start: it stands alone in their folder, and the hundreds of files that it needs lie in the folder "game" beside it.</summary>
static class Starter
{
    const string Name = "ZEMB Ridar";

    public static void ForLinux(string folder)
    {
        string file = Path.Combine(folder, Name);
        // As "dotnet run" does: guarding the methods that are compiled against later changes takes time.
        File.WriteAllText(file, """
            #!/bin/sh
            DOTNET_EnableWriteXorExecute=0 exec "$(dirname "$(readlink -f "$0")")/game/Ridar" "$@"

            """.ReplaceLineEndings("\n"));
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, File.GetUnixFileMode(file) | UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute);
    }

    /// <summary>The program that .NET has made finds the game by a path that is written in it, with room for a longer one.</summary>
    public static void ForWindows(string folder)
    {
        string made = Path.Combine(folder, "game", "Ridar.exe");
        byte[] program = File.ReadAllBytes(made), path = Encoding.UTF8.GetBytes(@"game\Ridar.dll");
        int place = program.AsSpan().IndexOf([.. "Ridar.dll"u8, .. new byte[path.Length]]);
        if (place < 0)
            throw new InvalidDataException($"{made} does not say where the game is.");
        path.CopyTo(program, place);
        File.WriteAllBytes(Path.Combine(folder, $"{Name}.exe"), program);
        File.Delete(made);
    }
}
