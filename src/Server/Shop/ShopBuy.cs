/*
 * Sells an active item priced in "VXM" whose requirement the player meets, and checks everything
 * before it charges, counts and pays.
 */
namespace GameServer;

/// <summary>Sells one of the shop's items for things of the game.</summary>
sealed class ShopBuy : Command
{
    const int Lacking = -3;

    protected override void Run()
    {
        IDesignRow item = Rules.Design("shop_items", Int("id")) ?? throw new Refusal(ReplyCode.Refused, "there is no such item");
        Row mine = Me["shop_items"][item.Id];
        // A max_buys of -1 sets no limit; with 3, the player is refused once buys has reached 3.
        if (Values.Text(item.Value("pricing")) != "VXM" || item.Int("active") != 1 || !item.Rule("req_ml", Rules).canAfford() ||
            item.Int("max_buys") is var most && most != -1 && mine.Int("buys") >= most)
            Refuse("it isn't sold to the player, or not for this");
        VexmorMLNode cost = item.Rule("cost", Rules);
        // Asked before the charge, so that this refusal carries its own code.
        if (!cost.canAfford())
            Refuse("the player has too little", Lacking);
        cost.charge();
        mine.Add("buys", 1);
        Reply["payout"] = Pay(item.Rule("payout", Rules));
    }
}
