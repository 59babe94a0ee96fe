namespace Ridar;

/// <summary>A prize of the level road waits, and after it perhaps a feature that has opened.</summary>
sealed class CheckRaceToPavilo : LobbyStep
{
    public override string Name => "checkRaceToPavilo";
    public override bool IsDue => LevelRoad.PrizesDue > 0 && !ZEMBTutorials.HasTaught;

    /// <summary>The road explains itself, and what the first levels open stands on it.</summary>
    public override bool GoesBeforeLessons => ModalRaceToPavilo.IsNew;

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
