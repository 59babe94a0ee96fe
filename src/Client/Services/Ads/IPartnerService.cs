namespace Ridar;

/// <summary>
/// A partner of the advertisers, at whom players can have an account and buy. What it has to say goes to <see cref="MaxWrapper.handleEvent"/>.
/// </summary>
public interface IPartnerService
{
    /// <summary>Shows its own window. How that goes comes as events.</summary>
    /// <param name="trigger">What has led the player there.</param>
    void SignUp(string trigger);

    void SignOut();

    void Open(string link);

    void OfferEnded(string offerId, bool wasBought);
}
