/*
 * Holds the tokens of one rule and passes questions and orders on to them. The constructor
 * resolves its source through ComputedCells and either fixes the result or lets Add flatten the
 * list into _tokens. canAfford needs the active tokens to be met, Sum adds up the numbers of them
 * all, and charge and pay act on the active ones. merge takes in tokens of other rules, and those
 * that join while the rule is watched get listeners at once.
 */
using System.Globalization;
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>A list of tokens, all of which have to be met.</summary>
public sealed class VexmorMLNode : VexmorML
{
    readonly List<VexmorML> _tokens = [];
    /// <summary>
    /// Null leaves the answer to the tokens. Otherwise only 1 is met, and progress gives the number
    /// itself: 5 is unmet, with a progress of 5.
    /// </summary>
    readonly int? _forceResult;

    /// <summary>
    /// Reads a rule: a list of tokens or its JSON text. A whole number as text is a rule with a fixed result (1 is always
    /// met), and anything else that is no list can never be met.
    /// </summary>
    public VexmorMLNode(object? source, IRuleWorld world, float funcLevel = 1, IRuleOwner? who = null, IReadOnlyList<object?>? vars = null)
    {
        // These are set before Add runs, which reads World and hands this node to the leaves.
        World = world;
        this.who = who ?? world.Player;
        this.funcLevel = funcLevel;
        this.vars = vars ?? [];
        switch (ComputedCells.Lookup(source, world))
        {
            case string text:
                ml = text;
                if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int result))
                    _forceResult = result == -1 ? null : result;
                else if (Json.Parse(text) is List<object?> parsed)
                    Add(parsed);
                break;
            case List<object?> list:
                Add(list);
                break;
            default:
                _forceResult = 0;
                break;
        }
    }

    public override IRuleWorld World { get; }
    public override IRuleOwner who { get; }
    public override float funcLevel { get; }
    public override IReadOnlyList<object?> vars { get; }
    public override float eventFrequency { get; set; }

    /// <summary>Applies to the target of every token.</summary>
    public float multiplier { get; private set; } = 1;
    public Rounding rounding { get; private set; }

    /// <summary>
    /// A new list with each read, without the leaves that are inactive now. Use _tokens where those
    /// have to count as well.
    /// </summary>
    public override IReadOnlyList<VexmorML> tokens => _tokens.FindAll(static token => token is not VexmorMLLeaf leaf || leaf.IsActive);
    public override bool hasDisplay => _tokens.Exists(static token => token.hasDisplay);

    void Add(List<object?> list)
    {
        foreach (object? element in list)
            switch (ComputedCells.Lookup(element, World) is string text ? Json.Parse(text) : ComputedCells.Lookup(element, World))
            {
                case List<object?> inner: Add(inner); break;
                case VexmorML rule: merge(rule); break;
                // Tokens read from data are added as they are, even when two are similar; only
                // ready-made rules go through merge.
                case Map token when VexmorMLLeaf.Read(this, token) is { } leaf: _tokens.Add(leaf); break;
                case Map unknown: World.Log($"Invalid Token Type: {Values.Text(unknown.GetValueOrDefault("type"))}"); break;
            }
    }

    public override bool canAfford()
    {
        if (_forceResult is { } result)
            return result == 1;
        foreach (VexmorML token in _tokens)
            if (token is not VexmorMLLeaf { IsActive: false } && !token.canAfford())
                return false;
        return true;
    }

    public override double progress() => _forceResult ?? Sum(static token => token.progress());

    public override double target() => Sum(static token => token.target());

    public override double relativeOffset() => Sum(static token => token.relativeOffset());

    /// <summary>
    /// Inactive tokens count here too, while canAfford passes over them.
    /// </summary>
    double Sum(Func<VexmorML, double> part)
    {
        double sum = 0;
        foreach (VexmorML token in _tokens)
            sum += part(token);
        return sum;
    }

    public override void charge()
    {
        // The active tokens are picked before the first one is charged, so a charge can't change
        // which others take part. Nothing here checks canAfford; that has to be asked before.
        foreach (VexmorML token in tokens)
            token.charge();
    }

    public override void pay()
    {
        foreach (VexmorML token in tokens)
            token.pay();
    }

    public override void merge(VexmorML with)
    {
        if (with is VexmorMLNode other)
        {
            // Only the active tokens come over, one by one. The other rule's fixed result,
            // multiplier and rounding stay behind.
            foreach (VexmorML token in other.tokens)
                merge(token);
            return;
        }
        if (tokens.FirstOrDefault(token => token.isSimilarTo(with)) is { } similar)
        {
            similar.merge(with);
            return;
        }
        // A copy: what is added to it later must not reach the rule that it came from.
        VexmorML taken = with is VexmorMLLeaf leaf ? leaf.CopyInto(this) : with;
        _tokens.Add(taken);
        // The other tokens got their listeners when watching began, so a later one needs its own
        // here.
        if (IsWatching)
            taken.addEventListeners();
    }

    /// <summary>
    /// Replaces the factor: 2 and then 3 leaves 3, not 6.
    /// </summary>
    public override void multiplyBy(float factor) => multiplier = factor;

    public override void setRounding(Rounding rounding) => this.rounding = rounding;

    /// <summary>
    /// getClone writes this out as JSON and reads it back, so its copy has the active tokens only.
    /// </summary>
    public override object asArray() => tokens.Select(static token => (object?)token.asArray()).ToList();

    /// <summary>The same rule once more, with nothing shared.</summary>
    public VexmorMLNode getClone() =>
        new(_forceResult is { } result ? Values.Text(result) : Json.Write(asArray()), World, funcLevel, who, vars) { multiplier = multiplier, rounding = rounding };

    protected internal override void addEventListeners()
    {
        foreach (VexmorML token in _tokens)
            token.addEventListeners();
    }

    protected internal override void removeEventListeners()
    {
        foreach (VexmorML token in _tokens)
            token.removeEventListeners();
    }

    public override void dispose()
    {
        base.dispose();
        foreach (VexmorML token in _tokens)
            token.dispose();
    }
}
