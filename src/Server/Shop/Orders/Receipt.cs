using System.Text;

namespace GameServer;

/// <summary>What a store signs when it has sold something: to whom, which product, and the number of the game server's order.</summary>
sealed record Receipt(string Player, int Product, int Order)
{
    public string Signed(Keys keys)
    {
        string text = Convert.ToBase64String(Json.Bytes(new Map { ["player"] = Player, ["product"] = Product, ["order"] = Order }));
        return $"{text}.{keys.Receipt(text)}";
    }

    /// <summary>Refuses one that no store has signed.</summary>
    public static Receipt Read(string signed, Keys keys)
    {
        if (signed.Split('.') is not [var text, var signature] || !Keys.Same(signature, keys.Receipt(text)))
            throw new Refusal(ReplyCode.Refused, "no store has signed the receipt");
        Map said = Json.ParseMap(Encoding.UTF8.GetString(Convert.FromBase64String(text)))!;
        return new(Values.Text(said["player"]), Values.Int(said["product"]), Values.Int(said["order"]));
    }
}
