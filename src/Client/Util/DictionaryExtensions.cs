namespace Ridar;

/// <summary>Typed reads from the loosely typed maps of replies, tokens and cells. Computed values are worked out on the way.</summary>
public static class DictionaryExtensions
{
    extension(Map map)
    {
        public object? Get(string key, object? defaultValue = null) => map.TryGetValue(key, out object? value) ? ValueLookup.Lookup(value) : defaultValue;

        /// <summary>The value as a T; the fallback when there is none. Throws when it is something else.</summary>
        public T GetValueForKey<T>(string key, T fallbackValue) => map.Get(key) is { } value ? To<T>(value) : fallbackValue;

        /// <summary>The value as a rule; without any, and without a default, the empty one.</summary>
        public VexmorMLNode GetVXM(string key, VexmorMLNode? defaultValue = null) =>
            map.ContainsKey(key) ? VexmorML.Make(map.Get(key)) : defaultValue ?? VexmorML.Make("[]");

        /// <summary>The data of an event, with what the game's own analytics client adds to it about a payout.</summary>
        public Map AnalyticsDeltas(VexmorML payout, bool negativeDeltas = false) => AnalyticsManager.Client?.AddVXMDeltas(map, payout, negativeDeltas) ?? map;

        /// <summary>A list, or its JSON text, with each element as a T; empty when there is none.</summary>
        public List<T> GetList<T>(string key) => map.Get(key) switch
        {
            null or "" => [],
            List<T> same => same,
            var value => (value as List<object?> ?? Json.ParseList(value as string) ?? throw Not(key, value, "a list")).ConvertAll(static item => To<T>(ValueLookup.Lookup(item))),
        };

        /// <summary>As <see cref="GetList{T}"/>, but null when there is none.</summary>
        public List<int>? GetInts(string key) => map.ContainsKey(key) ? map.GetList<int>(key) : null;

        /// <summary>The map, or its JSON text, with each value as a T; empty when there is none.</summary>
        public Dictionary<string, T> GetDictionary<T>(string key) => map.Get(key) switch
        {
            null or "" => [],
            var value => (value as Map ?? Json.ParseMap(value as string) ?? throw Not(key, value, "a map"))
                .ToDictionary(static member => member.Key, static member => To<T>(ValueLookup.Lookup(member.Value))),
        };

        /// <summary>A record read from the map, or its JSON text, under that key; one as it is made when there is none.</summary>
        public T GetSerializedObject<T>(string key) where T : ISerialized, new() =>
            (map.Get(key) is var value && value is string text ? Json.Parse(text) : value) is Map members ? Read<T>(members) : new();

        public List<T> GetSerializedObjectList<T>(string key) where T : ISerialized, new() => map.GetList<Map>(key).ConvertAll(Read<T>);
    }

    static T Read<T>(Map members) where T : ISerialized, new()
    {
        var record = new T();
        record.Deserialize(members);
        return record;
    }

    static T To<T>(object? value) =>
        typeof(T) == typeof(bool) && value is string text && bool.TryParse(text, out bool flag) ? (T)(object)flag : VexmorRow.To<T>(value)!;

    static FormatException Not(string key, object? value, string what) => new($"'{Values.Text(value)}' under '{key}' is not {what}.");
}
