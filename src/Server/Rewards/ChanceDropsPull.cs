namespace GameServer;

/// <summary>Takes the price of a draw from a group, and gives one of the group's rewards, by their weights.</summary>
sealed class ChanceDropsPull : Command
{
    protected override void Run()
    {
        int id = Int("chanceDropGroup");
        DesignRow group = Design["chance_drop_groups"][id] ?? throw new Refusal(ReplyCode.Refused, "there is no such group");
        Charge(Rule(group["cost"]));
        DesignRow drawn = DrawByWeight([.. Design["chance_drops"].Where(drop => drop.Int("group") == id)]);
        Reply["drop"] = Pay(Rule(drawn["payout_ml"]));
        Reply["chance_drop_id"] = drawn.Id;
    }
}
