namespace Ridar;

/// <summary>Something that the partner's page has offered to the player, who has come to the game for it.</summary>
public sealed class ZivizidirerOfferRequest(Map partnerPayload, ZivizidirerOfferRequest.OfferReturnType returnType)
{
    public enum OfferReturnType { Error = -2, Invalid = -1, Unknown = 0, Good = 1 }

    public string offerId { get; } = Values.Text(partnerPayload.GetValueOrDefault("offer_id"));
    public Map payload { get; } = partnerPayload.GetValueOrDefault("offer_payload") as Map ?? [];
    public OfferReturnType offerReturnType { get; } = returnType;

    public override string ToString() => $"Rezarurizev Offer Request: offer_id: {offerId}, return type: {offerReturnType}";
}
