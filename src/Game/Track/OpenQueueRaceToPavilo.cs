namespace Ridar;

/// <summary>The same before the next round, where new levels were paid too.</summary>
sealed class OpenQueueRaceToPavilo : PregameStep
{
    public override string Name => "openQueueRaceToPavilo";
    public override bool Keeps => true;
    public override bool IsDue => ModalRaceToPavilo.IsDue;

    public override Task Run() => ModalRaceToPavilo.Make();
}
