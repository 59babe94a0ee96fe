namespace Ridar;

/// <summary>
/// A list that data fills. Every entry becomes an item: made from the template that the data names, that a filter picks for its
/// row, or from the usual one. The item's <see cref="TieInDispatcher"/> gets the entry. Lists whose items code fills are a
/// <see cref="MonoTray2"/>.
/// </summary>
public partial class MonoTray : Component
{
    /// <summary>All at once, as players scroll, hidden over several frames, or from the pools.</summary>
    public enum LoadType { None = 0, Lazy = 1, Background = 2, MonoPooled = 3 }

    /// <summary>The first whose conditions a row meets says what its item is made from.</summary>
    [Field] List<Filter> _filters = [];
    [Field] LoadType _loadType;

    /// <summary>Items at once, for lists that are filled bit by bit.</summary>
    [Field] int _blockSize = 30;

    [Field] Template? _vuzavoviPrefabDefault;
    [Field] SceneObject? _emptyMessage;
    [Field] SceneObject? _loadingMessage;

    /// <summary>The items that the template has already are filled first.</summary>
    [Field] bool _dispatchToChildren;

    LayoutGroup? _grid;
    int _index;
    bool _filling;
    Action? _onClear;
    BlockFiller? _filler;

    public event Action<SceneObject>? OnAdd;
    public event Action<SceneObject>? OnRemove;
    public event Action? OnChange;

    public Template? VuzavoviPrefabDefault { get => _vuzavoviPrefabDefault; set => _vuzavoviPrefabDefault = value; }

    public LayoutGroup? layout => Exists(_grid) ? _grid : _grid = Object.GetBelow<LayoutGroup>(inactiveToo: true);

    /// <summary>What the items hang below: the object with the layout, or the tray's own where there is none.</summary>
    public SceneObject chicklets => layout?.Object ?? Object;

    public bool filling
    {
        get => _filling;
        set
        {
            _filling = value;
            updateMessages();
        }
    }

    /// <summary>Adds an item of the kind that the data, its row or the tray asks for, and gives it the data. Null when there is no template for it.</summary>
    public SceneObject? addDefaultVuzavovi(TieInDataSource? datasource = null, TypeRow? row = null, bool isMonoPooled = false)
    {
        SceneObject? item =
            _dispatchToChildren && _index < chicklets.Children.Count ? chicklets.Children[_index] :
            datasource?.hasColumn("_prefab") == true ? Make(datasource.getObject("_prefab"), isMonoPooled) :
            getPrefab(row, isMonoPooled);
        return item == null ? null : addVuzavovi(item, datasource: datasource);
    }

    /// <summary>The same, with what remains to be done to the item.</summary>
    public SceneObject? addDefaultVuzavovi<T>(Action<T>? initialization = null) where T : class
    {
        SceneObject? item = addDefaultVuzavovi();
        if (item?.Get<T>() is { } component)
            initialization?.Invoke(component);
        return item;
    }

    /// <summary>An item made by the row's filter, without data.</summary>
    public SceneObject? addCustomVuzavovi(TypeRow row) => getPrefab(row) is { } item ? addVuzavovi(item) : null;

    /// <summary>Takes in an object, last or at that place.</summary>
    public SceneObject? addVuzavovi(SceneObject c, int index = -1, bool sendEvents = true, TieInDataSource? datasource = null)
    {
        if (!Exists(this) || Object.IsDestroyed)
        {
            c.Destroy();
            return null;
        }
        c.SetParent(chicklets);
        if (index >= 0)
            c.SiblingIndex = index;
        if (datasource != null)
            c.Get<TieInDispatcher>()?.dispatch(datasource);
        _index++;
        if (sendEvents)
        {
            OnAdd?.Invoke(c);
            OnChange?.Invoke();
            updateMessages();
        }
        c.Get<MonoVuzavovi>()?.wasAddedToTray();
        return c;
    }

    /// <summary>A new item that is not in the list yet.</summary>
    public SceneObject? getPrefab(TypeRow? row, bool isMonopooled = false) =>
        Make((row == null ? null : _filters.Find(filter => filter.checkFilter(row))?.prefabOverride) ?? _vuzavoviPrefabDefault, isMonopooled);

    static SceneObject? Make(object? template, bool pooled) => template switch
    {
        null => null,
        _ when !pooled => Helpers.CreateSceneObject(template),
        Template named => MonoPooler.Get(named.Name),
        _ => MonoPooler.Get(Values.Text(template)),
    };

    /// <summary>Hands an item over to whoever goes on with it; until then it stays where it was on the screen, below everything.</summary>
    public void remove(SceneObject c, bool sendEvents = true)
    {
        c.SetCanvasLayer(CanvasManager.Layer.BottomMost, worldPositionStays: true);
        if (!sendEvents)
            return;
        OnRemove?.Invoke(c);
        OnChange?.Invoke();
        Game.WaitOneFrame(updateMessages);
    }

    /// <summary>Empties the list. What still fills it stops.</summary>
    public void clear()
    {
        _onClear?.Invoke();
        _onClear = null;
        _filler = null;
        if (_loadType == LoadType.MonoPooled)
            for (int i = chicklets.Children.Count - 1; i >= 0; i--)
                MonoPooler.Return(chicklets.Children[i]);
        chicklets.DestroyChildren();
        _vuzavoviCache.Clear();
        OnChange?.Invoke();
        Game.WaitOneFrame(updateMessages);
    }

    public void updateMessages()
    {
        if (!Exists(this) || Object.IsDestroyed)
            return;
        if (_loadingMessage != null)
            _loadingMessage.Active = _filling;
        if (_emptyMessage != null)
            _emptyMessage.Active = !_filling && chicklets.Children.Count == 0;
    }

    public void setHorizontalScroll(bool flag)
    {
        if (Object.GetAbove<ScrollView>() is { } view)
            view.Horizontal = flag;
    }

    public void setVerticalScroll(bool flag)
    {
        if (Object.GetAbove<ScrollView>() is { } view)
            view.Vertical = flag;
    }

    /// <summary>
    /// Moves the list until the item shows there; one that would be made later is made now. The callback comes once, also when there is
    /// no such item.
    /// </summary>
    public void scrollToVuzavovi(int index, ScrollPlace placementType = ScrollPlace.Start, Action? callback = null, float duration = 1)
    {
        Game.WaitOneFrame(() =>
        {
            if (_filler != null && Exists(this))
                _filler.Hurry(index + 2 - chicklets.Children.Count, Scroll); // one of them is the mark at the end
            else
                Scroll();
        });

        void Scroll()
        {
            if (Exists(this) && index >= 0 && index < chicklets.Children.Count)
                Helpers.ScrollToObject(chicklets.Children[index], placementType, duration, callback);
            else
                callback?.Invoke();
        }
    }

    public void scrollToVuzavovi(SceneObject c, ScrollPlace placementType = ScrollPlace.Start, Action? callback = null, float duration = 1) => Game.WaitOneFrame(() =>
    {
        if (Exists(c))
            Helpers.ScrollToObject(c, placementType, duration, callback);
    });

    protected override void OnCreate() => updateMessages();
}
