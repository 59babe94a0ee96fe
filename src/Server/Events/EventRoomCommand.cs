namespace GameServer;

/// <summary>A command about an event that has begun for the player at some time.</summary>
abstract class EventRoomCommand : Command
{
    protected Row Group => Me["event_bingo_groups"].Find(Int("eventBingoGroupId")) ?? throw new Refusal(ReplyCode.Refused, "the player never had that event");
}
