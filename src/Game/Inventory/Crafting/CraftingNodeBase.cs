/*
 * Joins a static recipe with the player's row of the same id, and derives the state of a tree from
 * both. The constructor ends in addChildNodes, where subclasses fill _childNodes, and the checks
 * for finished trees and leaves recurse through that list. Parents, siblings and roots aren't held
 * but looked up by id through _craftingBase.
 */
namespace Ridar;

/// <summary>A recipe of "crafting_recipes", and how often the player has crafted it. It is made out of the recipes below it.</summary>
public abstract class CraftingNodeBase<T> : NodeBase where T : CraftingNodeBase<T>
{
    const string Table = "crafting_recipes";

    /// <summary>
    /// Child rows by the id of their parent, built on first use. Being static in a generic class,
    /// it exists once for each T.
    /// </summary>
    static Dictionary<int, List<TypeRow>>? _TreeCache;

    /// <summary>Filled by <see cref="addChildNodes"/>.</summary>
    protected readonly List<T> _childNodes = [];
    readonly CraftingBase<T> _craftingBase;
    readonly VexmorMLNode _cost;
    readonly int _nodeSequence;

    static CraftingNodeBase() => Statics.OnReset(static () => _TreeCache = null);

    protected CraftingNodeBase(int nodeId, CraftingBase<T> craftingBase)
    {
        (this.nodeId, _craftingBase) = (nodeId, craftingBase);
        nodeTRow = TypeSelect.Select(Table, nodeId) ?? throw new KeyNotFoundException($"'{Table}' has no row {nodeId}.");
        (reqML, _cost, _nodeSequence) = (nodeTRow.getVXM("req_ml"), nodeTRow.getVXM("cost"), nodeTRow.getInt("node_sequence"));
        craftingPRow = Game.Me!.getRowSet(Table).getOrCreate(nodeId);
        // Stays last, as an override may use what is set above. It runs before the subclass's own
        // constructor body, so fields assigned there aren't set yet.
        addChildNodes(nodeId);
    }

    public int nodeId { get; }
    public override TypeRow nodeTRow { get; }
    public IReadOnlyList<T> childNodes => _childNodes;
    public VexmorRow craftingPRow { get; }
    public VexmorMLNode reqML { get; }
    public int crafts => craftingPRow.getInt("crafts");

    /// <summary>The recipes right below one, in their order. Those below 0 are the roots.</summary>
    public static List<TypeRow> GetChildTypeRowsOfNode(int nodeId)
    {
        // GroupBy keeps the order of the rows within a group, so one sort of the whole table
        // orders each list.
        _TreeCache ??= (TypeSelect.Select(Table)?.sort("node_sequence", false) ?? []).GroupBy(static row => row.getInt("parent_node"))
            .ToDictionary(static group => group.Key, static group => group.ToList());
        // This is the cached list itself, so callers must not change it. A leaf has no entry and
        // gets an empty one.
        return _TreeCache.GetValueOrDefault(nodeId) ?? [];
    }

    public abstract void addChildNodes(int nodeId);

    /// <summary>
    /// Requirement, cost and limit must all hold. A limit of 3 allows crafting at 0, 1 and 2
    /// crafts; -1 sets no limit.
    /// </summary>
    public override bool canCraft() => reqML.canAfford() && _cost.canAfford() && nodeTRow.getInt("max_crafts") is var most && (most == -1 || crafts < most);

    public bool hasCraftableChild() => _childNodes.Exists(static child => child.canCraft());

    public T? getParentNode() => nodeTRow.getInt("parent_node") is not 0 and var parent ? _craftingBase.GetCraftingNodeById(parent) : null;

    public override bool isRoot() => nodeTRow.getInt("parent_node") == 0;

    /// <summary>
    /// Sequence numbers count from 1 and Sibling from 0. The node with sequence 2 stands at index
    /// 1, so its next is index 2 and its previous index 0; for sequence 1 the previous is -1, which
    /// gives null.
    /// </summary>
    public T? getNextSibling() => Sibling(_nodeSequence);

    public T? getPreviousSibling() => Sibling(_nodeSequence - 2);

    public T? getRootParent()
    {
        // Climbs by table rows and asks for a node only at the end. It stops where the parent is 0
        // or has no row, so a root finds itself.
        TypeRow root = nodeTRow;
        while (root.getInt("parent_node") is not 0 and var parent && TypeSelect.Select(Table, parent) is { } above)
            root = above;
        return _craftingBase.GetCraftingNodeById(root.id);
    }

    public int getSequenceNumber() => _nodeSequence;

    /// <summary>
    /// Open unless "unlock_ml" is there and can't be afforded.
    /// </summary>
    public bool isUnlocked() =>
        !nodeTRow.hasColumn("display_content") || nodeTRow.getJsonDictionary("display_content") is not { } content || !content.ContainsKey("unlock_ml") ||
        content.GetVXM("unlock_ml").canAfford();

    /// <summary>Crafts it once. Without the means nothing happens.</summary>
    public void craftItem(Reply? callback = null)
    {
        // When the cost can't be paid, no request is made and the callback isn't called.
        if (_cost.canAfford())
            _ = new ServerBase.CraftingRecipe(nodeId, callback, craftAll: false);
    }

    /// <summary>
    /// With three children and "children_crafted" at 2 the answer is false without a look at the
    /// subtrees. At 3, each child's own tree must be complete too.
    /// </summary>
    public override bool isTreeFullyCrafted() => _childNodes.Count == 0 ? crafts > 0
        : craftingPRow.getInt("children_crafted") >= _childNodes.Count && _childNodes.TrueForAll(static child => child.isTreeFullyCrafted());

    public override void countCompletedLeaves(ref int totalLeaves, ref int craftedLeaves)
    {
        // Only leaves count: a node above two leaves, one of them crafted, adds 2 and 1.
        if (_childNodes.Count == 0)
        {
            totalLeaves++;
            craftedLeaves += crafts > 0 ? 1 : 0;
        }
        foreach (T child in _childNodes)
            child.countCompletedLeaves(ref totalLeaves, ref craftedLeaves);
    }

    public override bool hasCraftedLeaf() => _childNodes.Count == 0 ? crafts > 0 : _childNodes.Exists(static child => child.hasCraftedLeaf());

    /// <summary>Counted from 0. Roots have the other roots beside them.</summary>
    T? Sibling(int index) =>
        GetChildTypeRowsOfNode(nodeTRow.getInt("parent_node")) is var siblings && index >= 0 && index < siblings.Count
            ? _craftingBase.GetCraftingNodeById(siblings[index].id) : null;
}
