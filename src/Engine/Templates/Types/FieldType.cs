using System.Collections.Concurrent;

namespace Engine;

/// <summary>How the values of a type are written in templates, and what becomes of them when a live object is copied.</summary>
abstract class FieldType
{
    static readonly ConcurrentDictionary<Type, FieldType> known = new();

    public static FieldType Of(Type type) => known.GetOrAdd(type, static t =>
        PlainType.For(t) ?? ReferenceType.For(t) ?? ListType.For(t) ?? MapType.For(t) ?? new ClassType(t));

    /// <summary>The value never changes, so that original and copy can have the same.</summary>
    public virtual bool IsShared => false;

    /// <summary>From an attribute, or the text of an element.</summary>
    public abstract Value Read(Planner planner, Given text);

    /// <summary>From an element with attributes and parts.</summary>
    public virtual Value Read(Planner planner, ValueNode element) =>
        element.Content != null || element.Attributes.TryGetValue("value", out _)
            ? Read(planner, element.Content ?? element.Attributes["value"])
            : throw planner.Wrong(element.Name, "expected a value=\"…\" here");

    public abstract object? Copy(object? value);
}
