/*
 * Turns vectors into maps keyed by x, y, z and w, or into plain lists of numbers, and back. The
 * two forms differ in strictness: reading a map fills gaps with 0, while reading a list goes
 * through Part, which throws when an entry is missing. The list helpers extend Helpers and are
 * called on that type.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Places as data keeps them: a map of their parts, or a plain list. Parts that a map lacks are 0.</summary>
public static class UtilsSerialization
{
    public static Map Serialize(Vector2 vec) => new() { ["x"] = vec.X, ["y"] = vec.Y };

    public static Map Serialize(Vector3 vec) => new() { ["x"] = vec.X, ["y"] = vec.Y, ["z"] = vec.Z };

    public static Map Serialize(Vector4 vec) => new() { ["x"] = vec.X, ["y"] = vec.Y, ["z"] = vec.Z, ["w"] = vec.W };

    public static Map Serialize((int X, int Y) vec) => new() { ["x"] = vec.X, ["y"] = vec.Y };

    public static Map Serialize((int X, int Y, int Z) vec) => new() { ["x"] = vec.X, ["y"] = vec.Y, ["z"] = vec.Z };

    /// <summary>
    /// Reads four parts and drops the last two, so a map with only x and y does, and a z in it is
    /// ignored.
    /// </summary>
    public static Vector2 DeserializeVec2(Map serializedVector) => DeserializeVec4(serializedVector).AsVector2();

    public static Vector3 DeserializeVec3(Map serializedVector) => DeserializeVec4(serializedVector).AsVector3();

    public static Vector4 DeserializeVec4(Map serializedVector) => new(
        serializedVector.GetValueForKey("x", 0f), serializedVector.GetValueForKey("y", 0f),
        serializedVector.GetValueForKey("z", 0f), serializedVector.GetValueForKey("w", 0f));

    /// <summary>
    /// Doesn't go through DeserializeVec4, because a float can't hold each whole number above
    /// 16,777,216.
    /// </summary>
    public static (int X, int Y) DeserializeVec2Int(Map serializedVector) => (serializedVector.GetValueForKey("x", 0), serializedVector.GetValueForKey("y", 0));

    public static (int X, int Y, int Z) DeserializeVec3Int(Map serializedVector) =>
        (serializedVector.GetValueForKey("x", 0), serializedVector.GetValueForKey("y", 0), serializedVector.GetValueForKey("z", 0));

    public static List<Map> SerializeObjectList<T>(IEnumerable<T> records) where T : ISerialized => [.. records.Select(static record => record.Serialize())];

    extension(Helpers)
    {
        public static List<float> vector2toList(Vector2 vector) => [vector.X, vector.Y];

        public static List<float> vector3toList(Vector3 vector) => [vector.X, vector.Y, vector.Z];

        public static List<float> vector4toList(Vector4 vector) => [vector.X, vector.Y, vector.Z, vector.W];

        // W comes last, and listToQuaternion relies on that order.
        public static List<float> quaternionToList(Quaternion turn) => [turn.X, turn.Y, turn.Z, turn.W];

        public static Vector2 listToVector2(object? list) => new(Part(list, 0), Part(list, 1));

        public static Vector3 listToVector3(object? list) => new(Part(list, 0), Part(list, 1), Part(list, 2));

        public static Vector4 listToVector4(object? list) => new(Part(list, 0), Part(list, 1), Part(list, 2), Part(list, 3));

        public static Quaternion listToQuaternion(object? list) => new(Part(list, 0), Part(list, 1), Part(list, 2), Part(list, 3));
    }

    /// <summary>
    /// The non-generic IList takes a List&lt;float&gt; as well as a list of mixed objects. Null,
    /// something that is no list, or too short a list throws; entries beyond those asked for are
    /// ignored.
    /// </summary>
    static float Part(object? list, int index) => Values.Float(((System.Collections.IList)list!)[index]);
}
