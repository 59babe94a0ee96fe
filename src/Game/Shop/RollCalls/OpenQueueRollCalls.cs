namespace Ridar;

/// <summary>Offers and news come up before a round. A room may have a place of its own for them, or none.</summary>
sealed class OpenQueueRollCalls : PregameStep
{
    const string Column = "pregame_roll_call_location_id";

    public override string Name => "openQueueRollCalls";
    public override bool IsDue => Place != 0;

    static int Place => Pregame.bingoRoom.typeRow is var room && room.hasColumn(Column) ? room.getInt(Column) : Constants.RollCallLocations.Pregame;

    public override Task Run() => RollCallLocation.Fire(Place);
}
