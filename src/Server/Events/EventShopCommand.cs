namespace GameServer;

/// <summary>A command about an event shop that has been open to the player.</summary>
abstract class EventShopCommand : Command
{
    protected Row Shop => Me["event_shops"].Find(Int("eventShopId")) ?? throw new Refusal(ReplyCode.Refused, "the player never had that shop");
}
