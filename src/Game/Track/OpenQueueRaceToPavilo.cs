namespace Ridar;

/// <summary>The same before the next round, where new levels were paid too.</summary>
sealed class OpenQueueRaceToPavilo : PregameStep
{
    public override string Name => "openQueueRaceToPavilo";
    public override bool IsDue => LevelRoad.PrizesDue > 0 && !ZEMBTutorials.HasTaught;

    public override bool GoesBeforeLessons => ModalRaceToPavilo.IsNew;

    public override async Task Run()
    {
        await ModalRaceToPavilo.Make();
        Pregame.postUnlockFlow();
    }
}
