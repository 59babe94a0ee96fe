namespace Ridar;

/// <summary>Sells balls for the last shot to players who can't pay for one.</summary>
public interface IOffersShots
{
    /// <summary>Ends when the player has seen the offers; false where there are none for them now.</summary>
    Task<bool> Offer();
}
