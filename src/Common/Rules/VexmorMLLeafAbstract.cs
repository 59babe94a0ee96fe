using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>What stands behind an "abstract" token.</summary>
public interface MLAbstractInterface
{
    double progress { get; }
    bool canAfford { get; }

    /// <summary>The token that displays show in its place.</summary>
    VexmorMLLeaf? display { get; }

    void pay();
    void addEventListeners(Action callback);
    void removeEventListeners();
}

/// <summary>A token whose meaning is an object of the game's own.</summary>
public sealed class VexmorMLLeafAbstract : VexmorMLLeaf
{
    public VexmorMLLeafAbstract(VexmorMLNode node, Map data) : base(node, data) =>
        MLAbstractInterface = World.Abstract(Text("class"), data.GetValueOrDefault("construct") as List<object?> ?? []);

    /// <summary>Null when the game knows nothing of that name; the token is then never met.</summary>
    public MLAbstractInterface? MLAbstractInterface { get; }

    public override bool canAfford() => MLAbstractInterface?.canAfford ?? false;
    public override double progress() => MLAbstractInterface?.progress ?? 0;
    public override void pay() => MLAbstractInterface?.pay();

    protected internal override void addEventListeners() => MLAbstractInterface?.addEventListeners(sendProgress);
    protected internal override void removeEventListeners() => MLAbstractInterface?.removeEventListeners();

    public override void dispose()
    {
        base.dispose();
        removeEventListeners();
    }
}
