namespace Ridar;

/// <summary>Keeps the pictures that were used last.</summary>
public sealed class LRUSpriteCache(int capacity)
{
    readonly OrderedDictionary<string, Picture> _spriteCache = []; // few, the one used last at the end

    public Picture? Get(string spriteKey)
    {
        if (_spriteCache.Remove(spriteKey, out Picture? picture))
            _spriteCache.Add(spriteKey, picture);
        return picture;
    }

    public void Put(string key, Picture sprite)
    {
        _spriteCache.Remove(key);
        while (_spriteCache.Count >= capacity)
            _spriteCache.RemoveAt(0);
        _spriteCache.Add(key, sprite);
    }

    public void Remove(string key) => _spriteCache.Remove(key);

    /// <summary>Counts from the next picture on.</summary>
    public void updateCacheCapacity(int newCapacity) => capacity = Math.Max(1, newCapacity);
}
