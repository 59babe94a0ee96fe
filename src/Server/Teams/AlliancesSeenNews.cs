/*
 * Stamps the present time on the player's personal row; no team is needed.
 */
namespace GameServer;

sealed class AlliancesSeenNews : Command
{
    protected override void Run() => Me.Personal["alliance_news_seen"] = Now;
}
