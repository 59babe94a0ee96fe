using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Objects with their components and values, as an XML file describes them; the README beside this file has the whole
/// grammar. Read once, made as often as needed.
/// </summary>
public sealed class Template : IAsset<Template>
{
    Plan? plan;

    Template(string file, XElement content, Dictionary<string, Given> values)
    {
        File = file;
        Content = content;
        Values = values;
    }

    public static string Folder => "templates";
    public static string[] Endings { get; } = [".xml"];

    public static Template Placeholder { get; } = Parse("missing", new StringReader("<template><object name=\"missing\" rect=\"center 200 200\"/></template>"));

    internal string File { get; }
    internal string Name => File[(Folder.Length + 1)..^Endings[0].Length];
    internal XElement Content { get; }

    /// <summary>The values that a place can give, with those that hold where it gives none.</summary>
    internal Dictionary<string, Given> Values { get; }

    public static Template Load(string name, Stream file)
    {
        using var reader = new StreamReader(file);
        return Parse(name, reader);
    }

    /// <summary>Makes the objects of that template and hangs them below the parent.</summary>
    public static SceneObject Create(string name, SceneObject? parent = null) => Assets.Get<Template>(name).Create(parent);

    /// <summary>
    /// Makes the template's objects and hangs them below the parent. Without one they wait, not yet created, until they
    /// get a parent.
    /// </summary>
    public SceneObject Create(SceneObject? parent = null)
    {
        SceneObject made = (plan ??= MakePlan()).Build();
        if (parent != null)
            made.SetParent(parent);
        return made;
    }

    /// <summary>Everything that is wrong with the template, as file, line and what was expected.</summary>
    public IReadOnlyList<AssetException> Check()
    {
        List<AssetException> errors = [];
        new Planner(errors).Make(Expansion.Expand(this, errors));
        return errors;
    }

    Plan MakePlan()
    {
        List<AssetException> errors = [];
        Plan made = new Planner(errors).Make(Expansion.Expand(this, errors));
        if (errors.Count == 0)
            return made;
        foreach (AssetException error in errors)
            Log.Error(error.Message);
        return Placeholder == this ? made : Placeholder.plan ??= Placeholder.MakePlan();
    }

    static Template Parse(string file, TextReader text)
    {
        XElement root;
        try
        {
            root = XDocument.Load(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new AssetException(file, error.LineNumber, error.Message, error);
        }
        if (root.Name != "template" || root.Elements().Count() != 1)
            throw new AssetException(file, ((IXmlLineInfo)root).LineNumber, "expected <template> with one object in it");
        return new(file, root.Elements().Single(), root.Attributes().ToDictionary(
            static a => a.Name.LocalName, a => new Given(a.Value, file, ((IXmlLineInfo)a).LineNumber)));
    }
}
