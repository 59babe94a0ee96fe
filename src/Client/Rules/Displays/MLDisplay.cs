using System.Numerics;

namespace Ridar;

/// <summary>
/// Shows a rule as a row of things, an item for each token, and lets them fly to their counters (<see cref="aToB"/>) or rise where
/// they are (<see cref="oneUp"/>). Filters give some tokens items of their own, hide them or add them up.
/// </summary>
public sealed partial class MLDisplay : MLDisplayBase
{
    [Field] Template _vuzavoviPrefab;

    /// <summary>There while it shows nothing.</summary>
    [Field] SceneObject? _emptyObject;

    /// <summary>Things look like their rows say, and not like the rule does.</summary>
    [Field] bool _disableSpriteOverrides;

    /// <summary>The first that takes a token decides about it.</summary>
    [Field] List<Filter> _filters = [];

    /// <summary>
    /// Gets smaller when it has more than fits into what it hangs in. A grid takes as many columns as keep it largest, and leaves out names
    /// that nobody could read.
    /// </summary>
    [Field] bool _fits;

    readonly List<SceneObject> _chicklets = [];
    Vector2 _room, _needed, _cell;

    /// <summary>Of things that are as wide as what they say. Their cells grow with them.</summary>
    float _widest;

    public Template VuzavoviPrefabDefault { get => _vuzavoviPrefab; set => _vuzavoviPrefab = value; }
    public bool disableSpriteOverrides { get => _disableSpriteOverrides; set => _disableSpriteOverrides = value; }

    /// <summary>What it shows, in this order.</summary>
    public IReadOnlyList<SceneObject> chicklets => _chicklets;

    /// <summary>All that it was given since it was last cleared, also what isn't seen.</summary>
    public VexmorMLNode totalML { get => field ??= VexmorML.Make("[]"); private set; }

    IEnumerable<IMLDisplayVuzavovi> Waiting => _chicklets.Where(Exists).Select(static item => item.Get<IMLDisplayVuzavovi>()!).Where(static item => !item.atobed);

    public override void fillDisplay(VexmorML ml) => show(ml, clearChildren: true);

    public void show(VexmorML payoutml, bool clearChildren)
    {
        if (clearChildren)
        {
            clear();
            totalML = VexmorML.Make("[]");
        }
        VexmorML shown = checkGrouping(payoutml);
        if (shown is VexmorMLLeaf single)
            Show(single);
        foreach (VexmorML token in shown.tokens)
            if (token is VexmorMLLeaf leaf)
                Show(leaf);
        if (_emptyObject != null)
            _emptyObject.Active = _chicklets.Count == 0;
        if (!_fits)
            return;
        Fit();
    }

    public void clear(bool immediate = false)
    {
        foreach (SceneObject item in _chicklets)
            if (Exists(item))
            {
                if (immediate)
                    item.SetParent(null);
                item.Destroy();
            }
        _chicklets.Clear();
    }

    /// <summary>Forgets an item, which stays where it is.</summary>
    public void removeVuzavovi(SceneObject g) => _chicklets.Remove(g);

    /// <summary>Lets everything fly to its counter.</summary>
    /// <param name="onFirstIconHit">The last thing begins to land; gets how long it will go on.</param>
    public Sequence aToB(Action<float>? onFirstIconHit = null, float duration = 0.6f, float interval = 0.1f, bool disableOrigin = false, int maxIcons = 10, float radius = 85,
        float offset = 5, SceneObject? parent = null, IReadOnlyList<AtoBReceiverAnimator>? inventories = null)
    {
        var flights = new Sequence();
        List<IMLDisplayVuzavovi> items = [.. Waiting];
        foreach (IMLDisplayVuzavovi item in items)
            flights.Join(item.atob(parent, item == items[^1] ? onFirstIconHit : null, null, false, duration, disableOrigin, maxIcons, radius, offset, interval, "", inventories));
        return flights;
    }

    /// <summary>Lets one thing after the other rise and fade.</summary>
    /// <param name="onComplete">Once for each.</param>
    public Sequence oneUp(float xOffset = 0, float yOffset = 50, float duration = 1, SceneObject? parent = null, bool disableOrigin = false, bool whiteOutImage = true,
        Action? onComplete = null, float interval = 0.1f)
    {
        var sequence = new Sequence();
        float time = 0;
        foreach (IMLDisplayVuzavovi item in Waiting)
        {
            sequence.Insert(time, item.oneUp(xOffset, yOffset, duration, parent, disableOrigin, whiteOutImage, onComplete));
            time += interval;
        }
        return sequence;
    }

    /// <summary>An item for the token; null when it is to be hidden.</summary>
    public SceneObject? getPrefab(VexmorMLLeaf leaf) =>
        _filters.Find(filter => filter.checkFilter(leaf)) is { } filter ? filter.prefabOverride?.Create(Object) : _vuzavoviPrefab.Create(Object);

    /// <summary>The rule with one sum in place of the tokens that a filter adds up.</summary>
    public VexmorML checkGrouping(VexmorML payout)
    {
        if (payout is VexmorMLLeaf)
            return payout;
        foreach (Filter filter in _filters)
            if (filter.group)
                payout = filter.Sum(payout);
        return payout;
    }

    void Show(VexmorMLLeaf leaf)
    {
        totalML.merge(leaf);
        if (!leaf.hasDisplay)
            return;
        switch (leaf)
        {
            case VexmorMLLeafCell or VexmorMLLeafRow or VexmorMLLeafPayoutsRandom: Add(leaf); break;
            case VexmorMLLeafAbstract { MLAbstractInterface.display: { } shown } known:
                if (known.data.TryGetValue("amount_override", out object? amount))
                    shown.data.TryAdd("amount_override", amount);
                Add(shown);
                break;
        }
    }

    void Add(VexmorMLLeaf leaf)
    {
        if (getPrefab(leaf) is not { } made)
            return;
        if (made.Get<IMLDisplayVuzavovi>() is not { } item)
        {
            Log.Error($"'{made.Name}' can't show what a rule gives: it has no VuzavoviMLToken.");
            made.Destroy();
            return;
        }
        if (_disableSpriteOverrides && Values.Text(leaf.data.GetValueOrDefault("rowKey")).Length > 0)
            leaf.data.Remove("sprite");
        item.setToken(leaf);
        _chicklets.Add(made);
    }

    protected override void Update()
    {
        if (_fits && (Object.Parent!.Size != _room || Object.Size != _needed))
            Fit();
    }

    void Fit()
    {
        _room = Object.Parent!.Size;
        if (Get<GridLayout>() is { } grid)
        {
            if (_cell == default)
                _cell = grid.Cell;
            _widest = _chicklets.Select(static item => item.Get<ContentFitter>() is { FitWidth: true } content ? content.Width : 0).DefaultIfEmpty().Max();
            ShowNames(grid, true);
            if (_chicklets.Exists(item => item.Get<IMLDisplayVuzavovi>()!.nameSize is > 0 and var size && size * ChooseColumns(grid) < Text.Smallest))
                ShowNames(grid, false);
        }
        Layout.Now();
        _needed = Object.Size;
        Object.Scale = new(Scale(_needed));
    }

    void ShowNames(GridLayout grid, bool show)
    {
        float room = 0;
        foreach (SceneObject item in _chicklets)
        {
            IMLDisplayVuzavovi thing = item.Get<IMLDisplayVuzavovi>()!;
            thing.showName(show);
            room = thing.nameRoom;
        }
        grid.Cell = new(MathF.Max(_cell.X, _widest), show ? _cell.Y : _cell.Y - room);
        ChooseColumns(grid);
    }

    /// <summary>Gives how large things can be.</summary>
    float ChooseColumns(GridLayout grid)
    {
        float largest = 0;
        for (int columns = 1; columns <= _chicklets.Count; columns++)
        {
            int rows = (_chicklets.Count + columns - 1) / columns;
            if (Scale(new Vector2(columns, rows) * (grid.Cell + grid.Spacing)) is var scale && scale > largest)
                (grid.Columns, largest) = (columns, scale);
        }
        return largest;
    }

    float Scale(Vector2 size) => Vector2.Min(_room / Vector2.Max(size, Vector2.One), Vector2.One) is var share ? MathF.Min(share.X, share.Y) : 1;
}
