namespace Ridar;

/// <summary>Explains the money tiles to those who play in the rooms that have them.</summary>
sealed class OpenKrandelEducation : PregameStep
{
    public const string Key = "modal_education_krandel";

    public override string Name => "openKrandelEducation";

    public override bool IsDue => Game.Me!.personal.getInt("last_bingo_boost_played") > 4 && MoneyTiles.RewardOf(Pregame.bingoRoom.typeRow) > 0 &&
        Game.Me.getRowSet("educations").getOrCreate(Key).getInt("seen") == 0;

    public override Task Run() => ModalEducationPanels.Make(prefabkey: Key);
}
