/*
 * Publishes the game for each wanted system into "release", then adds what that system needs to
 * start it, and the notices. The icons are drawn once before the loop and deleted after it,
 * because the macOS and Linux steps copy from them. The exit code is 0, 2 for an unknown system,
 * or that of the publish that failed, which ends the run at once.
 */
using System.Diagnostics;
using Release;

// Makes a folder for players for each system, which needs nothing else on their machine.
string root = Path.GetFullPath("../..", Path.GetDirectoryName(Here())!), all = Path.Combine(root, "release"), project = Path.Combine(root, "src", "App");
(string System, string Folder)[] systems = [("win-x64", "Windows"), ("linux-x64", "Linux"), ("osx-arm64", "macOS"), ("osx-x64", "macOS on Intel")];
// Without arguments "osx-x64" is left out on every system; it must be named.
string[] wanted = args.Length > 0 ? args : OperatingSystem.IsWindows() ? ["win-x64"] : ["win-x64", "linux-x64", "osx-arm64"];
if (wanted.Except(systems.Select(static one => one.System)).FirstOrDefault() is { } unknown)
{
    Console.Error.WriteLine($"'{unknown}' is none of {string.Join(", ", systems.Select(static one => one.System))}.");
    return 2;
}
string icons = Path.Combine(all, "icons");
Directory.CreateDirectory(icons);
AppIcon.Draw("avatar/fox", icons);
foreach ((string system, string name) in systems.Where(one => wanted.Contains(one.System)))
{
    string folder = Path.Combine(all, name, "ZEMB Ridar");
    // Files left from an earlier run would be counted in the size and noticed as shipped.
    if (Directory.Exists(folder))
        Directory.Delete(folder, recursive: true);
    string program = system.StartsWith("osx", StringComparison.Ordinal) ? Path.Combine(folder, "ZEMB Ridar.app", "Contents", "MacOS") : Path.Combine(folder, "game");
    using Process publish = Process.Start("dotnet", ["publish", project, "-r", system, "-p:PublishProfile=Players", "-o", program]);
    publish.WaitForExit();
    if (publish.ExitCode != 0)
        return publish.ExitCode;
    switch (system.Split('-')[0])
    {
        case "osx":
            MacBundle.Complete(program, icons);
            break;
        case "linux":
            Starter.ForLinux(folder);
            File.Copy(Path.Combine(icons, "icon.png"), Path.Combine(folder, "ZEMB Ridar.png"));
            break;
        default:
            Starter.ForWindows(folder);
            break;
    }
    // Needs the finished publish, whose lists of packages it reads, and comes before the size so
    // that the notices count too.
    Notices.Write(Path.Combine(folder, "Notices.txt"), program, project);
    // Shifting by 20 bits divides by 1,048,576 and rounds down: 157,286,400 bytes show as 150 MB.
    Console.WriteLine($"{folder}: {Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Sum(static file => new FileInfo(file).Length) >> 20} MB");
}
Directory.Delete(icons, recursive: true);
if (OperatingSystem.IsWindows() && args is not ["win-x64"])
    Console.WriteLine("Make the folders for Linux and macOS on one of these systems: Windows can't mark their programs as executable, so they wouldn't start.");
return 0;

// The compiler fills in the path of this source file, so the root is found from any working
// directory.
static string Here([System.Runtime.CompilerServices.CallerFilePath] string file = "") => file;
