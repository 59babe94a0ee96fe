using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>A guest account, whose key the server issues at the first sign-in and this device keeps.</summary>
public sealed class AuthenticationDeviceID(bool prompt) : PublishingEngine.Authenication(AuthenticationPlatform.DeviceID, prompt)
{
    static string GuestId => $"guestUserId{Config.Visits}";
    static string GuestKey => $"guestAuthKey{Config.Visits}";

    public static bool Connected => Secrets.Has(GuestKey);

    /// <summary>That player is deleted. Another guest's key stays.</summary>
    public static void Forget(string player)
    {
        if (Secrets.Get(GuestId) != player)
            return;
        Secrets.Remove(GuestKey);
        Secrets.Remove(GuestId);
    }

    public override void authenticate(Action completion)
    {
        if (Secrets.Get(GuestId) is { } id && Secrets.Get(GuestKey) is { } key)
            Connect(id, key);
        completion();
    }

    internal override void accepted(PublishingSession session)
    {
        if (session.getForeignAuth(AuthenticationPlatform.DeviceID) is { } issued)
            Secrets.Set((GuestId, session.getForeignId(AuthenticationPlatform.DeviceID)!), (GuestKey, issued));
    }

    internal override void forget()
    {
        base.forget();
        Secrets.Remove(GuestKey);
    }
}
