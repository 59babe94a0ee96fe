namespace Engine;

/// <summary>What a field gets in each new instance of a template.</summary>
abstract class Value
{
    public abstract object? Make(in Instance instance);

    /// <summary>The same for all instances.</summary>
    public sealed class Constant(object? value) : Value
    {
        public override object? Make(in Instance instance) => value;
    }

    public sealed class AnObject(ObjectNode node) : Value
    {
        readonly int _index = node.Index;

        public override object Make(in Instance instance) => instance.Objects[_index];
    }

    public sealed class AComponent(ValueNode node) : Value
    {
        readonly int _index = node.Index;

        public override object Make(in Instance instance) => instance.Components[_index];
    }
}
