using SkiaSharp;

namespace Engine;

public static class PngFile
{
    public static void SavePng(this SKImage picture, string path)
    {
        using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using FileStream file = File.Create(path);
        png.SaveTo(file);
    }
}
