namespace Ridar;

/// <summary>
/// A prize of the level road waits. Where the design limits what comes at an arrival, who knows the road has other things to take then, and finds it
/// on the way to the first round.
/// </summary>
sealed class CheckRaceToPavilo : PlayerStep
{
    public override string Name => "checkRaceToPavilo";
    public override int Windows => 2;
    public override bool IsDue => ModalRaceToPavilo.IsDue &&
        (Game.CurrentContext != Constants.Contexts.Lobby || Interlude.HasArrived || ModalRaceToPavilo.IsNew || !Helpers.SettingExists("windows_on_arrival"));

    public override async Task Run()
    {
        // A prize may end the walk. Those that the server doesn't give wait for another time.
        for (int before = int.MaxValue; LevelRoad.PrizesDue is > 0 and var due && due < before; before = due)
            await ModalRaceToPavilo.Make();
    }
}
