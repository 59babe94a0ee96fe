/*
 * Wraps parsed JSON so that nested objects and lists are containers too, all built at once as the
 * constructor and Nested call each other, while plain values stay as they are.
 */
namespace Ridar;

/// <summary>A JSON value as a tree of containers for objects and lists.</summary>
public sealed class JSONContainer
{
    public JSONContainer(string json) : this(Json.Parse(json)) { }

    public JSONContainer(object? json)
    {
        if (json is Map map)
            innerDictionary = map.ToDictionary(member => member.Key, member => Nested(member.Value));
        else if (json is List<object?> list)
            innerList = list.ConvertAll(Nested);
    }

    public Map? innerDictionary { get; }
    public List<object?>? innerList { get; }
    public bool isList => innerList != null;
    public int numberOfElements => innerDictionary?.Count ?? innerList?.Count ?? 0;

    /// <summary>
    /// Only for members that are objects or lists: a plain value fails the cast, and a JSON null
    /// comes back as null.
    /// </summary>
    public JSONContainer this[string key] => (JSONContainer)innerDictionary![key]!;
    public JSONContainer this[int index] => (JSONContainer)innerList![index]!;

    public object? getValue(string key) => innerDictionary?[key];
    public object? getValue(int index) => innerList?[index];
    /// <summary>
    /// A value of another type gives the default instead of an exception, so a boxed long asked for
    /// as int gives 0.
    /// </summary>
    public T? getValue<T>(string key) => getValue(key) is T value ? value : default;
    public T? getValue<T>(int index) => getValue(index) is T value ? value : default;
    public List<object?>? getList() => innerList;

    static object? Nested(object? value) => value is Map or List<object?> ? new JSONContainer(value) : value;
}
