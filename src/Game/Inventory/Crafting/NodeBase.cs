namespace Ridar;

/// <summary>Something in a tree of things to craft.</summary>
public abstract class NodeBase
{
    public abstract TypeRow nodeTRow { get; }

    public abstract bool canCraft();
    public abstract bool isRoot();
    public abstract bool isTreeFullyCrafted();
    public abstract bool hasCraftedLeaf();

    /// <summary>Adds its leaves, and those that were crafted.</summary>
    public abstract void countCompletedLeaves(ref int totalLeaves, ref int craftedLeaves);
}
