namespace Ridar;

/// <summary>
/// Shows offers that data names: a <see cref="TieInReceiver"/> beside it hands it {"_shop_items": [601], "_shop_categories": [3],
/// "_sale_themes": [1], "_sale_ids": []}, and it shows what the player can buy of that, the most important first. "_chicklets" adds
/// things that are no offers, "_prefab" names another template for the items, "_item_data" gives all of them values that they lack.
/// </summary>
public abstract class ShopDisplay : Component, ITieInReceiver
{
    [Field] Template? _defaultPrefab;

    /// <summary>Whether the data may name other templates.</summary>
    [Field] bool _allowPrefabOverrides = true;

    /// <summary>Shown beside the offers.</summary>
    [Field] List<DisplayItem> _displayItems = [];

    /// <summary>What it shows, in this order.</summary>
    private protected readonly List<Entry> _display = [];
    protected Map _data = [];
    bool _looksAgain;

    /// <summary>There is nothing to show.</summary>
    public event Action? onNoShopItemsAvailable;

    /// <summary>The player has bought one of them.</summary>
    public event Action? onItemBought;

    public int Count => _display.Count;

    /// <summary>An offer, or something else that stands among them.</summary>
    private protected sealed record Entry(ShopItem? Item, DisplayItem? Other)
    {
        public SceneObject? Made { get; set; }
        public int Priority => (Item?.priority ?? Other!.priority) is -1 ? int.MaxValue : Item?.priority ?? Other!.priority;
        public bool IsShowable => Item?.available ?? true;
    }

    public void process(object? value)
    {
        if (value is Map data)
            fillWith(data);
        else
            Log.Error($"'{Object.Path}' can't show '{Values.Text(value)}' as offers.");
    }

    public void fillWith(Map data)
    {
        _data = data;
        Forget();
        foreach (ShopItem item in Helpers.ParseShopData(data))
            _display.Add(new(item, null));
        IEnumerable<Map> entries = (data.GetValueOrDefault("_chicklets") as List<object?> ?? []).OfType<Map>();
        foreach (DisplayItem other in entries.Select(static entry => new DisplayItem(entry)).Concat(_displayItems))
            _display.Add(new(null, other));
        Entry[] sorted = [.. _display.OrderByDescending(static entry => entry.Priority)];
        _display.Clear();
        _display.AddRange(sorted);
        fill();
    }

    protected abstract void fill();

    /// <summary>Runs the action in the next frame, however often this is called until then.</summary>
    protected void LookAgain(Action look)
    {
        if (_looksAgain)
            return;
        _looksAgain = true;
        Game.WaitOneFrame(() =>
        {
            _looksAgain = false;
            if (Exists(this))
                look();
        });
    }

    protected void NothingToShow() => onNoShopItemsAvailable?.Invoke();

    /// <summary>Makes what an entry looks like, and fills it.</summary>
    /// <param name="path">The template that this place asks for.</param>
    private protected SceneObject? Create(Entry entry, SceneObject? parent = null, string path = "")
    {
        parent ??= Object;
        SceneObject? made;
        TieInDataSource source;
        if (entry.Item is { } item)
        {
            source = item.getDataSource();
            foreach ((string key, object? value) in _data.GetValueOrDefault("_vuzavovi_display") as Map ?? [])
                source[key] = value;
            source.merge(_data.GetValueOrDefault("_item_data") as Map, overwriteExisting: false);
            string own = $"_prefab{_data.GetValueForKey("_prefab_suffix", "")}";
            string template = path.Length > 0 ? path : source.hasColumn(own) ? source.getString(own) : _data.GetValueForKey("_prefab", "");
            made = _allowPrefabOverrides && template.Length > 0 ? Helpers.CreateSceneObject(template, parent) : _defaultPrefab?.Create(parent);
        }
        else
        {
            source = new(entry.Other!.data);
            made = entry.Other.prefabPath.Length > 0 ? Helpers.CreateSceneObject(entry.Other.prefabPath, parent) : entry.Other.prefab?.Create(parent);
        }
        entry.Made = made;
        made?.GetBelow<ShopItemButtonMachine>()?.onBuy += () => onItemBought?.Invoke();
        made?.Get<TieInDispatcher>()?.dispatch(source);
        return made;
    }

    /// <summary>Takes away what it shows.</summary>
    protected void Forget()
    {
        foreach (Entry entry in _display)
        {
            entry.Item?.dispose();
            if (Exists(entry.Made))
            {
                entry.Made.SetParent(null);
                entry.Made.Destroy();
            }
        }
        _display.Clear();
    }

    protected override void OnDestroy()
    {
        foreach (Entry entry in _display)
            entry.Item?.dispose();
    }

    /// <summary>Something that stands among offers, and is none.</summary>
    public sealed class DisplayItem
    {
        public DisplayItem() { }

        public DisplayItem(Map data) => (this.data, prefabPath, priority) = (data, data.GetValueForKey("_prefab", ""), data.GetValueForKey("_priority", 0));

        [Field] public int priority { get; private set; }
        [Field] public Template? prefab { get; private set; }
        [Field] public string prefabPath { get; private set; } = "";
        public Map data { get; } = [];
    }
}
