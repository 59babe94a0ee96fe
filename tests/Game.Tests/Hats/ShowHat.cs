namespace Ridar;

/// <summary>In the lobby, for whoever has played enough rounds for a hat.</summary>
sealed class ShowHat : LobbyStep
{
    public override string Name => "showHat";
    public override string After => "checkLevelUp";
    public override bool IsDue => Game.Me!.getRowSet("hats").getOrCreate(1) is var hat && hat.getInt("rounds") >= Helpers.settingInt("rounds_for_a_hat") && !hat.getBool("worn");

    public override Task Run() => ModalHat.Make(1);
}
