using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>Several rules of which one is enough. The first that can be paid is charged; the first of all is paid out.</summary>
public sealed class VexmorMLExpression : VexmorMLLeaf
{
    readonly List<VexmorMLNode> _mls = [];

    public VexmorMLExpression(VexmorMLNode node, Map data) : base(node, data)
    {
        if (Text("operator") == "or" && data.GetValueOrDefault("ml") is List<object?> alternatives)
            foreach (object? alternative in alternatives)
                _mls.Add(new(alternative as List<object?> ?? [], World, funcLevel, who, vars));
    }

    /// <summary>All alternatives.</summary>
    public IReadOnlyList<VexmorMLNode> mls => _mls;

    public override bool canAfford() => _mls.Exists(static rule => rule.canAfford());
    public override double progress() => _mls.Sum(static rule => rule.progress());
    public override void charge() => (_mls.Find(static rule => rule.canAfford()) ?? _mls.FirstOrDefault())?.charge();
    public override void pay() => _mls.FirstOrDefault()?.pay();

    // The alternatives tell this token; only the token itself is held back when changes come too fast.
    protected internal override void addEventListeners()
    {
        foreach (VexmorMLNode rule in _mls)
        {
            rule.onProgress += Changed;
            rule.addEventListeners();
        }
    }

    protected internal override void removeEventListeners()
    {
        foreach (VexmorMLNode rule in _mls)
        {
            rule.onProgress -= Changed;
            rule.removeEventListeners();
        }
    }

    void Changed(VexmorML rule) => sendProgress();

    public override void dispose()
    {
        base.dispose();
        removeEventListeners();
        foreach (VexmorMLNode rule in _mls)
            rule.dispose();
    }
}
