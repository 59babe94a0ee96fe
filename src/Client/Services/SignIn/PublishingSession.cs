using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>What the server answered to a sign-in: who the player is, and what it knows of their accounts on other platforms.</summary>
public sealed class PublishingSession(Map data)
{
    /// <summary>An account is the player's, or leads to another player.</summary>
    public enum ConnectedState { NotConnected = 0, Connected = 1, CrossConnected = 2 }

    public string userId => Values.Text(data["userId"]);
    public string auth => Values.Text(data["auth"]);

    /// <summary>How many platforms the server knows an account of.</summary>
    public int connections => Enum.GetValues<AuthenticationPlatform>().Count(platform => getConnectionState(platform) != ConnectedState.NotConnected);

    /// <summary>The answer without its keys, for the support desk.</summary>
    public string supportInfo
    {
        get
        {
            Map copy = Json.ParseMap(Json.Write(data))!;
            copy.Remove("auth");
            foreach (Map platform in (copy.GetValueOrDefault("platforms") as Map ?? []).Values.OfType<Map>())
            {
                platform.Remove("auth");
                platform.Remove("foreignAuth");
            }
            return Helpers.Base64Encode(Json.Write(copy));
        }
    }

    public string? getForeignId(AuthenticationPlatform platform) => Of(platform, "foreignId");

    public string? getForeignAuth(AuthenticationPlatform platform) => Of(platform, "foreignAuth");

    public ConnectedState getConnectionState(AuthenticationPlatform platform) =>
        Of(platform) == null ? ConnectedState.NotConnected : Of(platform, "state") == "connected" ? ConnectedState.Connected : ConnectedState.CrossConnected;

    Map? Of(AuthenticationPlatform platform) => (data.GetValueOrDefault("platforms") as Map)?.GetValueOrDefault(platform.ToString()) as Map;

    string? Of(AuthenticationPlatform platform, string what) => Of(platform)?.GetValueOrDefault(what) is { } value ? Values.Text(value) : null;
}
