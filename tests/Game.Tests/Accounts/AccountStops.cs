/*
 * Makes the window of a banned player, with an end three days, 3 * 86400 seconds, after the
 * server's time.
 */
namespace GameTests;

static class AccountStops
{
    [Stop("modal_user_banned")]
    static void Banned() => ModalUserBanned.Make("Insults", ServerTime.Now + 3 * 86400);
}
