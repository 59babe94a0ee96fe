/*
 * Reads an element into the class to make and the assignments for its fields, and copies such
 * objects field by field. The class is settled once, while the plan is made; Made then creates a
 * new object for every instance, so instances do not share it. Copy goes by the class of the value
 * itself, which may be an heir of the field's class.
 */
namespace Engine;

/// <summary>A plain class with [Field] members of its own; where the field's class has heirs, the element names one.</summary>
sealed class ClassType(Type type) : FieldType
{
    public override Value Read(Planner planner, Given text) => text.Text.Length == 0
        ? new Value.Constant(null)
        : throw planner.Wrong(text, $"a {type.Name} is written as an element with its parts, not as a text");

    public override Value Read(Planner planner, ValueNode element)
    {
        // <_effect><Glow radius="3"/></_effect> names the class in a child, <Glow radius="3"/> in a list is one itself.
        if (element.Attributes.Count == 0 && element.Children is [{ } only] && Named(only) is { } inner)
            return Read(planner, only, inner);
        // Attributes, several children or a child that names no class lead here: the element then
        // holds the parts itself.
        return Read(planner, element, Named(element) ?? type);
    }

    /// <summary>
    /// Only a capital first letter can name a class, so "_effect" gives null and the field's own
    /// class is used.
    /// </summary>
    Type? Named(ValueNode element) => char.IsUpper(element.Name.Text[0]) ? Classes.Find(element.Name.Text, type) : null;

    Value Read(Planner planner, ValueNode element, Type kind)
    {
        Fields fields = Fields.Of(kind);
        if (fields.Make is not { } make)
            throw planner.Wrong(element.Name, $"{kind.Name} cannot be made here; name a class of its kind that can be made without arguments");
        if (fields.All.Length == 0 && element.Attributes.Count > 0)
            throw planner.Wrong(element.Name, $"{kind.Name} has nothing to set; mark its members with [Field], or let it implement IParsable<{kind.Name}>");
        return new Made(make, planner.Assign(element, kind));
    }

    public override object? Copy(object? value)
    {
        if (value == null)
            return null;
        Fields fields = Fields.Of(value.GetType());
        // What cannot be made anew, or has no fields to carry over, is shared between original and
        // copy.
        if (fields.Make == null || fields.All.Length == 0)
            return value;
        object copy = fields.Make();
        foreach (Field field in fields.All)
            field.Copy(value, copy);
        return copy;
    }

    sealed class Made(Func<object> make, Assignment[] assignments) : Value
    {
        public override object Make(in Instance instance)
        {
            object made = make();
            Assignment.All(assignments, made, instance);
            return made;
        }
    }
}
