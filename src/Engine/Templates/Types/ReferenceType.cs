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
        if (type == typeof(SceneObject))
            return new Value.AnObject(target);
        component ??= target.Components.Find(c => type.IsAssignableFrom(c.Type));
        if (component == null || !type.IsAssignableFrom(component.Type))
            throw planner.Wrong(text, $"'{text}' has no {type.Name}; it has {(target.Components.Count == 0 ? "no components" : string.Join(", ", target.Components.Select(static c => c.Name)))}");
        return new Value.AComponent(component);
    }

    /// <summary>What is copied along is replaced by its copy; a reference to anything outside stays.</summary>
    public override object? Copy(object? value) => value switch
    {
        SceneObject o => o.Twin ?? o,
        Component c => c.Twin ?? c,
        _ => value,
    };
}
