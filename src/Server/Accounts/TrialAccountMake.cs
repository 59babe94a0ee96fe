namespace GameServer;

/// <summary>A new account to try, in place of one of another platform.</summary>
sealed class TrialAccountMake : Command
{
    protected override void Run()
    {
        string platform = Text("platform");
        if (!PlatformAccounts.Names.Contains(platform))
            Refuse("there is no such platform");
        if (Me.Personal.Add("trial_accounts", 1) > Bounds.MostTrialAccounts)
            Refuse("the player has made enough of them");
        foreach ((string field, object? value) in World.Accounts.Linked.Make(platform))
            Reply[field] = value;
    }
}
