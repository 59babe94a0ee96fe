/*
 * Stages the tier-up window: points first, then the window, then four seconds.
 */
namespace GameTests;

static class VipStops
{
    [Stop("modal_vip_tier_up")]
    static void Tier(Play play)
    {
        Give.Cell(play, "currencies", 72, "amount", 60);
        ModalVIPTierUp.Make();
        play.Host.Run(4);
    }
}
