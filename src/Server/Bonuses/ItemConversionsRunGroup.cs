/*
 * Looks up the group that the request names, lets ItemConversions run it and replies with the
 * result under the group's id.
 */
namespace GameServer;

/// <summary>Converts what the player has, by one group of conversions.</summary>
sealed class ItemConversionsRunGroup : Command
{
    protected override void Run()
    {
        IDesignRow group = Rules.Design("item_conversion_groups", Int("conversionGroupId")) ?? throw new Refusal(ReplyCode.Refused, "there is no such group of conversions");
        // Null comes from an inactive group, an unmet requirement or no conversion made, so all
        // three are refused alike.
        Map result = ItemConversions.Run(group, Call) ?? throw new Refusal(ReplyCode.Refused, "there is nothing to convert");
        Reply["item_conversions"] = new Map { [Values.Text(group.Id)] = result };
    }
}
