/*
 * Answers load requests by running the callback before returning; only the language load accepts a
 * null callback.
 */
namespace Ridar;

public static class AssetBundleLoader // LATER
{
    /// <summary>
    /// These accessors are empty, so a subscribed handler is not kept.
    /// </summary>
    public static event Action<string>? OnBundleDownloadStarted { add { } remove { } }
    public static event Action<float>? OnBundleDownloadProgress { add { } remove { } }
    public static event Action<string>? OnBundleDownloadCompleted { add { } remove { } }

    public static void LoadForBootstrap(Action callback) => callback();

    public static void LoadForLanguage(string language, Action? callback) => callback?.Invoke();

    public static void CleanCache() { }
}
