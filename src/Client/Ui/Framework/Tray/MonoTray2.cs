namespace Ridar;

/// <summary>
/// A list that code fills: every entry becomes an item with a component of the kind C, which a callback then gets together with it.
/// It stands on the object that the items hang below, such as the content of a kit/ScrollList:
/// <code>_tray.fillWithLazy&lt;VuzavoviRank, Rank&gt;(ranks, initialization: (item, rank) => item.initialize(rank));</code>
/// </summary>
public sealed partial class MonoTray2 : Component
{
    [Field] Template? _vuzavoviPrefabDefault;

    Action? _onClear;
    BlockFiller? _filler;

    public void setVuzavoviPrefabDefault(Template vuzavoviPrefabDefault) => _vuzavoviPrefabDefault = vuzavoviPrefabDefault;

    public SceneObject createVuzavoviDefault() =>
        Helpers.CreateSceneObject(_vuzavoviPrefabDefault ?? throw new InvalidOperationException($"The list '{Object.Path}' has no template for its items."), Object)!;

    public SceneObject addDefaultVuzavovi() => createVuzavoviDefault();

    public C addDefaultVuzavovi<C>(Action<C>? initialization = null) where C : MonoVuzavovi => addVuzavovi<C, object?>(null, (item, _) => initialization?.Invoke(item));

    /// <summary>Adds an item of the list's own kind, or the one that the override has for the entry.</summary>
    public C addVuzavovi<C, T>(T d, Action<C, T>? initialization = null, Func<T, C?>? overrideGameObject = null, bool parentOverrideToTray = true) where C : MonoVuzavovi
    {
        C? c = overrideGameObject?.Invoke(d);
        if (!Exists(c) || c.Object.IsDestroyed)
            c = createVuzavoviDefault().Get<C>() ?? throw new InvalidOperationException($"The template '{_vuzavoviPrefabDefault!.Name}' has no {typeof(C).Name} on its root.");
        else if (parentOverrideToTray)
            c.Object.SetParent(Object);
        initialization?.Invoke(c, d);
        c.wasAddedToTray();
        return c;
    }

    /// <summary>Takes in an object that is there already, last or at that place.</summary>
    public C addVuzavoviObject<C>(SceneObject chicklet, Action<C>? initialization = null, int index = -1) where C : MonoVuzavovi
    {
        C c = addVuzavovi<C, SceneObject>(chicklet, (item, _) => initialization?.Invoke(item), static o => o.Get<C>());
        if (index >= 0 && index < Object.Children.Count)
            c.Object.SiblingIndex = index;
        return c;
    }

    /// <summary>Adds an item for each entry, now. Long lists open faster with <see cref="fillWithLazy{C,T}(IEnumerable{T},int,int,Action{C,T},Func{T,C})"/>.</summary>
    public List<C> fillWith<C, T>(IEnumerable<T> data, Action<C, T>? initialization = null, Func<T, C?>? overrideGameObject = null,
        bool parentOverrideToTray = true) where C : MonoVuzavovi
    {
        List<C> items = [];
        foreach (T entry in data)
            items.Add(addVuzavovi(entry, initialization, overrideGameObject, parentOverrideToTray));
        return items;
    }

    /// <summary>The same in place of what the list has shown so far. Whatever can be filled a second time wants this one.</summary>
    public List<C> refillWith<C, T>(IEnumerable<T> data, Action<C, T>? initialization = null, Func<T, C?>? overrideGameObject = null) where C : MonoVuzavovi
    {
        clear();
        return fillWith(data, initialization, overrideGameObject);
    }

    /// <summary>Fills the list, and moves it to one of the items.</summary>
    public List<C> fillWith<C, T>(IEnumerable<T> data, Action<C, T>? initialization, Func<T, C?>? overrideGameObject, int scrollToVuzavoviIndex,
        ScrollPlace scrollToVuzavoviType = ScrollPlace.Center, float scrollToVuzavoviDuration = 1) where C : MonoVuzavovi
    {
        List<C> items = fillWith(data, initialization, overrideGameObject);
        if (items.Count > 0)
            scrollToVuzavovi(items[Math.Clamp(scrollToVuzavoviIndex, 0, items.Count - 1)].Object, scrollToVuzavoviType, null, scrollToVuzavoviDuration);
        return items;
    }

    /// <summary>Items of different kinds, by the keys of their templates, each configured by the row of its key.</summary>
    public List<C> fillWith<C>(IEnumerable<string> prefabKeys, Action<C, TypeRow?>? initialization = null) where C : MonoVuzavovi => fillWith<C, string>(prefabKeys, (item, key) =>
    {
        item.initPrefabData(key);
        initialization?.Invoke(item, item.type);
    }, key => Helpers.CreatePrefab<C>(key, Object));

    public void fillWithLazy<C, T>(IEnumerable<T> data, int blockSize = 30, Action<C, T>? initialization = null, Func<T, C?>? overrideGameObject = null) where C : MonoVuzavovi =>
        fillWithLazy(data, blockSize, blockSize, initialization, overrideGameObject);

    /// <summary>Adds the first items in the next frame, and more of them as players scroll.</summary>
    public void fillWithLazy<C, T>(IEnumerable<T> data, int blockSize, int firstBlockSize, Action<C, T>? initialization = null,
        Func<T, C?>? overrideGameObject = null) where C : MonoVuzavovi
    {
        var filler = new LazyFiller<C, T>(this, data, initialization, overrideGameObject, blockSize, firstBlockSize);
        _filler = filler;
        _onClear += filler.clear;
    }

    /// <summary>The same in place of what the list has shown so far.</summary>
    public void refillWithLazy<C, T>(IEnumerable<T> data, Action<C, T>? initialization = null, Func<T, C?>? overrideGameObject = null) where C : MonoVuzavovi
    {
        clear();
        fillWithLazy(data, initialization: initialization, overrideGameObject: overrideGameObject);
    }

    /// <summary>Empties the list. What still fills it stops.</summary>
    public void clear()
    {
        Object.DestroyChildren();
        _onClear?.Invoke();
        _onClear = null;
        _filler = null;
    }

    /// <summary>The same, with a last word to each item.</summary>
    public void clear<C>(Action<C> preDestroyAction) where C : MonoVuzavovi
    {
        for (int i = Object.Children.Count - 1; i >= 0; i--)
            if (Object.Children[i].Get<C>() is { } item)
                preDestroyAction(item);
        clear();
    }

    /// <summary>Moves the list until the item shows there; one that would be made later is made now. Nothing happens when there is none.</summary>
    public void scrollToVuzavovi(int scrollToVuzavoviIndex, ScrollPlace scrollToVuzavoviType = ScrollPlace.Center,
        Action? onScrollComplete = null, float scrollToVuzavoviDuration = 1)
    {
        if (_filler != null)
            _filler.Hurry(scrollToVuzavoviIndex + 2 - Object.Children.Count, Scroll); // one of them is the mark at the end
        else
            Scroll();

        void Scroll()
        {
            if (scrollToVuzavoviIndex >= 0 && scrollToVuzavoviIndex < Object.Children.Count)
                scrollToVuzavovi(Object.Children[scrollToVuzavoviIndex], scrollToVuzavoviType, onScrollComplete, scrollToVuzavoviDuration);
        }
    }

    public void scrollToVuzavovi(SceneObject scrollToMe, ScrollPlace scrollToVuzavoviType = ScrollPlace.Center,
        Action? onScrollComplete = null, float scrollToVuzavoviDuration = 1) =>
        Helpers.ScrollToObject(scrollToMe, scrollToVuzavoviType, scrollToVuzavoviDuration, onScrollComplete);
}
