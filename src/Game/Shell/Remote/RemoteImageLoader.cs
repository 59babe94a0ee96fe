/*
 * Both calls return at once, leaving the image unchanged and afterSet uncalled.
 */
namespace Ridar;

public static class RemoteImageLoader // LATER
{
    public static void LoadImage(string url, Image image) { }

    public static void Preload(string path, Action? afterSet, bool diskCache) { }
}
