namespace Ridar;

/// <summary>Offers and news come up before a round. An episode or event may have a place of its own for them, or none.</summary>
sealed class OpenQueueRollCalls : PregameStep
{
    const string Column = "pregame_roll_call_location_id";

    public override string Name => "openQueueRollCalls";
    public override bool CanWait => true;
    public override bool IsDue => Place != 0;

    static int Place => Pregame.bingoRoomParent.typeRow is var rooms && rooms.hasColumn(Column) ? rooms.getInt(Column) : Constants.RollCallLocations.Pregame;

    /// <summary>No round begins while the server is asked what may come up.</summary>
    public override async Task Run()
    {
        using (Pregame.Hold(atMost: 10))
            await RollCallLocation.Fire(Place);
    }
}
