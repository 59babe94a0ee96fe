namespace Ridar;

/// <summary>
/// Offers side by side. "_overrides" changes single places: [{"_override_index": 0, "_prefab": "shop/LargeOffer", "_index": 2}] gives the
/// first another look and moves it to the third place.
/// </summary>
public class ShopTray : ShopDisplay
{
    /// <summary>Looks again when something can be bought, or no longer.</summary>
    [Field] bool _autoRefreshTray = true;

    /// <summary>-1 for all.</summary>
    [Field] int _maxItems = -1;

    readonly List<ShopItem> _shopItemsActive = [];

    public IReadOnlyList<ShopItem> shopItemsActive => _shopItemsActive;

    protected override void fill()
    {
        _shopItemsActive.Clear();
        Map[] overrides = [.. (_data.GetValueOrDefault("_overrides") as List<object?> ?? []).OfType<Map>()];
        List<SceneObject> made = [];
        for (int i = 0; i < _display.Count; i++)
        {
            Entry entry = _display[i];
            if (_autoRefreshTray && entry.Item != null)
                entry.Item.onUpdateAvailablilty += refreshTray;
            if (_maxItems != -1 && made.Count >= _maxItems || !entry.IsShowable || entry.Item != null && !checkAvailable(entry.Item, i))
                continue;
            string path = At(made.Count)?.GetValueForKey("_prefab", "") ?? "";
            if (Create(entry, path: path) is not { } shown)
                continue;
            made.Add(shown);
            if (entry.Item != null)
                _shopItemsActive.Add(entry.Item);
        }
        for (int i = 0; i < made.Count; i++)
            if (At(i) is { } moved && moved.GetValueForKey("_index", -1) is >= 0 and var index)
                Object.Children[i].SiblingIndex = Math.Min(index, made.Count - 1); // where the moves before have left it
        if (made.Count == 0)
            NothingToShow();

        Map? At(int place) => Array.Find(overrides, other => other.GetValueForKey("_override_index", -1) == place);
    }

    /// <param name="place">Among all that there are.</param>
    protected virtual bool checkAvailable(ShopItem item, int place) => true;

    public void refreshTray() => LookAgain(() => fillWith(_data));
}
