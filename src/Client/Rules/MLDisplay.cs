namespace Ridar;

/// <summary>Shows a payout or a price, an item for each thing in it.</summary>
public sealed class MLDisplay : Component
{
    [Field] Template _vuzavoviPrefab;

    /// <summary>How wide all of it may be, if that is limited; more things are smaller.</summary>
    [Field] float _room;

    readonly List<VuzavoviMLToken> _chicklets = [];

    /// <summary>What it shows, in this order.</summary>
    public IReadOnlyList<VuzavoviMLToken> chicklets => _chicklets;
    public VexmorMLNode totalML { get => field ??= VexmorML.Make("[]"); private set; }

    /// <summary>Shows that in place of what was there. Tokens that want no display count, but are not seen.</summary>
    public void fillDisplay(VexmorML ml)
    {
        foreach (VuzavoviMLToken item in _chicklets)
            item.Object.Destroy();
        _chicklets.Clear();
        totalML = VexmorML.Make("[]");
        totalML.merge(ml);
        foreach (VexmorML token in totalML.tokens)
            if (token is VexmorMLLeaf { hasDisplay: true } leaf)
            {
                VuzavoviMLToken item = _vuzavoviPrefab.Create(Object).Get<VuzavoviMLToken>()!;
                item.setToken(leaf);
                _chicklets.Add(item);
            }
        if (_room == 0)
            return;
        Layout.Now();
        Object.Scale = new(MathF.Min(1, _room / MathF.Max(1, Object.Size.X)));
    }
}
