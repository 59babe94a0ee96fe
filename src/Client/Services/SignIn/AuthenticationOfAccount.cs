/*
 * Signs in with the account already logged in on this device, or asks for one if prompting is
 * allowed. Later, accepted stores that account with the service, and forget drops it.
 */
using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>Somebody's account on a platform, by which their player is found on every device.</summary>
public abstract class AuthenticationOfAccount(AuthenticationPlatform which, bool prompt) : PublishingEngine.Authenication(which, prompt)
{
    IAccountService.Account? _account;

    public override async void authenticate(Action completion)
    {
        _account = PublishingEngine.Accounts.LoggedIn(platform) ?? (prompts ? await Await.Outside(() => PublishingEngine.Accounts.Ask(platform), static _ => null) : null);
        if (_account != null)
            Connect(_account.Id, _account.Key);
        completion();
    }

    internal override void accepted(PublishingSession session)
    {
        // Connected is set only after authenticate found an account, so _account can't be null
        // here.
        if (connectedState == ConnectedState.Connected)
            PublishingEngine.Accounts.LogIn(platform, _account!);
    }

    internal override void forget()
    {
        base.forget();
        PublishingEngine.Accounts.Forget(platform, _account!);
    }
}
