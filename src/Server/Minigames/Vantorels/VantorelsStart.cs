namespace GameServer;

/// <summary>Throws the dice of a climb, once: who leaves it finds them as they were.</summary>
sealed class VantorelsStart : ClimbCommand
{
    const int OnTheWay = 1, OverTheTop = 2, Jackpot = 3;

    protected override void Run()
    {
        OpenClimb climb = Climb;
        if (climb.Dice == null)
            climb.Throw([.. Enumerable.Range(0, Rules.Setting("vantorels_free_rolls", 0)).Select(object? (_) => Die())]);
        Reply["dice_rolls"] = climb.Dice;
        if (climb.Bought > 0)
            Reply["vantorels_gem_dice_roll"] = climb.Bought;
        if (IsDeveloper)
            Reply["outcome"] = climb.Way.isJackpot ? Jackpot : climb.Way.isBust ? OverTheTop : OnTheWay;
    }
}
