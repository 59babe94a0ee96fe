namespace Ridar;

/// <summary>Sells the bingo pass. While nobody does, nothing leads there.</summary>
public interface IOffersPass
{
    Task OfferPass();
}
