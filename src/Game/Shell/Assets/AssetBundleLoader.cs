namespace Ridar;

public static class AssetBundleLoader // LATER
{
    public static void LoadForBootstrap(Action callback) => callback();

    public static void LoadForLanguage(string language, Action? callback) => callback?.Invoke();

    public static void CleanCache() { }
}
