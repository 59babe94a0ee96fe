namespace GameServer;

/// <summary>The same from a page in the web, which knows by itself who has sent the player there.</summary>
sealed class ReferralsAttribution : Command
{
    protected override void Run()
    {
        Referrals.Note(Me, Text("userid"));
        Referrals.Settle(Call);
    }
}
