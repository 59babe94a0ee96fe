namespace GameServer;

/// <summary>
/// Counts players whom a link has brought, and remembers the friend whom it names. All else that it says is the game's business: a code in
/// it, for one, comes in a command of its own.
/// </summary>
sealed class LogRunParameters : Command
{
    protected override void Run()
    {
        Count("links_followed");
        Referrals.Note(Me, Values.Text(Json.ParseMap(Text("runParameters"))?.GetValueOrDefault("ref")));
    }
}
