using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

public sealed class AuthenticationApple(bool prompt) : AuthenticationOfAccount(AuthenticationPlatform.Apple, prompt)
{
    public static string? UserId => PublishingEngine.Accounts.LoggedIn(AuthenticationPlatform.Apple)?.Id;
    public static bool Connected => UserId != null;

    /// <summary>The shop asks for it in games that it sells. Elsewhere it is not offered.</summary>
    public static bool IsOffered => Config.DistributionPlatform == PublishingEngine.DistributionPlatform.AppleAppStore;
}
