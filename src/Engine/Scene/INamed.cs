namespace Engine;

/// <summary>Hangs in a tree in which each has a name.</summary>
interface INamed<T> where T : class, INamed<T>
{
    string Name { get; }
    T? Parent { get; }
    IReadOnlyList<T> Children { get; }

    /// <summary>What lies at a path of names below that one ("panel/message"), ".." going up; null when there is none.</summary>
    static T? Find(T from, ReadOnlySpan<char> path)
    {
        T? at = from;
        foreach (Range part in path.Split('/'))
        {
            ReadOnlySpan<char> name = path[part];
            if (name.Length == 0 || name is ".")
                continue;
            at = name is ".." ? at.Parent : Child(at.Children, name);
            if (at == null)
                return null;
        }
        return at;
    }

    private static T? Child(IReadOnlyList<T> children, ReadOnlySpan<char> name)
    {
        for (int i = 0; i < children.Count; i++)
            if (name.SequenceEqual(children[i].Name))
                return children[i];
        return null;
    }
}
