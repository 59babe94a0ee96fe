namespace Ridar;

/// <summary>
/// What the server paid for a card. "paid" is what the player got; "prepaid" is the same without the coin doubler, and
/// "pre_fire_card_payout" without the fire bonus, so that screens can show the bonuses arriving.
/// </summary>
public sealed class BingoPayoutResult : ISerialized
{
    public int cardNum { get; set; }
    public VexmorMLNode payout { get; set; } = VexmorML.Make("[]");
    public VexmorMLNode preDoublePayout { get; set; } = VexmorML.Make("[]");
    public VexmorMLNode preFireCardPayout { get; set; } = VexmorML.Make("[]");

    public Map Serialize() => new() { ["cardNum"] = cardNum, ["paid"] = Json.Write(payout.asArray()), ["prepaid"] = Json.Write(preDoublePayout.asArray()) };

    public void Deserialize(Map serializedObject)
    {
        cardNum = Values.Int(serializedObject.GetValueOrDefault("cardNum"));
        payout = VexmorML.Make(serializedObject.GetValueOrDefault("paid") ?? "[]");
        preDoublePayout = VexmorML.Make(serializedObject.GetValueOrDefault("prepaid") ?? "[]");
        preFireCardPayout = VexmorML.Make(serializedObject.GetValueOrDefault("pre_fire_card_payout") ?? "[]");
    }
}
