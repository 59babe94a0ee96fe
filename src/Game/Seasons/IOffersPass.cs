namespace Ridar;

/// <summary>Sells the bingo pass. While nobody does, nothing leads there.</summary>
public interface IOffersPass
{
    /// <summary>There is one for this player now.</summary>
    bool CanOfferPass { get; }

    Task OfferPass();
}
