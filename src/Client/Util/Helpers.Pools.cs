using System.Collections;

namespace Ridar;

public static partial class Helpers
{
    /// <summary>How many pieces were made for later since the program started.</summary>
    public static int PooledObjectsCreated { get; private set; }

    /// <summary>
    /// Fills pools up to the wanted sizes, by template, before their pieces are needed: a few at a time, so that no frame takes
    /// long. Calls back when all are there, or as many as the settings allow.
    /// </summary>
    public static void CreatePooledObjects(IReadOnlyDictionary<string, int> pooledObjects, Action? callback = null) =>
        CoroutineManager.Make().Run(LoadPooledObjects(pooledObjects, callback));

    static IEnumerator LoadPooledObjects(IReadOnlyDictionary<string, int> pooledObjects, Action? callback)
    {
        float delay = settingFloat("pool_load_delay", 0.025f);
        int atOnce = Math.Max(1, settingInt("pool_load_size", 1)), most = settingInt("pool_max_size", 500);
        foreach ((string path, int size) in pooledObjects)
            for (int missing = size - MonoPooler.PoolSize(path); missing > 0 && PooledObjectsCreated <= most; missing -= atOnce)
            {
                for (int i = 0; i < atOnce; i++, PooledObjectsCreated++)
                    MonoPooler.Create(path);
                yield return Wait.Seconds(delay);
            }
        callback?.Invoke();
    }
}
