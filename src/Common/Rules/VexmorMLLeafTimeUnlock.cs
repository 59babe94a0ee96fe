using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>Opens some time after the moment that is the rule's first variable.</summary>
public sealed class VexmorMLLeafTimeUnlock(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    public override bool canAfford() => vars is [not null, ..] && World.Now >= UnlockTime;
    public override double progress() => vars.Count == 0 ? 0 : Math.Max(0, UnlockTime - World.Now);

    int UnlockTime => Values.IntOrZero(vars[0]) + Int("time");
}
