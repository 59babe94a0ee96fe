namespace GameServer;

/// <summary>Sells a bundle with what the player has put into it.</summary>
sealed class ShopDIYClaim : Command
{
    const int Bundles = 19;

    protected override void Run()
    {
        ExchangeNode bundle = Exchange(Bundles)[Int("parentId")];
        List<int> chosen = [.. (Json.ParseList(Text("childrenIds")) ?? []).Select(Values.Int)];
        VexmorMLNode payout = bundle.Row.Rule("payout_ml", Rules);
        if (!bundle.IsOpen || OwnBundle.Places(payout) is var places && (places == 0 || chosen.Count != places) || chosen.Exists(id => !bundle.children.Any(child => child.Row.Id == id)))
            Refuse("the bundle is not on offer like that");
        VexmorMLNode cost = bundle.Row.Rule("cost_ml", Rules);
        Charge(cost);
        bundle.Player.Add("claims", 1);
        Reply["children_exchanges"] = chosen.ConvertAll(object? (id) => new Map { ["paid"] = Pay(bundle.children.First(child => child.Row.Id == id).Row.Rule("payout_ml", Rules)) });
        VexmorMLNode rest = Rule(payout.tokens.Where(static token => !OwnBundle.IsPlace(token)).Select(static token => (object?)((VexmorMLLeaf)token).data).ToList());
        if (GiveVipPoints.For(cost) is { } points)
            rest.merge(points);
        Reply["parent_exchange"] = new Map { ["paid"] = Pay(rest) };
    }
}
