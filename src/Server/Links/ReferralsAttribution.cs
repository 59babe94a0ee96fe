namespace GameServer;

/// <summary>The same from a page in the web, which knows by itself who has sent the player there.</summary>
sealed class ReferralsAttribution : Command
{
    protected override void Run()
    {
        if (Text("userid") is { Length: > 0 } friend)
            Referrals.Note(Me, friend);
        Referrals.Settle(Call);
    }
}
