namespace Ridar;

/// <summary>
/// A JSON document in which every object with the key "$vxm" is a live rule: its value is the rule's progress. A key can be
/// looked up from anywhere in the tree, and is then found in the nearest container around.
/// </summary>
public abstract class VexmorJSON(object index, VexmorJSON? parent, VexmorObject? actor)
{
    public VexmorObject? actor { get; } = actor;

    /// <summary>What the node stands for: a stored value, a container's content or a rule's progress.</summary>
    public abstract object? value { get; }
    public Array? array => this as Array;
    public Object? obj => this as Object;

    public virtual VexmorJSON this[object o]
    {
        get => this;
        set { }
    }

    /// <summary>A tree from JSON text or parsed values. What is neither list nor map gives an empty map.</summary>
    public static VexmorJSON Make(object? json, VexmorObject? actor) => (json is string text ? Json.Parse(text) : json) switch
    {
        List<object?> list => new Array(list, "", null, actor),
        var value => new Object(value as Map ?? [], "", null, actor),
    };

    public static VexmorJSON ConvertToVexmorJSON(object? target, object index, VexmorJSON? parent, VexmorObject? actor) => target switch
    {
        List<object?> list => new Array(list, index, parent, actor),
        Map rule when rule.ContainsKey("$vxm") => new VXM(rule, index, parent, actor),
        Map map => new Object(map, index, parent, actor),
        _ => new Value(target, index, parent, actor),
    };

    public void setAtIndex(object? value, object index) => this[index] = ConvertToVexmorJSON(value, index, this, actor);

    /// <summary>The nearest thing called so: this node, what is in it, or the same asked of the container around.</summary>
    public VexmorJSON? getValueInParent(object sought) => index.Equals(sought) ? this : Inside(sought) ?? parent?.getValueInParent(sought);

    protected virtual VexmorJSON? Inside(object sought) => null;

    public override string ToString() => Values.Text(value);

    public sealed class Array : VexmorJSON, IEnumerable<VexmorJSON>
    {
        readonly List<VexmorJSON> _src;

        internal Array(List<object?> original, object index, VexmorJSON? parent, VexmorObject? actor) : base(index, parent, actor)
        {
            raw = original;
            _src = [.. original.Select((element, i) => ConvertToVexmorJSON(element, i, this, actor))];
        }

        /// <summary>The list as it was parsed.</summary>
        public List<object?> raw { get; }
        public override object value => _src;

        public override VexmorJSON this[object o]
        {
            get => _src[Values.Int(o)];
            set => _src[o is int i ? i : throw new ArgumentException("Index must be an intereger")] = value;
        }

        protected override VexmorJSON? Inside(object sought) => sought is int i && i >= 0 && i < _src.Count ? _src[i] : null;

        public IEnumerator<VexmorJSON> GetEnumerator() => _src.GetEnumerator();
        System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public sealed class Object : VexmorJSON, IEnumerable<KeyValuePair<string, VexmorJSON>>
    {
        readonly Dictionary<string, VexmorJSON> _src = [];

        internal Object(Map map, object index, VexmorJSON? parent, VexmorObject? actor) : base(index, parent, actor)
        {
            foreach ((string key, object? member) in map)
                _src[key] = ConvertToVexmorJSON(member, key, this, actor);
        }

        public override object value => _src;

        public override VexmorJSON this[object o]
        {
            get => _src[Values.Text(o)];
            set => _src[Values.Text(o)] = value;
        }

        public bool containsKey(string key) => _src.ContainsKey(key);

        protected override VexmorJSON? Inside(object sought) => sought is string key ? _src.GetValueOrDefault(key) : null;

        public IEnumerator<KeyValuePair<string, VexmorJSON>> GetEnumerator() => _src.GetEnumerator();
        System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public sealed class VXM : VexmorJSON
    {
        readonly VexmorMLNode _vxm;

        internal VXM(Map source, object index, VexmorJSON? parent, VexmorObject? actor) : base(index, parent, actor) =>
            _vxm = VexmorML.Make(Values.Text(source["$vxm"]), who: actor);

        public override object value => _vxm.progress();
    }

    public sealed class Value : VexmorJSON
    {
        internal Value(object? value, object index, VexmorJSON? parent, VexmorObject? actor) : base(index, parent, actor) => this.value = value;

        public override object? value { get; }
    }
}
