using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>The result of a method of the game's own.</summary>
public sealed class VexmorMLLeafMethod(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    public string method => Text("method");

    public override double progress() => World.Method(method);
}
