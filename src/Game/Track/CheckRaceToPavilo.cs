namespace Ridar;

/// <summary>A prize of the level road waits, and after it perhaps a feature that has opened.</summary>
sealed class CheckRaceToPavilo : LobbyStep
{
    public override string Name => "checkRaceToPavilo";
    public override bool IsDue => LevelRoad.PrizesDue > 0 && !ZEMBTutorials.HasTaught;

    public override async Task Run()
    {
        // A feature may interrupt the walk. Prizes that the server doesn't give wait for the next visit.
        for (int before = int.MaxValue; LevelRoad.PrizesDue is > 0 and var due && due < before; before = due)
        {
            await ModalRaceToPavilo.Make();
            if (await LeadToNewFeature())
                return;
        }
    }
}
