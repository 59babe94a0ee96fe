using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>
/// A guest account, whose key the server issues at the first sign-in and this device keeps. One that the server doesn't know may be known
/// again tomorrow, when it has its old data back: so it is kept beside the next one, and tried first.
/// </summary>
public sealed class AuthenticationDeviceID(bool prompt) : PublishingEngine.Authenication(AuthenticationPlatform.DeviceID, prompt)
{
    /// <summary>Accounts that are kept. After that a new one takes the place of the last.</summary>
    const int Most = 8;

    int _tried;

    public static bool Connected => Enumerable.Range(0, Most).Any(static place => Secrets.Has(GuestKey(place)));

    static string GuestId(int place) => $"guestUserId{Config.Visits}{After(place)}";
    static string GuestKey(int place) => $"guestAuthKey{Config.Visits}{After(place)}";
    static string After(int place) => place == 0 ? "" : $"#{place}";

    /// <summary>That player is deleted. Another guest's key stays.</summary>
    public static void Forget(string player)
    {
        for (int place = 0; place < Most; place++)
            if (Secrets.Get(GuestId(place)) == player)
            {
                Secrets.Remove(GuestKey(place));
                Secrets.Remove(GuestId(place));
            }
    }

    public override void authenticate(Action completion)
    {
        for (; _tried < Most; _tried++)
            if (Secrets.Get(GuestId(_tried)) is { } id && Secrets.Get(GuestKey(_tried)) is { } key)
            {
                Connect(id, key);
                break;
            }
        completion();
    }

    internal override void accepted(PublishingSession session)
    {
        if (session.getForeignAuth(AuthenticationPlatform.DeviceID) is not { } issued)
            return;
        int place = 0;
        while (place < Most - 1 && Secrets.Has(GuestKey(place)))
            place++;
        Secrets.Set((GuestId(place), session.getForeignId(AuthenticationPlatform.DeviceID)!), (GuestKey(place), issued));
    }

    internal override void forget()
    {
        base.forget();
        _tried++;
    }
}
