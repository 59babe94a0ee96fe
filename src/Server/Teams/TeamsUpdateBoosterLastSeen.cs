/*
 * Marks the team's booster as seen, with 1 as the least.
 */
namespace GameServer;

sealed class TeamsUpdateBoosterLastSeen : Command
{
    protected override void Run() => Me.Personal["last_teams_booster_seen"] = Math.Max(1, Team.Find(Me.Main.Text("alliance"), Call)?.Data.Main.Int("booster") ?? 1);
}
