namespace Ridar;

/// <summary>
/// Signs the player in with every platform that can say who they are, and hands what the platforms gave to the server. On a
/// desktop there is one: a guest account, whose key the server issues at the first sign-in and this device keeps. A real
/// store's accounts would stand beside it.
/// </summary>
public sealed class PublishingEngine
{
    public enum DistributionPlatform { GooglePlay = 0, AppleAppStore = 1, AmazonApps = 2, FacebookCanvas = 3, Dev = 4 }
    public enum HardwarePlatform { iOS = 0, Android = 1, WebGL = 2, Editor = 3 }

    const string Guest = "Guest";

    static string GuestId => $"guestUserId{Config.Visits}";
    static string GuestKey => $"guestAuthKey{Config.Visits}";

    /// <summary>The session of the last sign-in.</summary>
    public static PublishingSession? Session { get; private set; }

    static PublishingEngine() => Statics.OnReset(() => Session = null);

    public PublishingEngine(Action<PublishingSession> authDone, VexmorAuthority authority, List<string>? promptFor) => SignIn(authDone, authority);

    static void SignIn(Action<PublishingSession> authDone, VexmorAuthority authority)
    {
        string id = Preferences.Get(GuestId, ""), key = Preferences.Get(GuestKey, "");
        Map guest = id.Length > 0 && key.Length > 0
            ? new() { ["isLoggedIn"] = 1, ["userId"] = id, ["authKey"] = key }
            : new() { ["isLoggedIn"] = 0 };
        authority.authenticate(new() { [Guest] = guest }, result =>
        {
            Session = new(result);
            if (Session.platforms?.GetValueOrDefault(Guest) is Map issued && issued.ContainsKey("authKey"))
            {
                Preferences.Set(GuestId, Values.Text(issued["userId"]));
                Preferences.Set(GuestKey, Values.Text(issued["authKey"]));
                Preferences.Save();
            }
            authDone(Session);
        }, refusal =>
        {
            void Again() => SignIn(authDone, authority);
            if (refusal.code == ReplyCode.NoAccount)
            {
                Log.Warning($"The server knows no guest {id}, so a new one begins.");
                Preferences.Remove(GuestKey);
                Again();
            }
            else
                ModalMessage.Make(new("You could not be signed in."), new("Try again"), message => message.onClose += Again);
        });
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
