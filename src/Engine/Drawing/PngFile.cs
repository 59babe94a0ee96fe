using SkiaSharp;

namespace Engine;

public static class PngFile
{
    public static void SavePng(this SKImage picture, string path) => File.WriteAllBytes(path, picture.ToPng());

    public static byte[] ToPng(this SKImage picture)
    {
        using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
