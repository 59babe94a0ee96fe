namespace Engine;

/// <summary>
/// Marks a field or property whose value comes from the template. Copies of a live object keep it; every other field
/// starts afresh in a copy.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FieldAttribute : Attribute;
