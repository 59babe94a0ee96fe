namespace GameServer;

/// <summary>Sells a package for things of the game.</summary>
sealed class SalePackagesBuy : Command
{
    protected override void Run()
    {
        if (SalePackage.Find(Design, Int("salePackageId")) is not { } package || package.Type.Text("pricing") == "IAP" || Now < package.Occasion.Start || Now > package.Occasion.End)
            throw new Refusal(ReplyCode.Refused, "it isn't sold now, or not for this");
        Row mine = Me["sale_packages"][package.Occasion.Id];
        if (package.Type.Int("max_buys") is var most && most != -1 && mine.Int("buys") >= most || !Rule(package.Type["visible_req"]).canAfford() || Now <= mine.Int("buy_time") + package.Type.Int("cooldown"))
            Refuse("the player has had it, or may not");
        Charge(Rule(package.Type["cost"]));
        Reply["payout"] = package.Give(Call);
    }
}
