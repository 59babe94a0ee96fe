namespace Ridar;

/// <summary>Time for which what is collected on the cards counts twice. The server gives it; here it is only shown.</summary>
sealed class MLTokenPregameDoublerTimeExtend : MLAbstractInterface
{
    MLTokenPregameDoublerTimeExtend(int seconds)
    {
        display = Helpers.CreatePayoutVXM("payouts_milestones", Constants.PayoutsMilestones.PregameMilestones, "time_extend", seconds).tokens[0] as VexmorMLLeaf;
        display?.data["sprite"] = Helpers.NamingService("pregame_doubler");
        display?.data["name"] = "Double milestone points";
    }

    public double progress => 0;
    public bool canAfford => false;
    public VexmorMLLeaf? display { get; }

    public void pay() { }

    public void addEventListeners(Action callback) { }

    public void removeEventListeners() { }

    sealed class Registration : IStartsWithGame
    {
        public void Begin() => RuleWorld.Register(nameof(MLTokenPregameDoublerTimeExtend), static construct => new MLTokenPregameDoublerTimeExtend(Values.Int(construct[0])));
    }
}
