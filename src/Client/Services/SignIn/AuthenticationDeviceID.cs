using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>A guest account, whose key the server issues at the first sign-in and this device keeps.</summary>
public sealed class AuthenticationDeviceID(bool prompt) : PublishingEngine.Authenication(AuthenticationPlatform.DeviceID, prompt)
{
    static string GuestId => $"guestUserId{Config.Visits}";
    static string GuestKey => $"guestAuthKey{Config.Visits}";

    public static bool Connected => Preferences.Has(GuestKey);

    /// <summary>That player is deleted. Another guest's key stays.</summary>
    public static void Forget(string player)
    {
        if (Preferences.Get(GuestId, "") == player)
            Preferences.Remove(GuestKey);
    }

    public override void authenticate(Action completion)
    {
        string id = Preferences.Get(GuestId, "");
        if (id.Length > 0 && Secrets.Get(GuestKey) is { } key)
            Connect(id, key);
        completion();
    }

    internal override void accepted(PublishingSession session)
    {
        if (session.getForeignAuth(AuthenticationPlatform.DeviceID) is not { } issued)
            return;
        Preferences.Set(GuestId, session.getForeignId(AuthenticationPlatform.DeviceID)!);
        Secrets.Set(GuestKey, issued);
        Preferences.Save();
    }

    internal override void forget()
    {
        base.forget();
        Preferences.Remove(GuestKey);
    }
}
