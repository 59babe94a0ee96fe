namespace GameServer;

sealed class EventRoomsPrestigeUpSeen : Command
{
    protected override void Run() => Me["event_bingo_groups"][Int("eventBingoGroupId")]["puzzle_prestige_up_pending"] = 0;
}
