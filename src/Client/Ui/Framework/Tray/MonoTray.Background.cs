using System.Collections;

namespace Ridar;

public partial class MonoTray
{
    /// <summary>The items of several lists, of which one is shown.</summary>
    readonly Dictionary<int, List<SceneObject>> _vuzavoviCache = [];
    int _cachedActive;

    /// <summary>Fills one of them. Another one that is wanted meanwhile comes first, and this one goes on when it is shown again.</summary>
    Routine? _cachedFilling;

    public bool isCached(int key) => _vuzavoviCache.ContainsKey(key);

    public List<SceneObject>? cachedVuzavovis(int key) => _vuzavoviCache.GetValueOrDefault(key);

    public int cacheCount(int key) => cachedVuzavovis(key)?.Count ?? 0;

    /// <summary>Hides the list that is shown now.</summary>
    public void disableCachedVuzavovis() => Show(cachedVuzavovis(_cachedActive), false);

    /// <summary>
    /// Makes the items hidden, a block at once and then one a frame, and shows them when there are enough. With a cache the list of
    /// that number is kept, and shown again without being made anew, when players come back to its tab.
    /// </summary>
    /// <param name="blockSize">-1 for all of them in this frame.</param>
    /// <param name="blockReadyCallback">The first block can be seen.</param>
    public void fillWithAsync(List<TieInDataSource> list, Action? callback = null, bool cache = false, int cacheId = 0, bool forceRefresh = false,
        int blockSize = -1, Action? blockReadyCallback = null)
    {
        if (cache)
            _cachedFilling?.Stop();
        if (cache && forceRefresh && cachedVuzavovis(cacheId) is { } old)
        {
            foreach (SceneObject item in old)
                item.Destroy();
            old.Clear();
        }
        Routine filling = Run(fillAsync(list, cache, cacheId, callback, blockSize, blockReadyCallback));
        _onClear += filling.Stop;
        if (cache)
            _cachedFilling = filling;
    }

    public void fillWithAsync(List<object?> list, Action? callback = null, bool cache = false, int cacheId = 0, bool forceRefresh = false) =>
        fillWithAsync(list.ConvertAll(static map => new TieInDataSource(map as Map)), callback, cache, cacheId, forceRefresh);

    public IEnumerator fillAsync(List<TieInDataSource> list, bool cache, int cacheId, Action? callback = null, int blockSize = -1, Action? blockReadyCallback = null)
    {
        _index = 0;
        bool blockEnabled = false;
        List<SceneObject> items = [], hidden = [];
        disableCachedVuzavovis();
        _cachedActive = cacheId;
        if (cache && cachedVuzavovis(cacheId) is { } kept)
        {
            items = kept;
            if (blockSize != -1 && kept.Count > blockSize || kept.Count == list.Count)
                ShowBlock(kept);
        }
        else if (cache)
            _vuzavoviCache[cacheId] = items;

        for (int i = items.Count; i < list.Count; i++)
        {
            if (addDefaultVuzavovi(list[i]) is not { } item)
                continue;
            items.Add(item);
            if (blockSize == -1)
                item.Active = false;
            else if (hidden.Count < blockSize)
            {
                item.Active = false;
                hidden.Add(item);
            }
            else if (blockEnabled)
                yield return null;
            else
            {
                ShowBlock(hidden);
                hidden.Clear();
            }
        }
        yield return null;
        bool shown = cacheId == _cachedActive;
        if (!blockEnabled)
            ShowBlock([]);
        Show(items, shown);
        filling = false;
        if (shown)
            callback?.Invoke();

        void ShowBlock(List<SceneObject> block)
        {
            blockEnabled = true;
            if (cacheId != _cachedActive)
                return;
            blockReadyCallback?.Invoke();
            Show(block, true);
        }
    }

    static void Show(List<SceneObject>? items, bool shown)
    {
        foreach (SceneObject item in items ?? [])
            item.Active = shown;
    }
}
