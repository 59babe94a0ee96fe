/*
 * Passes its key and the caller's callbacks to SharedLoadingScreenController, which opens that
 * screen or lets one already open take over the work.
 */
namespace Ridar;

/// <summary>Opens the loading screen that its template names.</summary>
public class LoadingScreenTrigger : Component
{
    [Field] string _loadingScreenKey = "";

    /// <summary>
    /// False lets the screen animate in.
    /// </summary>
    public virtual void TriggerLoadingScreen(Action<SharedLoadingScreen>? loadingScreenInit = null, Action? onOpen = null, Action? onLoadComplete = null) =>
        SharedLoadingScreenController.ShowLoadingScreenPrefab(_loadingScreenKey, false, loadingScreenInit, onOpen, onLoadComplete);
}
