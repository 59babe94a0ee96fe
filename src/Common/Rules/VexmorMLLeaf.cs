using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>One token: a map whose "type" tells what it measures.</summary>
public abstract class VexmorMLLeaf : VexmorML
{
    readonly VexmorMLNode _node;
    bool _isFraction;
    VexmorML? _requirement;

    protected VexmorMLLeaf(VexmorMLNode node, Map data)
    {
        _node = Home = node;
        this.data = new(data); // displays change it, and the rule may come out of a design table
        ml = Values.Text(data.GetValueOrDefault("ml"));
        _isFraction = data.GetValueOrDefault("target") is double target && target != Math.Floor(target);
    }

    /// <summary>Every kind of token that there is.</summary>
    internal static VexmorMLLeaf? Read(VexmorMLNode node, Map data) => Values.Text(data.GetValueOrDefault("type")) switch
    {
        "cell" => new VexmorMLLeafCell(node, data),
        "rowSet" => new VexmorMLLeafRowSet(node, data),
        "rows" => new VexmorMLLeafRows(node, data),
        "row" => new VexmorMLLeafRow(node, data),
        "method" => new VexmorMLLeafMethod(node, data),
        "time" => new VexmorMLLeafTime(node, data),
        "timeUnlock" => new VexmorMLLeafTimeUnlock(node, data),
        "chanceDrop" => new VexmorMLLeafChanceDrop(node, data),
        "expression" => new VexmorMLExpression(node, data),
        "abstract" => new VexmorMLLeafAbstract(node, data),
        "payouts_random" => new VexmorMLLeafPayoutsRandom(node, data),
        "adAvailable" => new VexmorMLLeafAdAvailable(node, data),
        var type when type.Equals("iap", StringComparison.OrdinalIgnoreCase) => new VexmorMLLeafIAP(node, data),
        _ => null,
    };

    /// <summary>The token as it stands in the data, with keys that only displays read.</summary>
    public Map data { get; }

    public override IRuleWorld World => _node.World;
    public override IRuleOwner who => _node.who;
    public override float funcLevel => _node.funcLevel;
    public override IReadOnlyList<object?> vars => _node.vars;
    public override float eventFrequency { get => Home.eventFrequency; set => Home.eventFrequency = value; }
    public override bool hasDisplay => !data.TryGetValue("display", out object? display) || Values.IntOrZero(display) != 0;
    internal override VexmorML Parent => Home;

    /// <summary>The list that it stands in and tells of changes: after a merge another one than it was read with, which it still counts by.</summary>
    internal VexmorMLNode Home { get; set; }

    /// <summary>Whether its own requirement, if it has one, is met.</summary>
    public bool IsActive => req?.canAfford() ?? true;

    public VexmorML? req => _requirement ??= data.TryGetValue("req", out object? list) ? new VexmorMLNode(list as List<object?> ?? [], World) : null;

    public bool hasRelativeProgress => data.ContainsKey("relative");

    public override double relativeOffset() => hasRelativeProgress ? relativeProgress() : 0;

    public double relativeProgress() => Values.TryDouble(Baseline.Value("value"), out double value) ? value : 0;

    protected IRuleRow Baseline => who.Row("vexmor_ml_relative", Text("relative"));

    public override double target()
    {
        if (!data.ContainsKey("target"))
            return 0;
        double target = RawTarget * _node.multiplier + relativeOffset();
        return _node.rounding switch
        {
            Rounding.Near => Math.Round(target, MidpointRounding.ToEven),
            Rounding.Floor => Math.Floor(target),
            Rounding.Ceil => Math.Ceiling(target),
            _ => target,
        };
    }

    /// <summary>What can be counted is whole, whatever factors were applied to it. Texts round the same way.</summary>
    public static double Whole(double amount) => Math.Round(amount, MidpointRounding.AwayFromZero);

    /// <summary>What a prize of that target gives: something whole, unless the design itself writes a fraction.</summary>
    protected double Given(double target) => _isFraction ? target : Whole(target);

    /// <summary>The token as it is given now: with its amount worked out, and what is left to chance drawn.</summary>
    public VexmorMLLeaf Drawn()
    {
        Map now = new(data) { ["target"] = Given(target()) };
        now.Remove("relative"); // is in the amount
        if (this is VexmorMLLeafCell cell)
            now["rowKey"] = cell.rowKey;
        return Read(new(new List<object?>(), World, funcLevel, _node.who, vars), now)!;
    }

    double RawTarget => Values.Double(getSpecial(data.GetValueOrDefault("target")));

    public override bool canAfford() => Comparison.Test(progress(), data.GetValueOrDefault("operator") as string, target());

    public override object asArray() => data;

    /// <summary>A column of the design row that the token is about.</summary>
    public string typeValue(string column) => Values.Text(World.Design(Text("rowSet"), Values.IntOrZero(data.GetValueOrDefault("rowKey")))?.Value(column));

    /// <summary>Adds the other token's target to this one's, each without what is applied when it is read.</summary>
    protected void AddTarget(VexmorMLLeaf other)
    {
        double theirs = other.RawTarget * (_node.multiplier == 0 ? 1 : other._node.multiplier / _node.multiplier);
        data["target"] = RawTarget + theirs;
    }

    internal VexmorMLLeaf CopyInto(VexmorMLNode home)
    {
        VexmorMLLeaf copy = Read(_node, data)!;
        copy.Home = home;
        copy._isFraction = _isFraction;
        return copy;
    }

    protected string Text(string key) => Values.Text(data.GetValueOrDefault(key));

    protected int Int(string key) => Values.IntOrZero(ComputedCells.Lookup(data.GetValueOrDefault(key), World));
}
