namespace GameServer;

/// <summary>Pays a climb: each step that the player has stood on.</summary>
sealed class VantorelsEnd : ClimbCommand
{
    protected override void Run()
    {
        OpenClimb climb = Climb;
        if (climb.Dice == null)
            Refuse("the dice are not thrown yet");
        Reply["paid"] = climb.Payouts.SelectMany(Pay).ToList();
        climb.End();
    }
}
