/*
 * Opens the weekly gift's window on the player's reward group 1, creating the row if needed.
 */
namespace GameTests;

static class LoginStops
{
    [Stop("modal_weekly_gift")]
    static void Weekly() => ModalWeeklyGift.Make((VexmorRow)Game.Me!.getRowSet("login_reward_groups_2").getOrCreate(1), null);
}
