using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>A product of the store that was bought and not used yet.</summary>
public sealed class VexmorMLLeafIAP(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    public int typeId => Int("typeId");
    public int buys => Count("buys");
    public int uses => Count("uses");

    public override double progress() => uses < buys ? 1 : 0;
    public override double target() => 1;
    public override bool canAfford() => uses < buys;

    /// <summary>A purchase pays for one thing.</summary>
    public override void charge() => Purchase.Set("uses", uses + 1);

    IRuleRow Purchase => who.Row("iaps", Values.Text(typeId));

    int Count(string column) => Values.IntOrZero(Purchase.Value(column));
}
