using System.Numerics;
using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>Vector art or a photograph. It is drawn at the size at which it is seen, so vector art is sharp everywhere.</summary>
public sealed class Picture : IAsset<Picture>, IDrawn
{
    readonly SKPicture? art;
    readonly SKImage? photo;

    Picture(string name, SKPicture art)
    {
        Name = name;
        this.art = art;
        Size = new(art.CullRect.Width, art.CullRect.Height);
    }

    Picture(string name, SKImage photo)
    {
        Name = name;
        this.photo = photo;
        Size = new(photo.Width, photo.Height);
    }

    public string Name { get; }

    /// <summary>The natural size in units.</summary>
    public Vector2 Size { get; }

    static string IAsset<Picture>.Folder => "art";
    static string[] IAsset<Picture>.Endings => [".svg", ".png", ".jpg", ".webp"];

    /// <summary>Shows that a picture is missing without hiding what lies around it.</summary>
    public static Picture Placeholder { get; } = Load("placeholder.svg", new MemoryStream(Encoding.UTF8.GetBytes("""
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
          <rect x="4" y="4" width="92" height="92" rx="14" fill="#ff4fa3" fill-opacity=".35" stroke="#ff4fa3" stroke-width="6"/>
          <path d="M32 32l36 36M68 32L32 68" stroke="#fff" stroke-width="8" stroke-linecap="round"/>
        </svg>
        """)));

    /// <summary>Reads SVG, PNG, JPEG or WebP, whichever the bytes are.</summary>
    public static Picture Load(string name, Stream file)
    {
        using SKData data = SKData.Create(file);
        if (SKImage.FromEncodedData(data) is { } photo)
            return new(name, photo);
        try
        {
            // The SKSvg owns what its picture draws with, so it must live as long as the picture does.
            if (new SKSvg().Load(data.AsStream()) is { CullRect: { Width: > 0, Height: > 0 } } art)
                return new(name, art);
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            throw new AssetException(name, (error as System.Xml.XmlException)?.LineNumber ?? 0, $"not a picture: {error.Message}", error);
        }
        throw new AssetException(name, "neither SVG, PNG, JPEG nor WebP, or without any size");
    }

    float IDrawn.Reach => 0;

    void IDrawn.DrawTo(SKCanvas canvas, Vector2 size)
    {
        if (art != null)
        {
            canvas.Scale(size.X / Size.X, size.Y / Size.Y);
            canvas.Translate(-art.CullRect.Left, -art.CullRect.Top);
            canvas.DrawPicture(art);
        }
        else
            canvas.DrawImage(photo, SKRect.Create(size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    public override string ToString() => Name;
}
