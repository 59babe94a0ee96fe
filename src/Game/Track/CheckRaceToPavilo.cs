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
        (Game.CurrentContext != Constants.Contexts.Lobby || Interlude.HasSetOut || ModalRaceToPavilo.IsNew || !Helpers.SettingExists("windows_on_arrival"));

    /// <summary>A prize may end the walk.</summary>
    public override Task Run() => ShowEach(static () => LevelRoad.PrizesDue, static () => ModalRaceToPavilo.Make());
}
