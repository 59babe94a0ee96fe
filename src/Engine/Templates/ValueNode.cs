namespace Engine;

/// <summary>An element that describes a component, a field with parts, or an item of a list.</summary>
sealed class ValueNode(Given name)
{
    public Given Name { get; } = name;
    public Dictionary<string, Given> Attributes { get; } = [];
    public List<ValueNode> Children { get; } = [];

    /// <summary>The text between the element's tags.</summary>
    public Given? Content { get; set; }

    /// <summary>The class of a component, once it was looked up.</summary>
    public Type? Type { get; set; }

    /// <summary>A component's number in the plan.</summary>
    public int Index { get; set; }

    /// <summary>Takes over what the other gives, in place of what was there.</summary>
    public void Override(ValueNode with)
    {
        foreach ((string name, Given value) in with.Attributes)
            Attributes[name] = value;
        foreach (ValueNode child in with.Children)
        {
            Children.RemoveAll(c => c.Name.Text == child.Name.Text);
            Children.Add(child);
        }
        Content = with.Content ?? Content;
    }
}
