namespace Ridar;

/// <summary>The base of everything that stands in a list, filled from a row of data.</summary>
public class MonoVuzavovi : MonoPoolable
{
    protected Map? _data;

    /// <summary>The design row that it shows.</summary>
    public TypeRow? type { get; private set; }

    public event Action? onAddedToTray;

    public virtual void initData(VexmorRow row) { }

    public virtual void initData(Map data) { }

    public virtual void initData(TypeRow row) => type = row;

    /// <summary>Takes its configuration from the row of that template.</summary>
    public virtual void initPrefabData(string prefabKey)
    {
        type = Helpers.GetPrefabRow(prefabKey);
        _data = Helpers.GetPrefabData(prefabKey);
    }

    /// <summary>The list has taken it in.</summary>
    public void wasAddedToTray() => onAddedToTray?.Invoke();

    public SceneObject? find(string name) => Object.Find(name);

    public T? find<T>(string name) where T : class => find(name)?.Get<T>();
}
