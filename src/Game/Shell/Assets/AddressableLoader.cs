/*
 * Its loading calls finish at once: callbacks run before they return, and the task is already
 * completed.
 */
namespace Ridar;

public static class AddressableLoader // LATER
{
    public static Task initializeAddressables() => Task.CompletedTask;

    public static void LoadForBootstrap(Action loadComplete) => loadComplete();

    public static void preloadAssets(IEnumerable<string> labels, Action onGroupLoad) => onGroupLoad();
}
