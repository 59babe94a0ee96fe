/*
 * Works out what a claim in exchange set 19 pays once the player has filled a bundle's places.
 * ShopDIYClaim passes the chosen ids as JSON text under Choices. Payout looks each id up among the
 * node's children and merges their payouts with those tokens of the bundle that aren't places; for
 * other sets it returns null.
 */
namespace GameServer;

/// <summary>A bundle that players put together gives what they have chosen for its places, in place of those.</summary>
sealed class FillBundle : ClaimEffect
{
    public const int Bundles = 19;
    public const string Choices = "choices";

    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said)
    {
        if (tree.Set.Id != Bundles)
            return null;
        VexmorMLNode bundle = node.Row.Rule("payout_ml", Rules);
        // Where no list can be read the choices are empty, which the count below refuses.
        List<int> chosen = [.. (Json.ParseList(Values.Text(said.GetValueOrDefault(Choices))) ?? []).Select(Values.Int)];
        if (OwnBundle.Places(bundle) is var places && places == 0 || chosen.Count != places)
            Refuse("it is no bundle, or has other places");
        VexmorMLNode payout = Rule(new List<object?>());
        foreach (int id in chosen)
            payout.merge((node.children.FirstOrDefault(child => child.Row.Id == id)
                ?? throw new Refusal(ReplyCode.Refused, $"the bundle has no choice {id}")).Row.Rule("payout_ml", Rules));
        foreach (VexmorML token in bundle.tokens.Where(static token => !OwnBundle.IsPlace(token)))
            payout.merge(token);
        return payout;
    }
}
