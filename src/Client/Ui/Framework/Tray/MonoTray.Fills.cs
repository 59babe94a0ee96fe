namespace Ridar;

public partial class MonoTray
{
    /// <summary>An item for each source, in the way that the tray is filled. The callback may come before all of them are there.</summary>
    public void fillWith(IEnumerable<TieInDataSource> dataSources, Action? onFillComplete = null)
    {
        _index = 0;
        switch (_loadType)
        {
            case LoadType.MonoPooled:
                fillWithPooled(dataSources, onFillComplete);
                return;
            case LoadType.Background:
                fillWithAsync([.. dataSources], onFillComplete, blockSize: _blockSize);
                return;
            case LoadType.Lazy:
                new LazyFiller(this, _blockSize).fillWith(dataSources).fill();
                break;
            default:
                foreach (TieInDataSource source in dataSources)
                    addDefaultVuzavovi(source);
                break;
        }
        onFillComplete?.Invoke();
    }

    /// <summary>An item for each row; or, not by default, one that its filter makes and that gets no data.</summary>
    public List<SceneObject> fillWith(IEnumerable<TypeRow> typeRows, bool useDefault = true)
    {
        _index = 0;
        List<SceneObject> items = [];
        foreach (TypeRow row in typeRows)
            if (!useDefault)
                addCustomVuzavovi(row);
            else if (addDefaultVuzavovi(new TieInDataSource(row)) is { } item)
                items.Add(item);
        return items;
    }

    /// <summary>As items that the rows' filters choose, each with what remains to be done to it.</summary>
    public List<SceneObject> fillWith<T>(IEnumerable<TypeRow> typeRows, Action<T>? initialization) where T : class
    {
        _index = 0;
        List<SceneObject> items = [];
        foreach (TypeRow row in typeRows)
            if (addDefaultVuzavovi(new TieInDataSource(row), row) is { } item)
            {
                items.Add(item);
                if (item.Get<T>() is { } component)
                    initialization?.Invoke(component);
            }
        return items;
    }

    /// <summary>The usual items, or other ones for some entries, each with what remains to be done to it.</summary>
    public List<SceneObject> fillWith<C, T>(IEnumerable<T> data, Action<C, T>? initialization = null, Func<T, C?>? overrideGameObject = null) where C : MonoVuzavovi
    {
        _index = 0;
        List<SceneObject> items = [];
        foreach (T entry in data)
        {
            C? component = overrideGameObject?.Invoke(entry);
            if (Exists(component))
                component.Object.SetParent(chicklets);
            else
                component = addDefaultVuzavovi()?.Get<C>();
            if (component == null)
                continue;
            initialization?.Invoke(component, entry);
            items.Add(component.Object);
        }
        return items;
    }

    /// <summary>Items that know what to do with a design row.</summary>
    public List<SceneObject> fillWith<C>(IEnumerable<TypeRow> typeRows, Action<C, TypeRow>? initialization = null) where C : MonoVuzavovi =>
        fillWith<C, TypeRow>(typeRows, (item, row) =>
    {
        item.initData(row);
        initialization?.Invoke(item, row);
    });

    public void fillWith(IEnumerable<VexmorRow> rowSet)
    {
        _index = 0;
        foreach (VexmorRow row in rowSet)
            addDefaultVuzavovi(new TieInDataSource(row));
    }

    /// <summary>Items that know what to do with a row of the player.</summary>
    public void fillWithRow(IEnumerable<VexmorRow> rowSet) => fillWith<MonoVuzavovi, VexmorRow>(rowSet, static (item, row) => item.initData(row));

    /// <summary>An item for each map in the list; everything else is passed over.</summary>
    public void fillWith(List<object?> list)
    {
        _index = 0;
        foreach (object? entry in list)
            if (ValueLookup.Lookup(entry) is Map map)
                addDefaultVuzavovi(new TieInDataSource(map));
    }

    /// <summary>Items that know what to do with a map.</summary>
    public void fillWithDict(List<object?> list) =>
        fillWith<MonoVuzavovi, Map>(list.Select(ValueLookup.Lookup).OfType<Map>(), static (item, map) => item.initData(map));

    public void fillWithPrefab(IEnumerable<TieInDataSource> dataSources, Template prefab)
    {
        _index = 0;
        foreach (TieInDataSource source in dataSources)
            addVuzavovi(Helpers.CreateSceneObject(prefab)!, datasource: source);
    }

    /// <summary>Takes the items out of their pools, where <see cref="clear"/> brings them back to.</summary>
    public void fillWithPooled(IEnumerable<TieInDataSource> dataSources, Action? onFillComplete = null)
    {
        _loadType = LoadType.MonoPooled;
        _index = 0;
        foreach (TieInDataSource source in dataSources)
            addDefaultVuzavovi(source, isMonoPooled: true);
        onFillComplete?.Invoke();
    }
}
