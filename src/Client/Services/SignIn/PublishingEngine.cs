namespace Ridar;

/// <summary>
/// One sign-in: every platform says who the player is there, and the game server says which player that makes. It begins when it
/// is made.
/// </summary>
public sealed partial class PublishingEngine
{
    public enum DistributionPlatform { GooglePlay = 0, AppleAppStore = 1, AmazonApps = 2, FacebookCanvas = 3, Dev = 4 }
    public enum HardwarePlatform { iOS = 0, Android = 1, WebGL = 2, Editor = 3 }
    public enum AuthenticationPlatform { Facebook = 0, GameCenter = 1, GooglePlayGameServices = 2, Apple = 3, DeviceID = 4, Rezarurizev = 5 }

    /// <summary>Seconds after which the sign-in goes on without a platform that has not answered.</summary>
    const float Patience = 10;

    /// <summary>Whom the game asks, by where it came from. The first who knows a player decides who that is.</summary>
    static readonly Dictionary<DistributionPlatform, AuthenticationPlatform[]> AuthenticationPriorities = new()
    {
        [DistributionPlatform.GooglePlay] =
            [AuthenticationPlatform.Facebook, AuthenticationPlatform.GooglePlayGameServices, AuthenticationPlatform.Rezarurizev, AuthenticationPlatform.DeviceID],
        [DistributionPlatform.AppleAppStore] =
        [
            AuthenticationPlatform.Facebook, AuthenticationPlatform.Apple, AuthenticationPlatform.GameCenter, AuthenticationPlatform.Rezarurizev,
            AuthenticationPlatform.DeviceID,
        ],
        [DistributionPlatform.AmazonApps] = [AuthenticationPlatform.Facebook, AuthenticationPlatform.DeviceID],
        [DistributionPlatform.FacebookCanvas] = [AuthenticationPlatform.Facebook],
        [DistributionPlatform.Dev] = [AuthenticationPlatform.Facebook, AuthenticationPlatform.Apple, AuthenticationPlatform.DeviceID],
    };

    readonly Action<PublishingSession> _callback;
    readonly VexmorAuthority _authority;
    readonly List<Authenication> _authentications;

    /// <summary>What the last sign-in has brought.</summary>
    public static PublishingSession? CurrentSession { get; private set; }

    /// <summary>Where the players' accounts of other platforms are.</summary>
    public static IAccountService Accounts { get; set; } = new TrialAccounts();

    static PublishingEngine() => Statics.OnReset(static () => (CurrentSession, Accounts) = (null, new TrialAccounts()));

    /// <param name="promptFor">These may ask the player. By default only a page inside a platform does.</param>
    public PublishingEngine(Action<PublishingSession> callback, VexmorAuthority authority, List<AuthenticationPlatform>? promptFor)
    {
        (_callback, _authority) = (callback, authority);
        AuthenticationPlatform[] priorities = AuthenticationPriorities[Config.DistributionPlatform];
        promptFor ??= Config.DistributionPlatform == DistributionPlatform.FacebookCanvas ? [AuthenticationPlatform.Facebook] : [];
        _authentications = [.. promptFor.Union(priorities).OrderBy(platform => Array.IndexOf(priorities, platform))
            .Select(platform => Make(platform, promptFor.Contains(platform)))];
        Begin();
    }

    static Authenication Make(AuthenticationPlatform platform, bool prompt) => platform switch
    {
        AuthenticationPlatform.Facebook => new AuthenticationFacebook(prompt),
        AuthenticationPlatform.GameCenter => new AuthenicationGameCenter(prompt),
        AuthenticationPlatform.GooglePlayGameServices => new AuthenticationGPGS(prompt),
        AuthenticationPlatform.Apple => new AuthenticationApple(prompt),
        AuthenticationPlatform.DeviceID => new AuthenticationDeviceID(prompt),
        _ => new AuthenticationZivizidirer(prompt),
    };

    async void Begin()
    {
        foreach (Authenication asks in _authentications.Where(static one => one.prompts))
        {
            Helpers.Log($"Prompt authentication for {asks.GetType().Name}");
            await Await.Callback(asks.authenticate);
        }
        SignIn();
    }

    async void SignIn()
    {
        await Task.WhenAll(_authentications.Where(static one => !one.prompts).Select(Ask));
        Map credentials = [];
        foreach (Authenication one in _authentications)
            credentials[one.platformName] = one.credentials;
        _authority.authenticate(credentials, Accepted, Refused);
    }

    static async Task Ask(Authenication one)
    {
        Helpers.Log($"Authentication for {one.GetType().Name}");
        await Await.Callback(done => one.authenticate(Release.Once(done, Patience)));
        Helpers.Log("Done authentication step");
    }

    void Accepted(Map answer)
    {
        PublishingSession session = CurrentSession = new(answer);
        foreach (Authenication one in _authentications)
            one.accepted(session);
        ServerBase.OnAfterGetMe -= LogPrimaryAuth;
        ServerBase.OnAfterGetMe += LogPrimaryAuth; // before the player's rows are there, nobody knows whether they have agreed to be measured
        _callback(session);
    }

    /// <summary>An account that the server doesn't know is left out. Everything else may be over when the player tries again.</summary>
    void Refused(ServerRequest refusal)
    {
        string platform = Values.Text(refusal.parsed?.GetValueOrDefault("platform"));
        if (_authentications.Find(one => one.platformName == platform) is not { } unknown)
        {
            ModalMessage.Make(new("We couldn't sign you in."), new("Try again"), message => message.onClose += SignIn);
            return;
        }
        Log.Warning($"The server does not know the player's account of {platform}, so it is left out.");
        unknown.forget();
        SignIn();
    }

    /// <summary>Tells the analytics which platform counts as the player's first: the device, wherever that is asked.</summary>
    public static void LogPrimaryAuth()
    {
        ServerBase.OnAfterGetMe -= LogPrimaryAuth;
        AuthenticationPlatform last = AuthenticationPriorities[Config.DistributionPlatform][^1], primary = connectedToPlatform(last) ? last : AuthenticationPlatform.DeviceID;
        Helpers.BigDataLog(BigData.Log_type.Client, "authentication", "primary", new() { ["primary"] = primary.ToString() });
    }

    /// <summary>A desktop window is none of the shops' devices.</summary>
    public static DistributionPlatform DetectDistributionPlatform() =>
        OperatingSystem.IsAndroid() ? DistributionPlatform.GooglePlay : OperatingSystem.IsIOS() ? DistributionPlatform.AppleAppStore : DistributionPlatform.Dev;

    internal static HardwarePlatform HardwareOf(DistributionPlatform platform) => platform switch
    {
        DistributionPlatform.GooglePlay or DistributionPlatform.AmazonApps => HardwarePlatform.Android,
        DistributionPlatform.AppleAppStore => HardwarePlatform.iOS,
        DistributionPlatform.FacebookCanvas => HardwarePlatform.WebGL,
        _ => HardwarePlatform.Editor,
    };
}
