namespace Ridar;

/// <summary>The minigames that the calendar opens for a while.</summary>
public sealed class Wexlins
{
    static Wexlins? _Instance;

    readonly List<Wexlin> _wexlins = [];

    static Wexlins() => Statics.OnReset(static () => _Instance = null);

    public static Wexlins Instance
    {
        get
        {
            if (_Instance != null)
                return _Instance;
            _Instance = new();
            foreach (TypeRow row in TypeSelect.Select("wexlins")?.rows ?? [])
                _Instance._wexlins.Add(new(row));
            return _Instance;
        }
    }

    public IReadOnlyList<Wexlin> wexlins => _wexlins;

    /// <summary>Opens the first one that is on; false when none is.</summary>
    public static bool MakeActiveWexlin(Action<MonoModal>? initialization = null)
    {
        if (Instance._wexlins.Find(static game => game.active) is not { } open)
            return false;
        _ = MonoModal.Make<MonoModal>(initialization, open.typeRow.getString("prefab_gameplay_modal"));
        return true;
    }

    public Wexlin? getWexlinById(int id) => _wexlins.Find(game => game.id == id);

    /// <summary>Other players have their own times.</summary>
    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear()
        {
            foreach (Wexlin game in _Instance?._wexlins ?? [])
                game.dispose();
            _Instance = null;
        }
    }
}
