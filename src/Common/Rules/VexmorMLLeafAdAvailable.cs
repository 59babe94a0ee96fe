using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>An advertisement can be watched, or one that was watched before still counts.</summary>
public sealed class VexmorMLLeafAdAvailable(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    public override bool canAfford() => Watched >= 1 || progress() == 1;
    public override double progress() => World.AdAvailable(Int("typeId")) ? 1 : 0;

    /// <summary>An advertisement pays for one thing.</summary>
    public override void charge() => Placement.Set("amount", Watched - 1);

    IRuleRow Placement => World.Player.Row("ad_placements", Text("typeId"));

    int Watched => Values.IntOrZero(Placement.Value("amount"));
}
