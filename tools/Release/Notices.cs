using System.Text;
using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace Release;

/// <summary>What the licences of .NET, the libraries and the fonts want said with every copy, in the words of their own packages.</summary>
static class Notices
{
    const string RuntimePack = "runtimepack.";

    /// <summary>What the names of such files have in them.</summary>
    static readonly string[] _names = ["LICENSE", "LICENCE", "NOTICE", "COPYING", "OFL"];

    /// <param name="program">The folder with the game in it.</param>
    /// <param name="project">What has just been published there.</param>
    public static void Write(string file, string program, string project)
    {
        Package[] packages = [.. Shipped(program, project).Select(Read).OrderBy(static one => one.Name, StringComparer.OrdinalIgnoreCase)];
        StringBuilder text = new("ZEMB: Ridar! contains the following work of others. The licences and notices that come with it\n" +
            "stand below the list. Where none comes with it, the address of its licence leads to the text.\n");
        foreach (Package package in packages)
            text.Append($"\n{package.Name}\n").AppendJoin("", package.Facts.Select(static fact => $"    {fact}\n"));
        string rule = new('=', 80);
        foreach (IGrouping<string, string> same in from package in packages from one in package.Texts group $"{package.Name}: {one.File}" by one.Text)
            text.Append($"\n\n{rule}\n{string.Join('\n', same)}\n{rule}\n\n{same.Key}\n");
        File.WriteAllText(file, text.ToString());
    }

    /// <summary>The folders of .NET itself, and of each package of which a file is in the program: the list of its libraries lacks the fonts.</summary>
    static IEnumerable<string> Shipped(string program, string project)
    {
        JsonNode restored = JsonNode.Parse(File.ReadAllText(Path.Combine(project, "obj", "project.assets.json")))!;
        JsonNode published = JsonNode.Parse(File.ReadAllText(Path.Combine(program, "Ridar.deps.json")))!;
        HashSet<string> files = [.. Directory.EnumerateFiles(program, "*", SearchOption.AllDirectories).Select(static file => Path.GetFileName(file))];
        var libraries = from library in restored["libraries"]!.AsObject()
            let own = library.Value!["files"]?.AsArray().GetValues<string>() ?? []
            where own.Any(file => file.Contains('/') && files.Contains(Path.GetFileName(file))) // on top lies only what is said about it, such as a README.md
            select library.Key;
        var runtimes = from library in published["libraries"]!.AsObject()
            where library.Key.StartsWith(RuntimePack, StringComparison.Ordinal)
            select library.Key[RuntimePack.Length..];
        return libraries.Concat(runtimes).Select(package =>
            restored["packageFolders"]!.AsObject().Select(all => Path.Combine(all.Key, package.ToLowerInvariant())).FirstOrDefault(Directory.Exists)
            ?? throw new DirectoryNotFoundException($"{package} is in none of the folders for packages, so its notices can't be read."));
    }

    static Package Read(string folder)
    {
        XElement about = XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Root!.Elements().Single(static part => part.Name.LocalName == "metadata");
        string? ownLicence = (string?)Entry("license")?.Attribute("type") == "file" ? Entry("license")!.Value : null;
        string?[] facts =
        [
            Entry("copyright")?.Value ?? $"By {Entry("authors")!.Value}",
            Entry("projectUrl")?.Value,
            ownLicence != null ? "Licence: its own, below" : $"Licence: {Entry("license")?.Value} {Entry("licenseUrl")?.Value}",
        ];
        var texts = from file in Directory.GetFiles(folder).Select(Path.GetFileName).Append(ownLicence).OfType<string>().Distinct().Order(StringComparer.Ordinal)
            where file == ownLicence || _names.Any(name => file.Contains(name, StringComparison.OrdinalIgnoreCase))
            select (file, File.ReadAllText(Path.Combine(folder, file)).ReplaceLineEndings("\n").Trim('\n'));
        return new($"{Entry("id")!.Value} {Entry("version")!.Value}", [.. facts.OfType<string>()], [.. texts]);

        XElement? Entry(string name) => about.Element(about.Name.Namespace + name);
    }

    sealed record Package(string Name, string[] Facts, (string File, string Text)[] Texts);
}
