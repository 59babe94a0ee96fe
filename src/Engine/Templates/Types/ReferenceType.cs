namespace Engine;

/// <summary>Another object of the template, or a component on one, written as its path or id.</summary>
sealed class ReferenceType(Type type) : FieldType
{
    public static ReferenceType? For(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type is { IsInterface: true, IsGenericType: false } ? new(type) : null;

    public override Value Read(Planner planner, Given text)
    {
        if (text.Text.Length == 0)
            return new Value.Constant(null);
        (ObjectNode target, ValueNode? component) = planner.Find(text);
        return To(target, component) ?? Below(target) switch
        {
            [var only] => new Value.AComponent(only.Component),
            [] => throw planner.Wrong(text, $"'{text}' has no {type.Name}; it has {Components(target)}"),
            var several => throw planner.Wrong(text, $"'{text}' has several {type.Name} below it, at {string.Join(", ", several.Select(static s => s.Path))}: name one"),
        };
    }

    /// <summary>Whoever wants the text of a button need not know where in the button it hangs.</summary>
    List<(string Path, ValueNode Component)> Below(ObjectNode target) =>
        [.. target.Below().SelectMany(node => node.Object.Components.Where(c => type.IsAssignableFrom(c.Type)).Select(c => (node.Path, c)))];

    /// <summary>"cells/*": everything suitable among the children there.</summary>
    public IEnumerable<Value> ReadAll(Planner planner, Given text)
    {
        ObjectNode owner = planner.Find(text with { Text = text.Text.Length > 2 ? text.Text[..^2] : "." }).Item1;
        Value[] found = [.. owner.Children.Select(child => To(child, null)).OfType<Value>()];
        return found.Length > 0 ? found : throw planner.Wrong(text, $"no child of '{owner.Name}' has a {type.Name}");
    }

    Value? To(ObjectNode target, ValueNode? component)
    {
        if (type == typeof(SceneObject))
            return new Value.AnObject(target);
        component ??= target.Components.Find(c => type.IsAssignableFrom(c.Type));
        return component != null && type.IsAssignableFrom(component.Type) ? new Value.AComponent(component) : null;
    }

    static string Components(ObjectNode target) =>
        target.Components.Count == 0 ? "no components" : string.Join(", ", target.Components.Select(static c => c.Name));

    /// <summary>What is copied along is replaced by its copy; a reference to anything outside stays.</summary>
    public override object? Copy(object? value) => value switch
    {
        SceneObject o => o.Twin ?? o,
        Component c => c.Twin ?? c,
        _ => value,
    };
}
