/*
 * Progress is the share of tasks that have ended, failed or cancelled ones included, so a failed
 * task doesn't hold up the load.
 */
namespace Ridar;

/// <summary>Waits for tasks that run already.</summary>
public sealed class AsyncOperationLoadingController(IReadOnlyList<Task> operations) : AbstractLoadingController
{
    public override float progress
    {
        get
        {
            int ended = 0;
            foreach (Task operation in operations)
                if (operation.IsCompleted)
                    ended++;
            // An empty list counts as done; one ended of four gives 0.25.
            return operations.Count == 0 ? 1 : (float)ended / operations.Count;
        }
    }
}
