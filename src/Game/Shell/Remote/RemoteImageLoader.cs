namespace Ridar;

public static class RemoteImageLoader // LATER
{
    public static void LoadImage(string url, Image image) { }
}
