using SkiaSharp;

namespace Engine;

public static class PngFile
{
    /// <summary>In one step: somebody may be looking at the file.</summary>
    public static void SavePng(this SKImage picture, string path) => SafeFile.Write(path, picture.ToPng());

    public static byte[] ToPng(this SKImage picture)
    {
        using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
