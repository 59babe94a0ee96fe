using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Objects with their components and values, as an XML file describes them; the README beside this file has the whole
/// grammar. Read once, made as often as needed.
/// </summary>
public sealed class Template : IAsset<Template>
{
    static readonly HashSet<string> _used = [];
    static readonly Lock _preparing = new();
    static int _hosts;

    volatile Plan? _plan;

    static Template() => Statics.OnReset(_used.Clear);

    Template(string file, XElement content, XElement? sample, Dictionary<string, Given> values)
    {
        File = file;
        Content = content;
        Sample = sample;
        Values = values;
    }

    /// <summary>The names of those that objects were made of, in their order.</summary>
    internal static IEnumerable<string> Used => _used.Where(static file => file.StartsWith($"{Folder}/", StringComparison.Ordinal)).Select(NameOf);

    public static string Folder => "templates";
    public static string[] Endings { get; } = [".xml"];

    public static Template Placeholder { get; } = new("templates/missing.xml",
        XElement.Parse("<shape name='missing' rect='center 200 200' fill='#ff00ff88' radius='20'/>"), null, []);

    internal string File { get; }
    /// <summary>Below the folder of templates, without the ending: "shop/ShopCard".</summary>
    public string Name => NameOf(File);

    static string NameOf(string file) => file[(Folder.Length + 1)..^Endings[0].Length];

    internal XElement Content { get; }

    /// <summary>What a preview adds, written like the inside of &lt;use&gt;: texts and items that the game puts there while it runs.</summary>
    internal XElement? Sample { get; }

    /// <summary>The values that a place can give, with those that hold where it gives none.</summary>
    internal Dictionary<string, Given> Values { get; }

    public static Template Load(string name, Stream file)
    {
        XElement root = XmlText.Read(name, file, "template");
        XElement[] parts = [.. root.Elements()];
        if (parts is not ([_] or [_, { Name.LocalName: "sample" }]))
            throw new AssetException(name, XmlText.Line(root), "expected one object in <template>, with everything else inside it, and perhaps a <sample> behind it");
        return new(name, parts[0], parts.ElementAtOrDefault(1), root.Attributes().ToDictionary(
            static a => a.Name.LocalName, a => new Given(a.Value, name, XmlText.Line(a))));
    }

    /// <summary>Makes the objects of that template and hangs them below the parent.</summary>
    public static SceneObject Create(string name, SceneObject? parent = null) => Assets.Get<Template>(name).Create(parent);

    /// <summary>
    /// Makes the template's objects and hangs them below the parent. Without one they wait, not yet created, until they
    /// get a parent.
    /// </summary>
    public SceneObject Create(SceneObject? parent = null)
    {
        _used.Add(File);
        SceneObject made = (_plan ??= MakePlan()).Build();
        if (parent != null)
            made.SetParent(parent);
        return made;
    }

    /// <summary>Gets templates ready on another thread, with the pictures in them, so that they open at once for the first time too.</summary>
    public static Task Prepare(IEnumerable<string> names)
    {
        int host = _hosts;
        return Task.Run(() =>
        {
            foreach (string name in names.Where(Assets.Has<Template>))
                lock (_preparing)
                {
                    if (host != _hosts)
                        return;
                    Template template = Assets.Get<Template>(name);
                    template._plan ??= template.MakePlan();
                }
        });
    }

    /// <summary>What an earlier host still gets ready would know none of the next one's classes.</summary>
    internal static void StopPreparing()
    {
        lock (_preparing)
            _hosts++;
    }

    /// <summary>Makes the template with its sample values, for a look at it without the game around it.</summary>
    public SceneObject CreateSample() => MakePlan(sample: true).Build();

    /// <summary>Everything that is wrong with the template, as file, line and what was expected.</summary>
    public IReadOnlyList<AssetException> Check()
    {
        var problems = new Problems();
        MakePlan(problems, sample: false);
        if (Sample != null && problems.All.Count == 0)
            MakePlan(problems, sample: true);
        return problems.All;
    }

    Plan MakePlan(Problems problems, bool sample) => new Planner(problems).Make(Expansion.Expand(this, problems, sample));

    Plan MakePlan(bool sample = false)
    {
        var problems = new Problems();
        Plan made = MakePlan(problems, sample);
        foreach (AssetException problem in problems.All)
            Log.Error(problem.Message);
        return problems.AreFatal && this != Placeholder ? Placeholder._plan ??= Placeholder.MakePlan() : made;
    }
}
