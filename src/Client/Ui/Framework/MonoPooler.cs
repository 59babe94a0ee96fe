namespace Ridar;

/// <summary>Keeps pieces that are needed often, switched off, until somebody wants one again. They outlive the scene.</summary>
public static class MonoPooler
{
    static readonly Dictionary<string, Queue<SceneObject>> _Pool = [];
    static SceneObject? _PoolContainer;

    static MonoPooler() => Statics.OnReset(() =>
    {
        _Pool.Clear();
        _PoolContainer = null;
    });

    public static SceneObject PoolContainer
    {
        get
        {
            if (!Exists(_PoolContainer))
                _PoolContainer = new SceneObject("Pooling") { Active = false, Survives = true };
            return _PoolContainer;
        }
    }

    public static Queue<SceneObject> Pool(string path) => _Pool.TryGetValue(path, out Queue<SceneObject>? queue) ? queue : _Pool[path] = [];

    public static int PoolSize(string path) => Pool(path).Count;

    /// <summary>One that waits, or a new one. It has no parent yet. Null when there is no such template.</summary>
    public static SceneObject? Get(string path)
    {
        SceneObject? instance;
        do
            if (!Pool(path).TryDequeue(out instance))
            {
                if (Helpers.CreateSceneObject(path) is not { } made)
                    return null;
                instance = MakePoolable(made, path);
            }
        while (!Exists(instance) || instance.IsDestroyed);

        instance.SetParent(null);
        MonoPoolable piece = instance.Get<MonoPoolable>()!;
        piece.IsPooled = false;
        piece.didExitPool();
        instance.Active = true;
        return instance;
    }

    /// <summary>Makes one for later.</summary>
    public static void Create(string path) => Helpers.CreateSceneObject(path, made => Return(MakePoolable(made, path)));

    /// <summary>Puts a piece back. What can't be pooled, or is there already, stays as it is.</summary>
    public static void Return(SceneObject? instance)
    {
        if (!Exists(instance) || instance.IsDestroyed || instance.Get<MonoPoolable>() is not { IsPooled: false } piece)
            return;
        piece.IsPooled = true;
        piece.didEnterPool();
        instance.Active = false;
        instance.SetParent(PoolContainer);
        Pool(piece.source).Enqueue(instance);
    }

    static SceneObject MakePoolable(SceneObject made, string path)
    {
        MonoPoolable piece = made.GetOrAdd<MonoPoolable>();
        if (piece.source.Length == 0)
            piece.source = path;
        return made;
    }
}
