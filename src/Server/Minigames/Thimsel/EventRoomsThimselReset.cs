namespace GameServer;

/// <summary>After the last vault, the first one is closed again.</summary>
sealed class EventRoomsThimselReset() : EventGameCommand(Thimsel)
{
    const int Thimsel = 1;

    protected override void Run() => Restart();
}
