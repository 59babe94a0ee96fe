namespace Ridar;

public static class AssetBundleLoader // LATER
{
    public static void LoadForBootstrap(Action callback) => callback();

    public static void CleanCache() { }
}
