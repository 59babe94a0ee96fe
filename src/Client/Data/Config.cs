namespace Ridar;

/// <summary>
/// What is fixed when the game is built. Addresses, ids and keys of outside services come from the build, as run-time
/// options named Ridar.*; a build without them has empty ones.
/// </summary>
public static class Config
{
    public enum Reliability { Perfect = 0, Slow = 1, Spotty = 2, Australia = 3 }
    public enum ScreenOrientation { Portrait = 0, Landscape = 1, Both = 2 }

    public const int Version = 1, SubVersion = 24, Build = 0;
    public const bool DevMode = false, Verbose = false, TweenSafeMode = true, UseBigScreenMode = false, SimplifiedTieInReceivers = true;
    public const Reliability ConnectionReliability = Reliability.Perfect;
    public const ScreenOrientation Orientation = ScreenOrientation.Landscape;
    public const MonoModal.ScaleMode ModalScalingDefault = MonoModal.ScaleMode.ScaleNone;
    public const string TestLaunchParams = "", TestRealTimeParams = "";
    public const string AppName = "ZEMB: Ridar!";

    public static string HostName => FromBuild("HostName");
    public static string AppPackage => FromBuild("AppPackage");
    public static string AppLink => FromBuild("AppLink");
    public static string SupportUrl => FromBuild("SupportUrl");
    public static string AppStoreId => FromBuild("AppStoreId");
    public static string FacebookAppId => FromBuild("FacebookAppId");
    public static string FacebookGraph => FromBuild("FacebookGraph");
    public static string LogCapture => FromBuild("LogCapture");
    public static string FirebaseCloudMsgID => FromBuild("FirebaseCloudMsgID");
    public static string GcmAppNumber => FirebaseCloudMsgID;
    public static string AdjustToken => FromBuild("AdjustToken");
    public static string AdjustAmazonToken => "";
    public const int AdjustEnvironmentValue = 1, AdjustLogLevelValue = 7; // the live one, and no log
    public static string BrazeAndroidApIKey => FromBuild("BrazeAndroidApIKey");
    public static string BrazeIOSApIKey => FromBuild("BrazeIOSApIKey");
    public static string BrazeFireOSApIKey => "";
    public static string BrazeEndPoint => FromBuild("BrazeEndPoint");
    public static string HelpShiftAndroidAPI => FromBuild("HelpShiftAndroidAPI");
    public static string HelpShiftIOSAPI => FromBuild("HelpShiftIOSAPI");
    public static string HelpShiftDomain => FromBuild("HelpShiftDomain");
    public static string UniversalLinkPath => FromBuild("UniversalLinkPath");

    public static readonly Dictionary<string, List<string>> VexmorTypeAlts = [];

    /// <summary>Which types of player objects have a class of their own.</summary>
    public static readonly Dictionary<string, Func<string, string, VexmorAuthority, VexmorObject>> VexmorObjectMap = new()
    {
        ["user"] = static (id, type, authority) => new User(id, type, authority),
        ["alliance"] = static (id, type, authority) => new Alliance(id, type, authority),
    };

    public static readonly List<string> FacebookScopeRead = ["public_profile", "email"];
    public static readonly List<string> FacebookScopeWrite = [];

    public const BootStrap.AuthorityState ServerAuthorityState = BootStrap.AuthorityState.Required, DeviceAuthorityState = BootStrap.AuthorityState.Disabled;
    public static BootStrap.InternetRequirement InternetRequirement { get; set; } = BootStrap.InternetRequirement.Required;
    public static VexmorWrite.CloudSave CloudSave { get; set; } = VexmorWrite.CloudSave.Disabled;

    static Config() => Statics.OnReset(() =>
    {
        BatchServerRequests = false;
        Server = null;
        Visits = "";
        Signature = Signature.Default;
        DistributionPlatform = PublishingEngine.DetectDistributionPlatform();
    });

    public static PublishingEngine.DistributionPlatform DistributionPlatform { get; set; } = PublishingEngine.DetectDistributionPlatform();
    public static PublishingEngine.HardwarePlatform HardwarePlatform => PublishingEngine.HardwareOf(DistributionPlatform);

    /// <summary>Whether waiting requests leave together. The settings and the player's record decide once they are there.</summary>
    public static bool BatchServerRequests { get; set; }

    /// <summary>The address of the game server where it is not the live one: the embedded server, or one chosen by hand.</summary>
    public static Uri? Server { get; set; }

    /// <summary>The name of a server that the player visits in place of the game's own. Each knows other accounts.</summary>
    public static string Visits { get; set; } = "";

    /// <summary>The texts that the signature of a request is made with, shared with the server.</summary>
    public static Signature Signature { get; set; } = Signature.Default;

    public static string ApiEndpoint => $"{Base}/index.php";
    public static string AuthEndpoint => $"{Base}/authPE.php";

    /// <summary>Where pictures, sounds and bundles come from.</summary>
    public static string ContentServer => $"{Base}/content";

    /// <summary>The page that leads into the game, and the one that shows what a player has told.</summary>
    public static string Launcher => $"{Base}/play";
    public static string SharedMoment => $"{Base}/moment";

    static string Base => Server?.ToString().TrimEnd('/') ?? $"https://{GetUrlPrefix()}{HostName}";

    public static string GetUrlPrefix() => Helpers.UrlPrefix();

    static string FromBuild(string name) => AppContext.GetData($"Ridar.{name}") as string ?? "";
}
