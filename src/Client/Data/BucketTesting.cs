namespace Ridar;

/// <summary>Writes the design changes of the player's A/B tests over the tables and templates.</summary>
public static class BucketTesting
{
    static readonly OrderedDictionary<int, int> _BucketJoins = [];
    static readonly HashSet<string> _overridden = [];

    static BucketTesting() => Statics.OnReset(() =>
    {
        _BucketJoins.Clear();
        _overridden.Clear();
    });

    /// <summary>Called with every reply that refreshes the player's own record.</summary>
    public static void AfterGetMe()
    {
        if (Game.Me != null)
            AddNewOverrides();
    }

    /// <summary>
    /// Makes the tables what the server sent plus the changes of the buckets that the player is in now. Where two buckets
    /// change the same cell, the later one wins; templates follow the last bucket alone.
    /// </summary>
    public static void AddNewOverrides()
    {
        ReadJoins();
        TypeSelect.Singleton.dropOverrides(_overridden);
        _overridden.Clear();
        Map? templates = null;
        foreach (int bucket in _BucketJoins.Values)
        {
            if (TypeSelect.Select("bucket_test_buckets", bucket) is not { } row)
                continue;
            if (Overrides(row, "type_overrides") is { } tables)
            {
                _overridden.UnionWith(tables.Keys);
                TypeSelect.SetMultiOverrides([tables]);
            }
            templates = Overrides(row, "prefab_overrides");
        }
        Helpers.SetPrefabOverrides(templates);
    }

    /// <summary>The player's bucket in that test, -1 when they are in none.</summary>
    public static int MyBucket(int bucketTestId) => _BucketJoins.GetValueOrDefault(bucketTestId, -1);

    static void ReadJoins()
    {
        _BucketJoins.Clear();
        if (Game.Me!.personal.nativeData.GetValueOrDefault("bucket_joins") is not { } stored)
            return;
        foreach (object? join in stored as List<object?> ?? Json.ParseList(Values.Text(stored)) ?? [])
            if (join is List<object?> { Count: 2 } pair && Values.TryInt(pair[0], out int test) && Values.TryInt(pair[1], out int bucket) && test != 0 && bucket != 0)
                _BucketJoins.TryAdd(test, bucket);
    }

    static Map? Overrides(TypeRow row, string column) =>
        row.hasColumn(column) && row.getString(column) is not ("" or "0" or "{}") and var text ? Json.ParseMap(text) : null;
}
