using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>A whole row that the server hands out. It counts as one thing.</summary>
public sealed class VexmorMLLeafRow(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    public override bool canAfford() => true;
    public override double progress() => 1;
    public override double target() => data.TryGetValue("amount", out object? amount) ? Values.Double(amount) : 1;
}
