namespace Engine;

/// <summary>The one tree of live objects. Its root is the screen: as large as the window, with its middle as origin.</summary>
public static class Scene
{
    static readonly List<SceneObject> _graves = [];
    static Action? _next;

    /// <summary>Another scene has taken the place of the last one.</summary>
    internal static event Action? Changed;

    public static SceneObject Root { get; private set; } = MakeRoot();

    static Scene() => Statics.OnReset(() =>
    {
        _graves.Clear();
        _next = null;
        Changed = null;
        Root = MakeRoot();
    });

    /// <summary>A new object at the top of the tree.</summary>
    public static SceneObject Add(string name) => new(name, Root);

    /// <summary>
    /// At the end of this frame, destroys everything that is not marked to survive and lets <paramref name="build"/>
    /// make the scene anew. Of several requests in one frame the last one counts.
    /// </summary>
    public static void Load(Action build) => _next = build;

    /// <summary>Loads a scene that holds what that template makes.</summary>
    public static void Load(string template) => Load(() => Template.Create(template, Root));

    internal static void Bury(SceneObject o) => _graves.Add(o);

    /// <summary>The last step of a frame.</summary>
    internal static void EndFrame()
    {
        Finish();
        if (_next is not { } build)
            return;
        _next = null;
        for (int i = Root.Children.Count - 1; i >= 0; i--)
            if (!Root.Children[i].Survives)
                Root.Children[i].Destroy();
        Finish();
        Guard.Run(build);
        Changed?.Invoke();
    }

    static void Finish()
    {
        for (int i = 0; i < _graves.Count; i++) // an end may bring further ends
            _graves[i].Finish();
        _graves.Clear();
    }

    static SceneObject MakeRoot()
    {
        var root = new SceneObject("") { Size = Screen.Size };
        root.MakeRoot();
        return root;
    }
}
