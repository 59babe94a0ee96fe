/*
 * Builds a template's tree of nodes by walking its XML, with an Expansion of its own for each
 * placed template. ObjectElement makes a node, Fill hands out its attributes, and Parts goes
 * through its child elements, which leads back to ObjectElement. A use element goes through Use
 * and Find to Place, which runs a further Expansion with the values given there and then applies
 * the rest of the element from outside. Text resolves @-values against the template in which they
 * are written. All expansions of one tree report to the same Problems.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Turns a template's elements into one tree of nodes: placed templates are put in their places, @-values filled in,
/// changes from outside applied.
/// </summary>
sealed class Expansion
{
    /// <summary>
    /// These belong to the object itself; in Fill any other attribute goes to the main component.
    /// </summary>
    static readonly string[] _ownAttributes = ["name", "id", "rect", "pivot", "scale", "angle", "active", "style", "click", "copies"];

    readonly Template _template;
    readonly IReadOnlyDictionary<string, Given> _values;
    /// <summary>
    /// The expansion that places this one, null for the outermost; Find follows this chain to
    /// notice circles.
    /// </summary>
    readonly Expansion? _user;
    readonly Problems _problems;
    /// <summary>
    /// One set for each expansion, so a template can be placed twice without its ids clashing.
    /// </summary>
    readonly Ids _ids = [];

    Expansion(Template template, IReadOnlyDictionary<string, Given> values, Expansion? user, Problems problems)
    {
        this._template = template;
        this._values = values;
        this._user = user;
        this._problems = problems;
    }

    /// <summary>
    /// With a sample, the template is placed as its own sample element says, so the values and
    /// changes written there apply; otherwise the usual values do.
    /// </summary>
    public static ObjectNode Expand(Template template, Problems problems, bool sample)
    {
        var expansion = new Expansion(template, new Dictionary<string, Given>(), null, problems);
        return sample && template.Sample != null ? expansion.Place(template.Sample, template, null) : expansion.Root(null);
    }

    ObjectNode Root(ObjectNode? parent) => ObjectElement(_template.Content, parent);

    /// <summary>
    /// A short form names its main component in lower case: "image" makes an object whose first
    /// component is "Image". "object" has no main component.
    /// </summary>
    ObjectNode ObjectElement(XElement element, ObjectNode? parent)
    {
        string kind = element.Name.LocalName;
        if (kind == "use")
            return Use(element, parent);
        var node = new ObjectNode(parent);
        if (kind != "object")
            node.Main = new ValueNode(At(element, char.ToUpperInvariant(kind[0]) + kind[1..]));
        if (node.Main != null)
            node.Components.Add(node.Main);
        Fill(node, element);
        return node;
    }

    /// <summary>Applies an element's attributes and parts to an object.</summary>
    void Fill(ObjectNode node, XElement element)
    {
        foreach (XAttribute attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (name == "at" && element.Name == "set" || name == "copies")
                continue;
            Given value = Text(attribute, attribute.Value, node);
            if (name == "id")
                Name(value, node, null);
            else if (_ownAttributes.Contains(name))
                node.Attributes[name] = value;
            else if (node.Main != null)
                node.Main.Replace(name, value);
            else
                Report(attribute, $"an object has no '{name}'{Hint.Closest(name, _ownAttributes)}");
        }
        Parts(node, element);
    }

    /// <summary>Child elements of an object: components, changes to what is already there, further objects.</summary>
    void Parts(ObjectNode node, XElement element)
    {
        foreach (XElement part in element.Elements())
        {
            string name = part.Name.LocalName;
            if (char.IsUpper(name[0]))
                Component(node, part);
            else if (name == "set")
                Set(node, part);
            else if (part.Attribute("copies") is { } copies)
                Several(node, part, copies);
            else
                node.Children.Add(ObjectElement(part, node));
        }
        foreach (XText text in element.Nodes().OfType<XText>())
            if (!string.IsNullOrWhiteSpace(text.Value))
                Report(text, $"'{text.Value.Trim()}' stands here alone; a text is written as an attribute");
    }

    /// <summary>The same object again and again, called cell1, cell2 and so on.</summary>
    void Several(ObjectNode node, XElement element, XAttribute copies)
    {
        // Text that is no number leaves 0 here, so no object is made.
        if (!int.TryParse(Text(copies, copies.Value, node).Text, out int number) || number is < 0 or > 1000)
            Report(copies, $"'{copies.Value}' is no number of objects");
        for (int i = 1; i <= number; i++)
        {
            // Each round expands the element anew, so copies share no node; an id on it would be
            // reported from the second copy on.
            ObjectNode made = ObjectElement(element, node);
            if (made.Name.Length > 0)
                made.Attributes["name"] = made.Attributes["name"] with { Text = $"{made.Name}{i}" };
            node.Children.Add(made);
        }
    }

    void Name(Given id, ObjectNode node, ValueNode? component)
    {
        if (!_ids.TryAdd(id.Text, (node, component)))
            _problems.Add(id, $"there is an id '{id}' already");
    }

    void Component(ObjectNode node, XElement element)
    {
        // The element's own entry is taken literally; @-values are filled in for the others.
        ValueNode component = ValueNode.Of(element, (at, text) => at == element ? At(at, text, node) : Text(at, text, node));
        component.Attributes.Remove("id", out Given? id);
        // Inside <use>, <set> and short forms an element changes the component that is there; otherwise it is one more.
        ValueNode? known = element.Parent!.Name == "object" ? null : node.Components.Find(c => c.Name.Text == component.Name.Text);
        if (known != null)
            known.Override(component);
        else
            node.Components.Add(component);
        // After an override the id must point to the component that stays on the object, not to
        // the one just read.
        if (id != null)
            Name(id, node, known ?? component);
    }

    /// <summary>
    /// When the template isn't found, an empty object takes its place and the tree can still be
    /// completed; the element's other attributes and parts are then not read.
    /// </summary>
    ObjectNode Use(XElement element, ObjectNode? parent)
    {
        string name = element.Attribute("template") is { } template ? Text(template, template.Value, null).Text : "";
        return Find(element, name) is { } used ? Place(element, used, parent) : new ObjectNode(parent);
    }

    ObjectNode Place(XElement element, Template used, ObjectNode? parent)
    {
        // What the place gives refers to objects seen from the placed object itself, so that is made first.
        var given = new Dictionary<string, Given>();
        // It holds the same dictionary that the loop below fills, so all values must be in before
        // Root reads them.
        var placed = new Expansion(used, given, this, _problems);
        var late = new List<XAttribute>();
        foreach (XAttribute attribute in element.Attributes())
        {
            string key = attribute.Name.LocalName;
            if (key is "template" or "copies")
                continue;
            // A declared value goes before an object's own attribute: if the template declares
            // "style", style="…" fills that value and leaves the object's style alone.
            if (used.Values.ContainsKey(key))
                given[key] = Text(attribute, attribute.Value, null);
            else if (_ownAttributes.Contains(key))
                late.Add(attribute);
            else
            {
                string known = used.Values.Count == 0 ? "and no other values" : $"only {string.Join(", ", used.Values.Keys)}";
                Report(attribute, $"'{used.Name}' takes no '{key}', {known}{Hint.Closest(key, used.Values.Keys)}");
            }
        }
        ObjectNode root = placed.Root(parent);
        // The nodes hold these same Given objects, so they learn of the root here too. An origin
        // that is already set stays.
        foreach (Given value in given.Values)
            value.From ??= root;
        // These come after the template's own attributes and so replace them. The id is entered
        // among those of the placing template.
        foreach (XAttribute attribute in late)
        {
            Given value = Text(attribute, attribute.Value, root);
            if (attribute.Name == "id")
                Name(value, root, null);
            else
                root.Attributes[attribute.Name.LocalName] = value;
        }
        // Runs in this expansion, not the placed one: @-values inside the element are those of the
        // placing template, and sets find what the placed one has made.
        Parts(root, element);
        return root;
    }

    /// <summary>
    /// If A places B and B places A, the walk from B's expansion up to A's finds the name and ends
    /// what would recurse forever.
    /// </summary>
    Template? Find(XElement element, string name)
    {
        for (Expansion? at = this; at != null; at = at._user)
            if (at._template.Name == name)
            {
                Report(element, $"'{name}' is placed inside itself");
                return null;
            }
        if (name.Length == 0)
            Report(element, "expected template=\"…\", the name of what to place here");
        else if (Assets.Has<Template>(name))
            return Assets.Get<Template>(name);
        else
            Report(element, $"there is no template '{name}'{Hint.Closest(name, Assets.Names<Template>())}");
        return null;
    }

    /// <summary>
    /// The path is used as written, without @-values. Parts works in document order, so a set finds
    /// only children that were added before it.
    /// </summary>
    void Set(ObjectNode node, XElement element)
    {
        string path = element.Attribute("at")?.Value ?? "";
        if (path.Length == 0)
            Report(element, "expected at=\"…\", the path of the object to change");
        else if (node.Find(path) is { } target)
            Fill(target, element);
        else
            Report(element, $"there is no object '{path}' in '{node.Name}'{Hint.Closest(path, node.Paths())}");
    }

    /// <summary>
    /// A text with its @-values filled in. "@text" alone is the given value itself and keeps where it came from; "!@chosen" is
    /// the opposite of true or false, and "?@text" tells whether there is any.
    /// </summary>
    Given Text(XObject at, string text, ObjectNode? node)
    {
        var written = new Given(text, _template.File, XmlText.Line(at), node, _ids);
        if (text.StartsWith('@'))
            return ValueOf(at, text[1..], node) ?? written;
        // Anything but "true" or "false" can't be turned round and stays as written, with its
        // "!@".
        if (text.StartsWith("!@", StringComparison.Ordinal))
            return ValueOf(at, text[2..], node) is { } flag ? flag with { Text = flag.Text == "true" ? "false" : flag.Text == "false" ? "true" : text } : written;
        if (text.StartsWith("?@", StringComparison.Ordinal))
            return ValueOf(at, text[2..], node) is { } some ? some with { Text = some.Text.Length > 0 ? "true" : "false" } : written;
        for (int start; (start = text.IndexOf("{@", StringComparison.Ordinal)) >= 0;)
        {
            int end = text.IndexOf('}', start);
            if (end < 0 || ValueOf(at, text[(start + 2)..end], node) is not { } value)
                break;
            text = text[..start] + value.Text + text[(end + 1)..];
        }
        return written with { Text = text };
    }

    /// <summary>
    /// What the place gives wins over the usual value. A given value keeps its origin and ids from
    /// outside, while a usual one is written in this template and gets the node and ids from here.
    /// </summary>
    Given? ValueOf(XObject at, string name, ObjectNode? node)
    {
        if (_values.TryGetValue(name, out Given? given))
            return given;
        if (_template.Values.TryGetValue(name, out given))
            return given with { From = node, Ids = _ids };
        Report(at, $"there is no value '@{name}'{Hint.Closest(name, _template.Values.Keys)}; declare it with its usual value: <template {name}=\"…\">");
        return null;
    }

    /// <summary>
    /// Takes the text as it is and only adds where it stands, for problems and for finding objects
    /// from there.
    /// </summary>
    Given At(XObject at, string text, ObjectNode? node = null) => new(text, _template.File, XmlText.Line(at), node, _ids);

    void Report(XObject at, string what) => _problems.Add(At(at, ""), what);
}
