namespace GameServer;

/// <summary>Throws all dice that don't show a car. The first throw takes the bingos that the player has by then, the last one costs something.</summary>
sealed class EventRoomsDuvessaThrowDice() : EventGameCommand(Duvessa)
{
    internal const int Duvessa = 10;

    protected override void Run()
    {
        int thrown = Mine.Int("throws"), most = Rules.Setting("duvessa_max_attempts", 3), cars = thrown == 0 ? 0 : Me.Personal.Int(RallyDice.Cars);
        if (thrown == 0 && Mine.Int("plays") < 1)
            Refuse("the player has no bingo to play with", ReplyCode.CantAfford);
        if (thrown >= most || cars == RallyDice.Dice)
            Refuse("the dice are to be paid first");
        if (thrown == most - 1)
            Charge(Rule(Design.Setting("duvessa_bonus_roll_cost")?["value"]));
        if (thrown == 0)
            Mine["bingos"] = Mine.Int("plays");
        Mine["throws"] = thrown + 1;
        DesignRow[] faces = [.. Design["event_duvessa_dice"]];
        foreach (DesignRow face in faces)
            Me.Personal[face.Text("shows")] = 0;
        Me.Personal[RallyDice.Cars] = cars;
        for (int die = cars; die < RallyDice.Dice; die++)
            Me.Personal.Add(DrawByWeight(faces).Text("shows"), 1);
    }
}
