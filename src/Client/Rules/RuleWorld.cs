/*
 * Answers what rules ask of their surroundings by forwarding to the design tables, settings,
 * server clock, ads and signed-in player. Instance is the shared world; one built with its own
 * time differs in what Now returns, while At and Later still run on the real clocks. It also
 * resolves "abstract" tokens through registered factories and counts the rules being watched.
 */
namespace Ridar;

/// <summary>What rules know of this game: the player, the design tables and the clocks.</summary>
/// <param name="now">Another time than the present.</param>
public sealed class RuleWorld(int? now = null) : IRuleWorld
{
    const int ActiveVXMAlertIntervals = 50, ActiveVXMAlertThreshold = 500;

    public static RuleWorld Instance { get; private set; } = new();

    /// <summary>Objects that data may name in "abstract" tokens.</summary>
    static readonly Dictionary<string, Func<List<object?>, MLAbstractInterface>> _abstracts = [];

    int _active;

    /// <summary>
    /// A reset brings a new world whose count of active rules starts at 0; the registered factories
    /// are static and stay.
    /// </summary>
    static RuleWorld() => Statics.OnReset(() => Instance = new());

    /// <summary>
    /// Registering a name again replaces its factory.
    /// </summary>
    public static void Register(string name, Func<List<object?>, MLAbstractInterface> make) => _abstracts[name] = make;

    public IRuleOwner Player => Game.PreferredMe ?? throw new InvalidOperationException("Rules need a player, and nobody is signed in yet.");
    public int Now => now ?? ServerTime.get();
    public string Language => Localizations2.MyLanguageCode();

    public int Setting(string name, int fallback) => Helpers.settingInt(name, fallback);

    public IEnumerable<IDesignRow>? Table(string name) => TypeSelect.Select(name);

    public IDesignRow? Design(string table, int id) => TypeSelect.Select(table, id);

    public int Random(int min, int end) => Rng.Int(min, end);

    public bool AdAvailable(int placement) => AdPlayer.GetPlacement(placement)?.isAvailable() ?? false;

    public double Method(string name)
    {
        // The rule goes on with 0 instead of failing.
        Engine.Log.Error($"Rules know no method '{name}'.");
        return 0;
    }

    public MLAbstractInterface? Abstract(string name, List<object?> construct) => _abstracts.GetValueOrDefault(name)?.Invoke(construct);

    public void Later(float seconds, Action action) => Game.DelayedCallback(action, seconds);

    public void At(int time, Action action) => ServerTime.At(time, action);

    public void Log(string message) => Helpers.Log(message);

    /// <summary>Rules that nobody disposes show here before they show in the frame rate.</summary>
    public void Watching(int change)
    {
        _active += change;
        string count = $"{_active}/{ActiveVXMAlertThreshold}";
        // Warns at each increase that ends above the threshold, so 501 is the first count to do
        // so.
        if (change > 0 && _active > ActiveVXMAlertThreshold)
            Helpers.LogWarning($"ActiveML Alert :: Maximum Recommended Active ML Threshold was exceeded :: {count}\nPlease reduce the number of Active MLs in the application");
        // Past this point come counts that land exactly on a multiple of 50: 49 to 50 reports an
        // increase, 51 to 50 a reduction. 0 is a multiple too, hence the first test.
        if (_active < 1 || _active % ActiveVXMAlertIntervals != 0)
            return;
        Helpers.LogWarning(change > 0
            ? $"ActiveML Alert :: Total Active MLs were increased above an ML Interval  :: {count}\nPlease be careful about the number of Active MLs in the application"
            : $"ActiveML Alert :: Total Active MLs were reduced beneath an ML Interval :: {count}");
    }
}
