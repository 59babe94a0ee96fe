/*
 * Stores the client's "optedOut" number as it comes in the player's personal data.
 */
namespace GameServer;

sealed class VideoAdsPermission : Command
{
    protected override void Run() => Me.Personal["targeted_ads_opted_out"] = Int("optedOut");
}
