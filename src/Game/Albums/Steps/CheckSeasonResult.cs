namespace Ridar;

/// <summary>How the last season has ended. It comes before the gifts of the day, of which there are some every day: it would never get its turn.</summary>
sealed class CheckSeasonResult : PlayerStep
{
    public override string Name => "checkSeasonResult";
    public override string After => "checkVellicornResult";
    public override int Windows => 2;
    public override bool IsDue => ModalSeasonEnd.Unseen != null;

    public override Task Run() => ModalSeasonEnd.Make(ModalSeasonEnd.Unseen!);
}
