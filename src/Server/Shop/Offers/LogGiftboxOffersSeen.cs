/*
 * Hands the name "giftbox_offers_seen" to Count, and sets no reply itself.
 */
namespace GameServer;

sealed class LogGiftboxOffersSeen : Command
{
    protected override void Run() => Count("giftbox_offers_seen");
}
