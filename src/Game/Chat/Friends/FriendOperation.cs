/*
 * Calls FriendManager.Initiailize as the start step FriendSync and completes at once, awaiting no
 * answer.
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class FriendOperation : StartOperation
{
    public override Operation Operation => Operation.FriendSync;

    public override Task Run()
    {
        FriendManager.Initiailize();
        return Task.CompletedTask;
    }
}
