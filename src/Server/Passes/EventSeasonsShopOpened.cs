/*
 * Sets the player's season_shop_alert to 0, without any check before it.
 */
namespace GameServer;

sealed class EventSeasonsShopOpened : Command
{
    protected override void Run() => Me.Personal["season_shop_alert"] = 0;
}
