using System.Collections.Concurrent;

namespace Engine;

/// <summary>How the values of a type are written in templates, and what becomes of them when a live object is copied.</summary>
abstract class FieldType
{
    static readonly ConcurrentDictionary<Type, FieldType> _known = new();

    public static FieldType Of(Type type) => _known.GetOrAdd(type, static t =>
        Is(t, typeof(IAsset<>)) ? (FieldType)Activator.CreateInstance(typeof(AssetType<>).MakeGenericType(t))! :
        PlainType.For(t) ?? ReferenceType.For(t) ?? ListType.For(t) ?? MapType.For(t) ?? new ClassType(t));

    /// <summary>Whether the type is its own kind of such an interface, as in <c>class Foo : IParsable&lt;Foo&gt;</c>.</summary>
    protected static bool Is(Type type, Type contract) =>
        Array.Exists(type.GetInterfaces(), i => i.IsGenericType && i.GetGenericTypeDefinition() == contract && i.GetGenericArguments()[0] == type);

    /// <summary>The value never changes, so that original and copy can have the same.</summary>
    public virtual bool IsShared => false;

    /// <summary>Does what takes long about a text before it is read. Called from any thread.</summary>
    public virtual void Prepare(string text) { }

    /// <summary>From an attribute, or the text of an element.</summary>
    public abstract Value Read(Planner planner, Given text);

    /// <summary>From an element with attributes and parts.</summary>
    public virtual Value Read(Planner planner, ValueNode element) =>
        element.Content != null || element.Attributes.TryGetValue("value", out _)
            ? Read(planner, element.Content ?? element.Attributes["value"])
            : throw planner.Wrong(element.Name, "expected a value=\"…\" here");

    public abstract object? Copy(object? value);
}
