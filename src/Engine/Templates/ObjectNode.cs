namespace Engine;

/// <summary>An object as a template describes it, with everything placed inside it already in place.</summary>
sealed class ObjectNode(ObjectNode? parent) : INamed<ObjectNode>
{
    public ObjectNode? Parent { get; } = parent;
    public Dictionary<string, Given> Attributes { get; } = [];
    public List<ValueNode> Components { get; } = [];
    public List<ObjectNode> Children { get; } = [];

    IReadOnlyList<ObjectNode> INamed<ObjectNode>.Children => Children;

    /// <summary>The component that a short form such as &lt;text&gt; brings: further attributes of the element are its.</summary>
    public ValueNode? Main { get; set; }

    /// <summary>The object's number in the plan.</summary>
    public int Index { get; set; }

    public string Name => Attributes.TryGetValue("name", out Given? name) ? name.Text : "";

    public ObjectNode? Find(ReadOnlySpan<char> path) => INamed<ObjectNode>.Find(this, path);

    /// <summary>Everything that hangs below, with its path.</summary>
    public IEnumerable<(string Path, ObjectNode Object)> Below()
    {
        foreach (ObjectNode child in Children)
        {
            yield return (child.Name, child);
            foreach ((string path, ObjectNode below) in child.Below())
                yield return ($"{child.Name}/{path}", below);
        }
    }

    /// <summary>For hints.</summary>
    public IEnumerable<string> Paths() => Below().Select(static b => b.Path);
}
