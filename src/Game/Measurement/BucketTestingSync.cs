/*
 * Compares the metrics of the player's A/B test with the figures stored in the personal row, and
 * sends the server those that differ. The Tracker is static and shared: the first Start makes it,
 * and onMeChanged replaces it once Game.Me is another user. A tracker whose player is in a test
 * scans at once and then at each tick of its timer.
 */
namespace Ridar;

/// <summary>Follows the figures by which the player's A/B test is judged, and tells the server which of them have changed.</summary>
public sealed class BucketTestingSync : Component
{
    static Tracker? _Tracker;

    static BucketTestingSync() => Statics.OnReset(static () => _Tracker = null);

    protected override void Start()
    {
        if (_Tracker != null)
            return;
        _Tracker = new();
        ServerBase.OnAfterGetMe += onMeChanged;
    }

    static void onMeChanged()
    {
        if (_Tracker!.Of == Game.Me)
            return;
        _Tracker.dispose();
        _Tracker = new();
    }

    public sealed class Tracker
    {
        public enum MetricType { Progress = 0, Goal = 1 }

        const float Interval = 30;

        readonly List<(int Id, MetricType Type, VexmorMLNode Rule)> _metrics = [];
        readonly List<int> _bucketJoins;
        TickingTimer? _timer;
        bool _busy;

        public Tracker()
        {
            // Only the first inner list counts, as test and bucket: [[4, 9], [5, 2]] gives test 4
            // and bucket 9. Without an inner list in front the result is empty, and inTest is
            // false.
            _bucketJoins = Json.ParseList(Of.personal.getString("bucket_joins")) is [List<object?> first, ..] ? first.ConvertAll(Values.IntOrZero) : [];
            if (inTest)
                trackMetrics();
        }

        public User Of { get; } = Game.Me!;

        public bool inTest => _bucketJoins is [> 0, > 0 and var bucket, ..] && TypeSelect.Select("bucket_test_buckets", bucket) != null;

        void trackMetrics()
        {
            foreach (TypeRow metric in TypeSelect.Select("bucket_test_metrics")?.rows ?? [])
                if (metric.getInt("bucket_test") == _bucketJoins[0])
                    _metrics.Add((metric.id, Enum.TryParse(metric.getString("type"), out MetricType type) ? type : MetricType.Progress, metric.getVXM("ml")));
            scan();
            _timer = new(Interval, scan);
        }

        /// <summary>What the server hasn't written down yet is told again.</summary>
        async void scan()
        {
            if (_busy || Game.Me != Of || !AnalyticsManager.IsAllowed)
                return;
            List<string> changed = [];
            for (int i = 0; i < _metrics.Count; i++)
            {
                (int id, MetricType type, VexmorMLNode rule) = _metrics[i];
                // The stored figure is found by the metric's place in _metrics, not by its id. A
                // goal differs when "stored as 1" and canAfford disagree, progress when the
                // numbers are unequal. Metric 12 in place 0 is sent as "0.12".
                if (type == MetricType.Goal ? Of.personal.getInt($"bt_m{i}") == 1 != rule.canAfford() : Of.personal.getDouble($"bt_m{i}") != rule.progress())
                    changed.Add($"{i}.{id}");
            }
            if (changed.Count == 0)
                return;
            // Ticks that come while the request is under way return early, so the same changes
            // aren't sent twice.
            _busy = true;
            await new ServerBase.BucketTestingUpdate(changed);
            _busy = false;
        }

        public void dispose()
        {
            _timer?.dispose();
            _metrics.ForEach(static metric => metric.Rule.dispose());
        }
    }
}
