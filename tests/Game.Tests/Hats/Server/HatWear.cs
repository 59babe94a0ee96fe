namespace GameServer;

sealed class HatWear : Command
{
    protected override void Run()
    {
        Row hat = Me["hats"][Int("hat")];
        if (hat.Int("rounds") < 1)
            Refuse("the player has not earned it yet");
        hat["worn"] = 1;
    }
}

sealed class EarnHats : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        foreach (DesignRow hat in Design["hats"])
            Me["hats"][hat.Id].Add("rounds", 1);
    }
}
