/*
 * Points the engine's content at a temporary folder for one test, offers ways to write and make
 * templates there, and puts everything back when disposed.
 */
namespace EngineTests;

/// <summary>A host whose content is what the test writes.</summary>
sealed class TemplateFiles : IDisposable
{
    readonly string before = Assets.Root;
    readonly string folder = Directory.CreateTempSubdirectory("templates").FullName;
    /// <summary>
    /// Gives each created template a name of its own; error messages show it, as in made2 for the
    /// second.
    /// </summary>
    int made;

    public TemplateFiles()
    {
        Host = new();
        Assets.Root = folder;
        // Lets templates name the components that the tests declare.
        Classes.Add(typeof(TemplateFiles).Assembly, "EngineTests");
    }

    public HeadlessHost Host { get; }

    public void Write(string name, string text, string kind = "templates")
    {
        string path = Path.Combine(folder, kind, Path.HasExtension(name) ? name : name + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Makes a template of this text, in the scene.</summary>
    public SceneObject Create(string text)
    {
        string name = $"made{++made}";
        Write(name, text);
        return Template.Create(name, Scene.Root);
    }

    public string[] Errors(string text)
    {
        Write("test", text);
        // Checks the template without making it, under the fixed name test.
        return [.. Assets.Get<Template>("test").Check().Select(static e => e.Message)];
    }

    public void Dispose()
    {
        Host.Dispose();
        Assets.Root = before;
        Directory.Delete(folder, recursive: true);
    }
}
