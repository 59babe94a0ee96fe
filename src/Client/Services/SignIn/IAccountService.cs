using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>
/// The accounts that players have on other platforms. The game asks for no more than this, so that a platform's own sign-in can
/// stand in the place of the <see cref="TrialAccounts"/>.
/// </summary>
public interface IAccountService
{
    /// <param name="Key">Proves to the game server that the account is the player's.</param>
    public sealed record Account(string Id, string Key, string Name);

    /// <summary>Who is logged in on this device.</summary>
    Account? LoggedIn(AuthenticationPlatform platform);

    /// <summary>Lets the player say who they are there; null when they would rather not.</summary>
    Task<Account?> Ask(AuthenticationPlatform platform);

    void LogIn(AuthenticationPlatform platform, Account account);

    void LogOut(AuthenticationPlatform platform);

    /// <summary>What the platform has at a path such as "/me/friends?limit=500"; null when it doesn't answer, or nobody is logged in.</summary>
    Task<Map?> Read(AuthenticationPlatform platform, string path);

    /// <summary>The game server knows no such account.</summary>
    void Forget(AuthenticationPlatform platform, Account account);
}
