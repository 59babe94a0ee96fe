namespace GameServer;

/// <summary>Tells what the next throw is. It is thrown ahead, and stays until it is used.</summary>
sealed class EventRoomsVantorelStart() : EventGameCommand(OpenClimb.Event)
{
    protected override void Run()
    {
        if (Mine.Int("last_rolled") == 0)
            Mine["last_rolled"] = Random.Next(1, 7);
        if (Mine.Int("current_round") == 0)
            Mine["current_round"] = SummitRound.Of(Rules, 0).sequence;
        Reply["last_rolled"] = Mine["last_rolled"];
    }
}
