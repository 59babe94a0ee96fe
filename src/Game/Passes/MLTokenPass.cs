namespace Ridar;

/// <summary>A pass among what is bought. The server gives it; here it is only shown.</summary>
sealed class MLTokenPass : MLAbstractInterface
{
    MLTokenPass(string name, string sprite)
    {
        display = Helpers.CreatePayoutVXM("payouts_milestones", Constants.PayoutsMilestones.BingoPassPremium, "=", 1).tokens[0] as VexmorMLLeaf;
        (display!.data["name"], display.data["sprite"], display.data["hideAmount"]) = (name, sprite, true);
    }

    public double progress => 0;
    public bool canAfford => false;
    public VexmorMLLeaf? display { get; }

    public void pay() { }

    public void addEventListeners(Action callback) { }

    public void removeEventListeners() { }

    sealed class Registration : IStartsWithGame
    {
        public void Begin()
        {
            RuleWorld.Register("MLTokenBingoPass", static construct => new MLTokenPass(IsBundle(construct) ? "Three bingo passes" : "Bingo pass", "lobby/pass"));
            RuleWorld.Register("MLTokenSeasonPass", static construct => new MLTokenPass("Season pass", "lobby/season"));
        }

        static bool IsBundle(List<object?> construct) => Values.Int(construct[0]) == 1;
    }
}
