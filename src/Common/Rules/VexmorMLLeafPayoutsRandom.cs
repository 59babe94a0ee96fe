using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>Draws from a random payout. What comes out, the server decides.</summary>
public sealed class VexmorMLLeafPayoutsRandom(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    public int payoutRandomId => Int("id");

    public override double progress() => 0;
    public override bool isSimilarTo(VexmorML token) => token is VexmorMLLeafPayoutsRandom other && other.payoutRandomId == payoutRandomId;
    public override void merge(VexmorML with) => AddTarget((VexmorMLLeaf)with);
}
