namespace Ridar;

/// <summary>A feature in which things are crafted out of each other. It makes the nodes of its trees and finds them again.</summary>
public abstract class CraftingBase<T> : Component where T : CraftingNodeBase<T>
{
    protected static readonly Dictionary<int, T> _Cache = [];

    static CraftingBase() => Statics.OnReset(_Cache.Clear);

    public abstract IReadOnlyList<T> RootNodes { get; }

    public abstract T? GetCraftingNodeById(int id);
}
