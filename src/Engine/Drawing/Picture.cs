using System.Globalization;
using System.Numerics;
using System.Xml;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Engine;

/// <summary>
/// Vector art or a photograph. It is drawn at the size at which it is seen, so vector art is sharp everywhere. One file can
/// hold many pictures: each <c>&lt;view id="coin" viewBox="0 0 64 64"/&gt;</c> in an SVG file names one, see <see cref="Part"/>.
/// </summary>
public sealed class Picture : IAsset<Picture>, IDrawn
{
    const long MostPixels = 64 << 20;

    readonly SKPicture? _art;
    readonly SKImage? _photo;
    readonly SKRect _area;
    readonly Dictionary<string, Picture> _parts = [];
    readonly Dictionary<Picture, Picture> _cuts = [];

    static Picture()
    {
        // Pictures also come from outside, and must not make the game read other files or call other machines.
        SvgDocument.ResolveExternalImages = SvgDocument.ResolveExternalElements = SvgDocument.ResolveExternalXmlEntites = ExternalType.None;
        Placeholder = Load("placeholder.svg", new MemoryStream("""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
              <rect x="4" y="4" width="92" height="92" rx="14" fill="#ff4fa3" fill-opacity=".35" stroke="#ff4fa3" stroke-width="6"/>
              <path d="M32 32l36 36M68 32L32 68" stroke="#fff" stroke-width="8" stroke-linecap="round"/>
            </svg>
            """u8.ToArray()));
    }

    Picture(string name, SKPicture? art, SKImage? photo, SKRect area)
    {
        Name = name;
        this._art = art;
        this._photo = photo;
        this._area = area;
    }

    public string Name { get; }

    /// <summary>The natural size in units.</summary>
    public Vector2 Size => new(_area.Width, _area.Height);

    /// <summary>Where its top left corner lies in the drawing that it was cut from, y pointing down: the start of an SVG's viewBox.</summary>
    public Vector2 Origin { get; private init; }

    /// <summary>Light without edges says so: &lt;svg data-pixels="256" …&gt;</summary>
    float Finest { get; init; } = float.PositiveInfinity;

    float IDrawn.Finest => Finest;

    static string IAsset<Picture>.Folder => "art";
    static string[] IAsset<Picture>.Endings => [".svg", ".png", ".jpg", ".webp"];

    /// <summary>Shows that a picture is missing without hiding what lies around it.</summary>
    public static Picture Placeholder { get; }

    /// <summary>Reads SVG, PNG, JPEG or WebP, whichever the bytes are. May be called from any thread.</summary>
    public static Picture Load(string name, Stream file)
    {
        using SKData data = SKData.Create(file);
        if (data.IsEmpty)
            throw new AssetException(name, "an empty file");
        using SKCodec? codec = SKCodec.Create(data);
        return codec != null ? Photo(name, data, codec) : Art(name, data);
    }

    static Picture Photo(string name, SKData data, SKCodec codec)
    {
        SKImageInfo info = codec.Info;
        if ((long)info.Width * info.Height > MostPixels)
            throw new AssetException(name, $"{info.Width} by {info.Height} pixels are too many for a picture");
        using var pixels = new SKBitmap(new SKImageInfo(info.Width, info.Height));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) is var result and not SKCodecResult.Success)
            throw new AssetException(name, $"a damaged picture ({result})");
        pixels.SetImmutable();
        // A photograph may be stored lying on its side; reading it this way puts it upright.
        SKImage photo = codec.EncodedOrigin == SKEncodedOrigin.TopLeft
            ? SKImage.FromBitmap(pixels)
            : SKImage.FromEncodedData(data).ToRasterImage(ensurePixelData: true);
        return new(name, null, photo, SKRect.Create(photo.Width, photo.Height));
    }

    static Picture Art(string name, SKData data)
    {
        try
        {
            var svg = new SKSvg();
            if (svg.Load(data.AsStream()) is { CullRect: { Width: > 0, Height: > 0 } whole } art)
            {
                SvgDocument document = svg.SourceDocument!;
                var picture = new Picture(name, art, null, whole)
                {
                    Origin = new(document.ViewBox.MinX, document.ViewBox.MinY),
                    Finest = document.CustomAttributes.TryGetValue("data-pixels", out string? pixels) ? float.Parse(pixels, CultureInfo.InvariantCulture) : float.PositiveInfinity,
                };
                foreach (SvgElement view in document.Descendants())
                    if (view is SvgUnknownElement && view.ID != null && view.CustomAttributes.TryGetValue("viewBox", out string? box))
                        picture._parts[view.ID] = new($"{name}#{view.ID}", art, null, Box(name, view.ID, box));
                return picture;
            }
        }
        catch (Exception error) when (error is not (AssetException or OutOfMemoryException))
        {
            throw new AssetException(name, (error as XmlException)?.LineNumber ?? 0, $"not a picture: {error.Message}", error);
        }
        throw new AssetException(name, "neither SVG, PNG, JPEG nor WebP, or without any size");
    }

    static SKRect Box(string name, string view, string box)
    {
        if (Rect.TryParse(box, CultureInfo.InvariantCulture, out Rect r) && r is { Width: > 0, Height: > 0 })
            return SKRect.Create(r.Left, r.Bottom, r.Width, r.Height);
        throw new AssetException(name, $"the view '{view}' has the viewBox '{box}' instead of x, y, width and height");
    }

    /// <summary>The picture of that name within this file, or null.</summary>
    public Picture? Part(string name) => _parts.GetValueOrDefault(name);

    /// <summary>
    /// What an outline leaves of this picture, such as a piece of a puzzle: the same one each time, as quick to draw as any
    /// other. The file that the outline is a part of is stretched over this picture, and is opaque where something is left.
    /// </summary>
    public Picture Cut(Picture outline)
    {
        if (_cuts.TryGetValue(outline, out Picture? known))
            return known;
        Vector2 size = Size * outline.Size / new Vector2(outline.All.Width, outline.All.Height);
        return _cuts[outline] = new($"{Name} cut by {outline.Name}", null, null, SKRect.Create(size.X, size.Y)) { Halves = (this, outline) };
    }

    /// <summary>What a cut picture is made of.</summary>
    (Picture Whole, Picture Outline)? Halves { get; init; }

    /// <summary>The whole drawing that this is a part of.</summary>
    SKRect All => _art?.CullRect ?? _area;

    /// <summary>A PNG file of the picture, with that many pixels: for what players send to others.</summary>
    public byte[] ToPng(int width, int height)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));
        ((IDrawn)this).DrawTo(surface.Canvas, new(width, height));
        using SKImage drawn = surface.Snapshot();
        return drawn.ToPng();
    }

    float IDrawn.Reach => 0;

    void IDrawn.DrawTo(SKCanvas canvas, Vector2 size)
    {
        if (_photo != null)
        {
            canvas.DrawImage(_photo, SKRect.Create(size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return;
        }
        SKRect rect = SKRect.Create(size.X, size.Y);
        canvas.ClipRect(rect, SKClipOperation.Intersect, antialias: true);
        if (Halves is var (whole, outline))
        {
            SKRect all = outline.All;
            Vector2 growth = size / outline.Size;
            canvas.SaveLayer(rect, null);
            canvas.Save();
            canvas.Translate((all.Left - outline._area.Left) * growth.X, (all.Top - outline._area.Top) * growth.Y);
            ((IDrawn)whole).DrawTo(canvas, new Vector2(all.Width, all.Height) * growth);
            canvas.Restore();
            using var within = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.SaveLayer(rect, within);
            ((IDrawn)outline).DrawTo(canvas, size);
            canvas.Restore();
            canvas.Restore();
            return;
        }
        canvas.Scale(size.X / _area.Width, size.Y / _area.Height);
        canvas.Translate(-_area.Left, -_area.Top);
        canvas.DrawPicture(_art);
    }

    public override string ToString() => Name;
}
