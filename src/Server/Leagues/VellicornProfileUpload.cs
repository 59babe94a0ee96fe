namespace GameServer;

/// <summary>Gives a player the name that the league has asked them for, and pays for it once.</summary>
sealed class VellicornProfileUpload : SetName
{
    internal const string Offered = "offered_profile_change";

    protected override void Run()
    {
        if (Me.Personal.Int(Offered) == 1 || Me["feature_unlocks"].Find(Unlocks.Vellicorn) is not { } league || league.Int("claims") < 1)
            Refuse("the player was asked before, or is in no league");
        Take(Text("name").Trim(), ChosenByPlayer);
        Me.Personal[Offered] = 1;
        Reply["payout"] = Pay(Rule(Design.Setting("profile_change_name_reward")?["value"]));
    }
}
