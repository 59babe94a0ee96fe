using System.Text.RegularExpressions;

namespace Ridar;

/// <summary>
/// What reaches the game from outside, by its name: in the link that started it or was followed later, or in a push message. It is kept
/// until somebody has acted on it.
/// </summary>
public static partial class RunParameters
{
    public delegate void DeepLinkParameterDelegate(Map parameters);

    static readonly Map _LaunchParams = [];
    static bool _Initialized;
    static Action? _initializationComplete;

    /// <summary>What it says is kept already, or was acted on.</summary>
    static NotificationPayload? _launchRead;

    /// <summary>Something has come. Hands over all that is kept.</summary>
    public static event DeepLinkParameterDelegate? OnRealTimeParams;

    /// <summary>A push message has come that nobody has opened yet. What it says isn't kept.</summary>
    public static event DeepLinkParameterDelegate? OnRecievedParams;

    static RunParameters() => Statics.OnReset(static () =>
    {
        _LaunchParams.Clear();
        _Initialized = false;
        _initializationComplete = null;
        _launchRead = null;
        OnRealTimeParams = OnRecievedParams = null;
    });

    /// <summary>Everything that is kept.</summary>
    public static IReadOnlyDictionary<string, object?> All => _LaunchParams;

    public static void Initialize(Action? completion)
    {
        _initializationComplete = completion;
        if (!_Initialized)
        {
            _Initialized = true;
            Device.LinkOpened += DeepLinkActivated;
            NotificationWrapper.OnNotificationOpened += NotifOpened;
            NotificationWrapper.OnNotificationReceived += NotifRecieved;
            CheckForDeepLink();
        }
        AllDone();
    }

    public static string? LaunchParam(string key) => _LaunchParams.TryGetValue(key, out object? value) ? Values.Text(value) : null;

    public static void RemoveParam(string key) => _LaunchParams.Remove(key);

    /// <summary>A link leads into the running game. One that says nothing changes nothing.</summary>
    public static void DeepLinkActivated(string? link)
    {
        if (!string.IsNullOrEmpty(link))
            Tell(parseDeepLink(link));
    }

    /// <summary>Reads what the game was launched with, once.</summary>
    public static void CheckForDeepLink()
    {
        Helpers.Log("Checking for deep links");
        if (NotificationWrapper.LaunchNotification is not { } launch || launch == _launchRead)
        {
            Helpers.Log("No launch notif found");
            return;
        }
        Helpers.Log($"Launch notification found! ({launch.rawURL})");
        _launchRead = launch;
        Keep(launch.data ?? []);
        OnRealTimeParams?.Invoke(_LaunchParams);
    }

    /// <summary>
    /// The pairs that a link names. In a web address they stand behind "?"; in one of the game's own they are the steps of its path:
    /// "zemb-ridar://openModal/modal_shop".
    /// </summary>
    public static Map parseDeepLink(string link)
    {
        Helpers.Log($"[Deep Links]: Parsing - {link}");
        Map pairs = [];
        MatchCollection queries = Pair.Matches(link);
        if (queries.Count > 0)
        {
            if (Config.AppPackage.Length == 0 || !link.StartsWith(Config.AppPackage, StringComparison.Ordinal))
            {
                foreach (Match query in queries)
                    pairs[query.Groups[1].Value] = query.Groups[2].Value;
                return pairs;
            }
            link = link[..queries[0].Index];
        }
        int start = link.IndexOf("://", StringComparison.Ordinal);
        if (start < 0)
            return pairs;
        string path = link[(start + 3)..];
        if (Config.UniversalLinkPath is { Length: > 0 } host && path.StartsWith(host + "/", StringComparison.Ordinal))
            path = path[(host.Length + 1)..];
        string[] segments = path.Split('/');
        for (int i = 1; i < segments.Length; i += 2)
            pairs[segments[i - 1]] = segments[i];
        return pairs;
    }

    internal static void Keep(Map parameters)
    {
        foreach ((string key, object? value) in parameters)
            _LaunchParams[key] = value;
    }

    static void Tell(Map? parameters)
    {
        if (parameters is not { Count: > 0 })
            return;
        Keep(parameters);
        OnRealTimeParams?.Invoke(_LaunchParams);
    }

    static void NotifOpened(NotificationPayload payload)
    {
        if (payload == NotificationWrapper.LaunchNotification)
            _launchRead = payload;
        Tell(payload.data);
    }

    static void NotifRecieved(NotificationPayload payload)
    {
        if (payload.data is { Count: > 0 } data)
            OnRecievedParams?.Invoke(data);
    }

    static void AllDone()
    {
        if (_LaunchParams.Count > 0)
        {
            string all = Json.Write(_LaunchParams);
            Helpers.Log($"Launch Params: {all}");
            _ = new ServerBase.LogRunParameters(all);
        }
        Action? completion = _initializationComplete;
        _initializationComplete = null;
        completion?.Invoke();
    }

    [GeneratedRegex(@"[?&](\w[\w.]*)=([^?&]+)")]
    private static partial Regex Pair { get; }
}
