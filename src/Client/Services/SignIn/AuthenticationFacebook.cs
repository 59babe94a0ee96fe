/*
 * Signs in by a Facebook account through the inherited steps; the statics ask the account service
 * anew each time.
 */
using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

public sealed class AuthenticationFacebook(bool prompt) : AuthenticationOfAccount(AuthenticationPlatform.Facebook, prompt)
{
    public static string? UserId => PublishingEngine.Accounts.LoggedIn(AuthenticationPlatform.Facebook)?.Id;
    public static bool Connected => UserId != null;
}
