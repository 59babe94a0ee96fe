namespace Ridar;

public sealed partial class MLDisplay
{
    /// <summary>What becomes of some tokens: an item of another kind, a sum, or nothing to be seen.</summary>
    public sealed class Filter
    {
        /// <summary>Something that a token has to say.</summary>
        public sealed class Pair
        {
            [Field] string _key;
            [Field] string _value = "";
            [Field] List<string> _values = [];

            public string key => _key;
            public string value => _value;

            /// <summary>Any of these will do.</summary>
            public List<string> values => string.IsNullOrWhiteSpace(_value) ? [.. _values] : [_value, .. _values];

            internal bool Fits(VexmorMLLeaf leaf) =>
                leaf.data.TryGetValue(_key, out object? said) && Values.Text(said) is var text && (text == _value && !string.IsNullOrWhiteSpace(_value) || _values.Contains(text));
        }

        [Field] Template? _prefabOverride;
        [Field] List<Pair> _pairs = [];

        /// <summary>Adds them up to points of the pass.</summary>
        [Field] bool _group;
        [Field] string _spriteOverride = "";

        public Template? prefabOverride => _prefabOverride;
        public bool group => _group;
        public string spriteOverride => _spriteOverride;

        public bool checkFilter(VexmorMLLeaf leaf) => _pairs.TrueForAll(pair => pair.Fits(leaf));

        internal VexmorML Sum(VexmorML payout)
        {
            VexmorMLNode rest = VexmorML.Make("[]");
            double sum = 0;
            foreach (VexmorML token in payout.tokens)
                if (token is VexmorMLLeaf leaf && checkFilter(leaf))
                    sum += leaf.target();
                else
                    rest.merge(token);
            if (sum <= 0)
                return rest;
            Map summary = new()
            {
                ["type"] = "cell", ["rowSet"] = "currencies", ["rowKey"] = Values.Text(Constants.Currencies.BingoPassPoints), ["column"] = "amount", ["operator"] = ">=",
                ["target"] = Values.Text(sum),
            };
            if (!string.IsNullOrWhiteSpace(_spriteOverride))
                summary["sprite"] = _spriteOverride;
            rest.merge(VexmorML.Make(new List<object?> { summary }));
            return rest;
        }
    }

    /// <summary>What an item can do, whatever it looks like.</summary>
    public interface IMLDisplayVuzavovi
    {
        double target { get; }

        /// <summary>Has flown already.</summary>
        bool atobed { get; }
        SceneObject sceneObject { get; }

        /// <summary>How high the room is that its name takes; 0 where it shows none.</summary>
        float nameRoom => 0;

        /// <summary>The size of its name's letters.</summary>
        float nameSize => 0;

        void showName(bool shows) { }

        Sequence atob(SceneObject? parent = null, Action<float>? onFirstIconHit = null, Action? flowCompletedCallback = null, bool skipAnimation = false, float duration = 0.6f,
            bool disableOrigin = false, int maxIcons = 5, float radius = 85, float offset = 5, float interval = 0.1f, string atobOverride = "",
            IReadOnlyList<AtoBReceiverAnimator>? atobReceiverList = null);

        Sequence oneUp(float xOffset = 0, float yOffset = 50, float duration = 1, SceneObject? parent = null, bool disableOrigin = false, bool whiteOutImage = true,
            Action? onComplete = null);

        void setToken(VexmorMLLeaf token);
    }
}
