using System.Xml.Linq;

namespace Engine;

/// <summary>An element that describes a component, a field with parts, or an item of a list.</summary>
sealed class ValueNode(Given name)
{
    public Given Name { get; } = name;

    /// <summary>By field name, whose first letter may be small or large.</summary>
    public Dictionary<string, Given> Attributes { get; } = new(StringComparer.OrdinalIgnoreCase);

    public List<ValueNode> Children { get; } = [];

    /// <summary>The text between the element's tags.</summary>
    public Given? Content { get; private set; }

    /// <summary>The class of a component, once it was looked up.</summary>
    public Type? Type { get; set; }

    /// <summary>A component's number in the plan.</summary>
    public int Index { get; set; }

    /// <summary>The element with all that is in it, its texts as <paramref name="read"/> makes them of the written ones.</summary>
    public static ValueNode Of(XElement element, Func<XObject, string, Given> read)
    {
        var node = new ValueNode(read(element, element.Name.LocalName));
        foreach (XAttribute attribute in element.Attributes())
            node.Attributes[attribute.Name.LocalName] = read(attribute, attribute.Value);
        foreach (XElement child in element.Elements())
            node.Children.Add(Of(child, read));
        if (!element.HasElements && element.Value.Trim() is { Length: > 0 } content)
            node.Content = read(element, content);
        return node;
    }

    /// <summary>The same for an object that its paths start from.</summary>
    public ValueNode For(ObjectNode from)
    {
        var node = new ValueNode(Name with { From = from }) { Content = Content == null ? null : Content with { From = from } };
        foreach ((string name, Given value) in Attributes)
            node.Attributes[name] = value with { From = from };
        foreach (ValueNode child in Children)
            node.Children.Add(child.For(from));
        return node;
    }

    /// <summary>Takes over what the other gives, in place of what was there.</summary>
    public void Override(ValueNode with)
    {
        foreach ((string name, Given value) in with.Attributes)
            Replace(name, value);
        foreach (ValueNode child in with.Children)
        {
            Attributes.Remove(child.Name.Text);
            Children.RemoveAll(c => Same(c.Name.Text, child.Name.Text));
            Children.Add(child);
        }
        Content = with.Content ?? Content;
    }

    /// <summary>Takes over what the other gives and this has not.</summary>
    public void Underlay(ValueNode with)
    {
        foreach ((string name, Given value) in with.Attributes)
            if (!Children.Exists(c => Same(c.Name.Text, name)))
                Attributes.TryAdd(name, value);
        foreach (ValueNode child in with.Children)
            if (!Attributes.ContainsKey(child.Name.Text) && !Children.Exists(c => Same(c.Name.Text, child.Name.Text)))
                Children.Add(child);
    }

    public void Replace(string name, Given value)
    {
        Attributes[name] = value;
        Children.RemoveAll(c => Same(c.Name.Text, name));
    }

    static bool Same(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
}
