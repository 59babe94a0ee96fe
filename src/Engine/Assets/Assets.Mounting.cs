namespace Engine;

public static partial class Assets
{
    static readonly Lazy<Kind[]> _kinds = new(static () => [.. typeof(Assets).Assembly.GetTypes()
        .Where(static type => Array.Exists(type.GetInterfaces(), i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IAsset<>)))
        .Select(static type => (Kind)Activator.CreateInstance(typeof(Kind<>).MakeGenericType(type))!)]);

    /// <summary>
    /// Lets the files of another folder ("art/…", "templates/…") be found before all others. With <paramref name="preload"/>
    /// they are loaded before the task ends, outside the frame loop, so that nothing has to wait for them later.
    /// </summary>
    public static async Task Mount(string folder, bool preload = false)
    {
        HashSet<string> paths = [.. _kinds.Value.SelectMany(kind => kind.Paths(folder))];
        _mounted = [folder, .. _mounted];
        Forget(asset => paths.Contains(asset.Path));
        if (preload)
            await Pending.Run(() => Array.ForEach(_kinds.Value, kind => kind.Preload(folder)));
    }

    /// <summary>Takes a folder out again, and lets go of what was loaded from it. What still shows stays as it is.</summary>
    public static void Unmount(string folder)
    {
        _mounted = Array.FindAll(_mounted, other => other != folder);
        Forget(asset => asset.Place == folder);
    }

    static void Forget(Predicate<Loaded> which)
    {
        foreach (((Type, string) key, Loaded asset) in _loaded)
            if (which(asset))
                _loaded.TryRemove(key, out _);
    }

    /// <summary>A kind of assets that is known by its folder only.</summary>
    abstract class Kind
    {
        public abstract IEnumerable<string> Paths(string place);
        public abstract void Preload(string place);
    }

    sealed class Kind<T> : Kind where T : class, IAsset<T>
    {
        public override IEnumerable<string> Paths(string place) => NamesIn<T>(place).Select(static name => $"{T.Folder}/{name}");

        public override void Preload(string place)
        {
            foreach (string name in NamesIn<T>(place))
                Get<T>(name);
        }
    }
}
