using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>The cost of a draw from a group of chance drops.</summary>
public sealed class VexmorMLLeafChanceDrop(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    VexmorMLNode Cost => new(World.Design("chance_drop_groups", Int("group"))?.Value("cost"), World);

    public override bool canAfford() => Cost.canAfford();
    public override double progress() => Cost.progress();
    public override void charge() => Cost.charge();
}
