/*
 * Runs the login reward sync at start, due only when Has finds "login_reward_groups"; its callback
 * ends the Task.
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class LoginRewardOperation : StartOperation
{
    public override Operation Operation => Operation.LoginRewardGroupsSync;
    public override bool IsDue => Has("login_reward_groups");

    public override Task Run() => Await.Callback(LoginRewardGroupsSync.Sync);
}
