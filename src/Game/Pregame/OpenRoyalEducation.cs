namespace Ridar;

/// <summary>Tells those who have plenty of coins what these are good for.</summary>
sealed class OpenRoyalEducation : PregameStep
{
    public const string Key = "modal_education_royal";

    public override string Name => "openRoyalEducation";

    public override string After => "openKrandelEducation";

    public override bool CanWait => true;

    public override bool IsDue => Pregame.Rooms.Luxury != null && Game.Me!.getRowSet("educations").getOrCreate(Key).getInt("seen") == 0;

    public override Task Run() => ModalEducationPanels.Make(prefabkey: Key);
}
