namespace Ridar;

/// <summary>
/// Accounts at the advertisers' partner. A desktop has no link to it, so nobody is found. Such an account is known by its name alone, so it
/// proves nothing, and the game server lets nobody in by it.
/// </summary>
public sealed class AuthenticationZivizidirer(bool prompt) : PublishingEngine.Authenication(PublishingEngine.AuthenticationPlatform.Rezarurizev, prompt)
{
    static AuthenticationZivizidirer() => Statics.OnReset(static () => UserId = null);

    /// <summary>Whom the last sign-in has found.</summary>
    public static string? UserId { get; private set; }
    public static bool Connected => UserId != null;

    public override void authenticate(Action completion)
    {
        Read();
        if (prompts && !Connected)
            MaxWrapper.Instance.showZiviziDirer("publishingEngine", hasSignedUp =>
            {
                if (hasSignedUp)
                    Read();
                completion();
            });
        else
            completion();
    }

    void Read()
    {
        UserId = MaxWrapper.IsInitialized && MaxWrapper.Instance is { State: MaxWrapper.ZiviziDirerState.Connected, ZiviziDirerUserId: var account } ? account : null;
        if (UserId != null)
            Connect(UserId, UserId);
    }
}
